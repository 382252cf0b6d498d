import { type Color, IFCRELAGGREGATES, IFCRELVOIDSELEMENT, type IfcAPI, type PlacedGeometry } from 'web-ifc';
import type { Part } from '../../model/geometry/packGeometry';
import { NORMAL_LENGTH } from '../../model/geometry/packNormals';
import type { Shape } from '../../model/types';
import type { IfcFile } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import { startWebIfc } from '../startWebIfc';
import { ifcTexts } from '../strings';
import { MesherInput, real } from './MesherInput';
import { rewriteBodies } from './rewriteBodies';
import { rewriteFaceSets } from './rewriteFaceSets';
import { rewritePlacements } from './rewritePlacements';
import { rewriteProfiles } from './rewriteProfiles';

/** Files larger than this get coarser circles, so that their triangles fit into memory. */
const LARGE_FILE_BYTES = 20e6;
const CIRCLE_POINTS = { fine: 25, coarse: 13 };
/** Each restart parses the whole file again. */
const MOST_RESTARTS = 30;

/** Has web-ifc mesh the elements, and shares the shapes that come out the same. */
export class IfcMeshes {
  /** Those of all parts read so far. Changing them moves the parts. */
  readonly matrices: number[][] = [];
  /** web-ifc cuts the openings out of the shapes of these, but gives the results the ids of the whole shapes. */
  readonly #cutElements: ReadonlySet<number>;
  /** Placements of one shape share it. */
  #shapesById = new Map<number, Shape | null>();
  /** Many files repeat a shape in full for each element. */
  #shapesByHash = new Map<number, Shape[]>();
  #input: Uint8Array;
  #circlePoints: number;
  #api: IfcAPI;
  #handle = -1;
  #restarts = 0;

  /** Throws a message for the user. The garbage collector frees web-ifc's memory together with this object. */
  constructor(file: IfcFile, units: IfcUnits) {
    const input = new MesherInput(file);
    for (const rewrite of [rewritePlacements, rewriteBodies, rewriteProfiles, rewriteFaceSets]) rewrite(input);
    simplifyLengthUnit(input, units);
    this.#input = input.toBytes();
    this.#cutElements = findCutElements(file);
    this.#api = file.api;
    this.#circlePoints = CIRCLE_POINTS[file.step.bytes.length > LARGE_FILE_BYTES ? 'coarse' : 'fine'];
    this.#load();
  }

  /**
   * The parts of some elements in metres with Z up, without those whose geometry is damaged. `colorOf` gives the
   * colour for what the file leaves unpainted.
   */
  async read(ids: number[], colorOf: (id: number) => number): Promise<Map<number, Part[]>> {
    const parts = new Map<number, Part[]>();
    if (attempt(() => this.#stream(ids, colorOf, parts))) return parts;
    await this.#recover();
    for (const id of ids) {
      if (!parts.has(id) && !attempt(() => this.#stream([id], colorOf, parts))) await this.#recover();
    }
    return parts;
  }

  #load(): void {
    this.#handle = attempt(() => this.#api.OpenModel(this.#input, { CIRCLE_SEGMENTS: this.#circlePoints })) ?? -1;
    if (this.#handle < 0) throw new Error(ifcTexts.geometryIsDamaged);
  }

  /** A crash leaves web-ifc's memory in a state in which sound elements fail too. */
  async #recover(): Promise<void> {
    if (this.#restarts++ >= MOST_RESTARTS) return;
    this.#api = await startWebIfc();
    this.#load();
  }

  #stream(ids: number[], colorOf: (id: number) => number, parts: Map<number, Part[]>): Map<number, Part[]> {
    this.#api.StreamMeshes(this.#handle, ids, ({ expressID, geometries }) => {
      const placed = Array.from({ length: geometries.size() }, (_, i) => geometries.get(i));
      parts.set(
        expressID,
        placed.flatMap((geometry) => this.#part(expressID, geometry, colorOf(expressID))),
      );
    });
    return parts;
  }

  #part(element: number, placed: PlacedGeometry, defaultColor: number): Part[] {
    const { geometryExpressID, flatTransformation, color, hasColor } = placed;
    const shape = this.#cutElements.has(element) ? this.#shape(geometryExpressID) : this.#wholeShape(geometryExpressID);
    if (!shape || !flatTransformation.every(Number.isFinite)) return [];
    const matrix = withZUp(flatTransformation);
    this.matrices.push(matrix);
    return [{ shape, matrix, color: hasColor ? packed(color) : defaultColor }];
  }

  #wholeShape(id: number): Shape | null {
    if (!this.#shapesById.has(id)) this.#shapesById.set(id, this.#shape(id));
    return this.#shapesById.get(id)!;
  }

  #shape(id: number): Shape | null {
    const api = this.#api;
    const geometry = api.GetGeometry(this.#handle, id);
    const vertices = api.GetVertexArray(geometry.GetVertexData(), geometry.GetVertexDataSize());
    const indices = api.GetIndexArray(geometry.GetIndexData(), geometry.GetIndexDataSize());
    geometry.delete();
    return indices.length > 0 ? this.#shared(toShape(vertices, indices)) : null;
  }

  #shared(shape: Shape): Shape | null {
    if (!shape.positions.every(Number.isFinite)) return null;
    const hash = hashOf(shape.positions);
    const candidates = this.#shapesByHash.get(hash) ?? [];
    const twin = candidates.find(
      (other) => areEqual(other.positions, shape.positions) && areEqual(other.indices, shape.indices),
    );
    if (!twin) this.#shapesByHash.set(hash, [...candidates, shape]);
    return twin ?? shape;
  }
}

/** The elements with openings, and all that they consist of. */
function findCutElements(file: IfcFile): Set<number> {
  const cut = new Set(file.relate(IFCRELVOIDSELEMENT, 'RelatingBuildingElement', 'RelatedOpeningElement').keys());
  const partsOf = file.relate(IFCRELAGGREGATES, 'RelatingObject', 'RelatedObjects');
  for (const element of cut) for (const part of partsOf.get(element) ?? []) cut.add(part);
  return cut;
}

/**
 * Writes the unit of length in the plainest way, so that web-ifc has the one that the reader has. It follows only one
 * conversion, but a foot may be defined in inches, and those in millimetres. If there are several units, it multiplies
 * them, and if there are several projects, it ignores their units.
 */
function simplifyLengthUnit(input: MesherInput, { length, lengthUnitIds, projectId }: IfcUnits): void {
  for (const id of input.idsOf('IFCPROJECT')) if (id !== projectId) input.replace(id, 'IFCPROJECTLIBRARY');
  const metre = ['IFCSIUNIT', '*', '.LENGTHUNIT.', '$', '.METRE.'] as const;
  const [first, ...others] = lengthUnitIds;
  for (const id of others) input.replace(id, ...metre);
  if (first === undefined) return;
  const factor = input.add('IFCMEASUREWITHUNIT', `IFCLENGTHMEASURE(${real(length.metres)})`, input.add(...metre));
  input.replace(first, 'IFCCONVERSIONBASEDUNIT', '$', '.LENGTHUNIT.', "'UNIT'", factor);
}

/** The result of a call into web-ifc, or undefined if damaged input makes it throw. */
function attempt<T>(read: () => T): T | undefined {
  try {
    return read();
  } catch {
    return undefined;
  }
}

/** web-ifc gives six numbers for each vertex: its position and its normal. */
function toShape(vertices: Float32Array, indices: Uint32Array): Shape {
  const positions = new Float32Array(vertices.length / 2);
  const normals = new Int8Array(vertices.length / 2);
  for (let from = 0, to = 0; from < vertices.length; from += 6, to += 3) {
    const [x, y, z] = [vertices[from + 3], vertices[from + 4], vertices[from + 5]];
    const scale = NORMAL_LENGTH / (Math.sqrt(x * x + y * y + z * z) || 1);
    for (let axis = 0; axis < 3; axis++) {
      positions[to + axis] = vertices[from + axis];
      normals[to + axis] = Math.round(vertices[from + 3 + axis] * scale);
    }
  }
  return { positions, normals, indices };
}

/** web-ifc turns models so that Y is up. This turns them back. */
function withZUp(m: number[]): number[] {
  return [m[0], -m[2], m[1], 0, m[4], -m[6], m[5], 0, m[8], -m[10], m[9], 0, m[12], -m[14], m[13], 1];
}

/** Some tools write glass as wholly transparent. It must stay visible. */
const LEAST_OPACITY = 0.15;

function packed({ x, y, z, w }: Color): number {
  const toByte = (share: number) => Math.round(Math.min(1, Math.max(0, share || 0)) * 0xff);
  return [x, y, z, Math.max(w, LEAST_OPACITY)].reduce((color, share) => color * 0x100 + toByte(share), 0);
}

function hashOf(positions: Float32Array): number {
  const words = new Uint32Array(positions.buffer);
  let hash = words.length;
  for (let i = 0; i < words.length; i++) hash = Math.imul(hash ^ words[i], 0x01000193) ^ (hash >>> 15);
  return hash;
}

function areEqual(a: Float32Array | Uint32Array, b: Float32Array | Uint32Array): boolean {
  return a.length === b.length && a.every((value, i) => value === b[i]);
}
