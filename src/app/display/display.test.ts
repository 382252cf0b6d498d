/*
 * Runs the whole app against a test host and checks what can be seen and picked in the view after
 * the user hides, isolates, recolours, clips or switches things. One app serves all the tests, so
 * beforeEach closes what is open, opens the model anew and empties the record of sent messages.
 * Tests act through taps and named controls, or directly on the host's display state. They then
 * compare three sides: the view, the legend with its stored copy from hubClone, and the messages
 * sent. Most steps need host.settle() before the result can be read.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { restoreDisplaySnapshot, takeDisplaySnapshot } from '../../../host/engine/display/displaySnapshot';
import { readTestModel } from '../../../host/engine/model/testModel';
import { serveAppSettings } from '../../../host/engine/settings/appSettings';
import { expectSameCensus, LONGEST_WAIT_MS, takeCensus } from '../../../test/app/census';
import { appUser } from '../../../test/appUser';
import { BLUE, FLOOR, FRONT_OF, GREEN, RED, SKID } from '../../../test/features/openViewport';
import { findViews } from '../../../test/screen';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { Analytics } from '../../larkspur/Analytics';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import type { CategoryRecord } from '../../pyxclientfx/statusbar/composition/messages';
import { AbstractToolbarButtonControl } from '../../pyxclientfx/toolbars/buttons/AbstractToolbarButtonControl';
import type { View } from '../../pyxclientfx/views/View';
import { ViewOpening } from '../opening/modelindex/ViewOpening';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { SavedViewInfo } from '../views/messages';
import { CategoriesAndModelsWidget } from './categories/CategoriesAndModelsWidget';
import { ClipFrontDialog } from './frontclip/ClipFrontDialog';
import { HiddenObjects, LegendMode } from './legend/DisplayItem';
import { hubClone } from './legend/DisplayObjectListener';
import { DisplayObjectsPane } from './legend/DisplayObjectsPane';

const host = await runApp({ width: 1200, height: 900 });
const { press, controls, offers } = appUser(host);
const LEGEND = 'Hidden, isolated and recoloured items';
const CLIP = 'Clip the front of the view';
const APPLY = 'Apply the appearance';
/**
 * Part of each model's path, so that every opening has a path of its own: '/1', '/2' and so on.
 */
let modelCount = 0;

const view = () => host.viewing.viewports.requireView();
const display = () => view().scene.display;
/**
 * Asks the view about each cube by its element. A grayed cube counts as visible here.
 */
const visibleCubes = () => [RED, GREEN, BLUE].filter((cube) => view().isVisible(cube));
/**
 * Picks at the point in front of each cube, as a press there would. It gives undefined for a cube
 * that is hidden, clipped away or merely grayed, so the two helpers together tell these states
 * apart.
 */
const pickedCubes = () => Object.values(FRONT_OF).map((point) => view().pick(view().project(point)!)?.element);
/**
 * Matches the end of the type, so a test can leave out the prefix. It covers the time since
 * `host.sent` was last emptied.
 */
const sent = (name: string) => host.sent.filter(({ type }) => type.endsWith(name)).map(({ data }) => data);
/**
 * Reads the last legend found, because one test has two open. The first two texts are cut off, so
 * that the entries remain.
 */
const legendTexts = () => visibleTexts(host, findViews(DisplayObjectsPane).at(-1)).slice(2);
const refuse = () => Promise.reject(new Error('Refused'));

/**
 * Goes the way the app opens a saved view, with the path of the model that was opened last.
 */
async function showView(id = 'Front'): Promise<void> {
  const modelInfo = { name: 'Test', srcPath: `/${modelCount}`, creationDate: 0 };
  new ViewOpening(modelInfo, false).Start({ id } as SavedViewInfo);
  await host.settle(1000);
}

async function openModel(): Promise<void> {
  // Counted up first, since showView below builds the path from it.
  modelCount++;
  host.engine.open(await readTestModel());
  await host.settle();
  await showView();
}

async function useTool(id: string, ...elements: number[]): Promise<void> {
  // The tools work on the selection, so it has to be in place before the tool starts.
  view().scene.selection.change('replace', elements);
  host.viewing.tools.start('TessivaneTools', id);
  await host.settle();
}

async function tap(target: View | { x: number; y: number }): Promise<void> {
  // A point has an `x` and is used as it is; for a view, the host looks up the native counterpart.
  host.input.tap('x' in target ? target : host.nativeOf(target));
  await host.settle();
}
const tapOutside = () => tap({ x: 400, y: 150 });

beforeEach(async () => {
  // Before the first model there is nothing to close. Later, the tap closes a popup that the
  // former test left open.
  if (modelCount > 0) await tapOutside();
  await openModel();
  // Opening the model sends messages too, and the tests count only what follows.
  host.sent.length = 0;
});

describe('the legend', () => {
  it('lists each hiding, newest first, previews it and undoes it alone', async () => {
    expect(offers(LEGEND)).toBe(false);
    await useTool('Hide', RED);
    await useTool('Hide', SKID, BLUE);
    // SKID contains RED and GREEN, so hiding it with BLUE leaves none of the three to pick.
    expect(pickedCubes()).toEqual([undefined, undefined, undefined]);
    await press(LEGEND);
    expect(legendTexts()).toEqual(['2 items from selection', 'Red']);
    await press('Red');
    expect(visibleCubes()).toEqual([RED]);
    await press('2 items from selection');
    // RED stays out although SKID contains it, because its own, earlier hiding is a separate
    // entry.
    expect(visibleCubes()).toEqual([GREEN, BLUE]);
    await press('Undo: 2 items from selection');
    // Undoing the later entry removes SKID and BLUE from the hidden elements but not RED.
    expect([legendTexts(), [...display().hidden]]).toEqual([['Red'], [RED]]);
    await press('Undo: Red');
    await tapOutside();
    expect([pickedCubes(), offers(LEGEND)]).toEqual([[RED, GREEN, BLUE], false]);
  });

  it.each([
    ['Isolate', [RED, GREEN], 'Undo: Skid'],
    ['IsolateGrayed', [RED, GREEN, BLUE], 'Undo: Skid'],
    ['IsolateGrayed', [RED, GREEN, BLUE], 'Clear All'],
  ])('after %s shows %j, picks only the isolated, and ends that by "%s"', async (tool, visible, undo) => {
    await useTool(tool, SKID);
    // BLUE lies outside SKID. Isolate removes it from sight, while IsolateGrayed leaves it
    // visible; in both cases it can't be picked.
    expect([visibleCubes(), pickedCubes()]).toEqual([visible, [RED, GREEN, undefined]]);
    await press(LEGEND, undo);
    expect([pickedCubes(), display().isolated, hubClone()?.HaveItems()]).toEqual([[RED, GREEN, BLUE], null, false]);
  });

  it('undoes the colour of an assembly without that of a part that was recoloured later', async () => {
    // An opacity of 0.875 means a transparency of 12.5 %, which the legend rounds to '13%'.
    display().override([SKID], { color: 0x0000ff, opacity: 0.875 });
    display().override([RED], { color: 0xffff00 });
    await host.settle();
    await press(LEGEND);
    // Sorted, so the test doesn't depend on the order of the entries.
    expect(legendTexts().sort()).toEqual(['13%', 'Red', 'Skid']);
    await press('Undo: Skid');
    // RED keeps its own yellow, and GREEN, which was coloured only through SKID, loses the
    // override.
    expect([RED, GREEN].map((cube) => view().overrideOf(cube).color)).toEqual([0xffff00, undefined]);
  });

  it('applies a report once while it is open, and Clear All leaves nothing for the next legend', async () => {
    await useTool('Isolate', SKID, BLUE, FLOOR);
    await press(LEGEND);
    // Both changes reach the legend while it is open. Each has to appear once, with the newer one
    // first.
    display().hide([RED]);
    view().setDisplayed('hiddenModels', [view().scene.model.models[0].id], false);
    await host.settle();
    expect(legendTexts()).toEqual(['Structure', 'Red']);
    await press('Clear All');
    // Looks at the stored copy as well as the view, since a later legend must not bring the old
    // entries back.
    expect([hubClone()?.hiddenItems, view().visibleElements().length]).toEqual([[], 5]);
  });

  it("on the host's own data stays alive when the pane below it closes", async () => {
    await useTool('Hide', RED);
    await press(LEGEND);
    // Opens a second legend with data from the host on top of the first one.
    host.send('ItemDisplay.Messages.CreateLegend', { hiddenItems: [{ type: HiddenObjects.Element, name: 'Given' }] });
    await host.settle();
    // Closes the lower legend. The upper one has to go on receiving reports, which the hiding of
    // BLUE then proves.
    findViews(DisplayObjectsPane)[0].Dismiss();
    display().hide([BLUE]);
    await host.settle();
    expect(legendTexts()).toEqual(['Blue', 'Given']);
    // The stored copy has the real hidings, oldest first, and not the entry that the host gave to
    // the upper legend.
    expect(hubClone()?.hiddenItems).toMatchObject([{ name: 'Red' }, { name: 'Blue' }]);
    await tapOutside();
    expect(TessivaneUi.DisplayObjectsPane).toBeNull();
  });

  it('lists what stays hidden when the model is announced again, and follows a view from the index', async () => {
    await useTool('Hide', RED);
    // Started without a saved view, this announces the same model again and leaves its display as
    // it is.
    new ViewOpening({ name: 'Test', srcPath: `/${modelCount}`, creationDate: 0 }, false).Start();
    await host.settle(1000);
    await press(LEGEND);
    expect(legendTexts()).toEqual(['Red']);
    await tapOutside();
    await showView('Top');
    await press(LEGEND);
    // The view 'Top' brings its own display: Slabs is hidden in it, and the hiding of RED is gone.
    expect(legendTexts()).toEqual(['Slabs']);
  });
});

describe('recolouring', () => {
  it('previews every change, keeps one override on, and applies with a press on the model', async () => {
    await useTool('HideIsolateAppearance', BLUE);
    const defaults = { colorEnabled: false, color: 3978044671, transparencyEnabled: true, transparency: 0.5 };
    expect(sent('SetupAppearance')).toEqual([defaults, defaults, defaults, defaults]);
    // The default transparency of 0.5 shows as an opacity of 0.5. The highlight has to be off, or
    // it would cover the preview.
    expect([view().overrideOf(BLUE).opacity, view().isHighlighted(BLUE)]).toEqual([0.5, false]);
    // The switch comes before its label of the same name.
    host.input.tap(controls().find(({ name }) => name === 'Transparency')!.view);
    await host.settle();
    await press('Green');
    // With transparency switched off, the override holds the colour alone and no opacity.
    expect(view().overrideOf(BLUE)).toEqual({ color: 0x22b14c });
    await tapOutside();
    expect([view().overrideOf(BLUE), host.viewing.tools.active?.id]).toEqual([{ color: 0x22b14c }, 'Select']);
    // The legend's colour value is the override's colour with ff behind it: 0x22b14c becomes
    // 0x22b14cff.
    expect(hubClone()?.appearanceItems).toMatchObject([{ name: 'Blue', colorValue: 0x22b14cff, colorSet: true }]);
  });

  // The two cases differ in how long the tool runs. After settle() the preview is there and stays
  // at 0.5; after run() alone nothing has been seen yet, so nothing may remain.
  it.each([
    ['after its settings have shown', () => host.settle(), 0.5],
    ['before its settings have shown', () => host.run(), undefined],
  ])('keeps only what was seen when the tool ends %s', async (_moment, wait, opacity) => {
    view().scene.selection.change('replace', [BLUE]);
    // Waits out the longest timer, so that the census counts what stays and not what is about to
    // end.
    await host.settle(LONGEST_WAIT_MS);
    const census = takeCensus(host);
    host.viewing.tools.start('TessivaneTools', 'HideIsolateAppearance');
    await wait();
    host.viewing.tools.stop();
    await host.settle();
    expect([offers(APPLY), view().overrideOf(BLUE).opacity]).toEqual([false, opacity]);
    // The first case leaves an override behind. Clearing it and selecting BLUE again restores the
    // state of the first census, so a difference can only come from the tool.
    display().clearOverrides();
    view().scene.selection.change('replace', [BLUE]);
    await host.settle(LONGEST_WAIT_MS);
    expectSameCensus(host, census);
  });

  it('keeps the preview when the selection is cleared or the tool starts again, but not when the model closes', async () => {
    await useTool('HideIsolateAppearance', BLUE);
    await press('Clear the selection');
    expect([view().overrideOf(BLUE).opacity, host.viewing.tools.active?.id]).toEqual([0.5, 'Select']);

    await useTool('HideIsolateAppearance', RED);
    host.viewing.tools.start('TessivaneTools', 'HideIsolateAppearance');
    await host.settle();
    // Starting the tool that is already active must not lose the selection it works on.
    expect([...view().scene.selection.elements]).toEqual([RED]);
    // Watches the bridge from here on: closing the model with the tool still active must not send
    // the preview as a result.
    const send = vi.spyOn(host.bridge, 'send');
    await openModel();
    expect(send.mock.calls.filter(([type]) => type.endsWith('AppearanceUpdated'))).toEqual([]);
    send.mockRestore();
  });

  it('ends when the elements are hidden, which the legend then shows', async () => {
    await useTool('HideIsolateAppearance', BLUE);
    // Starting another tool ends the recolouring. Its preview remains as one appearance entry,
    // while the legend's picker moves to the hidden items.
    host.viewing.tools.start('TessivaneTools', 'Hide');
    await host.settle();
    expect(visibleCubes()).toEqual([RED, GREEN]);
    expect([hubClone()?.appearanceItems.length, hubClone()?.modePickerChoice]).toEqual([1, LegendMode.Hidden]);
  });
});

it('the right-press toolbar has three buttons, whatever is selected', async () => {
  view().scene.selection.change('replace', [RED]);
  host.input.down({ x: 500, y: 300 });
  // The press is held down while time passes, and the toolbar is looked up after the release.
  await host.settle(1000);
  host.input.up();
  await host.settle();
  const toolbar = getManager().Frontstage()!.GetRightPressToolbar()!;
  expect(findViews(AbstractToolbarButtonControl, toolbar)).toHaveLength(3);
  // The app lives on after this test, so the toolbar is closed here.
  toolbar.Hide();
});

describe('the front clip', () => {
  const dialog = () => findViews(ClipFrontDialog)[0];
  async function apply(text: string): Promise<void> {
    dialog().m_distanceField.SetText(text);
    await press('Apply');
  }

  beforeEach(async () => {
    // Tests below replace the handler for the settings, so the regular one is set again before
    // each test.
    serveAppSettings(host.bridge, host.stores);
    await press(CLIP);
    // Switches the clip on; the dialog has just been opened for a new model.
    await tap(dialog().m_enableSwitch);
  });

  it('cuts the picture and the picks at a typed distance, and refuses what is no length', async () => {
    await apply('1600 cm');
    // 1600 cm are 16 m, and the cubes lie nearer to the camera than that.
    expect([view().state.frontClip, pickedCubes()]).toEqual([16, [undefined, undefined, undefined]]);
    await apply('16 kg');
    expect(host.dialogs.topmost).toMatchObject({ title: 'Distance from the camera' });
    // A refused text changes neither the clip nor the stored distance.
    expect([view().state.frontClip, host.stores.abstractState['ClipFront.Distance']]).toEqual([16, '16']);
    await press('OK');
    // The comma could separate thousands or decimals, so the message offers both readings, 1500
    // and 1.5.
    await apply('1,500');
    expect(host.dialogs.topmost).toMatchObject({ message: 'Enter 1500 or 1.5' });
    await press('OK');
    await apply('-3');
    expect(host.dialogs.topmost).toMatchObject({ message: 'A distance cannot be negative.' });
    await press('OK');
    await apply('.');
    await press('OK');
    // After a text without any digit the field goes back to '0', while the view keeps its clip at
    // 16.
    expect([view().state.frontClip, dialog().m_distanceField.GetText()]).toEqual([16, '0']);
  });

  it('reads the distance in the units of the settings', async () => {
    host.onWork('AppSettings.Message.LoadAppSettings', () => ({ OverrideUnitSystem: true, MasterUnits: 1100 }));
    await apply('10:6');
    // With these settings '10:6' reads as 10 feet and 6 inches: 10.5 × 0.3048 = 3.2004 m.
    expect(view().state.frontClip).toBeCloseTo(3.2004);
  });

  it('turns off even if the settings cannot be loaded, and a late reply does not turn it on again', async () => {
    await apply('5');
    // Keeps the next request for the settings unanswered, so the distance 7 hangs until the reply
    // below.
    host.bridge.hold('AppSettings.Message.LoadAppSettings');
    await apply('7');
    const late = host.sent.filter(({ type }) => type.endsWith('LoadAppSettings')).at(-1)!;
    host.onWork('AppSettings.Message.LoadAppSettings', refuse);
    await tap(dialog().m_enableSwitch);
    // Answers the request for distance 7 after the switch was turned off. The clip has to stay at
    // 0.
    host.bridge.reply(late, {});
    await host.settle();
    expect(view().state.frontClip).toBe(0);
  });

  it('is sent once more after a saved view, however often the popup was opened, and ends with the model', async () => {
    await apply('5');
    await tapOutside();
    // The popup is opened a second time on purpose: if each opening added a listener, the message
    // below would be sent twice.
    await press(CLIP);
    expect(dialog().m_enableSwitch.GetState()).toBe(true);
    await tapOutside();
    host.sent.length = 0;
    sendToUiThread('Tessivane.Message.DidOpenView', {});
    await host.settle();
    expect(sent('SetClipFrontDistance')).toMatchObject([{ clipDistance: '5' }]);
    await showView();
    // Opening a view through the model's index resets both the clip and the stored switch.
    expect([view().state.frontClip, host.stores.abstractState['ClipFront.Enabled']]).toEqual([0, false]);
  });
});

it('a snapshot brings back the whole display, with its legend, its sub-categories and its clip', async () => {
  let categories: CategoryRecord[] = [];
  sendRequest('PyxClientFx.Message.RequestCategoryDisplayList', { orderBy: 'Label' }).Then((reply) => {
    // The reply arrives during settle(), so `categories` must not be read before that.
    categories = reply;
  });
  await host.settle();
  const [loose, mounted] = categories[0].subCategories;
  expect([loose.label, mounted.label]).toEqual(['Loose', 'Mounted']);
  sendWithoutReply('PyxClientFx.Message.SetSubCategoryDisplayValue', { ...loose, appearance: { invisible: true } });
  await host.settle();
  // BLUE is the cube in the sub-category Loose; RED and GREEN are not affected.
  expect(pickedCubes()).toEqual([RED, GREEN, undefined]);
  view().setDisplayed('hiddenCategories', [String(categories[1].id)], false);
  view().update({ frontClip: 2.5 });
  display().override([SKID], { color: 0xff00ff });
  display().isolate([SKID], { graysOutOthers: true });
  display().hide([SKID]);
  // GREEN is taken out of the hiding of SKID, so of that assembly's cubes only RED stays hidden.
  display().unhide([GREEN]);
  // BLUE is shown as an exception although its sub-category is invisible.
  view().setExceptions([BLUE], true);
  // The trip through JSON shows that the snapshot is plain data and shares no object with the
  // view.
  const snapshot = JSON.parse(JSON.stringify(takeDisplaySnapshot(view())));

  await openModel();
  // These two changes are not part of the snapshot. Restoring has to remove them, not just add to
  // them.
  display().hide([BLUE]);
  display().override([FLOOR], { opacity: 0.5 });
  restoreDisplaySnapshot(host, view(), snapshot);
  await host.settle();
  // A second snapshot has to equal the first, and the cubes have to follow from it: GREEN by its
  // exemption, BLUE by its exception.
  expect([takeDisplaySnapshot(view()), visibleCubes()]).toEqual([snapshot, [GREEN, BLUE]]);
  expect(hubClone()).toMatchObject({
    hiddenItems: [{ name: 'Skid' }, { name: 'Slabs' }],
    isolatedItems: [{ name: 'Skid', isGrayed: true }],
    appearanceItems: [{ name: 'Skid', colorValue: 0xff00ffff }],
  });
  expect(host.stores.abstractState).toMatchObject({ 'ClipFront.Enabled': true, 'ClipFront.Distance': '2.5' });
});

describe('the categories and models widget', () => {
  const widget = () => getManager().Frontstage()?.GetControl('CategoriesAndModelsWidget') as CategoriesAndModelsWidget;
  // Writes each entry as '+' or '-' for shown or hidden, followed by its name.
  const rows = () => widget().listItems.map(({ name, isDisplayed }) => `${isDisplayed ? '+' : '-'}${name}`);
  async function act(action: () => void): Promise<void> {
    action();
    await host.settle();
  }

  beforeEach(async () => {
    // The widget may still be open from the former test, and another press would close it.
    if (!offers('Hide all')) await press('Categories and models');
    // The mode is set before the search text is cleared, because the text belongs to the mode that
    // is selected at that time.
    await act(() => widget().modePicker.SelectChoice(CategoriesAndModelsWidget.CategoryMode));
    await act(() => widget().searchBox.SetSearchValue(''));
  });

  it('records that the user opens it by its tab, not that it closes', async () => {
    const log = vi.spyOn(Analytics, 'log');
    // The widget is open at this point, so the first press closes it and the second opens it
    // again. One record is expected.
    await press('Categories and models', 'Categories and models');
    expect(log.mock.calls).toEqual([['CategoriesAndModels Tab Selected']]);
  });

  it('switches a row, inverts, and keeps to the search text of each mode', async () => {
    await press('Cubes');
    expect([rows(), pickedCubes()[0]]).toEqual([['-Cubes', '+Slabs'], undefined]);
    await press('Invert');
    // The first false is the press on Cubes. Invert then sends two messages: Slabs off, followed
    // by Cubes on.
    expect(sent('ChangeItemsDisplay').map(({ onOff }) => onOff)).toEqual([false, false, true]);
    expect(hubClone()?.hiddenItems).toMatchObject([{ name: 'Slabs' }]);
    await act(() => widget().searchBox.SetSearchValue('cu'));
    // The search text 'cu' leaves Cubes as the one row, and it is already on. "Show all" therefore
    // changes nothing, and Slabs stays hidden.
    await press('Show all', 'Models');
    // The model list is not filtered by 'cu'. FLOOR remains invisible because its category is off,
    // even though its model is on.
    expect([rows(), view().isVisible(FLOOR)]).toEqual([['+Equipment', '+Structure'], false]);
    await press('Hide all', 'Categories');
    // The text 'cu' is back with the categories. Cubes still counts as on, but with both models
    // off no element is visible.
    expect([rows(), view().visibleElements()]).toEqual([['+Cubes'], []]);
  });

  it('follows switches of its own kind only', async () => {
    // The first category of the model is Slabs, while the widget sorts by name and lists Cubes
    // first.
    const ids = [view().scene.model.categories[0].id];
    // Carries the id of a category but says that it concerns models, so the rows must not change.
    await act(() => host.send('CnM.Message.ItemsDisplayChanged', { categories: false, onOff: false, ids }));
    expect(rows()).toEqual(['+Cubes', '+Slabs']);
    await act(() => view().setDisplayed('hiddenCategories', ids, false));
    expect(rows()).toEqual(['+Cubes', '-Slabs']);
  });

  it('is filled again when the user comes back from another page', async () => {
    await useTool('Hide', RED);
    await press('Open the menu', 'Help', 'Open the backstage', 'Model');
    expect([rows(), offers(LEGEND)]).toEqual([['+Cubes', '+Slabs'], true]);
  });

  it('hides all models when that is pressed before they are listed', async () => {
    // Both taps happen without a pause, so "Hide all" is pressed while the categories are still
    // the listed entries.
    for (const name of ['Models', 'Hide all'])
      host.input.tap(controls().find((control) => control.name === name)!.view);
    await host.settle();
    expect(rows()).toEqual(['-Equipment', '-Structure']);
    // One message is expected, and it has to concern models: the switch waited for the new list.
    expect(sent('ChangeItemsDisplay')).toMatchObject([{ categories: false }]);
  });

  it('shows the real states again after a refused switch', async () => {
    host.onWork('CnM.Message.ChangeItemsDisplay', refuse);
    await press('Hide all');
    // The rows turn off at once, and the refusal then makes the widget load the list again, which
    // brings both back.
    expect(rows()).toEqual(['+Cubes', '+Slabs']);
  });

  it('drops a late reply, and stops loading after a refusal', async () => {
    host.bridge.hold('CnM.Message.GetViewedModels');
    await press('Models');
    const late = host.sent.filter(({ type }) => type.endsWith('GetViewedModels')).at(-1)!;
    await press('Categories');
    // If this reply were accepted now, the widget would look for `categoryList` in it, find none
    // and empty the rows.
    await act(() => host.bridge.reply(late, { modelList: [] }));
    expect(rows()).toHaveLength(2);
    host.onWork('CnM.Message.GetViewedModels', refuse);
    await press('Models');
    // A refused list ends as an empty one, and the overlay must not remain on top of it.
    expect([rows(), widget().loadingOverlay.IsVisible()]).toEqual([[], false]);
  });
});
