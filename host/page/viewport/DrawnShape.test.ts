/*
 * Checks that leaving out vertices doesn't change what is drawn. The vertices get new numbers, so
 * the helpers turn triangles and lines into texts of coordinates, which agree if the same places
 * and normals are meant. The shape with all its vertices is the measure.
 */
import { expect, it } from 'vitest';
import { edgesOf } from '../../engine/model/geometry/edges';
import { UNIT_BOX, UNIT_CYLINDER } from '../../engine/model/geometry/parts';
import { extruded, onCircle } from '../../engine/model/geometry/shapes';
import type { Shape } from '../../engine/model/types';
import { type DrawnShape, drawFlat, isFaceted } from './DrawnShape';

const PIPE = extruded(Array.from({ length: 24 }, (_, i) => onCircle(i / 24)));

it('tells shapes with flat faces from round ones', () => {
  expect([UNIT_BOX, PIPE, UNIT_CYLINDER].map(isFaceted)).toEqual([true, true, false]);
});

it.each([UNIT_BOX, PIPE])('draws the same flat faces and edges with half the vertices', (shape) => {
  const drawn = drawFlat(shape);
  const all = shape.positions.length / 3;
  expect(drawn.vertices.length).toBeLessThanOrEqual(all / 2);
  // Each vertex keeps its own number here, so the shape's indices and edges fit as they are.
  const whole = {
    vertices: new Uint32Array(all).map((_, i) => i),
    indices: shape.indices,
    edges: edgesOf(shape).sharp,
  };
  expect(facesOf(shape, drawn)).toEqual(facesOf(shape, whole));
  expect(linesOf(shape, drawn)).toEqual(linesOf(shape, whole));
});

/** The corners of each triangle in order, from the smallest on, and the normals at its first and last corner. */
function facesOf(shape: Shape, { vertices, indices }: DrawnShape): string[] {
  return Array.from({ length: indices.length / 3 }, (_, i) => {
    const corners = [...indices.subarray(i * 3, i * 3 + 3)].map((index) => vertices[index]);
    const places = corners.map((vertex) => numbersAt(shape.positions, vertex));
    // `drawFlat` may turn a triangle, so both sides begin at the same corner here. The cyclic
    // order stays, so a reversed triangle would still differ.
    const first = places.indexOf([...places].sort()[0]);
    // The middle corner is left out: its vertex may come from another face at the same place.
    const normals = [corners[0], corners[2]].map((vertex) => numbersAt(shape.normals, vertex));
    return [...places.slice(first), ...places.slice(0, first), ...normals].join(' | ');
  });
}

function linesOf({ positions }: Shape, { vertices, edges }: DrawnShape): string[] {
  return [...edges].map((index) => numbersAt(positions, vertices[index]));
}

function numbersAt(list: Float32Array | Int8Array, vertex: number): string {
  return list.subarray(vertex * 3, vertex * 3 + 3).join();
}
