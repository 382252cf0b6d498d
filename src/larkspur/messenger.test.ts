/*
 * Tests the messenger layer from end to end against a simulated host: how replies find their
 * requests, when the default error dialog appears, and what exactly is sent. One host and one
 * messenger serve the whole file, so request ids go on counting and open dialogs would leak from
 * test to test without the cleanup. Tests that need control over a reply hold the message type
 * first and then send the reply themselves.
 */
import { afterEach, describe, expect, test, vi } from 'vitest';
import { startLayers } from '../../test/startLayers';
import { untypedMessageType } from '../pyxclientfx/core/bridge/messageTypes';
import { installFramework } from '../pyxclientfx/install';
import { Analytics } from './Analytics';
import { WeftlineSignInHandler } from './account/WeftlineSignInHandler';
import type { ReplyEnvelope } from './envelope';
import { FileImportHandler } from './files/FileImportHandler';
import { FormsHandler } from './forms/FormsHandler';
import { installLarkspur } from './install';
import { Messenger } from './Messenger';
import { MapMarkersHandler } from './projects/MapMarkersHandler';
import { ProjectHandler } from './projects/ProjectHandler';
import { NavigationHandler } from './repositories/NavigationHandler';
import { RepositoryShortcutHandler } from './repositories/RepositoryShortcutHandler';

/**
 * The order matters: the framework is installed first, and Messenger.global can be read only after
 * installLarkspur has set it.
 */
const host = startLayers([installFramework, installLarkspur]);
const messenger = Messenger.global;
const NAVIGATION = 'QM.NavigationHandler.GetNavigation';
const MARKERS = 'QM.MapMarkersHandler.MapMarkers';
const failure = { Message: 'No luck', MessageTitle: 'Failed' };

// Settling first lets late dialogs appear, so that they are closed as well. The loop relies on
// each press removing the topmost dialog at once.
afterEach(async () => {
  await host.settle();
  while (host.dialogs.topmost) host.dialogs.topmost.press('OK');
  await host.settle();
});

/**
 * Sends a message as the host would and waits, so the callbacks have run when the promise
 * resolves.
 */
function reply(type: string, envelope: ReplyEnvelope<unknown> | null): Promise<void> {
  host.send(untypedMessageType(type), envelope);
  return host.settle();
}

/** Sends a request that the host leaves for the test to answer, and records what its caller sees. */
function request(handler = new NavigationHandler(messenger)) {
  // Without the hold, the simulated host could answer before the test does.
  host.bridge.hold(untypedMessageType(NAVIGATION));
  const seen: string[] = [];
  const note = (name: string) => () => void seen.push(name);
  handler
    .GetNavigation('1', note('success'), note('error'), note('completed'))
    .Then(note('fulfilled'), note('rejected'));
  // The messenger's m_id is the id of the request just sent, so it must be read before another one
  // goes out.
  return { id: String(messenger.m_id), seen };
}

describe('replies', () => {
  // The completion runs first, then success or error, then the promise. Null counts as data, and
  // data wins over an error. With neither, only the completion runs and the promise stays
  // unsettled.
  test.each([
    ['data that is null', { Data: null }, ['completed', 'success', 'fulfilled']],
    ['both data and an error', { Data: [], Error: failure }, ['completed', 'success', 'fulfilled']],
    ['an error', { Error: failure }, ['completed', 'error', 'rejected']],
    ['neither', {}, ['completed']],
  ])('a reply with %s is taken once', async (_name, envelope, expected) => {
    const { id, seen } = request();
    await reply(NAVIGATION, { Id: id, ...envelope });
    // The first reply has used up the request, so this one must change nothing; otherwise the
    // error row would gain a success.
    await reply(NAVIGATION, { Id: id, Data: [] });
    expect(seen).toEqual(expected);
    expect(host.dialogs.shown).toEqual([]);
  });

  test('an id selects one request, a null id none and a missing id all', async () => {
    const requests = [request(), request(), request()];
    const answered = () => requests.map(({ seen }) => seen.length > 0);
    await reply(NAVIGATION, null);
    await reply(NAVIGATION, { Id: null, Data: [] });
    // The id was recorded as a string and is sent back as a number, yet it must match. The check
    // after it also proves that the two null replies before it reached nobody.
    await reply(NAVIGATION, { Id: Number(requests[1].id), Data: [] });
    expect(answered()).toEqual([false, true, false]);
    await reply(NAVIGATION, { Data: [] });
    expect(answered()).toEqual([true, true, true]);
  });

  test('a request whose envelope the host refuses still waits for its reply', async () => {
    const { id, seen } = request();
    // Refusing the envelope neither rejects the promise nor calls the error callback, even after a
    // long wait.
    host.bridge.refuse(host.sent.at(-1)!);
    await host.settle(60_000);
    await reply(NAVIGATION, { Id: id, Data: [] });
    expect(seen).toEqual(['completed', 'success', 'fulfilled']);
  });

  test('a detached handler sees only the completion', async () => {
    const handler = new NavigationHandler(messenger);
    const { id, seen } = request(handler);
    // Detaching comes after sending, so the request is still pending. The error then reaches
    // neither the callback nor the promise.
    handler.Detach();
    await reply(NAVIGATION, { Id: id, Error: failure });
    expect(seen).toEqual(['completed']);
  });

  test('map markers stream until the final reply, also for a detached handler', async () => {
    host.bridge.hold(untypedMessageType(MARKERS));
    const handler = new MapMarkersHandler(messenger);
    const onUpdate = vi.fn();
    handler.GetMapMarkers('P2', 0, 0, 1, 1, onUpdate);
    handler.Detach();
    // Of these four messages just the second calls onUpdate: the first has no data, the third is
    // the final reply that ends the stream, and the fourth comes too late.
    await reply(`${MARKERS}Data`, {});
    await reply(`${MARKERS}Data`, { Data: [] });
    await reply(MARKERS, { Data: [] });
    await reply(`${MARKERS}Data`, { Data: [] });
    // One call with one argument, which is an empty array.
    expect(onUpdate.mock.calls).toEqual([[[]]]);
  });
});

describe('the default error dialog', () => {
  const raise = (Error?: object) => reply('QM.GlobalError', { Error } as ReplyEnvelope<unknown>);
  const titles = () => host.dialogs.shown.map(({ title }) => title);

  test('shows the error of a request without an error callback', async () => {
    // No callbacks are passed and nothing is held, so the simulated host's own error reply falls
    // through to the dialog.
    new ProjectHandler(messenger).GetFavorites();
    await host.settle();
    expect(titles()).toEqual(['Not Signed In']);
  });

  test('shows nothing for a cancellation or a missing error', async () => {
    await raise({ ...failure, WasCanceled: true });
    await raise();
    expect(titles()).toEqual([]);
  });

  test('does not repeat an error until its details have been closed', async () => {
    const detailed = { ...failure, Description: 'Why', DescriptionTitle: 'Cause' };
    await raise(detailed);
    // A different NotFound flag doesn't make it a new error, so still just one dialog is open.
    await raise({ ...detailed, NotFound: true });
    expect(titles()).toEqual(['Failed']);
    // Details replaces the first dialog with the second. The error still counts as showing until
    // that one is closed too, after which it may appear again.
    host.dialogs.topmost?.press('Details');
    await raise(detailed);
    expect(titles()).toEqual(['Cause']);
    host.dialogs.topmost?.cancel();
    await raise(detailed);
    expect(titles()).toEqual(['Failed']);
  });
});

describe('requests', () => {
  const record = { Id: '11', Label: 'L', Description: '', ServerUrl: '', RemoteId: 'r' };
  // Built while the tests are being collected, which works because the messenger already exists by
  // then.
  const repositories = new RepositoryShortcutHandler(messenger);

  // Each row gives the message name, the expected data and the call. Several rows pin defaults: an
  // undefined flag is sent as false, undefined forms become an empty list, and UpdateRepository
  // appends ItemId as a copy of Id.
  test.each<[string, object, () => unknown]>([
    [
      'QM.WeftlineSignInHandler.SignInWithToken',
      { Token: 't', IgnoreLastUser: false },
      () => new WeftlineSignInHandler(messenger).SignInWithToken('t', undefined),
    ],
    [
      'QM.ProjectHandler.ProjectLocation',
      { $RemoteId: 'p' },
      () => new ProjectHandler(messenger).GetProjectLocation('p'),
    ],
    [
      'QM.RepositoryShortcutHandler.UpdateRepository',
      { ...record, ItemId: '11' },
      () => repositories.UpdateRepository({ ...record }),
    ],
    [
      'QM.RepositoryShortcutHandler.CreateShortcut',
      { ItemId: '1', Label: 'L', Description: 'D', Forms: [] },
      () => repositories.CreateShortcut('1', 'L', 'D', undefined),
    ],
    [
      'QM.FileImportHandler.ResolveIssues',
      { FileImportIssues: [], SyncAllFiles: false },
      () => new FileImportHandler(messenger).ResolveAndSyncOnlyIssues([]),
    ],
    [
      'QM_FormsHandler.GetServerAndCachedFormsWithServerPriority',
      { ItemId: '1' },
      () => new FormsHandler(messenger).GetServerAndCachedFormsWithServerPriority('1'),
    ],
  ])('%s has the members that the host reads, in order', (type, Data, send) => {
    send();
    expect(host.sent.at(-1)?.type).toBe(type);
    // Comparing JSON text also checks the order of the members, which toEqual would ignore. It
    // can't reveal members that are undefined, since JSON leaves them out.
    expect(JSON.stringify(host.sent.at(-1)?.data)).toBe(JSON.stringify({ Id: String(messenger.m_id), Data }));
  });
});

test('no script can change a published message name', () => {
  const scope = globalThis as Record<string, unknown>;
  // A module is strict code, so writing to a read-only global throws here; in a sloppy script the
  // write would be ignored silently.
  expect(() => {
    scope.QM_MSG_FormsHandler_Delete = 'other';
  }).toThrow(TypeError);
  expect(scope.QM_MSG_FormsHandler_Delete).toBe('QM.FormsHandler.Delete');
});

test('analytics reach the work thread, and the Android class once it is bound', () => {
  Analytics.trackFeature('WALK');
  // This message carries its data directly, without the Id and Data envelope of the service
  // requests.
  expect(host.sent.at(-1)?.data).toEqual({ ProductVersion: host.appVersion, FeatureName: 'WALK' });
  // Undefined, not false, because no Android class is bound yet; this check must stay before the
  // registration.
  expect(Analytics.isFlurryAnalyticsEnabled()).toBeUndefined();

  const logEvent = vi.fn();
  host.define('app.Usage', { logEvent, isFlurryAnalyticsEnabled: () => true });
  Analytics.RegisterAndroidFunctions('app.Usage');
  Analytics.log('A');
  Analytics.logWithParams('B', { code: 'en' });
  // Without parameters the second argument is null, and with them it is a JSON string, not an
  // object.
  expect(logEvent.mock.calls).toEqual([
    ['A', null],
    ['B', '{"code":"en"}'],
  ]);
  expect(Analytics.isFlurryAnalyticsEnabled()).toBe(true);
});
