/*
 * Tests the comparison of two model versions through the running app: it presses buttons, picks a
 * version and checks colours, ghosts, legend, camera and panels. One host serves the whole run,
 * and `Earlier.kelvra` is imported once, while each test starts with a newly shown model and an
 * empty record of sent messages. Imported files, the window size and open panels outlast a test,
 * so tests restore the size and close what they opened, and the order of those that import
 * matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { box } from '../../../host/engine/model/geometry/parts';
import { buildTestModel } from '../../../host/engine/model/testModel';
import type { ModelView } from '../../../host/engine/view/ModelView';
import { appUser } from '../../../test/appUser';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { ConfigurableUiWidgetControl } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { BottomDrawer, RightDrawer } from '../../yarrowui/drawers/activeDrawers';
import { selectedElement } from '../issues/selectedElement';
import { createFilters } from './filters';
import { comparisonStrings } from './strings';

// Each test drives the whole app and waits for it to settle, which can exceed the five seconds
// that vitest allows by default.
vi.setConfig({ testTimeout: 30_000 });

/**
 * Positions of the elements in the test model, which serve both the builder's `elements` and the
 * view's `overrideOf`.
 */
const [FLOOR, RED, GREEN, BLUE] = [0, 2, 3, 4];
const TOOL = 'Start or end a comparison with another version';

const host = await runApp({ width: 1200, height: 900 });
const { press, find, names, offers } = appUser(host);
let view: ModelView;

const colors = () => [FLOOR, RED, GREEN, BLUE].map((element) => view.overrideOf(element).color);
/**
 * The colours of the former shapes that are in sight now; without a comparison the list is empty.
 */
const ghostColors = () =>
  (view.scene.paints.ghosts?.elements ?? []).filter((ghost) => view.showsGhost(ghost)).map(({ look }) => look.color);
const panels = () =>
  ['SectionsWidget', 'PropertiesWidget'].map(
    (id) => getManager().Frontstage()!.GetControl(id) as ConfigurableUiWidgetControl,
  );
const panelStates = () => panels().map((panel) => panel.GetZone()!.GetCurrentState());
/**
 * Counts the titles in sight, so 1 also shows that the legend is not there twice.
 */
const legends = () => visibleTexts(host).filter((text) => text === 'kelvra Comparison').length;
const sentFilters = () => host.sent.filter(({ type }) => type === 'PyxComparer.Message.SetComparisonFilter');
const colorOf = (name: string) => {
  const { ColorRed, ColorGreen, ColorBlue } = createFilters().find(({ DisplayName }) => DisplayName === name)!;
  // Packs the three parts as 0xRRGGBB: 255, 128 and 0 give 0xff8000.
  return (ColorRed << 16) | (ColorGreen << 8) | ColorBlue;
};

/** Before the test model: the floor had another name, the green cube was heavier, both cubes stood elsewhere. */
function buildEarlierVersion() {
  const builder = buildTestModel();
  const { elements } = builder;
  // Its own date lets the app tell which version is older without asking.
  builder.facts.creationDate = -1;
  // The floor differs in its data, the red cube in its shape and the green cube in both, so each
  // gets another difference status.
  elements[FLOOR].label = 'Slab';
  elements[RED].parts = [box([-4, 2, 0], [-3, 3, 1], 0xff0000ff)];
  elements[GREEN].parts = [box([0, 2, 0], [1, 3, 1], 0x00ff00ff)];
  elements[GREEN].values = new Map([[1, 500]]);
  // With another `globalId` this is no longer the same element. The blue cube of the open model
  // therefore counts as added, and this one as deleted.
  Object.assign(elements[BLUE], { globalId: 'Gone', parts: [box([40, 0, 0], [41, 1, 1], 0x0000ffff)] });
  return builder;
}

async function tell(message: 'StartComparison' | 'ComparisonDone' | 'Loading' | 'DoneLoading'): Promise<void> {
  host.send(`PyxComparer.Message.${message}`, {});
  await host.settle(1000);
}

async function open(stage: string): Promise<void> {
  getManager().Frontstage(stage)!.Open();
  await host.settle(2000);
  // A stage without an active view leaves the former one in place.
  view = host.viewing.viewports.activeView ?? view;
}

await host.models.importFile('Earlier.kelvra', await buildEarlierVersion().write());

beforeEach(async () => {
  view = await showModel(host);
  host.sent.length = 0;
});

test('shows each kind of change in the colour of its row, and each row filters its own kind', async () => {
  // The legend must not open beneath this panel.
  await press('Model browser', TOOL, 'Earlier');
  // In the order of `colors`: floor, red, green and blue, each with the change that
  // `buildEarlierVersion` gave it.
  const shown = ['Qx Data modified', 'Geometry modified after', 'Qx and Geometry modified after', 'Added'];
  expect(colors()).toEqual(shown.map(colorOf));
  expect(ghostColors()).toEqual([colorOf('Deleted')]);
  expect(sentFilters()).toEqual([]);

  await press('Geometry modified before', 'Qx and Geometry modified before', 'Deleted', 'Added');
  // The rows for the shapes before the change start switched off, so the first press switches one
  // on.
  expect(sentFilters()[0].data).toMatchObject({ diffStatusId: 24, IsDisplayed: true });
  // The first two presses bring the former shapes of the red and the green cube, and the other two
  // take away the deleted shape and the added cube.
  expect(ghostColors()).toEqual(['Geometry modified before', 'Qx and Geometry modified before'].map(colorOf));
  expect([RED, BLUE].map((element) => view.isVisible(element))).toEqual([true, false]);

  await press(TOOL, 'Model browser');
  expect([legends(), ghostColors(), view.isVisible(BLUE), view.overrideOf(RED).color]).toEqual([
    0,
    [],
    true,
    undefined,
  ]);
});

test('picks pass through the unchanged elements to the changed ones', async () => {
  await press(TOOL, 'Earlier');
  const isUnchanged = (element: number) => view.overrideOf(element).color === colorOf('No Change');
  const unchanged = view.scene.model.ids.findIndex((_, element) => isUnchanged(element));
  // `findIndex` gives -1 if no element is unchanged, and the next check would then prove nothing.
  expect(unchanged).toBeGreaterThanOrEqual(0);
  expect([unchanged, RED].map((element) => view.scene.isBackdrop(element))).toEqual([true, false]);
});

test('former shapes are hidden with their element and their category, and a fit includes them', async () => {
  await press(TOOL, 'Earlier', 'Geometry modified before', 'Fit the model to the view');
  // The former red cube begins at x = -4 and the deleted cube ends at x = 41, so these two points
  // enclose both. The results are fractions of the view's width, from 0 at the left edge to 1 at
  // the right.
  const places = [-5, 41].map((x) => view.project([x, 0, 0])!.x / view.size.width);
  expect([places[0] > 0, places[1] > 0.5, places[1] < 1]).toEqual([true, true, true]);
  view.scene.display.hide([RED]);
  expect(ghostColors()).toEqual([colorOf('Deleted')]);
  view.setDisplayed('hiddenCategories', [view.scene.model.categories[1].id], false);
  expect(ghostColors()).toEqual([]);
});

test('a model that is all in sight lies beside the legend for as long as that is open', async () => {
  const { camera } = view;
  // The origin has to lie more than 50 pixels to the left of the middle.
  const isBeside = () => view.project([0, 0, 0])!.x < view.size.width / 2 - 50;
  await press(TOOL, 'Earlier');
  expect(isBeside()).toBe(true);
  await press('Close the drawer');
  expect(view.camera).toEqual(camera);
  await press('kelvra Comparison');
  expect(isBeside()).toBe(true);

  // The drawer of the saved views must not change what the user is about to save.
  const beside = view.camera;
  BottomDrawer()!.Open();
  await host.settle(1000);
  // Compares the identity, which also fails if the camera is replaced by an equal one.
  expect(view.camera).toBe(beside);
  BottomDrawer()!.Close();

  // What the user has chosen meanwhile stays.
  const chosen = { ...view.camera, isPerspective: !view.camera.isPerspective };
  view.moveCamera(chosen);
  await press(TOOL);
  expect(view.camera).toBe(chosen);
});

test.each(['settings', 'walk'])('the legend keeps its switches during a visit to "%s"', async (stage) => {
  await press(TOOL, 'Earlier', 'Added');
  const width = () => getManager().Frontstage()!.GetZones()!.GetArea().right;
  const widthBeside = width();
  expect(widthBeside).toBeLessThan(host.screen.width);
  await open(stage);
  await open('3dModel');
  // One press on "Added" has hidden the blue cube, and the visit must not bring it back. The next
  // press then shows it again.
  expect([width(), view.isVisible(BLUE)]).toEqual([widthBeside, false]);
  await press('Added');
  expect(view.isVisible(BLUE)).toBe(true);
});

test('a cancelled choice starts nothing, and another model ends the comparison', async () => {
  await press(TOOL, 'Cancel');
  expect([legends(), view.overrideOf(RED).color]).toEqual([0, undefined]);
  await press(TOOL, 'Earlier');
  await showModel(host);
  expect(legends()).toBe(0);
});

test('offers only versions of the open model, whatever the files are called', async () => {
  const stranger = buildTestModel();
  // With other ids the elements match none in the open model, so the file is no version of it in
  // spite of its name.
  for (const element of stranger.elements) element.globalId = element.label;
  await host.models.importFile('Test model.kelvra', await stranger.write());
  await press(TOOL);
  // This has to run before the tests that import `Twin` and `Undated`, which would add their own
  // buttons to the choice.
  expect(host.dialogs.topmost?.buttons.map(({ text }) => text)).toEqual(['Earlier', 'Cancel']);
  await press('Cancel');
});

test('asks which version is older if both have the same date, and names both', async () => {
  const twin = buildTestModel();
  // The last element is the blue cube, so the twin differs from the open model by that one
  // element, and its date stays the same.
  twin.elements.pop();
  await host.models.importFile('Twin.kelvra', await twin.write());
  await press(TOOL, 'Twin');
  expect(host.dialogs.topmost?.message).toMatch(/same date/);
  await press('Cancel');
  expect(legends()).toBe(0);

  const tell = vi.spyOn(host.status.messages, 'addPlain');
  // The answer decides the direction: the blue cube counts as added if the twin is older, and as
  // deleted if the open model is.
  for (const [older, change] of [
    ['Twin', 'Added'],
    [host.engine.requireModel().facts.name, 'Deleted'],
  ]) {
    await press(TOOL, 'Twin', older);
    expect(view.overrideOf(BLUE).color).toBe(colorOf(change));
    expect(tell.mock.lastCall![1]).toMatch(older === 'Twin' ? /^From "Twin" to "/ : / to "Twin": /);
    await press(TOOL);
  }
});

test('asks which version is older if one of them does not say when it was made', async () => {
  const undated = buildTestModel();
  // The date is marked as that of the import, so the app treats the date of this version as
  // missing.
  Object.assign(undated.facts, { creationDate: 5000, hasImportDate: true });
  await host.models.importFile('Undated.kelvra', await undated.write());
  await press(TOOL, 'Undated');
  expect(host.dialogs.topmost?.message).toMatch(/date of a version is missing/);
  await press('Cancel');
  expect(legends()).toBe(0);
});

test('an issue can be raised on the former shape of an element, and not on what only the other version has', async () => {
  await press(TOOL, 'Earlier');
  const tell = vi.spyOn(host.status.messages, 'addPlain');
  const select = async (twin: number) => {
    // `twin` is the position of the same element in the open model, or -1 for a shape that exists
    // in the other version alone.
    view.scene.selection.selectGhost(view.scene.paints.ghosts!.elements.findIndex((ghost) => ghost.twin === twin));
    await host.settle(1000);
  };
  await select(RED);
  // The former shape stands for its element in the open model, so an issue gets that element's id.
  expect(selectedElement.id).toBe(view.scene.model.ids[RED]);
  expect(tell.mock.lastCall![1]).toMatch(/^From/);
  await select(-1);
  expect(selectedElement.id).toBeNull();
  expect(tell.mock.lastCall![1]).toMatch(/^"Blue" is only in "Earlier"/);
  await press(TOOL);
});

test('of two versions with one name, the date tells in which an element is', async () => {
  const builder = buildTestModel();
  builder.facts.name = 'Earlier';
  view = await showModel(host, builder);
  await press(TOOL, 'Earlier');
  // Both versions have the same name here, so the date is added to tell them apart.
  expect(view.scene.paints.ghosts!.modelName).toMatch(/^Earlier, .*\d/);
  await press(TOOL);
});

test('what only the other version has can be selected, and its properties read', async () => {
  const tapGhost = async () => {
    // The middle of the box from [40, 0, 0] to [41, 1, 1], which is the deleted cube of the
    // earlier version.
    host.input.tap(view.project([40.5, 0.5, 0.5])!);
    await host.settle(1000);
  };
  await press(TOOL, 'Earlier', 'Fit the model to the view');
  await tapGhost();
  expect(visibleTexts(host)).toEqual(expect.arrayContaining(['Blue', 'Only in', 'Earlier', '103 kg']));
  // The tapped shape is no element of the open model, so the set of selected elements stays empty
  // although properties are shown.
  expect(view.scene.selection.elements.size).toBe(0);
  // The pointer stays down for a second. Even then there must be no offer to hide, because the
  // selection holds no element of the open model.
  host.input.down({ x: 500, y: 200 });
  await host.settle(1000);
  host.input.up();
  await host.settle();
  expect(offers('Hide the selection')).toBe(false);

  await press('Zoom to the selection');
  // The deleted cube lies between x = 40 and x = 41, so a target beyond 35 shows that the camera
  // went there.
  expect(view.camera.target[0]).toBeGreaterThan(35);
  await press('Clear the selection');
  expect(visibleTexts(host)).not.toContain('Only in');

  // Once its row is switched off, the shape is out of sight and a tap must not select it.
  await press('Deleted');
  await tapGhost();
  expect(view.scene.selection.ghost).toBeNull();
});

test('the start message toggles the legend, which starts with all its first values each time', async () => {
  // Without a legend this message has nothing to remove, and the next one must still open it.
  await tell('ComparisonDone');
  await tell('StartComparison');
  await press('Added');
  await tell('StartComparison');
  expect([legends(), RightDrawer()!.IsVisible()]).toEqual([0, false]);
  await tell('StartComparison');
  await press('Added');
  // Both presses switch "Added" off. Had the second legend kept the switch of the first, its press
  // would have sent true.
  expect(sentFilters().map(({ data }) => data)).toMatchObject([{ IsDisplayed: false }, { IsDisplayed: false }]);
  await tell('ComparisonDone');
});

test('the legend shows names in the language of the user, and the host receives the English ones', async () => {
  const added = vi.spyOn(comparisonStrings.Texts, 'TEXT_DiffAdded', 'get').mockReturnValue('Hinzugefügt');
  await tell('StartComparison');
  await press('Hinzugefügt');
  expect(sentFilters()).toMatchObject([{ data: { DisplayName: 'Added', IsDisplayed: false } }]);
  await tell('ComparisonDone');
  added.mockRestore();
});

test('the pane leaves the drawer that it went into, and is forgotten when it is destroyed', async () => {
  const drawer = RightDrawer()!;
  await tell('StartComparison');
  // With this mock the frontstage has no right drawer to offer. The legend must still leave the
  // drawer that it remembers, and the start message that follows must put it nowhere.
  const withoutDrawer = vi.spyOn(getManager().Frontstage()!, 'GetControl').mockReturnValue(undefined);
  await tell('ComparisonDone');
  await tell('StartComparison');
  withoutDrawer.mockRestore();
  expect(drawer.m_items.length).toBe(0);

  await tell('StartComparison');
  // Takes the pane out without telling the legend. If it were still remembered, the next start
  // message would close it instead of opening a new one.
  drawer.RemoveDrawerItem(drawer.m_items[0]);
  await tell('StartComparison');
  expect(legends()).toBe(1);
  await tell('ComparisonDone');
});

test('a spinner covers the screen while the host works', async () => {
  const isToolReachable = () => offers(TOOL);
  await tell('Loading');
  expect(isToolReachable()).toBe(false);
  await tell('DoneLoading');
  expect(isToolReachable()).toBe(true);
});

test('the model is back in the middle after a visit to the help, which closes the legend', async () => {
  const { camera } = view;
  await press(TOOL, 'Earlier');
  await open('help');
  await open('3dModel');
  expect(view.camera).toEqual(camera);
});

test('the model is still beside the legend after a visit to the settings', async () => {
  await press(TOOL, 'Earlier');
  // The camera has to come to rest beside the legend before it is taken as the value to compare
  // with.
  await host.settle(1000);
  const { camera } = view;
  await open('settings');
  await open('3dModel');
  expect([legends(), view.camera]).toEqual([1, camera]);
});

test('details pop up beside the legend, and all panels are back in their zones without it', async () => {
  await press('Sections');
  // The states are in the order of `panels`: sections first, then properties.
  expect(panelStates()).toEqual([ZoneState.Open, ZoneState.Open]);
  await press(TOOL, 'Earlier');
  await host.settle(1000);
  expect(panelStates()).toEqual([ZoneState.Minimized, ZoneState.Popup]);
  view.scene.selection.change('replace', [RED]);
  await host.settle(1000);
  const [{ windowPosition, frame }, row] = [host.nativeOf(panels()[1]), find('No Change')];
  expect(offers('Property settings')).toBe(true);
  // The right edge of the properties panel must lie to the left of the legend's rows, so that
  // neither covers the other.
  expect(windowPosition.x + frame.width).toBeLessThan(row.windowPosition.x);
  await press(TOOL);
  await host.settle(1000);
  expect(panelStates()).toEqual([ZoneState.Open, ZoneState.Open]);
  // Closes the panel that this test opened, because the next test uses the same app.
  await press('Sections');
});

test('a panel that was popped up beside the legend pops up there the next time too', async () => {
  await press(TOOL, 'Earlier', 'Sections');
  // The states are swapped compared with the test before, because here the sections were opened
  // after the legend.
  expect(panelStates()).toEqual([ZoneState.Popup, ZoneState.Minimized]);
  await press(TOOL);
  expect(panelStates()).toEqual([ZoneState.Open, ZoneState.Open]);
  await press(TOOL, 'Earlier');
  expect(panelStates()).toEqual([ZoneState.Popup, ZoneState.Minimized]);
  await press(TOOL, 'Sections');
});

test('on an upright tablet, the legend leaves the tabs of the panels free', async () => {
  host.resize(820, 1180);
  await press(TOOL, 'Earlier');
  expect(names()).toEqual(expect.arrayContaining(['No Change', 'Model browser', 'Sections']));
  host.resize(1200, 900);
  await host.settle(1000);
  // Back in the wide window, the legend has to start near the top again.
  expect(find('No Change').windowPosition.y).toBeLessThan(100);
});

test.each([
  [1000, 700],
  [844, 390],
])(
  'on a screen of %d x %d, the tabs of the panels leave the button that opens the legend free',
  async (width, height) => {
    host.resize(width, height);
    host.viewing.tools.start('TessivaneTools', 'Compare');
    await host.settle(1000);
    await press('Earlier', 'Close the drawer');
    // The comparison goes on with its drawer closed, and this press would miss if the tab of a
    // panel covered the button.
    await press('kelvra Comparison');
    expect(names()).toContain('No Change');
    // Restores the size from the start of the run, on which the other tests rely.
    host.resize(1200, 900);
    await host.settle(1000);
  },
);
