/*
 * Runs the app in a simulated host and checks the walk stage and the compass button. Taps, drags
 * and host messages go in, and the camera, the active tool, the native views, the sent messages
 * and the written speeds are compared. One host serves all tests, so beforeEach brings it to the
 * Front view and empties the records, and afterEach lifts the fingers, leaves the walk and
 * restores the mocks. The walk controls appear some time after their stage, and several tests use
 * that gap to change the platform or to interrupt the build.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { readTestModel } from '../../../host/engine/model/testModel';
import { frameOf, startApp } from '../../../test/startApp';
import { pretendPlatform } from '../../../test/startLibrary';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import type { TaskManager } from '../../pyxclientfx/taskmanager/TaskManager';
import { View } from '../../pyxclientfx/views/View';
import { modelViewport } from './controls/modelViewport';
import type { WpfWalkControls } from './controls/WpfWalkControls';
import { SHOW_JOYSTICKS } from './walkTools';
import { YarrowUiCompassItem } from './YarrowUiCompassItem';
import type { YarrowUiWalkControlPane } from './YarrowUiWalkControlPane';

const host = startApp({ width: 1000, height: 800 });
const { tools, viewports } = host.viewing;
/**
 * How long to settle after the stage has opened until the controls exist. Before that,
 * pane().controls is null.
 */
const BUILD_DELAY = 500;
const WALK_INFO = { XYAngle: 0, ZAngle: 0, MaxElevation: 9, MinElevation: 0, CurrentElevation: 2, ElevationLabel: 'm' };
const AXIS_PREFIX = 'PyxViewingTools.State.ViewWalkMobile.';

/**
 * Looks in the frontstage that is open at the moment, so pane() and controls() work only while the
 * walk is shown.
 */
const control = (id: string) => getManager().Frontstage()!.GetControl(id);
const pane = () => control('walkControlPane') as YarrowUiWalkControlPane;
const controls = () => pane().controls!;
const camera = () => viewports.requireView().camera;
const sentCount = (type: string) => host.sent.filter((message) => message.type === type).length;
/**
 * Asks the host and not the view objects, so it tells whether the native side is really there or
 * gone.
 */
const hasNativeView = (id: string) => [...host.views.values()].some((view) => view.nativeId === id);

/**
 * The speeds in the order of writing, with the prefix cut off, so that a key ending in '.Travel'
 * is recorded as 'Travel'. The listener is added once and reads this variable at each change,
 * which is why beforeEach can assign a new array.
 */
let writes: [axis: string, value: unknown][] = [];
host.stores.onStateChange((key, value) => {
  if (key.startsWith(AXIS_PREFIX)) writes.push([key.slice(AXIS_PREFIX.length), value]);
});

async function pressItem(taskManagerId: string, itemId: string): Promise<void> {
  host.input.tap((control(taskManagerId) as TaskManager).LocateToolbarButton(itemId)!);
  await host.settle();
}

/**
 * The first settle lets the message open the stage, and the second lets time pass for the
 * controls. A wait of 0 or 100 ends before the build and leaves a pane without controls.
 */
async function openWalk(wait = BUILD_DELAY): Promise<void> {
  host.send('Yarrow.Message.StartWalkTool', {});
  await host.settle();
  await host.settle(wait);
}

async function leaveWalk(): Promise<void> {
  host.ui.openStage('3dModel');
  await host.settle(1000);
}

/** Presses the middle of a control and pulls, without letting go. */
function pull(view: View, x: number, y: number, finger = 0): void {
  // The offsets count from the middle: a joystick 175 wide at left 65, pulled by 200, has the
  // finger at 65 + 87.5 + 200 = 352.5. The finger stays down until the test or afterEach lifts it.
  const [left, top, width, height] = frameOf(view);
  host.input.down(view, finger);
  host.input.move({ x: left + width / 2 + x, y: top + height / 2 + y }, finger);
}

beforeEach(async () => {
  host.engine.open(await readTestModel());
  host.ui.openStage('3dModel');
  await host.settle();
  viewports.open(viewports.all[0], 'Front');
  await host.settle();
  // Emptied last, so that the messages and writes of the preparation do not count in the test.
  host.sent.length = 0;
  writes = [];
});

afterEach(async () => {
  // Some tests end with a finger still held, which would otherwise reach into the next test.
  for (const finger of [0, 1]) host.input.up(undefined, finger);
  await leaveWalk();
  vi.restoreAllMocks();
  host.hasTiltSensor = false;
  host.resize(1000, 800);
});

describe('walking', () => {
  test('the Walk tool leads to controls that move the camera, and the gauges follow it', async () => {
    await pressItem('taskManager', 'Tool.Walk');
    expect(pane().controls).toBeNull();
    await host.settle(BUILD_DELAY);
    expect([tools.active?.id, sentCount('Yarrow.Message.OnChangeWalkMode')]).toEqual(['VIEW_WalkMobile', 1]);

    const { travelJoystick, viewJoystick, elevationSlider, compass, eye, elevationIndicator } = controls();
    const [, startY, startZ] = camera().eye;
    // Two fingers act at the same time: finger 0 travels while finger 1 raises the camera.
    pull(travelJoystick, 0, -200);
    pull(elevationSlider, 0, -200, 1);
    await host.settle(1000);
    host.input.up(undefined, 0);
    host.input.up(undefined, 1);
    pull(viewJoystick, 200, -200);
    await host.settle(1000);
    host.input.up();
    await host.settle(1000);

    // A precision of 0 accepts a difference below 0.5. Travel at this pull has the speed 4.023, as
    // the table of the next test shows, so settling for 1000 moves the camera by about 4.
    expect(camera().eye[1] - startY).toBeCloseTo(4, 0);
    expect(camera().eye[2] - startZ).toBeCloseTo(2.3, 0);
    expect(elevationIndicator.GetCurrentElevation()).toBeCloseTo(camera().eye[2]);
    expect([compass.GetCompassAngle(), eye.GetVerticalAngle()]).toEqual([
      expect.closeTo(27.5, 0),
      expect.closeTo(13.7, 0),
    ]);
  });

  // Pulling up is a negative y and gives a positive Travel. The diagonal pull gives each axis half
  // of the straight one, 2.012 instead of 4.023.
  test.for([
    { name: 'travelJoystick', by: [0, -200], speeds: { HorizontalPan: 0, Travel: 4.023 } },
    { name: 'travelJoystick', by: [200, 200], speeds: { HorizontalPan: 2.012, Travel: -2.012 } },
    { name: 'viewJoystick', by: [200, 0], speeds: { Yaw: -1.609, Pitch: 0 } },
    { name: 'elevationSlider', by: [0, 200], speeds: { VerticalPan: 0.4624 } },
  ] as const)('$name pulled by $by writes its speeds between two resets', async ({ name, by: [x, y], speeds }) => {
    await openWalk();
    pull(controls()[name], x, y);
    host.input.up();
    // For the slider the whole record is VerticalPan 1, 0, 0.4624, 1, 0. With two axes both get 1
    // before either gets 0, and the key order in speeds is the expected order of the writes.
    const reset = [1, 0].flatMap((value) => Object.keys(speeds).map((axis) => [axis, value]));
    const moving = Object.entries(speeds).map(([axis, speed]) => [axis, expect.closeTo(speed, 3)]);
    expect(writes).toEqual([...reset, ...moving, ...reset]);
  });

  // test.for passes a row as one array, hence the destructuring below. The finger is never lifted
  // before the check, so the stop has to come from the interruption itself.
  test.for([
    ['a cancelled finger', () => host.input.cancel()],
    ['Escape', () => host.keyboard.press('Escape')],
    ['select mode', () => pane().OnSelectMode()],
    ['leaving the walk', leaveWalk],
  ] as const)('%s stops a slider that is held', async ([, interrupt]) => {
    await openWalk();
    pull(controls().elevationSlider, 0, 200);
    await interrupt();
    expect(writes.slice(-2).flat()).toEqual(['VerticalPan', 1, 'VerticalPan', 0]);
  });

  test('the camera stops when the controls are hidden under a finger that moved on after Escape', async () => {
    await openWalk();
    const slider = controls().elevationSlider;
    pull(slider, 0, -30);
    host.keyboard.press('Escape');
    const [x, y] = frameOf(slider);
    // Escape stops the camera but does not end the drag: this move to the top left corner of the
    // slider writes a speed again. Hiding the controls therefore has to reset the axis once more.
    host.input.move({ x, y });
    expect(writes.at(-1)).not.toEqual(['VerticalPan', 0]);
    pane().OnSelectMode();
    expect(writes.at(-1)).toEqual(['VerticalPan', 0]);
  });

  test('a drag beside the controls turns the head', async () => {
    await openWalk();
    const { eye } = camera();
    // The drag starts clear of the controls. The eye has to keep its place exactly while the
    // heading turns to 15, within 0.005.
    host.input.drag({ x: 500, y: 300 }, -190, 0);
    await host.settle();
    expect([camera().eye, controls().compass.GetCompassAngle()]).toEqual([eye, expect.closeTo(15)]);
  });

  test('the walk moves the viewport that it shows, although another one was in use', async () => {
    getManager().ContentLayout('TwoHalvesVertical')!.Open();
    await host.settle();
    // With two halves on a screen 1000 wide, a tap at x = 900 puts the right one in use before the
    // walk opens.
    host.input.tap({ x: 900, y: 400 });
    await openWalk();
    expect(viewports.active?.handle).toBe(modelViewport()!.m_vp!.GetViewportHandle());
    await leaveWalk();
    getManager().ContentLayout('SingleContent')!.Open();
  });

  test('the gyroscope button exists only with a sensor, and hands the view to it until the walk ends', async () => {
    await openWalk();
    expect(controls().gyroToggle).toBeNull();
    await leaveWalk();
    // Set before the walk opens, because the button is made, or left out, together with the
    // controls.
    host.hasTiltSensor = true;
    await openWalk();
    const align = vi.spyOn(modelViewport()!, 'AlignWithGyroscope');
    const cancel = vi.spyOn(modelViewport()!, 'CancelAlignWithGyroscope');
    const button = controls().gyroToggle!.gyroToggleButton;
    // The first and third taps hand the view to the gyroscope: the icon changes to the joystick
    // and the knob hides. The second tap takes it back.
    for (const icon of ['joystick_icon.png', 'gyro.png', 'joystick_icon.png']) {
      host.input.tap(button);
      expect([button.m_iconName, controls().viewJoystick.knob!.IsVisible()]).toEqual([icon, icon === 'gyro.png']);
    }
    await leaveWalk();
    expect(align).toHaveBeenLastCalledWith(true, 0, true);
    // The two alignments come from the first and third taps, the two cancellations from the second
    // tap and from leaving. No speed was written in either walk.
    expect([align.mock.calls.length, cancel.mock.calls.length, writes]).toEqual([2, 2, []]);
  });

  test.for([
    { width: 999, travel: [65, 559, 175, 175], look: [759, 559, 175, 175], compass: 449 },
    { width: 500, travel: [14, 521, 175, 175], look: [311, 521, 175, 175], compass: 225 },
  ])('the joysticks do not overlap on a screen $width wide', async ({ width, travel, look, compass }) => {
    await openWalk();
    host.resize(width, 800);
    await host.settle();
    expect([frameOf(controls().travelJoystick), frameOf(controls().viewJoystick)]).toEqual([travel, look]);
    // The compass is centred across the screen with its middle at 760, so its lower part runs off
    // the bottom at 800. At a width of 500 it starts at (500 - 225) / 2 = 137.5 and 760 - 112.5 =
    // 647.5.
    expect(frameOf(controls().compass)).toEqual([(width - compass) / 2, 760 - compass / 2, compass, compass]);
  });
});

describe('modes', () => {
  const state = () => [
    tools.active?.id,
    controls().basePlate.IsVisible(),
    host.stores.abstractState['WalkStage.State.WalkMode'],
  ];

  test('the toolbar switches between selecting and walking, once for each change', async () => {
    await openWalk();
    await pressItem('walkTaskManager', 'Walk.SelectMode');
    // Selecting is already on, so neither this message nor the opened view may switch anything or
    // bring the walk tool back.
    host.send('Yarrow.Message.SelectMode', {});
    sendToUiThread('Tessivane.Message.DidOpenView', {});
    await host.settle();
    expect(state()).toEqual(['Select', false, false]);
    await pressItem('walkTaskManager', 'Walk.WalkMode');
    host.send('Yarrow.Message.WalkMode', {});
    await host.settle();
    expect(state()).toEqual(['VIEW_WalkMobile', true, true]);
    // One comes from opening the walk and one from each of the two buttons. The repeated messages
    // add none.
    expect(sentCount('Yarrow.Message.OnChangeWalkMode')).toBe(3);
    await leaveWalk();
    expect([tools.active?.id, hasNativeView('Walk_Joystick')]).toEqual(['Select', false]);
  });

  test('the walk tool starts again after a saved view, and at the first press after a zoom', async () => {
    await openWalk();
    host.sent.length = 0;
    sendToUiThread('Tessivane.Message.DidOpenView', {});
    for (const type of ['pan_view', 'zoom_view']) {
      host.send('MVC.Command.TrackEvent', { type });
      await host.settle();
      for (const _ of [1, 2]) pane()._OnPointerDown(0, 0, 0, false, true);
    }
    // One start follows the saved view and one the first press after zoom_view. The presses after
    // pan_view and the second press after the zoom add none.
    expect(sentCount('PyxClientFx.Message.StartTool')).toBe(2);
  });

  test('the controls are built once, and never for a walk that has ended', async () => {
    // The stage is left while the build is still pending. leaveWalk settles for 1000, long enough
    // for a late build to show up.
    await openWalk(100);
    await leaveWalk();
    expect([tools.active?.id, hasNativeView('Walk_Joystick')]).toEqual(['Select', false]);
    await openWalk(100);
    host.send('Yarrow.Message.WalkMode', {});
    await host.settle(1000);
    expect(sentCount('Yarrow.Message.OnChangeWalkMode')).toBe(1);
  });

  test('without a viewport nothing is built', async () => {
    await openWalk(0);
    // The viewport is taken away after the stage has opened but before the delayed build looks for
    // it.
    vi.spyOn(getManager().Frontstage('3dModel')!, 'GetControl').mockReturnValue(undefined);
    await host.settle(BUILD_DELAY);
    // Kept in a variable, because pane() looks in the open frontstage and could not find this pane
    // after leaving.
    const walkPane = pane();
    expect(walkPane.controls).toBeNull();
    await leaveWalk();
    expect(walkPane.Lifetime.IsEnded).toBe(true);
  });

  // The platform changes between the opening of the stage and the build, so the controls are built
  // as on WPF. The native sizes are fixed at 300 and 50, on which the expected frames depend.
  async function openWalkOnWpf(): Promise<void> {
    await openWalk(0);
    pretendPlatform('Wpf');
    vi.spyOn(View.prototype, 'GetCompassSize').mockReturnValue(300);
    vi.spyOn(View.prototype, 'GetEyeSize').mockReturnValue(50);
  }

  test('a WPF host applies what arrived early, and starts its joystick tool on the first move', async () => {
    await openWalkOnWpf();
    for (const XYAngle of [10, 20]) host.send('Yarrow.Message.WalkInfo', { ...WALK_INFO, XYAngle });
    pane().OnSettingsChange(new Message('Yarrow.Tool.Settings.Change', { ...SHOW_JOYSTICKS, value: 'false' }));
    await host.settle(BUILD_DELAY);
    const wpf = controls() as WpfWalkControls;
    // No mode message has come, so the mode is still null. Of the two headings the later one, 20,
    // is applied, and the setting has hidden the joystick although it came before the build.
    expect([pane().m_mode, wpf.compass.GetCompassAngle(), wpf.travelJoystick.IsVisible()]).toEqual([null, 20, false]);
    // The line ends at 431 + 44 = 475, which is half the eye size of 50 to the left of the middle
    // at 500.
    expect([wpf.compass.GetWidth(), frameOf(wpf.leftEyeLine)]).toEqual([300, [431, 733, 44, 2]]);

    pane().OnSettingsChange(new Message('Yarrow.Tool.Settings.Change', { ...SHOW_JOYSTICKS, value: 'true' }));
    const startY = camera().eye[1];
    wpf.travelJoystick.callback!(0, 0.5);
    // The first settle lets the joystick tool start, and the second gives the camera time to move.
    await host.settle();
    await host.settle(1000);
    wpf.travelJoystick.Release();
    expect([tools.active?.id, camera().eye[1] - startY]).toEqual(['JoystickWalk', expect.closeTo(2.5, 1)]);
    wpf.OnLayout(0, 0, 390, 800);
    host.send('Yarrow.Message.WalkMode', {});
    await host.settle();
    // Mode 0 is walking, yet after a layout only 390 wide the base plate stays hidden.
    expect([pane().m_mode, wpf.basePlate.IsVisible()]).toEqual([0, false]);
  });

  test.each([
    ['begins the walk', ['Walk'], 0],
    ['is taken back by one for the select mode', ['Walk', 'Select'], 1],
  ] as const)('a message for the walk mode that reaches a WPF host before its controls %s', async (_, modes, mode) => {
    // Both messages arrive while there are no controls, so the pane has to remember the last mode
    // asked for: 0 for walking, 1 for selecting.
    await openWalkOnWpf();
    for (const name of modes) host.send(`Yarrow.Message.${name}Mode`, {});
    await host.settle(BUILD_DELAY);
    expect(pane().m_mode).toBe(mode);
  });

  test('a Universal Windows host gets the angles in its drawings, which are disposed with the pane', async () => {
    const drawing = { SetCompassAngle: vi.fn(), SetVerticalAngle: vi.fn(), Dispose: vi.fn() };
    // Compass and eye receive the same drawing, so its Dispose is expected twice, once for each of
    // them.
    const region = { Create: () => drawing };
    vi.stubGlobal('YarrowUiPortableUi', { CompassRegion: region, EyeRegion: region });
    await openWalk(0);
    pretendPlatform('UniversalWindows');
    vi.spyOn(View.prototype, 'GetPlatformTarget').mockReturnValue({ AppendChild() {} });
    await host.settle(BUILD_DELAY);
    pane().OnWalkInfo(new Message('Yarrow.Message.WalkInfo', { ...WALK_INFO, XYAngle: 20, ZAngle: 5 }));
    expect([drawing.SetCompassAngle.mock.lastCall, drawing.SetVerticalAngle.mock.lastCall]).toEqual([[20], [5]]);
    expect(frameOf(controls().compass)).toEqual([280, 540, 440, 440]);
    pane().OnSelectMode();
    expect(controls().elevationIndicator.IsVisible()).toBe(false);
    // The replaced GetPlatformTarget applies to every view, so it is restored before leaving, when
    // the native views are removed.
    vi.restoreAllMocks();
    await leaveWalk();
    expect([drawing.Dispose.mock.calls.length, hasNativeView('ElevationIndicator')]).toEqual([2, false]);
  });
});

describe('the compass button', () => {
  // Found by its class among the views of the task manager, since it is looked up without an id.
  const button = () =>
    (control('taskManager') as TaskManager).GetViews().find((view) => view instanceof YarrowUiCompassItem)!;

  async function isVisibleAfter(...message: Parameters<typeof host.send>): Promise<boolean> {
    host.send(...message);
    await host.settle();
    return button().IsVisible();
  }

  test('shows while the view is turned, and turns it north on a tap', async () => {
    expect(button().IsVisible()).toBe(false);
    tools.start('PyxTools', 'VIEW_Left');
    await host.settle();
    // The Left view turns the arrow to 270. The tap brings the angle back to 0, which hides the
    // button again, and sends one tracking message.
    expect([button().IsVisible(), host.nativeOf(button().m_image).rotation]).toEqual([true, 270]);
    host.input.tap(button());
    await host.settle();
    expect([button().IsVisible(), button().m_angle, sentCount('Yarrow.Message.TrackFeature')]).toEqual([false, 0, 1]);
  });

  test('follows the messages about its visibility', async () => {
    // The steps build on each other. Once Visible is false, a new angle of 30 does not bring the
    // button back, but alwaysVisible does, and it holds even at angle 0. When that ends, the angle
    // of 0 hides the button.
    expect(await isVisibleAfter('Yarrow.Message.CompassAngle', { angle: 30 })).toBe(true);
    expect(await isVisibleAfter('Yarrow.Message.CompassChangeVisibility', { Visible: false })).toBe(false);
    expect(await isVisibleAfter('Yarrow.Message.CompassAngle', { angle: 30 })).toBe(false);
    expect(await isVisibleAfter('Yarrow.Message.CompassChangeAlwaysVisible', { alwaysVisible: true })).toBe(true);
    expect(await isVisibleAfter('Yarrow.Message.CompassAngle', { angle: 0 })).toBe(true);
    expect(await isVisibleAfter('Yarrow.Message.CompassChangeAlwaysVisible', { alwaysVisible: false })).toBe(false);
  });

  test('is not hidden by being shown under a hidden parent', async () => {
    await isVisibleAfter('Yarrow.Message.CompassAngle', { angle: 30 });
    control('taskManager')!.Hide();
    // The answer is ignored here, because the parent is hidden at this moment. What counts is that
    // the button appears once the parent is shown.
    await isVisibleAfter('Yarrow.Message.CompassChangeVisibility', { Visible: true });
    control('taskManager')!.Show();
    expect(button().IsVisible()).toBe(true);
  });
});
