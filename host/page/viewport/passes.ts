import {
  BufferAttribute,
  BufferGeometry,
  DataTexture,
  FloatType,
  type LineSegments,
  type Mesh,
  RedIntegerFormat,
  RGBAFormat,
  type ShaderMaterial,
  Sphere,
  UnsignedIntType,
} from 'three';
import { STATES_PER_ROW } from './ElementStates';
import { BOXES_PER_ROW, type MergedGeometry, NUMBERS_PER_BOX } from './MergedGeometry';

/** One draw call over merged geometry. */
export type Pass = (Mesh | LineSegments) & { geometry: BufferGeometry; material: ShaderMaterial };

/** The attributes of all vertices of a model. */
export function createAttributes(merged: MergedGeometry): BufferGeometry['attributes'] {
  return {
    position: new BufferAttribute(merged.positions, 3),
    surface: new BufferAttribute(merged.normals, 4),
    tint: createPartAttribute(merged, merged.colors),
    element: createPartAttribute(merged, merged.elements),
  };
}

/** For each vertex of a model, the place of its part in the merged order. */
export function createPlaces(merged: MergedGeometry): BufferAttribute {
  return createPartAttribute(merged, Float32Array.from(merged.thicknesses.keys()));
}

/**
 * Gives each vertex the four bytes that an array has for its part. They are freed once the graphics card has them, since
 * they are quickly written out again.
 */
function createPartAttribute({ firstVertices }: MergedGeometry, ofParts: Float32Array | Uint8Array): BufferAttribute {
  const values = new Uint32Array(firstVertices.at(-1)!);
  for (const [place, value] of new Uint32Array(ofParts.buffer).entries())
    values.fill(value, firstVertices[place], firstVertices[place + 1]);
  const attribute =
    ofParts instanceof Uint8Array
      ? new BufferAttribute(new Uint8Array(values.buffer), 4, true)
      : new BufferAttribute(new Float32Array(values.buffer), 1);
  return attribute.onUpload(() => {
    attribute.array = attribute.array.slice(0, 0);
  });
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

/** Frees the former index on the graphics card, but not the attributes, which other geometries share. */
export function replaceIndex(geometry: BufferGeometry, indices: Uint32Array): void {
  const { attributes } = geometry;
  geometry.attributes = {};
  geometry.dispose();
  geometry.attributes = attributes;
  geometry.setIndex(new BufferAttribute(indices, 1));
}

export function createStateTexture(states: Uint32Array): DataTexture {
  const rows = states.length / STATES_PER_ROW;
  const texture = new DataTexture(states, STATES_PER_ROW, rows, RedIntegerFormat, UnsignedIntType);
  texture.needsUpdate = true;
  return texture;
}

/** Three sides of a box, with four corners each. */
export const INDICES_PER_BOX = 18;
const CORNERS_PER_BOX = 12;

/** What the shaders need to draw parts as boxes. */
export function createBoxes({ boxes, thicknesses }: MergedGeometry): {
  texture: DataTexture;
  indices: BufferAttribute;
} {
  const rows = boxes.length / (BOXES_PER_ROW * NUMBERS_PER_BOX);
  const texture = new DataTexture(boxes, boxes.length / rows / 4, rows, RGBAFormat, FloatType);
  texture.needsUpdate = true;
  const corners = [0, 4, 8].flatMap((first) => [0, 1, 2, 2, 1, 3].map((corner) => first + corner));
  const indices = new Uint32Array(thicknesses.length * INDICES_PER_BOX);
  for (let i = 0, first = 0; i < indices.length; first += CORNERS_PER_BOX) {
    for (let corner = 0; corner < INDICES_PER_BOX; corner++) indices[i++] = first + corners[corner];
  }
  return { texture, indices: new BufferAttribute(indices, 1) };
}
