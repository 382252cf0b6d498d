/*
 * Drives the measure tools through a running app: taps, presses and the virtual mouse go in, and
 * the tests compare the widget's sections, the labels and markers drawn in the view, and the
 * messages sent to the host. One app serves all tests, and each begins with a newly shown model
 * and the switch for the parts along the axes stored as off. A test that sets the axis lock or
 * overrides the units has to undo it, because these outlast the model.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Point } from '../../../host/engine/model/types';
import { formatLength } from '../../../host/engine/units/formatLength';
import type { ModelView } from '../../../host/engine/view/ModelView';
import { appUser } from '../../../test/appUser';
import { askerOf } from '../../../test/features/askEngine';
import { showModel } from '../../../test/features/showModel';
import { runApp } from '../../../test/startApp';
import { visibleTexts } from '../../../test/visibleTexts';
import { WidgetState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Promise as FrameworkPromise } from '../../pyxclientfx/core/Promise';
import type { MeasureInfoWidget } from './MeasureInfoWidget';

const host = await runApp({ width: 1600, height: 1200 });
const { press, find, offers } = appUser(host);
/** Corners of the cubes' front faces. */
const RED_TOP: Point = [-3.5, -0.5, 1];
const GREEN_TOP: Point = [0.5, -0.5, 1];
/**
 * GREEN_TOP lies 1 m further along X and 1 m higher, so the two are √2 = 1.414 m apart. RED_TOP
 * and GREEN_TOP differ by 4 m along X alone.
 */
const GREEN_BOTTOM: Point = [-0.5, -0.5, 0];
/**
 * Must be fetched again after a visit to another page or a new model, as `tapNear` and
 * `drawnLabels` read it.
 */
let view: ModelView;

const widget = () => getManager().Frontstage()!.GetControl('MeasureInfoWidget') as MeasureInfoWidget;
const results = () =>
  widget().sections.map((rows, i) => [widget().sectionLabels[i], ...rows.map(({ value }) => value)]);
const drawnLabels = () => view.decorations.flatMap((one) => (one.kind === 'label' ? [one.text] : []));

/** Taps a little beside each point, so that only a snap finds it exactly. */
async function tapNear(...points: Point[]): Promise<void> {
  for (const point of points) {
    const { x, y } = view.project(point)!;
    host.input.tap({ x: x + 2, y: y - 2 });
    await host.settle(1000);
  }
}

async function startTool(id: string, ns = 'Tools'): Promise<void> {
  host.viewing.tools.start(ns, id);
  await host.settle();
}

beforeEach(async () => {
  // The switch is remembered in this store, so a test that turns it on would add rows to the
  // results of the next.
  host.stores.setLocal('Vantrel.Tessivane', 'Tools:MeasureDistanceToolshowXYZDistance', false);
  view = await showModel(host);
});

test('distances between snapped corners are drawn, listed newest first, added up and cleared', async () => {
  await startTool('MeasureBetweenPoints', 'PyxClientFxTools');
  // Each two taps make one distance: 4.000 m and then 1.414 m, together 5.414 m.
  await tapNear(RED_TOP, GREEN_TOP, GREEN_BOTTOM, GREEN_TOP);
  expect(results()).toEqual([
    ['Cumulative', '5.414 m'],
    ['Segment 2', '1.414 m'],
    ['Segment 1', '4.000 m'],
  ]);
  expect(drawnLabels()).toEqual(['4.000 m', '1.414 m']);
  expect(visibleTexts(host, widget())).toContain('5.414 m');

  await press('Clear distances');
  expect([widget().GetCurrentState(), drawnLabels()]).toEqual([WidgetState.Off, []]);
  await tapNear(RED_TOP, GREEN_TOP);
  expect(results().map(([label]) => label)).toEqual(['Cumulative', 'Segment 1']);
});

test('the unchanged elements of a comparison can be measured, though not selected', async () => {
  view.scene.paints.set('comparison', { looks: new Map(), others: { opacity: 0.1, isBackdrop: true } });
  await startTool('MeasureBetweenPoints', 'PyxClientFxTools');
  await tapNear(RED_TOP, GREEN_TOP);
  expect(drawnLabels()).toEqual(['4.000 m']);
  await startTool('Select', 'PyxTools');
  await tapNear(GREEN_TOP);
  const { virtualMouse } = host.viewing;
  virtualMouse.turnOn();
  virtualMouse.cursor!.moveTo(view.project(GREEN_TOP)!);
  // The element is under the cursor, so the empty selection below is not due to a miss.
  expect(virtualMouse.cursor!.target.element).toBeDefined();
  virtualMouse.cursor!.accept();
  virtualMouse.turnOff();
  expect(view.scene.selection.elements.size).toBe(0);
});

test('measurements stay in the picture until another measurement starts or the model closes', async () => {
  await startTool('MeasureDistanceTool');
  // The third tap begins a second segment that never gets its end, so only the two markers of the
  // first may remain.
  await tapNear(RED_TOP, GREEN_TOP, GREEN_BOTTOM);
  await startTool('Select', 'PyxTools');
  expect([widget().GetCurrentState(), drawnLabels()]).toEqual([WidgetState.Off, ['4.000 m']]);
  // The segment that was begun has gone.
  expect(view.decorations.filter(({ kind }) => kind === 'marker')).toHaveLength(2);
  await press('Open the menu', 'Help', 'Open the backstage', 'Model');
  view = host.viewing.viewports.requireView();
  expect(drawnLabels()).toEqual(['4.000 m']);

  // Starting another measuring tool, unlike Select, removes the earlier results.
  await startTool('MeasureLocationTool');
  expect(drawnLabels()).toEqual([]);
  await tapNear(RED_TOP);
  await startTool('Select', 'PyxTools');
  expect(drawnLabels()).toHaveLength(1);
  view = await showModel(host);
  expect(drawnLabels()).toEqual([]);
});

test('the parts along the axes follow the switch, which is remembered, and sections keep their expansion', async () => {
  await startTool('MeasureDistanceTool');
  await tapNear(GREEN_BOTTOM, GREEN_TOP);
  // The first press collapses the section 'Cumulative'. The second brings the complete lists again
  // with as many sections as before, so the flags carry over.
  await press('Cumulative', 'Show X, Y and Z');
  expect(results()[1]).toEqual(['Segment 1', '1.414 m', '1.000 m', '0.000 m', '1.000 m']);
  expect(widget().sections.map(({ expanded }) => expanded)).toEqual([false, true]);

  // Forgets the messages sent so far, so that only those after the restart of the tool can satisfy
  // the check below.
  host.sent.length = 0;
  await startTool('MeasureDistanceTool');
  await tapNear(RED_TOP, GREEN_TOP);
  expect(results()[0]).toHaveLength(5);
  // A host that doesn't read the stored value itself learns it from the switch.
  expect(host.sent).toContainEqual(
    expect.objectContaining({ data: { tool: 'Tools:MeasureDistanceTool', setting: 'showXYZDistance', value: 1 } }),
  );
});

test('the switch keeps what the user chooses before its stored state has arrived', async () => {
  let answer = () => {};
  const late = new FrameworkPromise<boolean>((resolve) => {
    answer = () => resolve(false);
  });
  // Only the read made when the tool starts gets the late answer; the spy is gone before the
  // switch is pressed.
  const reading = vi.spyOn(PyxClientFx.LocalState, 'GetValue').mockReturnValue(late);
  await startTool('MeasureDistanceTool');
  reading.mockRestore();
  await press('Show X, Y and Z');
  // The stored `false` arrives after the user's press and must not undo it.
  answer();
  await host.settle();
  await tapNear(RED_TOP, GREEN_TOP);
  expect(results()[0]).toHaveLength(5);
});

test('the axis lock keeps the longest part, and a tap on the sky places no point', async () => {
  host.viewing.aids.setLock('axis', true);
  await startTool('MeasureDistanceTool');
  // The first point is in the sky and is ignored. From RED_TOP to GREEN_BOTTOM is 3 m along X and
  // 1 m down, so the lock leaves 3.000 m.
  await tapNear([0, 0, 4], RED_TOP, GREEN_BOTTOM);
  // Released before the check, so a failure doesn't leave the lock on for later tests.
  host.viewing.aids.setLock('axis', false);
  expect(results()[0]).toEqual(['Cumulative', '3.000 m']);
});

test('with the axis lock, the virtual mouse locks only the end of a distance, to its start', async () => {
  const { aids, virtualMouse } = host.viewing;
  await startTool('MeasureDistanceTool');
  aids.setLock('axis', true);
  virtualMouse.turnOn();
  // The accepted points become matchers with a tolerance, which is why they stand on the expected
  // side below.
  const accepted = [RED_TOP, GREEN_BOTTOM, GREEN_TOP, RED_TOP].map((point) => {
    virtualMouse.cursor!.moveTo(view.project(point)!);
    virtualMouse.cursor!.accept();
    return virtualMouse.cursor!.target.point.map((value) => expect.closeTo(value, 4));
  });
  virtualMouse.turnOff();
  aids.setLock('axis', false);
  // GREEN_BOTTOM is moved up to the height of its start, while GREEN_TOP, as a new start, stays
  // where it was aimed.
  expect([RED_TOP, [-0.5, -0.5, 1], GREEN_TOP, RED_TOP]).toEqual(accepted);
  expect(drawnLabels()).toEqual(['3.000 m', '4.000 m']);
});

test('the virtual mouse obeys the axis lock from a point that a tap has placed, and until a tap ends the distance', async () => {
  const { aids, virtualMouse } = host.viewing;
  const guides = () => view.decorations.filter((one) => one.kind === 'line' && one.color === '#ffc000').length;
  await startTool('MeasureDistanceTool');
  aids.setLock('axis', true);
  virtualMouse.turnOn();
  virtualMouse.cursor!.moveTo(view.project(GREEN_BOTTOM)!);
  await tapNear(RED_TOP);
  // The cursor hasn't moved since the tap, yet its target now lies on the axis through RED_TOP.
  expect(virtualMouse.cursor!.target.point).toEqual([-0.5, -0.5, 1].map((value) => expect.closeTo(value, 4)));
  expect(guides()).toBe(1);
  await tapNear(GREEN_TOP);
  expect(guides()).toBe(0);
  virtualMouse.cursor!.moveTo(view.project(GREEN_BOTTOM)!);
  virtualMouse.turnOff();
  aids.setLock('axis', false);
  expect(view.decorations.filter(({ kind }) => kind === 'marker')).toHaveLength(2);
});

test('locations are shown in the chosen units, and a value can be copied', async () => {
  host.stores.setLocal('Vantrel.Tessivane', 'AppSettings.Message.OverrideUnitSystem', true);
  host.stores.setLocal('Vantrel.Tessivane', 'AppSettings.Message.MasterUnits', 2100);
  await startTool('MeasureLocationTool');
  await tapNear(RED_TOP, GREEN_TOP);
  // Turned off before the results are read: the list still holds the texts as they were formatted
  // when the points were placed.
  host.stores.setLocal('Vantrel.Tessivane', 'AppSettings.Message.OverrideUnitSystem', false);
  expect(results()).toEqual([
    ['Location 2', '50.0 cm', '-50.0 cm', '100.0 cm'],
    ['Location 1', '-350.0 cm', '-50.0 cm', '100.0 cm'],
  ]);

  host.input.longPress(find('-350.0 cm'));
  await host.settle();
  await press('Copy');
  expect(host.sent.filter(({ type }) => type.endsWith('CopyText')).at(-1)?.data).toEqual({ text: '-350.0 cm' });
});

test('the list and the labels in the picture follow a change of units at once', async () => {
  await startTool('MeasureDistanceTool');
  await tapNear(RED_TOP, GREEN_TOP);
  await askerOf(host)('AppSettings.Message.OverrideUnitSystem', {
    'AppSettings.Message.OverrideUnitSystem': true,
    'AppSettings.Message.MasterUnits': 2125,
    'AppSettings.Message.SubUnits': 2125,
  });
  expect([drawnLabels(), results().at(-1)]).toEqual([['4000.0 mm'], ['Segment 1', '4000.0 mm']]);
  host.stores.setLocal('Vantrel.Tessivane', 'AppSettings.Message.OverrideUnitSystem', false);
});

// 0.30479 m is 11.9996 inches, which rounds up to 12 and must carry into a foot. Minus half a foot
// keeps its sign although the feet are 0, while a value that rounds to zero loses it.
test.each([
  [2.5, `8' 2.43"`],
  [0.30479, `1' 0.00"`],
  [-0.1524, `-0' 6.00"`],
  [-0.00001, `0' 0.00"`],
])('%f metres read as %s', (metres, text) => {
  expect(formatLength(metres, { symbol: 'ft', metres: 0.3048 })).toBe(text);
});

test('measurements are still listed and drawn after a visit to another page', async () => {
  await startTool('MeasureDistanceTool');
  await tapNear(RED_TOP, GREEN_TOP);
  await press('Open the menu', 'Help', 'Open the backstage', 'Model');
  view = host.viewing.viewports.requireView();
  expect(results()).toContainEqual(['Segment 1', '4.000 m']);
  expect(drawnLabels()).toEqual(['4.000 m']);
});

test('the settings open with the tool, except in a low view, which they would cover', async () => {
  const showsSettings = async (width: number, height: number) => {
    // A running tool is stopped first, so that each start can open the settings anew.
    host.viewing.tools.stop();
    host.resize(width, height);
    await host.settle();
    await startTool('MeasureDistanceTool');
    return offers('Clear distances');
  };
  // The larger size comes last, which also restores the size the app started with.
  expect([await showsSettings(844, 390), await showsSettings(1600, 1200)]).toEqual([false, true]);
});
