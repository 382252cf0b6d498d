/*
 * Drives the section features through a whole app: the tests press, type and drag as a user would,
 * then check the host's current section, the messages sent to it and the visible texts. One host
 * serves all tests, and each test opens a model under a new path, so that it starts with an empty
 * section list. `create` needs the list that `openModel` shows and leaves the user on the
 * section's frontstage, which is why many tests go back before they use the list. Spies delay or
 * refuse single steps of the host where a test depends on the order of events.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { readTestModel } from '../../../host/engine/model/testModel';
import type { Point } from '../../../host/engine/model/types';
import { findSnap } from '../../../host/engine/plumbset/findPoint';
import { heightsOf } from '../../../host/engine/sections/Section';
import { turnBy } from '../../../host/engine/view/camera';
import { YarrowUiElevationIndicatorView } from '../../../host/views/controls/gauges';
import { PortableUiPyxView } from '../../../host/views/PortableUiPyxView';
import { appUser } from '../../../test/appUser';
import { recordsInAnotherTab } from '../../../test/features/anotherTab';
import { BLUE, FRONT_OF, GREEN, RED } from '../../../test/features/openViewport';
import { signIn } from '../../../test/features/signIn';
import { type AppHost, startApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { uiContext } from '../../yarrowui/core/uiContext';
import { BoxSectionToolSettingsViewGroup } from './elevations/BoxSectionToolSettingsViewGroup';
import type { SectionsWidget } from './list/SectionsWidget';

let host: AppHost;
let user: ReturnType<typeof appUser>;
let modelCount = 0;

/**
 * These are functions because `host` is set only in `beforeAll`, and because the view, the section
 * and the widget may change while a test runs.
 */
const view = () => host.viewing.viewports.requireView();
/**
 * The pick goes through the pixel on which the point falls, so `undefined` means that nothing is
 * left to hit there.
 */
const elementAt = (point: Point) => view().pick(view().project(point)!)?.element;
const shape = () => host.sections.current!.shape;
const widget = () => getManager().Frontstage()!.GetControl('SectionsWidget') as SectionsWidget;
const sent = (type: string) => host.sent.filter((message) => message.type === type);
/**
 * With two digits, a value may be off by less than 0.005.
 */
const near = (values: number[]) => values.map((value) => expect.closeTo(value, 2));
const BACK = 'Back to the previous screen';

beforeAll(() => {
  host = startApp({ width: 1280, height: 800 });
  user = appUser(host);
});

beforeEach(async () => {
  await openModel(`/model${++modelCount}.kelvra`);
  // Emptied only after the model has opened, so that `sent` finds just the messages of the test
  // itself.
  host.sent.length = 0;
});

afterEach(() => {
  // The spies sit on the shared host, on `Date` and on a prototype, so one that stayed would
  // change the tests that follow.
  vi.restoreAllMocks();
});

async function openModel(srcPath: string): Promise<void> {
  host.engine.open(await readTestModel(), { srcPath, isSample: false });
  await host.models.records.load();
  host.ui.openStage('3dModel');
  await host.settle();
  host.viewing.viewports.open(host.viewing.viewports.all[0], 'Front');
  sendToUiThread('Tessivane.FrontStage.Message.ModelOpened', { modelInfo: { srcPath } } as never);
  await host.settle(1000);
  // The app lives on between tests, so the list may still be showing. It is opened only if its
  // button is not there.
  if (!user.names().includes('Create a section')) await user.press('Sections');
}

async function retype(index: number, text: string): Promise<void> {
  const field = user.fields()[index];
  // The whole text is selected first, so that typing replaces it instead of adding to it.
  field.View_SetTextSelectionIndices(0, field.text.length);
  field.type(text);
  // This outlasts the delay after which a typed elevation is applied. Tests that need to act
  // within the delay type into the field directly.
  await host.settle(1100);
}

async function create(type: string, name?: string): Promise<void> {
  await user.press('Create a section');
  if (name) await retype(0, name);
  await user.press(`${type} Section`);
}

async function drag(from: Point, to: Point, id: 'mouse' | number = 'mouse'): Promise<void> {
  const { pointers, viewports } = host.viewing;
  const rest = { id, density: 1, button: 'primary', isShiftHeld: false, isControlHeld: false } as const;
  // Both ends are projected before the pointer goes down, so nothing that the drag changes in the
  // view can shift its target.
  const [start, end] = [from, to].map((point) => ({ ...view().project(point)!, ...rest }));
  pointers.down(viewports.active!, start);
  pointers.move(end);
  pointers.up(end, false);
  await host.settle();
}

/**
 * Read anew for each drag, because the handles move along with the section.
 */
const handles = () => view().decorations.flatMap((mark) => (mark.kind === 'marker' ? [mark.point] : []));
const moved = (point: Point, by: Point) => point.map((value, i) => value + by[i]) as Point;

it('cuts picking and snapping at a typed or dragged elevation, and flips', async () => {
  await create('Horizontal');
  expect(user.fields()[0].text).toBe('0.2');
  await retype(0, '0.25');
  const gauge = user.visibleViews().find((native) => native instanceof YarrowUiElevationIndicatorView)!;
  expect([gauge.values, gauge.frame]).toMatchObject([{ current: 0.25, showsAlternate: false }, { height: 700 }]);
  const { left, top, width, height } = gauge.parent!.frame;
  // The gauge lies over the view but takes no pointer events, so a press on its middle has to
  // reach the view.
  expect(host.input.findViewAt(left + width / 2, top + height / 2)).toBeInstanceOf(PortableUiPyxView);
  expect([elementAt([0, -0.5, 0.7]), elementAt([0, -0.5, 0.1])]).toEqual([undefined, GREEN]);

  // From the front, the cutting plane is seen edge on. After the tilt, a pick at its height hits
  // the cut face inside the green element, and a snap finds a corner that lies on the plane.
  view().update({ camera: turnBy(view().camera, { heading: 0, pitch: -0.7 }) });
  expect(view().pick(view().project([0, 0, 0.25])!)).toMatchObject({ element: GREEN, point: near([0, 0, 0.25]) });
  const snapped = findSnap(view(), view().project([0.48, -0.5, 0.22])!, new Set(['keypoint']));
  expect(snapped?.point).toEqual(near([0.5, -0.5, 0.25]));

  await drag(handles()[0], moved(handles()[0], [0, 0, 0.5]), 1);
  expect(user.fields()[0].text).toBe('0.75');
  // The plane stands at 0.25 + 0.5 = 0.75. Another 2 would take it to 2.75, but a drag stops at 1,
  // the top of the range.
  await drag(handles()[0], moved(handles()[0], [0, 0, 2]));
  expect(user.fields()[0].text).toBe('1');
  await retype(0, '0.5');
  await user.press('Flip the section');
  expect([elementAt([0, -0.5, 0.7]), elementAt([0, -0.5, 0.1])]).toEqual([GREEN, undefined]);
});

it('resizes, moves and rotates a box by its handles, and keeps it over a reload', async () => {
  await create('Box', 'Pumps/North');
  expect([FRONT_OF.red, FRONT_OF.green, FRONT_OF.blue].map(elementAt)).toEqual([undefined, GREEN, undefined]);
  // The new box reaches from -2.5 to 2.5 along x. Dragging its right face by 2 leaves the left one
  // in place, so the size grows from 5 to 7 and the centre moves by half of the drag, to 1.
  await drag([2.5, 0, 0.4], [4.5, 0, 0.4]);
  expect(shape()).toMatchObject({ centre: near([1, 0, 0.4]), size: near([7, 5, 1.2]) });
  expect(elementAt(FRONT_OF.blue)).toBe(BLUE);
  await user.press('Move the section');
  // The box now reaches from -4.5 to 2.5, which takes in the red element and leaves out the blue
  // one.
  await drag(handles()[0], moved(handles()[0], [-2, 0, 0]));
  expect([FRONT_OF.red, FRONT_OF.blue].map(elementAt)).toEqual([RED, undefined]);
  await user.press('Rotate the section');
  view().update({ camera: turnBy(view().camera, { heading: 0, pitch: -0.7 }) });
  // The second handle lies a quarter turn from the first, and both are read before the drag
  // begins.
  await drag(handles()[0], handles()[1]);
  expect(shape().angle).toBeCloseTo(Math.PI / 2);

  // The user never left the section's frontstage.
  const edited = host.sections.current;
  // The count has not gone up, so this is the same path, and the saved section is listed again
  // without being active. Its row goes by "Pumps North", although the name was typed with a slash.
  await openModel(`/model${modelCount}.kelvra`);
  expect(host.sections.current).toBeNull();
  await user.press('Pumps North');
  expect(host.sections.current).toEqual(edited);
});

it('accepts only numbers, and no top below the bottom', async () => {
  await create('Box');
  await retype(0, '3');
  // A bottom of 5 lies above the top of 3, so it is held back and only the top reaches the host.
  await retype(1, '5');
  expect(sent('Tessivane.Method.SetSectionTopElevation').map(({ data }) => data)).toEqual([
    { name: 'Section 001', topElevation: '3' },
  ]);
  expect(sent('Tessivane.Method.SetSectionBottomElevation')).toEqual([]);

  await retype(1, 'x');
  vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValue(false);
  host.dialogs.topmost!.press('OK');
  await host.settle(2000);
  // Neither 5 nor "x" was applied, so the field returns to the bottom that the box still has.
  expect(user.fields()[1].text).toBe('-0.2');
  expect(sent('Tessivane.Method.SetSectionBottomElevation')).toEqual([]);
});

it('lets a script call an elevation off before it is applied', async () => {
  const onLoad = vi.spyOn(BoxSectionToolSettingsViewGroup.prototype, 'OnLoad');
  await create('Box');
  // The spy is there only to get hold of the instance, which is the `this` of the latest call.
  const settings = onLoad.mock.contexts.at(-1) as BoxSectionToolSettingsViewGroup;
  const [field] = user.fields();
  field.View_SetTextSelectionIndices(0, field.text.length);
  field.type('3');
  settings.CancelDelayedTopElevationChange();
  await host.settle(2000);
  expect(sent('Tessivane.Method.SetSectionTopElevation')).toEqual([]);
});

it.each([
  ['Horizontal', 0],
  ['Box', 1],
])('takes a negative elevation key by key: %s', async (type, index) => {
  await create(type);
  // After each pause the field holds "-", "-." and then "-.1". The first two are beginnings of a
  // number and must not raise an alert; the last one is applied as -0.1. The box has its bottom in
  // the second field, hence the index 1.
  await retype(index, '-');
  for (const key of '.1') {
    user.fields()[index].type(key);
    await host.settle(1100);
  }
  expect(host.dialogs.topmost).toBeFalsy();
  expect(heightsOf(host.sections.current!).bottom).toBeCloseTo(-0.1);
});

it.each([
  ['Vertical', { angle: expect.closeTo(-1), isFlipped: false }],
  ['Horizontal', { angle: 0, isFlipped: true }],
])('makes a new section active, aligns it with the view and clears it: %s', async (type, aligned) => {
  await create(type);
  await user.press(BACK);
  expect(view().decorations).toEqual([]);
  const camera = turnBy(view().camera, { heading: 1, pitch: 0.5 });
  view().update({ camera });
  // Aligning turns the section and leaves the camera alone. A heading of 1 gives a vertical
  // section the angle -1, while a horizontal one has no heading to follow and can only flip.
  await user.press('Active section', 'Align');
  expect([shape(), view().camera]).toMatchObject([aligned, camera]);
  await user.press('Clear');
  expect(view().state.clipVolume).toEqual([]);
  expect(user.names()).not.toContain('Active section');
});

it('puts a new box around what the view shows, or around the middle of the whole model', async () => {
  view().zoomToElements([BLUE]);
  await create('Box');
  // The precision of 0 allows the centre to be off by up to 0.5 along x, as the box follows what
  // is in view and not the exact element.
  expect(shape().centre.slice(0, 2)).toEqual([expect.closeTo(3, 0), expect.closeTo(-0.5, 1)]);
  expect(shape().size[0]).toBeLessThan(2);
  await user.press(BACK);
  view().fit();
  await create('Box');
  expect([shape().centre, shape().size]).toEqual([near([0, 0, 0.4]), near([5, 5, 1.2])]);
});

it('deletes only the section of the active frontstage, also when the state cannot be written', async () => {
  await create('Vertical');
  // This leaves the vertical section's pane behind while another frontstage is active. That pane
  // listens for the flip but must ignore it, and only the pane of the active frontstage may answer
  // the deletion.
  host.ui.openStage('cubeSection');
  await host.settle();
  host.send('Tessivane.Message.FlipSection', {});
  // Only the write of this key fails. `writeToolState` turns the refusal into a log entry, so the
  // deletion still goes on.
  vi.spyOn(host.stores, 'setState').mockImplementation((key) => {
    if (key === 'SectionTools.SectionDelete') throw new Error('Refused');
  });
  await user.press('Delete the section', 'Cancel');
  expect(sent('Sections.Query.DeleteSection')).toHaveLength(0);
  await user.press('Delete the section', 'OK');
  expect(sent('Tessivane.Method.SetSectionEditType')).toEqual([]);
  expect(sent('Sections.Query.DeleteSection')).toHaveLength(1);
  expect(host.sections.current).toBeNull();
  expect(user.names()).toContain('No Sections');
});

it('renames the duplicate, not the section whose menu was opened last', async () => {
  await create('Box', 'Same');
  // Sharing opens the menu of the box, which makes it the row whose menu was opened last. The
  // rename must still reach the vertical section, the later of the two with that name.
  await user.press(BACK, 'Section actions', 'Share');
  await create('Vertical', 'Same');
  await user.press(BACK, 'Rename');
  await retype(0, 'Other');
  await user.press('Save', BACK);
  expect(widget().GetFilteredItems()).toMatchObject([
    { name: 'Other', type: 1, isShared: false },
    { name: 'Same', type: 2, isShared: true },
  ]);
  expect(host.dialogs.topmost).toBeFalsy();
});

it.each([
  ['before the request', () => host.settle(1000)],
  ['while the request is on its way', () => Promise.resolve()],
])('opens no dialog for the name of a section that the user has left %s', async (_, pass) => {
  await create('Box');
  host.ui.openStage('3dModel');
  await pass();
  host.send('Tessivane.Message.RenameSection');
  await host.settle(1000);
  expect(getManager().Frontstage()?.GetFrontstageId()).toBe('3dModel');
  expect(user.names()).not.toContain('Save');
});

it('opens the dialog for the name over the model too, once no late request can come any more', async () => {
  await create('Box', 'Old');
  await user.press(BACK);
  // Only the clock jumps ahead, by five seconds; no timer runs for it. The time since the user
  // left the section is then long enough for the request to count as a new one.
  const now = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 5000);
  host.send('Tessivane.Message.RenameSection');
  await host.settle();
  now.mockRestore();
  expect(getManager().Frontstage()?.GetFrontstageId()).toBe('3dModel');
  await user.press('Save');
});

it('keeps the active section when its row moves, and picks a name that no hidden section has', async () => {
  for (const type of ['Box', 'Vertical']) {
    await create(type);
    await user.press(BACK);
  }
  // With the first row gone, "Section 002" moves up into its place. It must stay active, and a
  // press on its row must clear it.
  widget().DeleteSection(widget(), widget().GetFilteredItems()![0]);
  await host.settle(1000);
  expect(host.sections.current?.name).toBe('Section 002');
  await user.press('Section 002');
  expect(host.sections.current).toBeNull();

  await create('Box');
  await user.press(BACK, 'Search');
  expect(host.sections.current).toBeNull();
  // The third section took the number 001, which the deletion had freed, so 003 is the next free
  // one.
  expect(widget().FindNextDefaultSectionName()).toBe('Section 003');
  await retype(0, '002');
  await user.press('Section 002');
  expect(host.sections.current?.name).toBe('Section 002');
});

it('proposes another name when the list that arrives has a section with the first one', async () => {
  await user.press('Create a section');
  const section = { guid: 'g', name: 'Section 001', type: 2, isMine: true, isShared: false } as const;
  host.send('Sections.Message.SectionsUpdated', { data: [section] });
  await host.settle();
  expect(user.fields()[0].text).toBe('Section 002');
  await user.press('Cancel');
});

// The rows are in the order of their names, so "A" takes the first row from the active "B". An
// equal row index must not be mistaken for an equal section.
it('applies a new section whose row takes the place of the active one', async () => {
  for (const name of ['B', 'A']) {
    await create('Box', name);
    await user.press(BACK);
  }
  expect(sent('Tessivane.Method.ShowSection').map(({ data }) => data)).toMatchObject([{ name: 'B' }, { name: 'A' }]);
});

it('restores a section that is no longer saved, which can be cleared without a row', async () => {
  await create('Box');
  await user.press(BACK);
  // The copy keeps the section as it was, whatever the deletion does to the object of the host.
  const section = JSON.parse(JSON.stringify(host.sections.current));
  await user.press('Section actions', 'Delete');
  expect(view().state.clipVolume).toEqual([]);
  host.sections.restore(section);
  await host.settle();
  // A box cuts with one plane for each of its six faces.
  expect(view().state.clipVolume).toHaveLength(6);
  await user.press('Active section', 'Clear');
  expect(view().state.clipVolume).toEqual([]);
});

it('drops a late reply for a deselected section, and deselects after a failed one', async () => {
  await create('Box');
  await user.press(BACK);
  const section = host.sections.current!;
  let reply = () => {};
  const find = vi.spyOn(host.sections, 'find');
  find.mockReturnValue(new Promise((resolve) => (reply = () => resolve(section))));
  // The section is active at first, so the presses clear it, select it and clear it again. The
  // reply to the second press arrives after the third and must not bring the section back.
  await user.press('Section 001', 'Section 001', 'Section 001');
  reply();
  await host.settle();
  expect(host.sections.current).toBeNull();

  find.mockRejectedValue(new Error('It no longer exists'));
  await user.press('Section 001');
  expect(host.dialogs.topmost).toMatchObject({ title: 'The section cannot be opened' });
  await user.press('OK');
  expect([widget().m_activeSectionId, widget().m_gridListView.IsSelected(0, 0)]).toEqual(['', false]);
});

it('shares a section once, however often the user presses before the list shows it', async () => {
  await create('Box');
  await user.press(BACK);
  // While no list arrives, the widget goes on showing the section as not shared. The request
  // toggles the state, so a second one would undo the first.
  const lateList = vi.spyOn(host.sections, 'announceList').mockResolvedValue();
  for (const _press of [1, 2]) {
    widget().ShareSection(widget().GetFilteredItems()![0]);
    await host.settle();
  }
  lateList.mockRestore();
  widget().Refresh();
  await host.settle();
  expect(widget().GetFilteredItems()).toMatchObject([{ isShared: true }]);
});

it('does not open a section for editing that has been deleted meanwhile', async () => {
  await create('Box');
  await user.press(BACK);
  const section = host.sections.current!;
  let reply = () => {};
  vi.spyOn(host.sections, 'find').mockReturnValue(new Promise((resolve) => (reply = () => resolve(section))));
  // The editor waits for the section to be found, and the deletion overtakes it. The reply then
  // brings a section that is already gone.
  await user.press('Section actions', 'Edit', 'Section actions', 'Delete');
  reply();
  await host.settle(1000);
  expect(getManager().Frontstage()?.GetFrontstageId()).toBe('3dModel');
});

it('does not offer to clear a section that was selected while the editor of another was opening', async () => {
  await create('Box');
  await user.press(BACK);
  expect(user.names()).toContain('Active section');
  // The frontstage is opened without `setToolSection`, so it is left to the pane to hide the
  // button when it opens.
  host.ui.openStage('cubeSection');
  await host.settle(1000);
  expect(user.names()).not.toContain('Active section');
});

it('reaches a row with the keyboard, where Enter clears and restores the section', async () => {
  await create('Box');
  await user.press(BACK);
  host.keyboard.moveFocus(user.find('Create a section'));
  for (const isActive of [false, true]) {
    // Tab is needed only once: the focus has to stay on the row for the second Enter.
    if (!isActive) host.keyboard.press('Tab');
    host.keyboard.press('Enter');
    await host.settle();
    expect(host.sections.current !== null).toBe(isActive);
  }
});

it('alerts the user when the storage refuses a deletion, and keeps the section in the list', async () => {
  await create('Box');
  await user.press(BACK);
  vi.spyOn(host.models.records, 'delete').mockRejectedValueOnce(new Error('The storage is full'));
  await user.press('Section actions', 'Delete');
  expect(host.dialogs.topmost).toMatchObject({ title: 'The section was not deleted' });
  await user.press('OK');
  expect(widget().GetFilteredItems()).toHaveLength(1);
});

it("types and shows elevations in the author's unit and coordinates", async () => {
  Object.assign(host.engine.model!.facts, { origin: [0, 0, 100], lengthUnit: { symbol: 'mm', metres: 0.001 } });
  await create('Box');
  // The top of 1 becomes (1 + 100) / 0.001 = 101000, and the bottom of -0.2 becomes 99800.
  expect(user.fields().map(({ text }) => text)).toEqual(['101000', '99800']);
  const shownUnits = () => visibleTexts(host).filter((text) => text === 'mm').length;
  expect(shownUnits()).toBe(2);
  // In the model this is 100.5005 - 100 = 0.5005, which is 0.7005 above the bottom. The text names
  // its unit, so one of the two unit labels goes.
  await retype(0, '100500.5mm');
  expect(shape().size[2]).toBeCloseTo(0.7005, 4);
  expect(shownUnits()).toBe(1);
});

it('applies both elevations of a box once they fit together, and until then marks the refused one', async () => {
  await create('Box');
  const isMarked = () => user.fields().map(({ border }) => border.color === PlatformColors.Alert.Base);
  await retype(1, '0.5');
  // 40 cm is 0.4, below the bottom of 0.5, so the top stays at 1 and its field is marked. Once the
  // bottom is 0.1, the waiting 0.4 fits and both apply.
  await retype(0, '40 cm');
  expect([heightsOf(host.sections.current!), isMarked()]).toEqual([
    { top: expect.closeTo(1), bottom: expect.closeTo(0.5) },
    [true, false],
  ]);
  await retype(1, '0.1');
  expect([heightsOf(host.sections.current!), isMarked()]).toEqual([
    { top: expect.closeTo(0.4), bottom: expect.closeTo(0.1) },
    [false, false],
  ]);
});

it('refuses a text that is no length, and applies another one at once on Enter', async () => {
  await create('Horizontal');
  await retype(0, '12 kg');
  expect(host.dialogs.topmost).toMatchObject({ title: 'Plane Elevation', message: 'Enter a length, such as 2.5 m.' });
  await user.press('OK');
  const field = user.fields()[0];
  expect(field.text).toBe('0.2');
  field.View_SetTextSelectionIndices(0, field.text.length);
  // The line break stands for Enter.
  field.type('0.7\n');
  host.run();
  host.input.tap(user.find(BACK));
  await host.settle(1000);
  expect(heightsOf(host.sections.current!).top).toBeCloseTo(0.7);
});

it.each([
  ['with a finger', () => host.input.tap(user.find(BACK))],
  ['with Escape', () => host.keyboard.press('Escape')],
  [
    'with Enter on the button',
    () => {
      host.keyboard.moveFocus(user.find(BACK));
      host.run();
      host.keyboard.press('Enter');
    },
  ],
])('applies what was typed just before the user goes back %s', async (_, goBack) => {
  await create('Horizontal');
  const field = user.fields()[0];
  field.View_SetTextSelectionIndices(0, field.text.length);
  field.type('0.7');
  host.run();
  // The delay of the field has not run out yet, so leaving has to apply the text.
  goBack();
  await host.settle(1000);
  expect(getManager().Frontstage()?.GetFrontstageId()).toBe('3dModel');
  expect(heightsOf(host.sections.current!).top).toBeCloseTo(0.7);
});

it.each([
  ['earlier elevations', ['0', '.', '1'], 2, '2', 0.12],
  ['that it has refused the beginning', ['5 c'], 0, 'm', 0.05],
])('keeps what the user types on while the host still reports %s', async (_, keys, countBefore, lastKey, elevation) => {
  await create('Horizontal');
  const reports: (() => void)[] = [];
  // Bound before the spy is set, so that the held reports can still go out through the real
  // method.
  const send = host.bridge.send.bind(host.bridge);
  const hold = vi.spyOn(host.bridge, 'send').mockImplementation((...message) => {
    reports.push(() => send(...message));
  });
  const [field] = user.fields();
  field.View_SetTextSelectionIndices(0, field.text.length);
  for (const key of keys) {
    field.type(key);
    await host.settle(1100);
  }
  // `splice` takes the delivered reports out of the list, so the later loop sends only the rest.
  for (const report of reports.splice(0, countBefore)) report();
  await host.settle();
  field.type(lastKey);
  hold.mockRestore();
  for (const report of reports) report();
  await host.settle(1100);
  host.dialogs.topmost?.press('OK');
  expect(field.text).toBe(keys.join('') + lastKey);
  expect(heightsOf(host.sections.current!).top).toBeCloseTo(elevation);
});

it('refuses an elevation that can mean two things with what to type, and the section keeps its own', async () => {
  await create('Horizontal');
  await retype(0, '1,500');
  expect(host.dialogs.topmost).toMatchObject({ title: 'Invalid Plane Elevation', message: 'Enter 1500 or 1.5' });
  await user.press('OK');
  expect(heightsOf(host.sections.current!).top).toBeCloseTo(0.2);
  expect(host.stores.abstractState['SectionTools.PlaneElevation']).toBe('0.2');
  // With a point in the same text, the comma can only separate thousands: 1500.5 mm is 1.5005.
  // Unlike a drag, typing may go beyond 1.
  await retype(0, '1,500.5 mm');
  expect(heightsOf(host.sections.current!).top).toBeCloseTo(1.5005);
});

it('lists the sections and keeps the active one after a visit to another page', async () => {
  await create('Box');
  await user.press(BACK);
  for (const stage of ['open', '3dModel']) {
    host.ui.openStage(stage);
    await host.settle(1000);
  }
  expect(widget().GetFilteredItems()).toHaveLength(1);
  expect(view().state.clipVolume).toHaveLength(6);
  await user.press('Active section', 'Clear');
  expect(view().state.clipVolume).toEqual([]);
});

it('alerts the user when a section cannot be saved', async () => {
  vi.spyOn(host.models.records, 'put').mockRejectedValue(new Error('The storage is full.'));
  await create('Box');
  expect(host.dialogs.topmost?.message).toContain('The storage is full.');
  // Closed here because the next test uses the same host.
  host.dialogs.topmost!.press('OK');
});

it('tells the user why the model is whole again, when another tab deletes the active section', async () => {
  await create('Box', 'Pumps');
  await user.press(BACK);
  expect(view().state.clipVolume).toHaveLength(6);
  const others = await recordsInAnotherTab(host);
  await others.delete('section', others.list<{ guid: string }>('section')[0].guid);
  await host.settle(500);
  expect(view().state.clipVolume).toEqual([]);
  expect(user.names()).not.toContain('Active section');
  expect(visibleTexts(host)).toContain('"Pumps" was deleted or is no longer\nshared.');
});

it.each([
  ['says so once, when another tab deletes the section', [], 'Section Deleted', '"Pumps" was deleted elsewhere.'],
  ['says nothing, when its user is signed out', ['signOut'], undefined, undefined],
])('leaves the editor and %s', async (_, [signsOut], title, message) => {
  // The user signs in before the section is made, so that signing out takes it away from them.
  if (signsOut) await signIn(host);
  await create('Box', 'Pumps');
  if (signsOut) {
    await host.cloud.session.signOut();
  } else {
    const others = await recordsInAnotherTab(host);
    await others.delete('section', others.list<{ guid: string }>('section')[0].guid);
  }
  await host.settle(1000);
  expect([host.dialogs.topmost?.title, host.dialogs.topmost?.message]).toEqual([title, message]);
  if (title) await user.press('OK');
  // A second alert would show up here, after the first one has been closed.
  expect(host.dialogs.topmost).toBeFalsy();
  expect([getManager().Frontstage()?.GetFrontstageId(), view().state.clipVolume]).toEqual(['3dModel', []]);
  expect(user.names()).toContain('No Sections');
  expect(user.names()).not.toContain('Active section');
});
