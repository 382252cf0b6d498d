/*
 * Checks what a click or a snap finds in a view that clip planes cut. Each test opens a new copy
 * of the same small model, cuts it through `view.update`, and projects a known point of the model
 * to the screen to pick there. The expected values are therefore plain model coordinates.
 */
import { expect, test } from 'vitest';
import { packGeometry } from '../model/geometry/packGeometry';
import { box, UNIT_BOX } from '../model/geometry/parts';
import { frame } from '../model/geometry/vectors';
import { ModelBuilder } from '../model/ModelBuilder';
import { readTestModel } from '../model/testModel';
import type { Point } from '../model/types';
import type { ClipPlane } from '../picking/ray';
import { findSnap } from '../plumbset/findPoint';
import type { Ghost } from '../scene/PaintLayers';
import { Scene } from '../scene/Scene';
import { INITIAL_CAMERA } from './camera';
import { boxPlanes } from './clipping';
import { ModelView } from './ModelView';
import { pickGhost } from './pickGhost';

/**
 * These indices follow the order in which `openFoundation` adds the elements, so another solid
 * belongs at the end.
 */
const [SLAB, PIPE, COLUMN, CANOPY] = [0, 1, 2, 3];
const GREY = 0x808080ff;

/** A slab with a pipe and a column in it, seen from above and from the side. Beside it, a slanted sheet faces down. */
async function openFoundation(): Promise<ModelView> {
  const builder = new ModelBuilder('Foundation');
  const kind = { classId: builder.class('Test', 'Part'), model: builder.model('A'), category: builder.category('B') };
  const add = (from: Point, to: Point) => builder.add({ ...kind, label: '', parts: [box(from, to, GREY)] });
  // Six indices make two triangles: a single open face, which encloses nothing that could be
  // filled.
  const sheet = { ...UNIT_BOX, indices: UNIT_BOX.indices.slice(-6) };
  add([0, 0, 0], [4, 4, 2]);
  add([0.5, 1, 0.4], [3.5, 1.2, 0.6]);
  add([1.5, 2.5, 0], [2, 3, 4]);
  const matrix = frame([4, 0, 2], [0, 4, 0], [0, 0, -1], [7, 2, 2]);
  builder.add({ ...kind, label: '', parts: [{ shape: sheet, matrix, color: GREY }] });
  const view = new ModelView(new Scene(await readTestModel(builder)), { measure: () => ({ width: 800, height: 600 }) });
  view.update({ camera: { ...INITIAL_CAMERA, eye: [2, -5, 9], target: [2, 2, 1] } });
  return view;
}

/**
 * The normal points to the side that is kept, here downwards.
 */
const keepBelow = (height: number): ClipPlane[] => [{ point: [0, 0, height], normal: [0, 0, -1] }];

/** The element where a point of the model appears, and the point that was hit, to the millimetre. */
function pickWhere(view: ModelView, point: Point): unknown[] {
  const hit = view.pick(view.project(point)!);
  // Rounding a tiny negative value gives -0, which `toEqual` tells apart from 0, hence the `|| 0`.
  return [hit?.element, hit?.point.map((value) => Math.round(value * 1000) / 1000 || 0)];
}

test('a click on a cut solid finds what the picture shows within it, and its filling elsewhere', async () => {
  const view = await openFoundation();
  view.update({ clipVolume: keepBelow(1.5) });
  const pickAt = (point: Point) => pickWhere(view, point);
  // On its way to the pipe's top at 0.6, the line of sight crosses the cut at 1.5 within the slab,
  // at about y = 0.45. The pipe must win over that filling.
  expect(pickAt([2.5, 1.1, 0.6])).toEqual([PIPE, [2.5, 1.1, 0.6]]);
  expect(pickAt([1.7, 2.5, 0.2])).toEqual([COLUMN, [1.7, 2.5, 0.2]]);
  // The column reaches up to 4, so it is cut here too, and its filling wins over the slab's in the
  // same plane.
  expect(pickAt([1.7, 2.8, 1.5])).toEqual([COLUMN, [1.7, 2.8, 1.5]]);
  expect(pickAt([3, 3, 1.5])).toEqual([SLAB, [3, 3, 1.5]]);

  // What is left of the column's edge can be measured, and so can the slab's far side, whose edges show in the filling.
  for (const end of [
    [2, 2.5, 0],
    [2, 2.5, 1.5],
    [4, 4, 0],
  ] satisfies Point[]) {
    // The column's edge ran from 0 to 4. Its upper keypoint is now where the plane cuts it, at
    // 1.5.
    const snapped = findSnap(view, view.project(end)!, new Set(['keypoint']));
    expect(snapped?.point.map((value) => Math.round(value * 1000) / 1000)).toEqual(end);
  }

  // A see-through slab offers no filling to the click, which goes on to the underside at 0.
  view.scene.display.override([SLAB], { opacity: 0.5 });
  expect(pickAt([3, 3, 0])).toEqual([SLAB, [3, 3, 0]]);
});

test('a solid that passes through a box section is filled, whatever stands behind the box', async () => {
  const view = await openFoundation();
  view.update({
    camera: { ...INITIAL_CAMERA, eye: [2, 2, 20], target: [2, 2, 0] },
    clipVolume: boxPlanes([2, 2, 1.5], [4, 4, 0.4]),
  });
  // The section keeps the heights from 1.5 - 0.2 = 1.3 to 1.5 + 0.2 = 1.7, and the slab spans 0 to
  // 2.
  expect(pickWhere(view, [3, 3, 1.7])).toEqual([SLAB, [3, 3, 1.7]]);
  // The pipe lies under this point, at 0.4 to 0.6, outside the section.
  expect(pickWhere(view, [1, 1.1, 1.7])).toEqual([SLAB, [1, 1.1, 1.7]]);
});

test('a click finds the filling of a solid that only the other version of a comparison has', async () => {
  const view = await openFoundation();
  const geometry = packGeometry([[box([10, 0, 0], [12, 4, 4], GREY)]]);
  const ghost: Ghost = { look: {}, element: 0, twin: -1, modelId: '', categoryId: '' };
  const ghosts = { model: view.scene.model, modelName: '', geometry, elements: [ghost] };
  view.scene.paints.set('comparison', { looks: new Map(), ghosts });
  // Of the ghost's heights from 0 to 4, this keeps 1.5 to 2.5, so the click aims at the filling on
  // top.
  view.update({ clipVolume: boxPlanes([11, 2, 2], [4, 4, 1]) });
  expect(pickGhost(view, view.project([11, 2, 2.5])!)?.ghost).toBe(0);
});

test('a click finds a face that lies in the plane, and the true place of a sheet that is seen from behind', async () => {
  const view = await openFoundation();
  const rounding = 0.0003;
  // Taken strictly, this plane keeps nothing of the slab, whose base at 0 is 0.0003 above it. The
  // base must still count as lying in the plane.
  view.update({ clipVolume: keepBelow(-rounding) });
  expect(pickWhere(view, [3, 3, 0])).toEqual([SLAB, [3, 3, 0]]);
  view.update({ clipVolume: keepBelow(1) });
  // The sheet rises by 2 over a length of 4, so from 0.5 at x = 6 it meets the cut at x = 7.
  expect(pickWhere(view, [6, 2, 0.5])).toEqual([CANOPY, [6, 2, 0.5]]);
  view.scene.display.override([SLAB], { opacity: 0.5 });
  view.update({ clipVolume: keepBelow(2 - rounding) });
  expect(pickWhere(view, [3, 3, 2])).toEqual([SLAB, [3, 3, 2]]);
});
