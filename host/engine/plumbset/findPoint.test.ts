/*
 * Checks which point of a model a place in the viewport yields, on a flat sheet whose right
 * answers can be read off its coordinates. The tests open the sheet in a standard view, usually
 * project a known point to a place in the 800 by 800 viewport, and feed that place back to
 * `findPoint` with a choice of aids. Those aids decide whether the point itself, a snapped one,
 * one on the grid or none comes back.
 */
import { expect, test } from 'vitest';
import type { Part } from '../model/geometry/packGeometry';
import { packNormals } from '../model/geometry/packNormals';
import { frame } from '../model/geometry/vectors';
import { ModelBuilder } from '../model/ModelBuilder';
import { readTestModel } from '../model/testModel';
import type { Point } from '../model/types';
import { Scene } from '../scene/Scene';
import type { DrawingAids } from '../tools/DrawingAids';
import { project, STANDARD_ORIENTATIONS, type StandardView, turnTo } from '../view/camera';
import { ModelView } from '../view/ModelView';
import { findPoint, findPointAnywhere } from './findPoint';

const UP: Point = [0, 0, 1];

/** A square sheet of 8 m on the ground, of four triangles that meet at its centre. */
function sheet(): Part {
  const positions = Float32Array.of(0, 0, 0, -4, -4, 0, 4, -4, 0, 4, 4, 0, -4, 4, 0);
  const normals = packNormals(Array(5).fill(UP).flat());
  // Vertex 0 is the centre, so the inner lines run along the diagonals, such as from (0, 0) to (4,
  // 4).
  const indices = Uint32Array.of(0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 1);
  return { shape: { positions, normals, indices }, matrix: frame([1, 0, 0], [0, 1, 0], UP, [0, 0, 0]), color: 0xff };
}

async function openSheet(orientation: StandardView): Promise<ModelView> {
  const builder = new ModelBuilder('Sheet');
  const kind = { classId: builder.class('Test', 'Sheet'), model: builder.model('A'), category: builder.category('B') };
  builder.add({ ...kind, label: 'Sheet', parts: [sheet()] });
  const view = new ModelView(new Scene(await readTestModel(builder)), { measure: () => ({ width: 800, height: 800 }) });
  view.fit(turnTo(view.camera, STANDARD_ORIENTATIONS[orientation]));
  return view;
}

const placeOf = ({ camera, size }: ModelView, point: Point) => project(camera, size, point)!;
/**
 * The names go into both sets. `findPoint` asks the locks only for 'grid', which is no snap, so
 * the two do not interfere.
 */
const aids = (...names: string[]) => ({ snaps: new Set(names), locks: new Set(names) }) as unknown as DrawingAids;
const near = (point: Point) => point.map((value) => expect.closeTo(value, 4));

test('points snap to the edges that are drawn, and not to the lines between the triangles of a flat face', async () => {
  const view = await openSheet('Top');
  const find = (snap: string, point: Point) => findPoint(view, placeOf(view, point), aids(snap))?.point;
  for (const snap of ['nearest', 'midpoint']) {
    // This lies just beside a diagonal; a snap to it would pull the point onto x = y.
    expect(find(snap, [1.05, 1, 0]), snap).toEqual(near([1.05, 1, 0]));
    // The middle of that diagonal is (2, 2), which must not attract either.
    expect(find(snap, [2.05, 2, 0]), snap).toEqual(near([2.05, 2, 0]));
  }
  expect(find('nearest', [3.95, 1, 0])).toEqual(near([4, 1, 0]));
  // The side from (4, -4) to (4, 4) has its middle at (4, 0).
  expect(find('midpoint', [3.95, 0.05, 0])).toEqual(near([4, 0, 0]));
});

test('with the grid lock, a point beside the model lies on the grid of the ground', async () => {
  const view = await openSheet('Iso');
  const beside: Point = [5.02, -3.98, 0];
  expect(findPoint(view, placeOf(view, beside), aids('grid'))?.point).toEqual(near([5, -4, 0]));
  expect(findPoint(view, placeOf(view, beside), aids())).toBeNull();
  const level = await openSheet('Front');
  // From the front, the rays run level with the ground and do not meet it.
  expect(findPoint(level, { x: 400, y: 10 }, aids('grid'))).toBeNull();
  const [x] = findPointAnywhere(level, { x: 437, y: 10 }, aids('grid')).point;
  expect(x).toBeCloseTo(Math.round(x * 10) / 10);
});
