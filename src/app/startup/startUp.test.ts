/*
 * Checks the start-up against a running app: which frontstage comes first, when the busy
 * indicators show, which listed scripts run, and what the user sees after a failure. One app
 * instance serves all the tests, so stored versions, states, dialogs and the open frontstage carry
 * over from one test to the next, and their order matters.
 */
import { expect, test, vi } from 'vitest';
import { runApp } from '../../../test/startApp';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { UiContext } from '../../pyxclientfx/core/contexts/UiContext';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Promise as UiPromise } from '../../pyxclientfx/core/Promise';
import { uiContext } from '../../yarrowui/core/uiContext';
import { TessivaneUi } from '../shell/TessivaneUi';
import { openFirstFrontstage } from './firstFrontstage';
import { loadListedScripts } from './scriptList';
import { startUp } from './startUp';

const host = await runApp();
const fail = () => expect.fail('The frontstage was refused');
const openStageId = () => getManager().Frontstage()?.GetFrontstageId();

// Looks at what `runApp` left open, so it has to come before the tests that open other
// frontstages.
test('a first run leads to the sign-in page', () => {
  expect(openStageId()).toBe('weftline');
});

// The version 610 counts as outdated and 'none' as no version, so both end at 'weftline' even when
// signed in. The text '612' is accepted like a number, whereas the text 'false' is not accepted as
// a signed-in state.
test.each([
  [611, true, 'open'],
  [611, 'false', 'weftline'],
  ['612', true, 'open'],
  [610, true, 'weftline'],
  ['none', true, 'weftline'],
])('guide version %j and signed-in state %j lead to "%s"', async (version, isSignedIn, stageId) => {
  // Moving to another frontstage first proves that the expected one is opened by this case and not
  // left over from the one before.
  getManager().Frontstage('help')?.Open();
  PyxClientFx.LocalState.SaveValue('Vantrel.Tessivane', 'QSG.LastShownVersion', version);
  PyxClientFx.AbstractUiState.SetValue('VantrelWeftline_SignedIn', isSignedIn);
  await host.settle();
  openFirstFrontstage(fail);
  await host.settle();
  expect(openStageId()).toBe(stageId);
});

test('the sign-in page opens if the signed-in state cannot be read', async () => {
  getManager().Frontstage('help')?.Open();
  // A current version is needed to get past the first read. Otherwise the first-run branch would
  // open the same page without reading the signed-in state.
  PyxClientFx.LocalState.SaveValue('Vantrel.Tessivane', 'QSG.LastShownVersion', 611);
  await host.settle();
  vi.spyOn(PyxClientFx.AbstractUiState, 'GetValue').mockImplementationOnce(() => UiPromise.Reject('No state'));
  openFirstFrontstage(fail);
  await host.settle();
  expect(openStageId()).toBe('weftline');
});

test('a view update shows the spinner unless the loading pane is up, and its end removes both', async () => {
  const { loadingPane, viewUpdateSpinner } = TessivaneUi;
  // Sends one of the two notifications and returns the visibility of the pane, its loading view
  // and the spinner, in that order.
  const shownAfter = async (moment: 'UpdateStarted' | 'Updated') => {
    host.send(`Tessivane.Method.NotifyOnView${moment}`, {});
    await host.settle();
    return [loadingPane!.IsVisible(), loadingPane!.loadingView.IsVisible(), viewUpdateSpinner!.IsVisible()];
  };
  expect(await shownAfter('UpdateStarted')).toEqual([false, false, true]);
  expect(await shownAfter('Updated')).toEqual([false, false, false]);
  loadingPane!.Cover();
  expect(await shownAfter('UpdateStarted')).toEqual([true, true, false]);
  expect(await shownAfter('Updated')).toEqual([false, false, false]);
});

test('the desktop script list runs each wanted file once, and never source text', async () => {
  const ran: string[] = [];
  // Each file records its name when it runs, so `ran` shows both the order and any repetition.
  for (const name of ['a', 'b', 'c']) host.files.set(`x/${name}`, () => ran.push(name));
  // The null group and the one without a path yield nothing. In the third, 'c' lacks `wpf`, the
  // entry without a path is dropped, and the source text becomes null. That leaves 'a', 'b' and a
  // second 'a', which does not run again.
  const data = [
    null,
    { files: ['c'] },
    { path: 'x/', files: ['a', null, { path: 'c' }, { wpf: true }, { wpf: true, path: 'b' }, 'function () {}', 'a'] },
    { path: UiContext.PlatformJsDirectory || './', files: UiContext.PlatformJsDirectory ? ['YarrowUi.js'] : [] },
  ];
  host.onWork('Tessivane.Query.GetJsonFromFile', () => ({ data }));
  const loaded = loadListedScripts();
  await host.settle();
  await loaded;
  expect(ran).toEqual(['a', 'b']);
});

test('a desktop host that cannot deliver the script list shows an alert, and the app starts without it', async () => {
  PyxClientFx.AbstractUiState.SetValue('VantrelWeftline_SignedIn', false);
  getManager().Frontstage('help')?.Open();
  await host.settle();
  // A single false answer is enough to send `startUp` down its desktop branch, the one that
  // requests the list.
  vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValueOnce(false);
  host.onWork('Tessivane.Query.GetJsonFromFile', () => Promise.reject(new Error('No such file')));
  startUp();
  await host.settle();
  expect(host.dialogs.topmost?.message).toContain('could not start');
  expect(openStageId()).toBe('weftline');
});

test('an alert tells that the host refuses the first frontstage', async () => {
  // Closes the alert of the test before, because the final check looks at whichever dialog is
  // topmost.
  host.dialogs.topmost?.press('OK');
  getManager().Frontstage('help')?.Open();
  await host.settle();
  host.ui.refused.add('open');
  startUp();
  await host.settle();
  expect(host.dialogs.topmost?.message).toContain('could not start');
});
