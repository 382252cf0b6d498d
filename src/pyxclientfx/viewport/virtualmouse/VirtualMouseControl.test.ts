/*
 * Drives the virtual mouse against the host engine: taps and drags go in through the host's input,
 * and results are read back as marker places, engine points, visible texts and sent requests. The
 * helpers at the top turn points of the model into window places, so that tests can aim at the
 * cubes and compare where the marker ends up. The host, its tools and the recorded taps are shared
 * by the tests, so `beforeEach` resets the window, locks and snaps, opens a viewport and starts
 * the mouse.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { Point } from '../../../../host/engine/model/types';
import { serveVirtualMouse } from '../../../../host/engine/plumbset/serveVirtualMouse';
import type { SnapName } from '../../../../host/engine/tools/DrawingAids';
import type { ToolPointer } from '../../../../host/engine/tools/Tool';
import { STANDARD_ORIENTATIONS, turnTo } from '../../../../host/engine/view/camera';
import { BLUE, FRONT_OF, type OpenViewport, openViewport } from '../../../../test/features/openViewport';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { Promise as FrameworkPromise } from '../../core/Promise';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { PyxView } from '../PyxView';
import { AngularMode, CompassMode } from './enums';
import type { FieldKey } from './panel/CoordinateFields';
import { VirtualMouseControl } from './VirtualMouseControl';

const host = startFramework({ width: 1200, height: 900 });
const { aids, tools, virtualMouse } = host.viewing;
const taps: ToolPointer[] = [];
tools.register('Test', 'Points', () => ({ prompt: '', onTap: (pointer) => void taps.push(pointer) }));

let opened: OpenViewport;
/**
 * Looked up at each call and not stored, because a test may destroy the control and get a new one.
 */
const mouse = () => VirtualMouseControl.GetInstance()!;
const panel = () => mouse().m_plumbsetPanel;
const point = () => virtualMouse.cursor!.target.point;
/**
 * Four digits accept a difference below 0.00005, which absorbs rounding in the projection.
 */
const near = (expected: number[]) => expected.map((value) => expect.closeTo(value, 4));
const requests = (id: string) => host.sent.filter(({ data }) => data?.requestId === id).map(({ data }) => data);

beforeEach(async () => {
  serveVirtualMouse(host.bridge, host.viewing);
  host.resize(1200, 900);
  aids.setLock('axis', false);
  aids.setLock('grid', false);
  aids.setSnaps(new Set(['keypoint']));
  opened = await openViewport(host);
  tools.start('TessivaneTools', 'ToggleVirtualMouse');
  await host.settle();
  // Empties both arrays in place, so that `requests` and `taps` hold just what the test itself
  // causes and not the traffic of the setup.
  host.sent.length = taps.length = 0;
});

function press(view: View): void {
  host.input.tap(view);
  host.run();
}

/** Where the marker's centre is in the window. */
function marker(): number[] {
  const { x, y } = host.nativeOf(mouse().m_dataPointMarker).windowPosition;
  return [x + 3, y + 3];
}

/**
 * Uses the camera and size that the viewport of `beforeEach` has at the time of the call. The
 * result has the same form as `marker()`, so the two compare directly.
 */
function placeOf(target: Point): number[] {
  const { x, y } = opened.at(target);
  return [x, y];
}

/**
 * The handle is grabbed, but the marker moves by the same distance. Hence x and y are an offset,
 * not a destination.
 */
function dragBy(x: number, y: number, pointer: 0 | 'mouse' = 0): void {
  host.input.drag(mouse().m_handle, x, y, pointer);
  host.run();
}

/**
 * Measures the way from the marker to the target first. `miss` is added on both axes: -5 ends 5
 * units to the left of the target and 5 above it.
 */
function dragTo(target: Point, miss = 0): void {
  const [[x, y], [fromX, fromY]] = [placeOf(target), marker()];
  dragBy(x - fromX + miss, y - fromY + miss);
}

function accept(): void {
  // Depends on the order in which the control adds its children: the third one accepts the point.
  press(mouse().GetViews()[2]);
}

/**
 * Pressing the field opens the keypad, which then gets the characters one by one. The field must
 * be on show, and Enter is found by its visible text.
 */
function type(field: FieldKey, keys: string): void {
  press(panel().coordinatesPanel.input[field]);
  for (const key of keys) panel().numericEntryPanel.HandleKey(key);
  tapText(host, 'Enter');
}

function addBox<T extends View>(view: T, x: number, y: number, width: number, height: number): T {
  view.SetDimensions(width, height);
  view.LeftTopCorner().Align(rootView().LeftTopCorner(), x, false, y, false);
  view.SetBackgroundColor(0xffffffff);
  return rootView().AddView(view)!;
}

/** Returns the container, in which the viewport shows the cubes from above. */
function addViewportAt(x: number): ContainerView {
  const container = addBox(new ContainerView(), x, 100, 500, 600);
  container.AddView(new PyxView())!.Open('Top');
  return container;
}

function pressAt(x: number): void {
  // The containers of `addViewportAt` start at y 100, so 110 hits just inside their top edge and
  // activates the viewport there.
  host.input.tap({ x, y: 110 });
  host.run();
}

describe('dragging', () => {
  it.each([0, 'mouse'] as const)('moves the marker with the pointer %s, however fast', (pointer) => {
    dragBy(-200, -350, pointer);
    dragBy(0, 400, pointer);
    // The marker starts in the middle of the window, at (600, 450): 600 - 200 = 400, and 450 - 350
    // + 400 = 500. The cursor location has the same numbers because this viewport starts at the
    // window's origin.
    expect(marker()).toEqual(near([400, 500]));
    expect(mouse().GetCursorLocation()).toEqual({ x: expect.closeTo(400), y: expect.closeTo(500) });
  });

  it('selects the element under the marker when the point is accepted', () => {
    dragTo(FRONT_OF.blue);
    accept();
    expect([...opened.view.scene.selection.elements]).toEqual([BLUE]);
  });

  it('snaps to a corner, and gives the active tool its exact point', () => {
    tools.start('Test', 'Points');
    // The drag ends 5 units off the corner on both axes, so the marker can only be on it by
    // snapping.
    dragTo([2.5, -0.5, 1], -5);
    expect(marker()).toEqual(near(placeOf([2.5, -0.5, 1])));
    accept();
    expect(taps.map(({ dataPoint }) => dataPoint)).toEqual([{ point: near([2.5, -0.5, 1]), element: BLUE }]);
  });

  it.each<[SnapName, Point, Point]>([
    ['midpoint', [3.1, -0.5, 0.9], [3, -0.5, 1]],
    ['nearest', [3.15, -0.5, 0.9], [expect.closeTo(3.15, 0), -0.5, 1]],
    ['center', [3.2, -0.5, 0.8], [3, 0, 0.5]],
  ])('uses the snap "%s" when the user has chosen it', (snap, target, [x, y, z]) => {
    aids.setSnaps(new Set([snap]));
    dragTo(target);
    // x is compared as the table gives it, so that a row can loosen it: 'nearest' accepts values
    // less than 0.5 from 3.15, while the other rows demand exactly 3.
    expect(point()).toEqual([x, ...near([y, z])]);
  });

  it('keeps to the grid under the grid lock', () => {
    aids.setLock('grid', true);
    dragTo([3.13, -0.5, 0.52]);
    // The lock moves x from 3.13 to 3.1 but leaves the height at 0.52.
    expect(point()).toEqual(near([3.1, -0.5, 0.52]));
  });

  it('keeps the marker on its point when the camera moves or the window changes', () => {
    dragTo(FRONT_OF.red);
    opened.view.update({ camera: turnTo(opened.view.camera, STANDARD_ORIENTATIONS.Iso) });
    host.resize(900, 800);
    host.run();
    expect(marker()).toEqual(near(placeOf(FRONT_OF.red)));
  });

  it('stops at a view that covers a viewport away from the origin', async () => {
    addViewportAt(500);
    addBox(new View(), 870, 0, 330, 900);
    await host.settle();
    pressAt(510);
    const [x, y] = marker();
    // The cursor location is relative to the viewport, whose container starts at (500, 100), while
    // `marker()` is relative to the window.
    expect(mouse().GetCursorLocation()).toEqual({ x: expect.closeTo(x - 500), y: expect.closeTo(y - 100) });
    host.input.down({ x, y: y + 105 });
    // The container reaches from x 500 to 1000, and the box covers it from 870 on. The first step
    // is followed, the second would end under the box, so the marker stays at x + 100.
    for (const step of [100, 200]) host.input.move({ x: x + step, y: y + 105 });
    expect(marker()).toEqual(near([x + 100, y]));
    host.input.up();
  });
});

describe('showing', () => {
  it('hides while a view tool is active, and forgets the panel only when it is turned off', () => {
    press(mouse().m_plumbsetButton);
    type('x', '2');
    // Gives whether the mouse shows, whether the panel shows and whether X is locked. Typing the
    // value above locked X, and that lock must outlive the view tool but not `Deactivate`.
    const state = () => {
      host.run();
      return [mouse().IsVisible(), panel().IsVisible(), panel().coordinatesPanel.button.x.IsActive()];
    };
    tools.start('PyxTools', 'VIEW_Pan');
    expect(state()).toEqual([false, false, true]);
    tools.stop();
    expect(state()).toEqual([true, true, true]);
    mouse().Deactivate();
    virtualMouse.turnOn();
    expect(state()).toEqual([true, false, false]);
  });

  it('follows the active viewport into its container, and is created again when that is destroyed', async () => {
    rootView().RemoveAllViews();
    const containers = [addViewportAt(0), addViewportAt(600)];
    const shownIn = () => containers.findIndex((container) => mouse().IsVisible() && mouse().GetParent() === container);
    await host.settle();
    expect(shownIn()).toBe(0);
    pressAt(610);
    expect(shownIn()).toBe(1);
    // Destroys the container together with the mouse inside it, so the last check meets a new
    // control in the first container.
    rootView().RemoveView(containers[1]);
    await host.settle();
    expect(shownIn()).toBe(0);
  });

  it('disables the panel when the host says that the aid is not active', () => {
    press(mouse().m_plumbsetButton);
    // The answer is replaced before the message goes out, so that whatever the control asks in
    // response learns that the aid is inactive.
    host.onAction('virtualMouseRequest', () => ({ active: false }));
    host.send('PyxClientFx.Message.VirtualMouse.ViewParametersChanged', { point: { x: 300, y: 300 } });
    host.run();
    expect([panel().IsVisible(), mouse().m_plumbsetButton.IsEnabled()]).toEqual([false, false]);
  });

  it('asks for the strings again after a failure', async () => {
    rootView().RemoveAllViews();
    // Just the first call fails. The first viewport therefore gets no mouse, and adding the second
    // one must trigger another attempt.
    vi.spyOn(PyxClientFx, 'GetLocalizedStrings').mockReturnValueOnce(FrameworkPromise.Reject({}));
    for (const exists of [false, true]) {
      rootView().AddView(new PyxView());
      await host.settle();
      expect(!!VirtualMouseControl.GetInstance()).toBe(exists);
    }
  });

  it.each([
    [390, 780],
    [780, 390],
    [667, 335],
  ])('keeps the panel within a screen of %i x %i, and off the button that closes it', (width, height) => {
    host.resize(width, height);
    host.run();
    press(mouse().m_plumbsetButton);
    const { x, y } = host.nativeOf(panel()).windowPosition;
    // The smallest of the four distances to the screen's edges must not be negative. On a screen
    // 390 wide, x may be at most 390 - 292 = 98.
    expect(Math.min(x, y, width - x - 292, height - y - 268)).toBeGreaterThanOrEqual(0);
    type('z', '1');
    expect(point()[2]).toBeCloseTo(1);
    // This press gets through only if the panel leaves the button uncovered.
    press(mouse().m_plumbsetButton);
    expect(panel().IsVisible()).toBe(false);
  });

  it('shows the panel beyond a narrow viewport but behind what lies over it, until that is hidden', async () => {
    rootView().RemoveAllViews();
    const content = addBox(new ContainerView(), 0, 0, 1200, 900);
    const pane = addViewportAt(300);
    pane.SetWidth(240);
    // The pane has to share one content area with its surroundings, since the panel may leave the
    // viewport but not that area. The toolbar is added later and so lies on top.
    pane.ChangeParent(content);
    await host.settle();
    const toolbar = addBox(new View(), 0, 0, 1200, 10);
    press(mouse().m_plumbsetButton);
    const layers = rootView().GetViews();
    expect(layers.indexOf(panel().GetParent()!)).toBeLessThan(layers.indexOf(toolbar));
    expect(host.nativeOf(panel()).windowPosition.x).toBeGreaterThan(marker()[0]);
    type('z', '1');
    expect(point()[2]).toBeCloseTo(1);
    pane.Hide();
    // There is no run between hiding the pane and this check, so the panel has to follow at once.
    expect(panel().IsVisible()).toBe(false);
    pane.Show();
    expect(panel().IsVisible()).toBe(true);
  });
});

describe('the compass panel', () => {
  beforeEach(() => press(mouse().m_plumbsetButton));

  it('moves the point to a typed value, and keeps that value during drags until it is unlocked', () => {
    const { button, input } = panel().coordinatesPanel;
    expect(visibleTexts(host, panel())).toEqual(['0.000', 'm', '-0.500', 'm', '0.500', 'm']);
    type('x', '1+3/4');
    expect(requests('evaluateTextFieldValue')).toMatchObject([{ rawValue: '1+3/4' }]);
    expect(requests('setItemFieldValue')).toMatchObject([{ field: 2, value: '1.75' }]);
    expect([input.x.GetText(), button.x.IsActive()]).toEqual(['1.750', true]);
    expect(input.x._Describe().name).toBe('X value 1.750');
    // The drag aims at x -3, but X is locked: just y and z follow, and the marker goes to the
    // locked point instead of staying under the pointer.
    dragTo([-3, -0.5, 0.6]);
    expect([point(), marker()]).toEqual([near([1.75, -0.5, 0.6]), near(placeOf([1.75, -0.5, 0.6]))]);

    press(button.x);
    dragTo(FRONT_OF.red);
    expect([point(), button.x.IsActive()]).toEqual([near(FRONT_OF.red), false]);
  });

  it('measures polar values from the accepted point', () => {
    // Accepting makes the current point (0, -0.5, 0.5) the origin, which leaves the origin button
    // nothing to do until the point moves away.
    accept();
    expect(panel().originButton.IsEnabled()).toBe(false);
    press(panel().compassModeButton);
    type('angle', '90');
    type('distance', '2:500');
    // A negative distance is refused and 2:500, read as 2.5, stays. At 90 degrees that leads from
    // y -0.5 to y 2.
    type('distance', '-1');
    expect(point()).toEqual(near([0, 2, 0.5]));
    expect(visibleTexts(host, panel())).toEqual(['90.00', 'o', '2.500', 'm', '0.000', 'm']);
    expect(panel().originButton.IsEnabled()).toBe(true);
  });

  it('rotates the compass and keeps the point on an axis', () => {
    press(panel().originButton);
    dragTo([3, -0.5, 0.7]);
    press(panel().orientationButton);
    press(panel().rotationPanel.button.front);
    press(panel().closePanelButton);
    // The offset from the origin is (3, 0, 0.2). In the front plane the height becomes the second
    // value, and the keyhold then drops the smaller 0.2, which leaves the point in front of the
    // blue cube.
    expect(visibleTexts(host, panel())).toEqual(['3.000', 'm', '0.200', 'm', '0.000', 'm']);
    press(panel().keyholdButton);
    expect([point(), panel().keyholdButton.IsActive()]).toEqual([near(FRONT_OF.blue), true]);
  });

  it('brings a typed point into view', () => {
    type('x', '100');
    expect([point(), marker()]).toEqual([near([100, -0.5, 0.5]), near([600, 450])]);
  });

  it('leaves the keypad open after a malformed value, and keeps its text through a change of mode', () => {
    type('x', '5*');
    expect(visibleTexts(host, panel())).toContain('5 *');
    host.send('PyxClientFx.Message.VirtualMouse.CompassModeChanged', { compassMode: CompassMode.Polar });
    host.run();
    expect([panel().buttonsPanel.IsVisible(), panel().closePanelButton.IsVisible()]).toEqual([true, false]);
    type('z', '2');
    // The 2 is appended to the kept text, so the keypad evaluates 5*2 and the height becomes 10,
    // not 2.
    expect(point()[2]).toBeCloseTo(10);
  });

  it('does not write a late result into another field', async () => {
    // The asynchronous answer arrives after the keypad was closed and opened again for Y. The 7
    // must then be dropped, without a request to set a field and without closing the new keypad.
    host.onAction('virtualMouseRequest', async () => ({ evaluatedValue: '7' }));
    type('x', '7');
    press(panel().closePanelButton);
    press(panel().coordinatesPanel.input.y);
    await host.settle();
    expect([requests('setItemFieldValue'), panel().numericEntryPanel.IsVisible()]).toEqual([[], true]);
  });

  it('has no Z row and no upright planes in a flat view', () => {
    panel().SetViewInfo({ is3d: false });
    panel().SetStorageUnitsInfo({ distance: { master: { label: 'ft' } }, angle: AngularMode.Radians });
    expect(visibleTexts(host, panel())).toEqual(['0.000', 'ft', '-0.500', 'ft']);
    const disabled = Object.entries(panel().rotationPanel.button).filter(([, button]) => !button.IsEnabled());
    expect(disabled.map(([key]) => key)).toEqual(['side', 'front', 'cycle']);
  });
});
