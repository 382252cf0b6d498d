/*
 * Checks that what the user sees, picks, selects and steers in the viewport agrees with what the
 * scripts are told about it. One host serves the whole run, but the viewport is opened anew before
 * each test, so the setup must also undo what an earlier test left in the tools and in the
 * recorded messages. The tests act through simulated pointers, through messages of the scripts or
 * directly on the view, and let the host settle where replies or time are involved. They then
 * compare projected points, picked elements and recorded messages. The window is 1000 by 600
 * pixels, so its centre is (500, 300).
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { SavedViewInfo } from '../../src/app/views/messages';
import type { Message } from '../../src/pyxclientfx/core/bridge/Message';
import { sendRequest, sendWithoutReply } from '../../src/pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../src/pyxclientfx/core/facade/PyxClientFx';
import {
  BLUE,
  FLOOR,
  FRONT_OF,
  GREEN,
  type OpenViewport,
  openViewport,
  RED,
  SKID,
} from '../../test/features/openViewport';
import { startFramework } from '../../test/startFramework';
import type { PortableUiPyxView } from '../views/PortableUiPyxView';
import type { Point } from './model/types';
import { axesOf, type ViewPoint } from './view/camera';
import { boxPlanes } from './view/clipping';

const host = startFramework({ width: 1000, height: 600 });
const { tools } = host.viewing;
const messages: Message[] = [];
// The empty list of types doesn't narrow what arrives: the tests find messages of many types here.
// They are kept in order of arrival, so `at(-1)` on a filtered list gives the latest.
PyxClientFx.Messages.AddHandler({ _GetMessageTypes: () => [], _HandleMessage: (message) => messages.push(message) });
/**
 * Compares only the end of the type, so a name must be long enough to be unambiguous:
 * `SelectionChanged` alone would match both the `Presentation` and the `Tessivane.Message` kind.
 */
const received = (name: string) => messages.filter((m) => m.GetType().endsWith(name)).map((m) => m.GetData());

/**
 * These are undefined until the setup assigns them, so they may be used inside tests and helpers
 * but not while the suites are being declared.
 */
let { viewport, view, at } = {} as OpenViewport;

beforeEach(async () => {
  ({ viewport, view, at } = await openViewport(host));
  // The host outlives the test, and so do its active tool and the tool settings. Without these
  // three calls, a test that ends while walking or in the mode `remove` would change the outcome
  // of the next one.
  tools.stop();
  tools.changeSetting('mode', 'replace');
  tools.changeSetting('selectsParent', false);
  await host.settle();
  // Comes after settling, so that messages caused by the setup itself have arrived and are dropped
  // too. Emptying the array in place keeps it the one that the handler fills.
  messages.length = 0;
});

/**
 * Three digits mean a tolerance of 0.0005, for model units and pixels alike.
 */
const closeTo = (numbers: number[]) => numbers.map((value) => expect.closeTo(value, 3));
const expectAt = (point: Point, { x, y }: ViewPoint) => expect([at(point).x, at(point).y]).toEqual(closeTo([x, y]));
/**
 * Picks in front of the red, green and blue cube, in this order. A pick that hits nothing gives
 * undefined here.
 */
const pickedCubes = () => Object.values(FRONT_OF).map((point) => view.pick(at(point))?.element);
const selected = () => [...view.scene.selection.elements];
/**
 * The width in pixels of one model unit on the front of the middle cube. Comparing it before and
 * after a step gives the zoom factor, also in perspective, where the scale depends on the depth.
 */
const cubeWidth = () => at([0.5, -0.5, 0.5]).x - at([-0.5, -0.5, 0.5]).x;

function paintAskedFor(elements: number[]): void {
  const looks = new Map(elements.map((element) => [element, { isAskedFor: true }]));
  view.scene.paints.set('colorCoding', { looks });
}

/**
 * Starts a tool as the scripts do, by a call that takes effect only once the host has settled.
 * `tools.start` is the direct way, which can throw at once.
 */
async function start(id: string, ns = 'PyxTools'): Promise<void> {
  PyxClientFx.StartTool({ ns, id });
  await host.settle();
}

async function tap(point: ViewPoint): Promise<void> {
  host.input.tap(point);
  await host.settle();
}

describe('what is visible', () => {
  it('follows hiding and isolating, down the hierarchy', () => {
    const { display } = view.scene;
    // Hiding the assembly takes its red and green cubes along, although only the assembly itself
    // is named.
    display.hide([SKID]);
    expect([view.visibleElements(), pickedCubes()]).toEqual([
      [FLOOR, BLUE],
      [undefined, undefined, BLUE],
    ]);
    display.unhide();
    display.isolate([SKID]);
    expect(view.visibleElements()).toEqual([SKID, RED, GREEN]);
    // Graying out differs from hiding: the count of visible elements stays at five, but only the
    // isolated cube can still be picked.
    display.isolate([RED], { graysOutOthers: true });
    expect([view.visibleElements().length, pickedCubes()]).toEqual([5, [RED, undefined, undefined]]);
    expect(view.overrideOf(BLUE).opacity).toBeLessThan(0.5);
    display.clearIsolation();
    display.override([SKID], { color: 0x123456 });
    // Clearing on a child wins over the colour of its assembly, so red loses the colour while
    // green still inherits it.
    display.clearOverrides([RED]);
    expect([RED, GREEN, BLUE].map((element) => view.overrideOf(element).color)).toEqual([
      undefined,
      0x123456,
      undefined,
    ]);
  });

  // Each row is another way of asking for elements by name, and all three must lift the
  // switching-off in the same manner.
  it.each<[name: string, ask: (elements: number[]) => void]>([
    ['selects', (elements) => view.scene.selection.change('replace', elements)],
    ['isolates', (elements) => view.scene.display.isolate(elements)],
    ['colours', (elements) => paintAskedFor(elements)],
  ])('includes the switched-off elements that the user %s, until they are switched off again', (_, ask) => {
    const mounted = view.scene.model.subCategories.find(({ name }) => name === 'Mounted')!.id;
    const switchOff = () => view.setDisplayed('hiddenSubCategories', [mounted], false);
    const seen = () => [RED, GREEN].filter((element) => view.isVisible(element));
    switchOff();
    ask([RED]);
    expect(seen()).toEqual([RED]);
    // The subcategory is off already, yet switching it off again matters: it withdraws the
    // exception that red had gained by being asked for.
    switchOff();
    expect(seen()).toEqual([]);
    ask([GREEN]);
    expect(seen()).toEqual([GREEN]);
    // Whoever asks for an assembly, or a storey, does not ask for what is switched off in it.
    ask([SKID]);
    expect(seen()).toEqual([]);
  });

  it('shows a selected room without keeping the user from what stands in it', () => {
    view.setDisplayed('hiddenCategories', [view.scene.model.categories[1].id], false);
    view.scene.selection.change('replace', [GREEN]);
    // The selection brings the switched-off element back to sight, but not to picking, so a tap
    // goes through it. Nothing stands behind it here, hence null.
    expect([view.isVisible(GREEN), view.pick(at(FRONT_OF.green))]).toEqual([true, null]);
  });

  it.each([true, false])('is cut by the clip volume and the front clip (perspective: %s)', (isPerspective) => {
    // The box has its centre at x = 2 and a width of 6, so it reaches from -1 to 5. That keeps the
    // green and blue cubes and cuts away the red one.
    view.update({ camera: { ...view.camera, isPerspective }, clipVolume: boxPlanes([2, 0, 0], [6, 4, 4]) });
    expect(pickedCubes()).toEqual([undefined, GREEN, BLUE]);
    view.update({ frontClip: 15 });
    // The front clip lies beyond the front face at y = -0.5, so the pick lands where the cube is
    // cut, at y = 0.
    expect(view.pick(at(FRONT_OF.green))?.point).toEqual(closeTo([0, 0, 0.5]));
  });
});

describe('opening a saved view', () => {
  const open = async (id?: string, cameraOnly?: boolean) => {
    sendWithoutReply('Tessivane.Command.OpenView', {
      viewInfo: id ? ({ id } as SavedViewInfo) : undefined,
      cameraOnly,
    });
    await host.settle();
  };

  it('applies its camera alone, or its display too, and reports the update', async () => {
    // With the camera alone, the view looks straight down but the floor stays. Opening the same
    // view in full hides the floor as well.
    await open('Top', true);
    expect([axesOf(view.camera).forward, view.isVisible(FLOOR)]).toEqual([closeTo([0, 0, -1]), true]);
    await open('Top');
    expect(view.isVisible(FLOOR)).toBe(false);
    // Without an id, a default view is opened, and it is reported like the two named ones, which
    // makes three of each message.
    await open();
    expect(view.camera.target).toEqual([0, 0, 0.5]);
    const reports = ['Message.OnViewOpened', 'NotifyOnViewUpdateStarted', 'NotifyOnViewUpdated'].map(received);
    expect(reports.map(({ length }) => length)).toEqual([3, 3, 3]);
  });

  it('moves back from a view that was made for a wider viewport', () => {
    const saved = { id: '', name: '', camera: view.camera, hiddenCategories: [], hiddenModels: [] };
    const width = cubeWidth();
    // This aspect is narrower than that of the viewport, so everything saved fits already and the
    // width must stay exactly the same.
    view.apply({ ...saved, aspect: 1.01 });
    expect(cubeWidth()).toBe(width);
    view.apply({ ...saved, aspect: (2 * view.size.width) / view.size.height });
    // A view saved for twice the width needs about twice the distance. The ratio is only roughly a
    // half, because the measured face lies nearer to the camera than the centre of the cube.
    expect(cubeWidth() / width).toBeCloseTo(0.5, 1);
  });

  it('says so when it fails, and still ends the wait', async () => {
    await open('Nowhere');
    // The end of the update is reported even on failure, since whoever heard the start would
    // otherwise keep waiting. The message that a view was opened must not appear.
    expect(['AlertDialog', 'NotifyOnViewUpdated', 'Message.OnViewOpened'].map((name) => received(name).length)).toEqual(
      [1, 1, 0],
    );
  });

  it('shows in the lists and the style that the status bar asks for', async () => {
    await open('Top');
    const replies: unknown[] = [];
    const keep = (reply: unknown) => replies.push(reply);
    sendWithoutReply('PyxClientFx.Message.ApplyViewSetting', { propertyName: 'renderMode', propertyValue: 3 });
    // The value 5 is not accepted: the style in the reply below still has the 3 set just before.
    sendWithoutReply('PyxClientFx.Message.ApplyViewSetting', { propertyName: 'renderMode', propertyValue: 5 });
    sendRequest('PyxClientFx.Message.RequestCategoryDisplayList', { orderBy: 'Label' }).Then(keep);
    sendRequest('PyxClientFx.Message.RequestDisplayStyleInfo').Then(keep);
    await host.settle();
    expect(received('OnSelectedViewPortChanged')).toMatchObject([{ name: 'Top' }]);
    expect(replies).toMatchObject([
      [
        { label: 'Cubes', isDisplayed: true },
        { label: 'Slabs', isDisplayed: false },
      ],
      { isCameraView: true, flags: { renderMode: 3 } },
    ]);
  });
});

describe('selecting', () => {
  it('by a tap reaches the scripts, and a tap beside the model clears it', async () => {
    const id = view.scene.model.ids[GREEN];
    // The unified selection listens only from its first use.
    const unified = PyxClientFx.Selection.Selection;
    await tap(at(FRONT_OF.green));
    expect(unified.AsArray()).toMatchObject([{ QxInstanceId: id }]);
    await tap({ x: 5, y: 5 });
    // Exactly two messages are expected, one for each tap. The empty list tells the scripts that
    // the selection was cleared.
    expect(received('Tessivane.Message.SelectionChanged')).toEqual([{ elementIds: [id] }, { elementIds: [] }]);
    expect(unified.AsArray()).toEqual([]);
  });

  it('follows the settings of the tool, and forgives a finger that just misses', async () => {
    const set = (propertyName: string, propertyValue: string | boolean) =>
      sendWithoutReply('PyxClientFxTools.Messages.OnValueChange', {
        instanceName: 'SelectToolSettings',
        propertyName,
        propertyValue,
      });
    const topOfBlue = at([3, -0.5, 1]);
    // Five pixels above the upper edge of the blue cube there is nothing to hit, but the tap still
    // selects the cube.
    await tap({ ...topOfBlue, y: topOfBlue.y - 5 });
    set('mode', 'add');
    set('selectsParent', true);
    await start('Select', 'PyxClientFxTools');
    // The tap hits red, but with `selectsParent` it adds the assembly to the blue cube from
    // before. The highlight then spreads to both cubes of the assembly, while the selection itself
    // holds just two elements.
    await tap(at(FRONT_OF.red));
    expect([selected(), [...view.scene.selection.highlighted]]).toEqual([
      [BLUE, SKID],
      [BLUE, SKID, RED, GREEN],
    ]);
    set('mode', 'remove');
    // An unknown mode is ignored and leaves `remove` in force, so the next tap takes blue out of
    // the selection.
    set('mode', 'nonsense');
    await host.settle();
    await tap(at(FRONT_OF.blue));
    // The changes came from the scripts, so no `SyncValues` goes back to them. The message is sent
    // when the host changes a setting, as the test of the settings layout shows.
    expect([selected(), received('SyncValues')]).toEqual([[SKID], []]);
  });

  it('by the scripts highlights, without an echo to the unified selection', async () => {
    const { ids } = view.scene.model;
    // The second key belongs to no element of the model and is dropped, so the count reported
    // below is 1.
    const keys = [ids[RED], 'unknown'].map((QxInstanceId) => ({ Type: 'QxInstanceNode', QxClassId: 2, QxInstanceId }));
    PyxClientFx.Selection.ReplaceSelection('Tree', false, keys);
    await host.settle();
    expect([selected(), received('Presentation.SelectionChanged'), received('SelectionCount')]).toEqual([
      [RED],
      [],
      [{ selectionCount: 1 }],
    ]);
    sendWithoutReply('Tessivane.METHOD.SelectElements', { elementIds: [ids[BLUE]], zoomToSelection: true });
    await host.settle();
    expect([selected(), view.camera.target]).toEqual([[BLUE], [3, 0, 0.5]]);
  });
});

describe('navigating', () => {
  const held: Point = [3, -0.5, 0.75];

  it('orbits around the point that was grabbed, without selecting or tipping over', async () => {
    const from = at(held);
    // A drag of 300 pixels makes a quarter turn: the view turns from looking along y to looking
    // along x. The grabbed point stays where the press began and doesn't follow the pointer.
    host.input.drag(from, 300, 0);
    await host.settle();
    expectAt(held, from);
    expect([axesOf(view.camera).forward, selected()]).toEqual([closeTo([1, 0, 0]), []]);
    expect(received('CompassAngle').at(-1)).toEqual({ angle: 270 });
    // Drags over nearly the full height of the window, to push the tilt past the vertical. It must
    // stop at looking straight down, and the tap on the compass then turns y upwards.
    host.input.drag({ x: 5, y: 5 }, 0, 590);
    sendWithoutReply('Yarrow.Message.CompassItemTap', {});
    await host.settle();
    expect(axesOf(view.camera)).toMatchObject({ forward: closeTo([0, 0, -1]), up: closeTo([0, 1, 0]) });
  });

  it.each([true, false])('keeps the model under the pointers (perspective: %s)', async (isPerspective) => {
    if (!isPerspective) await start('VIEW_TogglePerspective');
    const [{ x, y }, width] = [at(held), cubeWidth()];
    host.input.wheel({ x, y }, 0, -400);
    expectAt(held, { x, y });
    // A wheel movement of -400 doubles the scale, and the point under the pointer stays in place.
    expect(cubeWidth()).toBeCloseTo(2 * width);

    host.input.down({ x: x - 40, y }, 1);
    host.input.down({ x: x + 40, y }, 2);
    // The pointers were 80 pixels apart and are now 40, which halves the doubled scale back to
    // `width`. Their middle moves from x to x - 20, and the held point goes with it.
    host.input.move({ x, y }, 2);
    host.input.up(undefined, 2);
    host.input.up(undefined, 1);
    expect([at(held).x, cubeWidth()]).toEqual([expect.closeTo(x - 20, 1), expect.closeTo(width, 1)]);

    await start('VIEW_Pan');
    const from = at(held);
    host.input.drag(from, -100, 50, 'mouse');
    expectAt(held, { x: from.x - 100, y: from.y + 50 });
    expect(selected()).toEqual([]);
  });

  it('stops when the scripts take the press for a toolbar', async () => {
    const { camera } = view;
    host.input.down(at(held));
    sendWithoutReply('PyxClientFx.Message.ViewportPointerUp', {
      isTouch: true,
      x: 0,
      y: 0,
      pointerId: 0,
      viewHandle: 1,
    });
    await host.settle();
    // The real release comes after the scripts have taken the press. It must count neither as the
    // end of a drag nor as a tap.
    host.input.up({ x: 5, y: 5 });
    expect([view.camera, selected()]).toEqual([camera, []]);
  });

  it('zooms to a window, and then returns to selecting', async () => {
    await start('VIEW_WindowArea');
    const [{ x, y }, width] = [at(held), cubeWidth()];
    host.input.drag({ x: x - 50, y: y - 10 }, 100, 20);
    expectAt(held, { x: 500, y: 300 });
    // The window of 100 by 20 pixels would allow a factor of 10 across and 30 down. The smaller
    // one applies, so that the whole window stays in sight.
    expect([cubeWidth() / width, tools.active?.id, view.decorations]).toEqual([expect.closeTo(10), 'Select', []]);
  });

  it.each([
    ['Top', [0, 0, -1]],
    ['Right', [-1, 0, 0]],
    ['Iso', [0.5774, 0.5774, -0.5774]],
  ] as const)('shows the whole model from the standard view %s', async (Orientation, forward) => {
    sendWithoutReply('Tessivane.Command.SetCamera', { Orientation });
    await host.settle();
    expect(axesOf(view.camera).forward).toEqual(closeTo([...forward]));
    const corners = [-5, 5].flatMap((x) => [-5, 5].map((y) => at([x, y, 0])));
    // The distance of the farthest corner from the centre of the viewport, where 1 is the edge.
    // Below 1 everything fits, and above 0.7 the model isn't needlessly small.
    const reach = Math.max(...corners.flatMap(({ x, y }) => [Math.abs(x / 500 - 1), Math.abs(y / 300 - 1)]));
    expect(reach).toBeGreaterThan(0.7);
    expect(reach).toBeLessThan(1);
  });

  it('has its compass, its walk and the device agree on true north', async () => {
    const { facts } = view.scene.model;
    // Turns true north to the model's x axis. A camera that looks along y then faces west: the
    // walk reports the heading 270, and the compass the opposite turn, 90.
    facts.north = Math.PI / 2;
    const native = host.nativeOf<PortableUiPyxView>(viewport);
    await start('VIEW_WalkMobile');
    // The copy has the same values. Moving the camera to it makes the host report the angles
    // without changing the view.
    view.moveCamera({ ...view.camera });
    await host.settle();
    expect([received('CompassAngle').at(-1), received('WalkInfo').at(-1)]).toMatchObject([
      { angle: 90 },
      { XYAngle: expect.closeTo(270) },
    ]);
    viewport.AlignWithGyroscope(true, 0, true);
    // An upright device with alpha 0 faces north, so the camera must look along x here.
    native.gyroscope?.read({ alpha: 0, beta: 90, gamma: 0 });
    viewport.CancelAlignWithGyroscope();
    expect(axesOf(view.camera).forward).toEqual(closeTo([1, 0, 0]));
    await start('VIEW_Front');
    sendWithoutReply('Yarrow.Message.CompassItemTap', {});
    await host.settle();
    expect([axesOf(view.camera).forward, received('CompassAngle').at(-1)]).toEqual([closeTo([1, 0, 0]), { angle: 0 }]);
  });

  it('follows the device until that is cancelled', () => {
    const native = host.nativeOf<PortableUiPyxView>(viewport);
    viewport.AlignWithGyroscope(true, 0, true);
    native.gyroscope?.read({ alpha: 90, beta: 90, gamma: 0 });
    viewport.CancelAlignWithGyroscope();
    // Cancelling lets go of the sensor but keeps the last direction. An alpha of 90 is a quarter
    // turn to the left, from y to -x.
    expect([axesOf(view.camera).forward, native.gyroscope]).toEqual([closeTo([-1, 0, 0]), null]);
  });
});

describe('tools', () => {
  it('replace one another, but neither a one-shot tool nor an unknown one ends the active tool', async () => {
    const events: string[] = [];
    const subscriptions = [
      tools.started.subscribe(({ id }) => events.push(`+${id}`)),
      tools.ended.subscribe(({ id }) => events.push(`-${id}`)),
    ];
    await start('VIEW_Zoom');
    await start('VIEW_Fit');
    expect(() => tools.start('PyxTools', 'Unknown')).toThrow('no tool');
    expect(tools.prompt).toMatch(/zoom in/);
    await start('StopActiveViewTool', 'TessivaneTools');
    // The host is shared, so the listeners must not stay behind for later tests.
    for (const unsubscribe of subscriptions) unsubscribe();
    // The old tool ends before the new one starts. A one-shot tool starts and ends while the zoom
    // tool stays active, and the one that stops it brings back `Select` before it ends itself.
    expect(events.join(' ')).toBe(
      '-Select +VIEW_Zoom +VIEW_Fit -VIEW_Fit +StopActiveViewTool -VIEW_Zoom +Select -StopActiveViewTool',
    );
  });

  it('give the scripts the choices and values of the settings in their layout', async () => {
    const { instanceName, picklistProperties = [] } = tools.active!.settingsLayout!.toolSettings;
    let reply: unknown;
    tools.changeSetting('mode', 'add');
    sendRequest('PyxClientFxTools.Messages.QueryInitialValues', {
      instanceNames: [instanceName],
      pickListPropertyNames: picklistProperties,
    }).Then((values) => {
      reply = values;
    });
    await host.settle();
    const instances = [{ SelectToolSettings: { mode: 'add', selectsParent: false } }];
    // The index counts from 0, so 1 is the second choice, `add`.
    expect(reply).toMatchObject({
      instances,
      pickLists: [{ 'SelectToolSettings.mode': { list: { selectedIndex: 1 } } }],
    });
    expect(received('SyncValues')).toEqual([{ instances }]);
  });
});

describe('walking', () => {
  async function hold(axis: string, value: number): Promise<void> {
    const key = `PyxViewingTools.State.ViewWalkMobile.${axis}`;
    host.stores.setState(key, value);
    await host.settle(1600);
    // Releasing a joystick writes 1 and then 0.
    for (const last of [1, 0]) host.stores.setState(key, last);
    // Another second passes after the release, so a camera that kept drifting would miss the
    // expected position.
    await host.settle(1000);
  }

  it('moves the camera while a joystick is held, and reports where it is', async () => {
    await start('VIEW_WalkMobile');
    // The value acts as a speed: 2 for 1.6 seconds is 3.2 units, from y = -15 to -11.8. In the
    // same way, the sideways 1 gives x = 1.6.
    await hold('Travel', 2);
    await hold('HorizontalPan', 1);
    await hold('VerticalPan', -0.25);
    // Turning comes last, because the earlier moves follow the direction of the view. It changes
    // the heading to 305, which is 55 degrees to the left, and leaves the eye in place.
    await hold('Yaw', 1);
    expect(view.camera.eye).toEqual(closeTo([1.6, -11.8, 3.7]));
    expect(received('WalkInfo').at(-1)).toMatchObject({
      XYAngle: expect.closeTo(305, 1),
      CurrentElevation: expect.closeTo(3.7),
      MaxElevation: 1,
      ElevationLabel: 'm',
    });
    await start('Select');
    // The state still changes, but once another tool is active, nothing moves the camera any more.
    await hold('Travel', 2);
    expect(view.camera.eye).toEqual(closeTo([1.6, -11.8, 3.7]));
  });

  it("starts on the ground after a bird's view, but leaves a view alone that is opened during the walk", async () => {
    await start('VIEW_Top');
    await start('VIEW_WalkMobile');
    expect([view.camera.eye, axesOf(view.camera).forward]).toEqual([closeTo([0, -10, 1.7]), closeTo([0, 1, 0])]);
    view.apply(view.scene.model.savedViews[1]);
    // Starting the tool again must not bring the camera down to the ground: the eye stays 15 units
    // up, where the saved view put it.
    await start('VIEW_WalkMobile');
    expect(view.camera.eye).toEqual([0, 0, 15]);
  });
});
