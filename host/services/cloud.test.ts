/*
 * Tests the local cloud from the client's side: handlers send requests through the global
 * messenger, and the host that startLayers returns answers them. One host and one record store
 * serve the whole run, so what a test stores is still there for the next. Before each test the
 * storage failure is cleared and a user is signed in. `outcome` turns the callbacks of a handler
 * into a result with `data` or `error`, while calls made without it are followed by `host.settle`
 * where their effect matters. The last test calls the handlers' operations in bulk and looks for
 * missing replies.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { BaseHandler } from '../../src/larkspur/BaseHandler';
import { FileHandler } from '../../src/larkspur/files/FileHandler';
import { installLarkspur } from '../../src/larkspur/install';
import { Messenger } from '../../src/larkspur/Messenger';
import { createProgressManager } from '../../src/larkspur/progress/ProgressManager';
import { ProjectHandler } from '../../src/larkspur/projects/ProjectHandler';
import type { ProjectRecord } from '../../src/larkspur/projects/records';
import { FavoritesHandler } from '../../src/larkspur/repositories/FavoritesHandler';
import { NavigationHandler } from '../../src/larkspur/repositories/NavigationHandler';
import { RepositoryShortcutHandler } from '../../src/larkspur/repositories/RepositoryShortcutHandler';
import type {
  NavigationItem,
  RepositoryRecord,
  ShortcutLists,
  ShortcutRecord,
} from '../../src/larkspur/repositories/records';
import { installFramework } from '../../src/pyxclientfx/install';
import { serviceOutcome } from '../../test/features/serviceOutcome';
import { signIn } from '../../test/features/signIn';
import { startLayers } from '../../test/startLayers';
import { Host } from '../createHost';
import { MemoryStore } from '../storage/MemoryStore';
import { accounts, DEMO_PASSWORD } from './identity/accounts';
import { cloudProjects, sampleProject } from './projects/catalog';
import { DOWNLOAD_MILLISECONDS } from './repositories/Downloads';

/**
 * Kept apart from the host so that a second host can be started on the same records, and so that a
 * test can read what was written.
 */
const records = new MemoryStore();
const host = startLayers([installFramework, installLarkspur], { records });
const outcome = serviceOutcome(host, DOWNLOAD_MILLISECONDS);
const progress = createProgressManager();
const projects = new ProjectHandler(Messenger.global);
const repositories = new RepositoryShortcutHandler(Messenger.global);
const navigation = new NavigationHandler(Messenger.global);
const files = new FileHandler(Messenger.global);
/**
 * Takes the first and the third project and skips the second.
 */
const [plant, , water] = cloudProjects;

const listRepositories = async (project = plant) =>
  (await outcome<ShortcutLists>((...callbacks) => repositories.GetShortcuts(project.Id, ...callbacks))).data!
    .Repositories;
/**
 * The reply comes as groups of items. They are joined into one list here, so tests don't depend on
 * the grouping.
 */
const list = async (id: string) =>
  (await outcome<NavigationItem[][]>((...callbacks) => navigation.GetNavigation(id, ...callbacks))).data!.flat();

beforeEach(async () => {
  // The host is shared, so a failure set by one test would break the writes of the next. The
  // sign-in below likewise undoes a sign-out or a change of account.
  host.storage.failure = null;
  await signIn(host);
});

describe('projects', () => {
  const search = (term: string) =>
    outcome<ProjectRecord[]>((...callbacks) => projects.SearchProjects(term, ...callbacks));

  test('a search matches names and numbers, and only an earlier one is cancelled', async () => {
    const onError = vi.fn();
    // Not awaited, so this search is still open when the cancellation is sent. The search after it
    // has to succeed, which shows that the cancellation doesn't reach later requests.
    projects.SearchProjects('north', null, onError);
    projects.CancelSearchProjects();
    expect((await search('WATER')).data).toMatchObject([{ Name: water.Name }]);
    expect(onError).toHaveBeenCalledWith(expect.objectContaining({ WasCanceled: true }));
    expect((await search('bd-')).data).toHaveLength(2);
  });

  test('choices survive a reload and belong to one user', async () => {
    projects.FavoriteProject(water.$RemoteId);
    // Water is chosen twice but expected once and first: a repeated choice moves a project to the
    // front of the recents instead of adding it again.
    for (const project of [water, plant, water]) projects.SetActiveProject(project.$RemoteId);
    const recents = await outcome((...callbacks) => projects.GetRecents(...callbacks));
    expect(recents.data).toMatchObject([{ Id: water.Id }, { Id: plant.Id }]);

    // A new host on the same records plays the part of a reload. Its session has to be restored
    // before the active project is asked for.
    const { cloud } = new Host({ records });
    await cloud.session.restored;
    expect(await cloud.projects.active()).toMatchObject({ Id: water.Id, Favorite: true });
    // This account has chosen nothing, so it must get the sample project and not the choice of the
    // user before.
    await signIn(host, accounts[2]);
    expect((await host.cloud.projects.active()).Id).toBe(sampleProject.Id);
  });

  test('without a sign-in there is only the sample project', async () => {
    await host.cloud.session.signOut();
    const activate = ({ $RemoteId }: ProjectRecord) =>
      outcome((...callbacks) => projects.SetActiveProject($RemoteId, ...callbacks));
    // Success without a result: the channel sends null as the data, and there is no error.
    expect(await activate(sampleProject)).toEqual({ data: null });
    expect((await activate(plant)).error?.MessageTitle).toBe('Not Signed In');
    expect(await listRepositories()).toEqual([]);
  });
});

describe('repositories', () => {
  const offers = (url: string) =>
    outcome<RepositoryRecord[]>((...callbacks) => repositories.GetRemoteRepositories(url, true, ...callbacks));
  const create = (record: RepositoryRecord) =>
    outcome((...callbacks) => repositories.CreateRepository(plant.Id, record, ...callbacks));

  test('an unknown server is refused with the name of the local one', async () => {
    expect((await offers('https://example.com/ws')).error?.Message).toContain('documents.localhost');
  });

  test('a connection needs valid credentials, is stored without its password, and can be edited and deleted', async () => {
    const [, guarded] = (await offers('https://documents.localhost/ws')).data!;
    const login = { ...guarded, Username: accounts[0].email };
    // Both must fail: the first names no user or password of its own, the second has a known user
    // with a wrong password.
    for (const record of [
      { ...guarded, UseOlvikUser: true },
      { ...login, Password: 'wrong' },
    ]) {
      expect((await create(record)).error?.MessageTitle).toBe('Access Denied');
    }
    await create({ ...login, Description: '', Password: DEMO_PASSWORD });
    const { Id } = (await listRepositories()).at(-1)!;
    expect(await list(Id)).toMatchObject([{ Label: 'Incoming' }]);
    // The connection was made for plant, so the list of water must not have grown.
    expect(await listRepositories(water)).toHaveLength(2);

    // Sent without callbacks, so the host has to settle before the change can be read back.
    repositories.UpdateRepository({ ...login, Id, Label: 'Renamed', Description: '', Password: DEMO_PASSWORD });
    await host.settle();
    expect((await listRepositories()).at(-1)).toMatchObject({ Id, Label: 'Renamed', Type: 'User' });
    // Looks for the quoted property name in everything stored, after a password was sent with both
    // the creation and the update.
    expect(JSON.stringify(await records.entries('repositories'))).not.toContain('"Password"');

    await outcome((...callbacks) => repositories.DeleteRepository(Id, ...callbacks));
    expect((await outcome((...callbacks) => navigation.GetNavigation(Id, ...callbacks))).error?.NotFound).toBe(true);
  });

  test('the project share has folders, and documents with files that can be favourites', async () => {
    const [share] = await listRepositories();
    const [folder, document] = await list(share.Id);
    const shortcut = await outcome<ShortcutRecord>((...callbacks) =>
      repositories.CreateShortcut(folder.Id, 'Short', '', null, ...callbacks),
    );
    // A shortcut has an id of its own, yet must list the same contents as the folder it points to.
    expect(await list(shortcut.data!.Id)).toEqual(await list(folder.Id));

    const tab = await outcome((...callbacks) => navigation.GetDetailsTabData(`${document.Id}:Files`, ...callbacks));
    const [[file]] = tab.data as NavigationItem[][];
    // The size must be digits and dots followed by KB or MB: '3.4 MB' passes, '512 B' doesn't.
    expect(file).toMatchObject({ IconType: 'kelvra', SubLabel1: { Value: expect.stringMatching(/^[\d.]+ [KM]B$/) } });
    const favorites = new FavoritesHandler(Messenger.global);
    await outcome((...callbacks) => favorites.AddFavorite(file.Id, ...callbacks));
    expect((await outcome((...callbacks) => favorites.GetFavorites(share.Id, ...callbacks))).data).toMatchObject([
      { Id: file.Id },
    ]);
  });
});

describe('downloads', () => {
  const retrieve = (id: string) => outcome<string>((...callbacks) => files.RetrieveFile(id, null, ...callbacks));

  // Registers the callbacks before any download is requested, so the first report, 0, is caught
  // too. The tests take different files: the first leaves its file in the cache, where a later
  // test would find it already downloaded.
  async function followFile(index: number) {
    const [models] = await list((await listRepositories())[0].Id);
    const { Id } = (await list(models.Id))[index];
    const reports: (number | 'finished')[] = [];
    progress.RegisterCallbacks(
      Id,
      ([, value]) => reports.push(value),
      () => reports.push('finished'),
    );
    return { Id, reports };
  }

  test('report progress once for two requests, and end in the model cache', async () => {
    const { Id, reports } = await followFile(0);
    const onFirst = vi.fn();
    // Not awaited, so the second request for the same file arrives while the first is open. Both
    // must get the same path.
    files.RetrieveFile(Id, null, onFirst);
    const { data: srcPath } = await retrieve(Id);
    expect(onFirst).toHaveBeenCalledWith(srcPath);
    expect(await host.models.list(false)).toMatchObject([{ srcPath, cacheItemId: Id }]);
    expect(await retrieve(Id)).toEqual({ data: srcPath });
    // Checked after a third request, which finds the model in the cache. One series from 0 to 1
    // with a single end shows that neither the second nor the third request started another
    // download.
    expect(reports).toEqual([0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1, 'finished']);
  });

  // Each row has a way to disturb the download and the error expected from it. The storage failure
  // is a plain Error, so ServiceFailure.replyFor passes on its message, 'Full'.
  test.each<[string, (id: string) => unknown, object]>([
    ['cancelled', (id) => files.CancelRetrieveFile(id), { WasCanceled: true }],
    ['not stored', () => Object.assign(host.storage, { failure: new Error('Full') }), { Message: 'Full' }],
  ])('that are %s fail, finish their progress and leave no model', async (_name, interfere, error) => {
    const { Id, reports } = await followFile(1);
    const onError = vi.fn();
    files.RetrieveFile(Id, null, null, onError);
    // Stops halfway, so the download has begun but not ended when it is disturbed. The full
    // duration waited afterwards would be enough for it to complete if the disturbance had no
    // effect.
    await host.settle(DOWNLOAD_MILLISECONDS / 2);
    interfere(Id);
    await host.settle(DOWNLOAD_MILLISECONDS);
    expect(onError).toHaveBeenCalledWith(expect.objectContaining(error));
    expect(reports.at(-1)).toBe('finished');
    expect(await host.models.findDownloaded(Id)).toBeUndefined();
  });
});

test('every operation of every handler gets a reply', async () => {
  // Taken before the spy replaces the method. Otherwise the replacement would call itself without
  // end.
  const send = Messenger.global.SendMessage.bind(Messenger.global);
  const waiting = new Set<string>();
  // Notes each name as it is sent and removes it in the last callback. What remains in the set has
  // had no reply.
  const spy = vi.spyOn(Messenger.global, 'SendMessage').mockImplementation((name, request) => {
    waiting.add(name);
    return send(
      name,
      request,
      null,
      () => {},
      null,
      () => waiting.delete(name),
    );
  });
  // Finds the handler classes among the globals, so a new one is covered without being listed
  // here. BaseHandler itself is left out, since its prototype is not an instance of it.
  const handlerClasses = Object.values(globalThis).filter((value) => value?.prototype instanceof BaseHandler);
  for (const Handler of handlerClasses) {
    const operations = Object.getOwnPropertyNames(Handler.prototype).filter((name) => name !== 'constructor');
    const handler = new Handler(Messenger.global);
    // Fills each declared parameter with an empty function, so those that are callbacks can be
    // called. The other arguments make no sense to a service, but an error reply counts as a reply
    // too.
    for (const name of operations) handler[name](...Array(handler[name].length).fill(() => {}));
  }
  spy.mockRestore();
  // Without this, a search that found no handlers would send nothing and the test would still
  // pass.
  expect(handlerClasses).toContain(FileHandler);
  await host.settle(DOWNLOAD_MILLISECONDS);
  // Compared as an array, so a failure shows the names of the operations left waiting.
  expect([...waiting]).toEqual([]);
});
