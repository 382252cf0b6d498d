/*
 * Tests where the eye stands when a walk starts and where it goes from there. Each test builds a
 * model from plain boxes, places the camera and starts the walk tool, then drives it through state
 * values or a drag and reads the camera back. Framework and viewport are shared by all tests, so
 * each begins with walkFrom, which replaces the model and the camera. Expected heights are the
 * floor's top plus an eye height of 1.7.
 */
import { expect, it } from 'vitest';
import { startFramework } from '../../../test/startFramework';
import { box } from '../model/geometry/parts';
import { ModelBuilder } from '../model/ModelBuilder';
import { readTestModel } from '../model/testModel';
import type { Point } from '../model/types';

const host = startFramework({ width: 1000, height: 600 });
const { tools, viewports } = host.viewing;
const viewport = viewports.create(() => ({ width: 1000, height: 600 }));

type Block = [category: string, from: Point, to: Point];

/** Two storeys with a stair between them, on a foundation that sticks out. */
const HOUSE: Block[] = [
  ['Footing', [-6, -6, -1.5], [6, 6, -1.2]],
  ['Slab', [-5, -5, -0.2], [5, 5, 0]],
  ['Slab', [-5, 0, 2.8], [5, 5, 3]],
  ['Roof', [-5, -5, 5.8], [5, 5, 6]],
  ['Furniture', [-4, -4, 0], [-1, -1, 0.8]],
  ['Railing', [2, -4, 0], [2.1, -1, 1]],
  ...Array.from({ length: 15 }, (_, i): Block => ['Stair', [3, i * 0.3 - 4.5, 0], [5, i * 0.3 - 4.2, (i + 1) * 0.2]]),
];
/**
 * The top at 4 lies above the house's lower slab at 0, so a walk on the terrain is expected at 4 +
 * 1.7 = 5.7.
 */
const HILL: Block[] = [['Site', [-50, -50, -3], [50, 50, 4]]];

/** Opens a model of blocks, and starts to walk from a view that looks north, or down from high above. */
async function walkFrom(eye: Point, blocks: Block[], lift = 0, seen?: Point): Promise<void> {
  tools.stop();
  const builder = new ModelBuilder('House');
  const kind = { classId: builder.class('S', 'C'), model: builder.model('M'), label: '' };
  for (const [category, [x, y, z], [toX, toY, toZ]] of blocks) {
    const parts = [box([x, y, z + lift], [toX, toY, toZ + lift], 0xffffffff)];
    builder.add({ ...kind, category: builder.category(category), parts });
  }
  host.engine.open(await readTestModel(builder));
  viewports.open(viewport, '0');
  // Without a point to look at, the view is level. An eye above 100 looks at height 0 instead:
  // from [0, -1, 200] the target is [0, 0, 0], almost straight down.
  const target = seen ?? [eye[0], eye[1] + 1, eye[2] > 100 ? 0 : eye[2]];
  viewport.view!.update({ camera: { ...viewport.view!.camera, eye, target } });
  tools.start('PyxTools', 'VIEW_WalkMobile');
  await host.settle();
}

async function hold(axis: 'Travel' | 'VerticalPan', value: number, milliseconds: number): Promise<void> {
  const key = `PyxViewingTools.State.ViewWalkMobile.${axis}`;
  host.stores.setState(key, value);
  await host.settle(milliseconds);
  // Back to 0, or the movement would run on into the next step of the test.
  host.stores.setState(key, 0);
  await host.settle();
}

const eyeHeight = () => viewport.view!.camera.eye[2];

// The table, the railing and the foundation do not count as floors: the eye stays at 1.7 there.
// Without any floor, the model's lowest point serves: 0.5 + 1.7 = 2.2 for the pipe.
it.each<[place: string, eye: Point, blocks: Block[], height: number]>([
  ['on the lower floor', [0, -2, 2.5], HOUSE, 1.7],
  ['on the upper floor', [0, 3, 3.5], HOUSE, 4.7],
  ['where a table stands', [-2.5, -2.5, 2], HOUSE, 1.7],
  ['where a railing stands', [2.05, -2.5, 2], HOUSE, 1.7],
  ['beside the house, over its foundation', [0, -5.5, 4], HOUSE, 1.7],
  ['far from the house', [0, -50, 7], HOUSE, 1.7],
  ['on terrain', [20, -20, 9], [...HOUSE, ...HILL], 5.7],
  ["before the house, after a bird's view", [0, -1, 200], HOUSE, 1.7],
  ["on terrain, after a bird's view", [0, -1, 200], [...HOUSE, ...HILL], 5.7],
  ['beside a model without floors', [0, -5, 1], [['Pipe', [-9, 0, 0.5], [9, 0.2, 0.7]]], 2.2],
])('a walk starts at eye height %s', async (_, eye, blocks, height) => {
  await walkFrom(eye, blocks);
  expect(eyeHeight()).toBeCloseTo(height);
});

it('a walk stands on a floor that is only the backdrop of a comparison', async () => {
  await walkFrom([0, 3, 3.5], HOUSE);
  tools.stop();
  const view = viewport.view!;
  view.scene.paints.set('comparison', { looks: new Map(), others: { opacity: 0.1, isBackdrop: true } });
  // The eye is moved off its walking height, so that 4.7 can only come from the new start finding
  // the floor at 3.
  view.update({ camera: { ...view.camera, eye: [0, 3, 3.9], target: [0, 4, 3.9] } });
  tools.start('PyxTools', 'VIEW_WalkMobile');
  expect(eyeHeight()).toBeCloseTo(4.7);
});

it("a walk starts clear of the walls, after a bird's view across a corner", async () => {
  await walkFrom([20, -20, 30], HOUSE, 0, [0, 0, 0]);
  const [x, y] = viewport.view!.camera.eye;
  // The foundation reaches 6 from the centre, and a clearance of 5 makes 11. The diagonal path
  // leaves both sides at the same distance.
  expect(Math.max(Math.abs(x), Math.abs(y))).toBeCloseTo(11);
});

it('the ground is the lowest floor in a model that lies above its zero', async () => {
  const withoutFooting = HOUSE.slice(1);
  await walkFrom([0, -20, 103], withoutFooting, 100);
  expect(eyeHeight()).toBeCloseTo(101.7);
});

it.each([
  ['gets down from what it has climbed', 3, 1.7],
  ['does not fall from a storey', 7, 4.5],
])('a walk %s', async (_, length, expected) => {
  // Each block is 1 deep and 0.4 higher than the last. Three end at 1.2, from which the walk gets
  // down to 1.7 again. Seven end at 2.8, too high to step off, so the eye stays at 2.8 + 1.7 =
  // 4.5.
  const steps = Array.from({ length }, (_, i): Block => ['Pump', [-1, i, 0], [1, i + 1, (i + 1) * 0.4]]);
  await walkFrom([0, -2, 1.7], [['Slab', [-9, -9, -1], [9, 20, 0]], ...steps]);
  await hold('Travel', 2, 6500);
  expect(viewport.view!.camera.eye[1]).toBeGreaterThan(9);
  expect(eyeHeight()).toBeCloseTo(expected);
});

it('a walk leads up a stair, and the slider leads down to the lowest floor', async () => {
  await walkFrom([4, -6, 1.7], HOUSE);
  // At 2 per second, 4.5 seconds lead 9 northwards, from -6 to 3, over the stair and onto the
  // upper floor.
  await hold('Travel', 2, 4500);
  expect(viewport.view!.camera.eye).toEqual([4, expect.closeTo(3, 0), expect.closeTo(4.7)]);
  // Positive values lower the eye and negative ones raise it. The way down ends above the slab,
  // not above the deeper footing.
  await hold('VerticalPan', 0.4, 5000);
  expect(eyeHeight()).toBeCloseTo(1.7);
  await hold('VerticalPan', -0.4, 1000);
  expect(eyeHeight()).toBeGreaterThan(3);
});

it('on a desktop, a drag walks and turns for as long as it is held', async () => {
  await walkFrom([0, -30, 1.7], HOUSE);
  tools.start('Tools', 'DragWalkStart');
  const start = { view: viewport.view!, x: 500, y: 300, isTouch: false, isToggling: false };
  const drag = tools.activeTool!.onDrag!(start)!;
  drag.move({ x: 500, y: 200 });
  await host.settle(2000);
  expect(viewport.view!.camera.eye).toEqual([expect.closeTo(0), expect.closeTo(-25, 0), expect.closeTo(1.7)]);
  // Level with the start again, the pointer no longer walks. Being to its right, it turns the view
  // east.
  drag.move({ x: 600, y: 300 });
  await host.settle(1000);
  drag.end!(false);
  const { eye, target } = viewport.view!.camera;
  expect(target[0] - eye[0]).toBeGreaterThan(0.5);
  await host.settle(1000);
  expect(viewport.view!.camera).toMatchObject({ eye, target });
});

it('a walk takes a step for each frame, and keeps its speed', async () => {
  await walkFrom([0, -50, 1.7], HOUSE);
  const placeOf = () => viewport.view!.camera.eye[1];
  const start = placeOf();
  host.stores.setState('PyxViewingTools.State.ViewWalkMobile.Travel', 1);
  const places = new Set([start]);
  for (let frame = 0; frame < 100; frame++) {
    await host.settle(10);
    // Frames are announced by hand here, one for every 10 milliseconds.
    viewports.frameBegan.emit();
    places.add(placeOf());
  }
  host.stores.setState('PyxViewingTools.State.ViewWalkMobile.Travel', 0);
  // The start and 100 different places: a frame without a step would leave fewer.
  expect(places.size).toBe(101);
  expect(placeOf() - start).toBeCloseTo(1);
});
