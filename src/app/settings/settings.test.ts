/*
 * Drives the settings page as a user would, in the whole app on one simulated host that the tests
 * share. Most checks look at three places: the texts and controls on the screen, the messages the
 * host has received, and its local store. Because the host is shared, a test that changes the
 * window size sets it back, and the hooks renew the stores and the settings. Sections that the
 * general page leaves out are tested in a column of their own.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { serveAppSettings } from '../../../host/engine/settings/appSettings';
import { findFocusable } from '../../../host/input/focusSearch';
import { PortableUiSeekBarView } from '../../../host/views/controls/PortableUiSeekBarView';
import { PortableUiSwitchView } from '../../../host/views/controls/PortableUiSwitchView';
import { appUser } from '../../../test/appUser';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { pretendPlatform } from '../../../test/startLibrary';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Promise as FrameworkPromise } from '../../pyxclientfx/core/Promise';
import { PlatformInterface } from '../../pyxclientfx/core/platform/PlatformInterface';
import { TextField } from '../../pyxclientfx/text/TextField';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { SettingsColumn } from '../kit/settings/SettingsColumn';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { AppSettings } from './messages';
import { addChatServerSection } from './sections/chatServer';
import { addFrameRateSection } from './sections/performance';
import { addSoftwareUpdateSection } from './sections/softwareUpdate';

const host = await runApp({ width: 1200, height: 1600 });
const { press, controls, visibleViews } = appUser(host);
const RED = 2;
const BACKGROUND = 'Custom background colour';
const EMPTY_PROPERTIES = 'Show empty properties';
const DIRECT_OPEN = 'Open models in their first view';
const ELEMENT_LIMIT = 'Limit the number of elements drawn';
const CACHE_SIZE = 'Room for downloaded models';

/**
 * Label and kind are both needed, since a switch and its slider can have the same name. A missing
 * control gives an error at once.
 */
function find<T>(kind: abstract new (...args: never[]) => T, name: string): T {
  return controls().find((control) => control.name === name && control.view instanceof kind)!.view as T;
}
const switchOf = (name: string) => find(PortableUiSwitchView, name);
const sliders = () => visibleViews().filter((view) => view instanceof PortableUiSeekBarView);
/**
 * Compares the end of the message type, so the short names used below must not be the end of
 * another message's name.
 */
const sent = (name: string) => host.sent.filter(({ type }) => type.endsWith(name)).map(({ data }) => data);
const stored = (key: string) => host.stores.getLocal('Vantrel.Tessivane', key);

async function openSettings(reply?: AppSettings): Promise<void> {
  if (reply) host.onWork('AppSettings.Message.LoadAppSettings', () => reply);
  // Leaving for another stage first makes the settings open anew, even if they were in front
  // already. The list of messages is emptied in between, so it holds only what opening the
  // settings sends.
  getManager().Frontstage('help')!.Open();
  await host.settle();
  host.sent.length = 0;
  getManager().Frontstage('settings')!.Open();
  await host.settle();
}

async function slide(slider: PortableUiSeekBarView, key: string): Promise<void> {
  slider.keyPressed(key);
  await host.settle();
}

/** A column of its own, over the screen. */
function createColumn(): SettingsColumn {
  const page = new ContainerView();
  page.FitInView(getManager().Frontstage()!.GetContentControls()[0]);
  return new SettingsColumn(page);
}

beforeEach(() => {
  // Earlier tests leave stored values and replies of their own behind; both are replaced before
  // the next test starts.
  host.stores.localState = {};
  serveAppSettings(host.bridge, host.stores);
});

afterEach(() => {
  vi.restoreAllMocks();
  // Left on, this flag would change the settings page of the tests that follow.
  TessivaneUi.isBwView = false;
});

test('every change reaches the open model or the storage, and shows again on the next visit', async () => {
  const { scene } = await showModel(host);
  await openSettings();
  // The texts go in pairs: the first opens a picker by its current value, the second is the option
  // to choose.
  await press('As in the model', 'Feet and inches', 'Automatic', 'Deutsch');
  for (const name of [BACKGROUND, EMPTY_PROPERTIES, DIRECT_OPEN, ELEMENT_LIMIT]) host.input.tap(switchOf(name));
  await host.settle();
  // Home moves a slider to its lowest position and End to its highest. Green goes to 0, the cache
  // to 10 and the element limit to 0, which the page sends as -100.
  await slide(find(PortableUiSeekBarView, 'G'), 'Home');
  await slide(find(PortableUiSeekBarView, CACHE_SIZE), 'End');
  await slide(find(PortableUiSeekBarView, ELEMENT_LIMIT), 'Home');

  // The colour starts as white, so taking out green leaves 255, 0, 255.
  const chosen = { lengthUnit: { symbol: 'ft' }, background: 'rgb(255, 0, 255)', elementLimit: 500 };
  expect(scene.preferences).toMatchObject(chosen);
  // A model opened afterwards must get the same preferences, not only the one that was open during
  // the change.
  expect((await showModel(host)).scene.preferences).toMatchObject(chosen);
  expect(stored('Language.Code')).toBe('de');
  expect(stored('AppSettings.Message.HideEmptyPropertyValues')).toBe(true);
  expect(stored('AppSettings.Message.DirectFileOpen')).toBe(true);

  const before = host.stores.localState;
  await openSettings();
  // Compared by identity: showing the stored values must not write them again.
  expect(host.stores.localState).toBe(before);
  expect(visibleTexts(host)).toEqual(expect.arrayContaining(['Deutsch', 'Feet and inches', '128 GB']));
  const switches = [BACKGROUND, EMPTY_PROPERTIES, DIRECT_OPEN, ELEMENT_LIMIT].map((name) => switchOf(name).isChecked);
  // The switch for empty properties starts on, so the tap has turned it off while the others went
  // on.
  expect(switches).toEqual([true, false, true, true]);
  // In the order on the page: red, green, blue, the cache size and the element limit.
  expect(sliders().map(({ value }) => value)).toEqual([255, 0, 255, 10, 0]);
});

test('Escape and the cross lead back to a narrow page with the panel that has popped up there', async () => {
  host.resize(600, 900);
  await showModel(host);
  await press('Model browser');
  // Sorted, because only the texts that show matter here, not their order. The texts must include
  // the panel's content, or the comparison would prove little.
  const before = visibleTexts(host).sort();
  expect(before).toContain('Cube');
  for (const close of [() => host.keyboard.press('Escape'), () => press('Close')]) {
    getManager().Frontstage('settings')!.Open();
    await host.settle();
    await close();
    await host.settle(1000);
    expect(visibleTexts(host).sort()).toEqual(before);
  }
  // The tests that follow expect the wide screen again.
  host.resize(1200, 1600);
});

test('Escape and the cross lead back to the page before, with its panels as they were', async () => {
  const view = await showModel(host);
  const { camera } = view;
  // A selection and two open panels give the page a state that could get lost on the way to the
  // settings and back.
  view.scene.selection.change('replace', [RED]);
  await press('Model browser', 'Open the drawer');
  const before = visibleTexts(host);
  for (const close of [() => host.keyboard.press('Escape'), () => press('Close')]) {
    await press('Open the menu', 'Settings');
    expect(visibleTexts(host)).toContain('Units of length');
    await close();
    await host.settle(1000);
    expect(visibleTexts(host)).toEqual(before);
    // The texts alone would not show a moved camera or another active view, so both are compared
    // as well.
    expect([host.viewing.viewports.activeView, view.camera]).toEqual([view, camera]);
  }
});

test('the colour cannot be changed while it is covered, and stays when the override is switched off', async () => {
  await openSettings();
  // A tap on the slider would change the value if the veil let it through. The keyboard takes
  // another way, so it is checked separately below.
  host.input.tap(sliders()[0]);
  await host.settle();
  expect(sliders()[0].value).toBe(255);
  const isReachedByKeys = () => findFocusable(host.defaultScreen!.container).includes(sliders()[0]);
  expect(isReachedByKeys()).toBe(false);
  await press(BACKGROUND);
  expect(isReachedByKeys()).toBe(true);
  await slide(sliders()[0], 'Home');
  await press(BACKGROUND);
  // Red went to 0 before the override was switched off. The message still carries the chosen
  // colour, so it is not lost for the next time.
  expect(Object.values(sent('OverrideBackgroundColor').at(-1)!)).toEqual([false, 0, 255, 255]);
});

// The first pair is one the picker offers, and it is sent back once. The second is not offered, so
// the picker stays as it is and sends nothing. In the third the units do not count without the
// override, and a cache size of 11 is beyond the last position.
test.each<[AppSettings, string, unknown[][]]>([
  [{ OverrideUnitSystem: true, MasterUnits: 1100, SubUnits: 1125 }, 'Feet and inches', [[true, 1100, 1125]]],
  [{ OverrideUnitSystem: true, MasterUnits: 1100, SubUnits: 1100 }, 'As in the model', []],
  [{ MasterUnits: 2075, SubUnits: 2100, CacheSize: 11 }, 'As in the model', [[false, 0, 0]]],
])('the reply %j shows "%s" and the default cache size', async (reply, units, echoes) => {
  await openSettings(reply);
  expect(visibleTexts(host)).toEqual(expect.arrayContaining([units, '4 GB']));
  expect(sent('OverrideUnitSystem').map((data) => Object.values(data!))).toEqual(echoes);
});

test('what the user chooses before the settings have arrived stays', async () => {
  let answer = () => {};
  // Holds the host's reply back until answer is called. That function does nothing until the page
  // has asked for the settings.
  host.onWork('AppSettings.Message.LoadAppSettings', async () => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return { HideEmptyProperties: true, CacheSize: 0, red: 10, green: 20, blue: 30 };
  });
  const lateStates: (() => void)[] = [];
  // Readings of the local state are held back too, and later give null as if nothing were stored.
  // The framework's own promise is needed because that is what the page gets from GetValue.
  const reading = vi
    .spyOn(PyxClientFx.LocalState, 'GetValue')
    .mockImplementation(() => new FrameworkPromise((resolve) => lateStates.push(() => resolve(null))));
  await openSettings();
  // Only the readings made while the page opened are held back; the ones already begun still wait
  // in lateStates.
  reading.mockRestore();
  await press('As in the model', 'Feet and inches', 'Language', 'Deutsch');
  const names = [BACKGROUND, EMPTY_PROPERTIES, DIRECT_OPEN];
  for (const name of names) host.input.tap(switchOf(name));
  await slide(find(PortableUiSeekBarView, CACHE_SIZE), 'End');
  expect(visibleTexts(host)).toContain('128 GB');
  host.sent.length = 0;
  // The host's settings arrive first and the stored values after them. Neither may undo what the
  // user has chosen, though both differ from it.
  for (const send of [answer, ...lateStates]) send();
  await host.settle();
  expect(names.map((name) => switchOf(name).isChecked)).toEqual([true, true, true]);
  expect(visibleTexts(host)).toEqual(expect.arrayContaining(['Deutsch', 'Feet and inches', '128 GB']));
  // The override was switched on before the page knew its colour.
  expect(host.sent).toHaveLength(1);
  expect(Object.values(sent('OverrideBackgroundColor')[0]!)).toEqual([true, 10, 20, 30]);
});

test('a reply without a whole colour sends no colour back', async () => {
  await openSettings({ OverrideBackgroundColor: true, red: 10 });
  expect(switchOf(BACKGROUND).isChecked).toBe(true);
  // Red alone is no colour. If the picker took it, it would send a colour that nobody has chosen.
  expect(sent('OverrideBackgroundColor')).toEqual([]);
});

test('when the settings cannot be read, the stored values set the switches', async () => {
  host.onWork('AppSettings.Message.LoadAppSettings', () => Promise.reject(new Error('Refused')));
  host.stores.setLocal('Vantrel.Tessivane', 'AppSettings.Message.HideEmptyPropertyValues', false);
  await openSettings();
  // The stored value says whether empty properties are hidden, so false turns that switch on.
  // Nothing is stored for the other one, which counts as off.
  expect([switchOf(EMPTY_PROPERTIES).isChecked, switchOf(DIRECT_OPEN).isChecked]).toEqual([true, false]);
});

test('clearing the cache is confirmed only while a model is open, and reports what was removed', async () => {
  await showModel(host);
  await openSettings();
  await press('Clear Cache', 'Cancel');
  expect(sent('ClearKelvraCache')).toHaveLength(0);
  // This OK confirms the question; the one further down closes the report on what was removed.
  await press('Clear Cache', 'OK');
  expect(sent('ClearKelvraCache')).toHaveLength(1);
  expect(host.dialogs.topmost?.message).toMatch(/removed.*: 0$/);
  await press('OK');
  host.engine.close();
  // With the model closed there is no question, so this OK belongs to the report.
  await press('Clear Cache', 'OK');
  expect(sent('ClearKelvraCache')).toHaveLength(2);
});

test.each(['3dModel', 'kelvraIndex'])(
  'the settings lead from "%s" to the list of models when the open one has gone with the cache',
  async (stageId) => {
    await showModel(host);
    // The settings open from the stage under test, which makes it the one they would return to.
    for (const id of [stageId, 'settings']) {
      getManager().Frontstage(id)!.Open();
      await host.settle();
    }
    // Stands for a model that was itself in the cache: the host closes it while clearing, and so
    // refuses the next request for the project's information.
    host.onWork('AppSettings.Message.ClearKelvraCache', () => host.engine.close());
    await press('Clear Cache', 'OK', 'Close');
    expect(getManager().Frontstage()?.GetFrontstageId()).toBe('open');
  },
);

test('smart transparency starts on, and sends only the last of quick changes, even after the page is left', async () => {
  TessivaneUi.isBwView = true;
  await openSettings();
  const slider = find(PortableUiSeekBarView, 'Smart Transparency');
  // Nothing is stored, so the switch turns itself on and the slider has its default level.
  expect([switchOf('Smart Transparency').isChecked, slider.value]).toEqual([true, 35]);
  for (const key of ['Right', 'Right', 'End']) await slide(slider, key);
  getManager().Frontstage('help')!.Open();
  // The page is left while the last value still waits. The time given here equals the delay, so
  // the message must have gone out by then.
  await host.settle(250);
  expect(sent('SetSmartTransparency')).toEqual([{ enabled: true }, { value: 100 }]);
});

test('the controls stay on a screen that is too narrow for the usual column', async () => {
  await openSettings();
  host.resize(820, 1600);
  await host.settle();
  const { windowPosition, frame } = switchOf(DIRECT_OPEN);
  // The right edge must lie 32 inside the window, at 788. A column that kept its usual width would
  // reach beyond it.
  expect(windowPosition.x + frame.width).toBe(820 - 32);
  host.resize(1200, 1600);
});

test('the update button hands the check to the Windows desktop host', async () => {
  await openSettings();
  addSoftwareUpdateSection(createColumn());
  await host.settle();
  pretendPlatform('Wpf');
  // Only the last step, Call, starts the check, so the test follows the chain down to the object
  // that the fake function returned.
  const GetStaticFunction = vi.fn(() => ({ Call: vi.fn() }));
  const wpf = { GetClass: () => ({ GetStaticFunction }) };
  vi.spyOn(PlatformInterface, 'GetWpfInterface').mockReturnValue(wpf as never);
  await press('Check for Updates');
  expect(GetStaticFunction.mock.results[0].value.Call).toHaveBeenCalledOnce();
});

test('the frame rate slider stands for 5 to 20 frames per second', async () => {
  await openSettings();
  const reply = { OverrideDynamicStopInterval: true, DynamicStopInterval: 200 };
  host.onWork('AppSettings.Message.DynamicStopInterval', () => reply);
  addFrameRateSection(createColumn());
  await host.settle();
  // 200 ms between frames is 5 per second, the left end. The slider in the column of its own is
  // the last one, after those of the page.
  expect(sliders().at(-1)!.value).toBe(0);
  await slide(sliders().at(-1)!, 'End');
  // The empty message is the one that reads the values. At the right end, 20 frames per second
  // make 50 ms.
  expect(sent('DynamicStopInterval')).toEqual([{}, { DynamicStopInterval: 50 }]);
});

test('the chat server fields exist only with collaboration, and send their trimmed text on return', async () => {
  await openSettings();
  host.bridge.acknowledge(['AppSettings.Message.XmppServerName']);
  const column = createColumn();
  const fields = () => column.Page.GetViews().filter((view) => view instanceof TextField);
  // The same column serves both rounds, with collaboration off first, so that fields added too
  // early would show.
  for (const isEnabled of [false, true]) {
    host.stores.setState('Tessivane.State.IsCollaborationEnabled', isEnabled);
    addChatServerSection(column).Then((show) => show?.({ XmppServerPort: 5222 }));
    await host.settle();
    // The settings hold only a port given as a number. It must appear as text, and the name and
    // the other port as empty fields.
    expect(fields().map((field) => field.GetText())).toEqual(isEnabled ? ['', '5222', ''] : []);
  }
  // The line break at the end acts as the return key, without which nothing would be sent.
  host.type(fields()[0], ' chat.example \n');
  expect(sent('XmppServerName')).toEqual([{ 'AppSettings.Message.XmppServerName': 'chat.example' }]);
});
