import {
  BufferAttribute,
  BufferGeometry,
  DataTexture,
  type LineSegments,
  type Mesh,
  RedIntegerFormat,
  type ShaderMaterial,
  Sphere,
  UnsignedIntType,
} from 'three';
import { STATES_PER_ROW } from './ElementStates';
import type { MergedGeometry } from './MergedGeometry';

/** One draw call over merged geometry. */
export type Pass = (Mesh | LineSegments) & { geometry: BufferGeometry; material: ShaderMaterial };

export function createAttributes({
  positions,
  normals,
  colors,
  elements,
}: MergedGeometry): BufferGeometry['attributes'] {
  return {
    position: new BufferAttribute(positions, 3),
    surface: new BufferAttribute(normals, 4),
    tint: new BufferAttribute(colors, 4, true),
    element: new BufferAttribute(elements, 1),
  };
}

export function createIndices({ triangles, edges }: MergedGeometry): Record<'triangles' | 'lines', BufferAttribute> {
  return { triangles: new BufferAttribute(triangles, 1), lines: new BufferAttribute(edges, 1) };
}

export function createGeometry(
  attributes: BufferGeometry['attributes'],
  index: BufferAttribute | null,
): BufferGeometry {
  const geometry = new BufferGeometry().setIndex(index);
  geometry.attributes = { ...attributes };
  // The passes have a fixed order. This spares three.js from measuring each of them in order to sort it.
  geometry.boundingSphere = new Sphere();
  return geometry;
}

export function createStateTexture(states: Uint32Array): DataTexture {
  const rows = states.length / STATES_PER_ROW;
  const texture = new DataTexture(states, STATES_PER_ROW, rows, RedIntegerFormat, UnsignedIntType);
  texture.needsUpdate = true;
  return texture;
}
