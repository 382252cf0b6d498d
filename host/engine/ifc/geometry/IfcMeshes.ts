import { type Color, IFCRELAGGREGATES, IFCRELVOIDSELEMENT, type IfcAPI, type PlacedGeometry } from 'web-ifc';
import type { Part } from '../../model/geometry/packGeometry';
import { cross, dot } from '../../model/geometry/vectors';
import type { Point, Shape } from '../../model/types';
import { type IfcFile, references } from '../IfcFile';
import type { IfcUnits } from '../IfcUnits';
import { startWebIfc } from '../startWebIfc';
import { ifcTexts } from '../strings';
import { DrawnSizes } from './DrawnSizes';
import { MesherInput, real } from './MesherInput';
import { RoundFaces } from './RoundFaces';
import { bodiesOf, rewriteBodies } from './rewriteBodies';
import { rewriteFaceSets } from './rewriteFaceSets';
import { rewriteOperators } from './rewriteOperators';
import { rewritePlacements } from './rewritePlacements';
import { rewriteProfiles } from './rewriteProfiles';
import { rewriteRoundShapes } from './rewriteRoundShapes';
import { shareExtrusions } from './shareExtrusions';
import { type StretchedShape, toShape } from './toShape';

/**
 * With how many lines web-ifc can draw the circles that it rounds itself. Each number that a file needs beyond the first
 * one takes another copy of it in web-ifc's memory.
 */
const CIRCLE_LINES = [24, 96, 384, 1536];
/**
 * In metres. A model with anything much farther away, or larger, could not be opened again. Only damaged files have that.
 * Those that give their place on the map in millimetres, but call them metres, stay below it.
 */
const FARTHEST = 1e11;
/** Each restart parses the whole file again. A small file can have more of them. */
const MOST_RESTARTS = 30;
const MOST_BYTES_PARSED = 1e9;
/** An element may crash for another reason than its shape. If so many with one shape do, no more of them are tried. */
const MOST_CRASHES = 3;

/** A file that web-ifc has opened. */
interface Copy {
  handle: number;
  /** Placements of one shape share it. */
  shapesById: Map<number, StretchedShape | null>;
}

/** Has web-ifc mesh the elements, and shares the shapes that come out the same. */
export class IfcMeshes {
  /** Those of all parts read so far. Changing them moves the parts. */
  readonly matrices: number[][] = [];
  /** web-ifc cuts the openings out of the shapes of these, but gives the results the ids of the whole shapes. */
  readonly #cutElements: ReadonlySet<number>;
  /** By the number of lines for a circle. */
  readonly #copies = new Map<number, Copy>();
  readonly #roundFaces: RoundFaces;
  /** Many files repeat a shape in full for each element. */
  #shapesByHash = new Map<number, Shape[]>();
  #input: Uint8Array;
  #api: IfcAPI;
  #restarts = 0;
  /** How many elements have made web-ifc crash, by their shapes. */
  readonly #crashes = new Map<string, number>();

  /** Throws a message for the user. The garbage collector frees web-ifc's memory together with this object. */
  constructor(
    private readonly file: IfcFile,
    units: IfcUnits,
  ) {
    const input = new MesherInput(file);
    const rewrites = [rewritePlacements, rewriteOperators, rewriteBodies, rewriteProfiles, rewriteFaceSets];
    for (const rewrite of rewrites) rewrite(input);
    const sizes = new DrawnSizes(file, units.length.metres);
    const roundSections = rewriteRoundShapes(input, units, sizes);
    this.#cutElements = findCutElements(file);
    shareExtrusions(input, units.length.metres, roundSections, this.#cutElements);
    this.#roundFaces = new RoundFaces(file, sizes);
    simplifyLengthUnit(input, units);
    this.#input = input.toBytes();
    this.#api = file.api;
    this.#copyFor(CIRCLE_LINES[0]);
  }

  /**
   * The parts of some elements in metres with Z up, without those whose geometry is damaged. `colorOf` gives the
   * colour for what the file leaves unpainted.
   */
  async read(ids: number[], colorOf: (id: number) => number): Promise<Map<number, Part[]>> {
    const parts = new Map<number, Part[]>();
    const crashesOf = (id: number) => (this.#crashes.size > 0 && this.#crashes.get(this.#itemsOf(id))) || 0;
    const isHopeful = (id: number) => crashesOf(id) < MOST_CRASHES;
    if (attempt(() => this.#stream(ids.filter(isHopeful), colorOf, parts))) return parts;
    await this.#recover();
    for (const id of ids) {
      if (parts.has(id) || !isHopeful(id) || attempt(() => this.#stream([id], colorOf, parts))) continue;
      this.#crashes.set(this.#itemsOf(id), crashesOf(id) + 1);
      await this.#recover();
    }
    return parts;
  }

  /**
   * What an element consists of. Those with one shape have the same. One with openings counts alone: they may be the damaged
   * part.
   */
  #itemsOf(id: number): string {
    if (this.#cutElements.has(id)) return String(id);
    return String(bodiesOf(this.file, this.file.get(id)).flatMap(({ Items }) => references(Items)));
  }

  #copyFor(lines: number): Copy {
    let copy = this.#copies.get(lines);
    if (!copy) {
      const handle = attempt(() => this.#api.OpenModel(this.#input, { CIRCLE_SEGMENTS: lines + 1 })) ?? -1;
      if (handle < 0) throw new Error(ifcTexts.geometryIsDamaged);
      copy = { handle, shapesById: new Map() };
      this.#copies.set(lines, copy);
    }
    return copy;
  }

  /** A crash leaves web-ifc's memory in a state in which sound elements fail too. */
  async #recover(): Promise<void> {
    if (this.#restarts++ >= Math.max(MOST_RESTARTS, MOST_BYTES_PARSED / this.#input.length)) return;
    this.#api = await startWebIfc();
    this.#copies.clear();
    this.#copyFor(CIRCLE_LINES[0]);
  }

  #stream(ids: number[], colorOf: (id: number) => number, parts: Map<number, Part[]>): Map<number, Part[]> {
    const linesOf = (id: number) => {
      const needed = this.#roundFaces.linesOf(id);
      return CIRCLE_LINES.find((lines) => lines >= needed) ?? CIRCLE_LINES.at(-1)!;
    };
    for (const lines of new Set(ids.map(linesOf))) {
      const copy = this.#copyFor(lines);
      const group = ids.filter((id) => linesOf(id) === lines);
      this.#api.StreamMeshes(copy.handle, group, ({ expressID, geometries }) => {
        const placed = Array.from({ length: geometries.size() }, (_, i) => geometries.get(i));
        const turned = findTurned(placed);
        parts.set(
          expressID,
          placed.flatMap((geometry) => this.#part(copy, expressID, geometry, turned, colorOf(expressID))),
        );
      });
    }
    return parts;
  }

  #part(copy: Copy, element: number, placed: PlacedGeometry, turned: Set<number>, defaultColor: number): Part[] {
    const { geometryExpressID: id, flatTransformation, color, hasColor } = placed;
    const isTurned = turned.has(id);
    const stretched = this.#cutElements.has(element)
      ? this.#shape(copy, id, isTurned)
      : this.#wholeShape(copy, id, isTurned);
    if (!stretched) return [];
    const matrix = withStretch(withZUp(flatTransformation), stretched);
    // The last four numbers are the place of the shape's origin.
    if (!matrix.every((value, i) => Math.abs(value) * (i < 12 ? stretched.reach : 1) < FARTHEST)) return [];
    this.matrices.push(matrix);
    return [{ shape: stretched.shape, matrix, color: hasColor ? packed(color) : defaultColor }];
  }

  #wholeShape(copy: Copy, id: number, isTurned: boolean): StretchedShape | null {
    const { shapesById } = copy;
    if (!shapesById.has(id)) shapesById.set(id, this.#shape(copy, id, isTurned));
    return shapesById.get(id)!;
  }

  #shape({ handle }: Copy, id: number, isTurned: boolean): StretchedShape | null {
    const api = this.#api;
    const geometry = api.GetGeometry(handle, id);
    const vertices = api.GetVertexArray(geometry.GetVertexData(), geometry.GetVertexDataSize());
    const indices = api.GetIndexArray(geometry.GetIndexData(), geometry.GetIndexDataSize());
    geometry.delete();
    if (isTurned) for (let i = 0; i < indices.length; i += 3) indices.subarray(i, i + 3).reverse();
    const stretched = toShape(vertices, indices);
    return stretched && { ...stretched, shape: this.#shared(stretched.shape) };
  }

  #shared(shape: Shape): Shape {
    const hash = hashOf(shape.positions);
    const candidates = this.#shapesByHash.get(hash) ?? [];
    const twin = candidates.find(
      (other) => areEqual(other.positions, shape.positions) && areEqual(other.indices, shape.indices),
    );
    if (!twin) this.#shapesByHash.set(hash, [...candidates, shape]);
    return twin ?? shape;
  }
}

/** The shapes whose triangles look inwards: web-ifc turns them each time that it places a shape mirrored in an element. */
function findTurned(placed: PlacedGeometry[]): Set<number> {
  const turned = new Set<number>();
  for (const { geometryExpressID: id, flatTransformation } of placed) {
    const [x, y, z] = [0, 4, 8].map((axis) => flatTransformation.slice(axis, axis + 3) as Point);
    if (dot(cross(x, y), z) < 0 && !turned.delete(id)) turned.add(id);
  }
  return turned;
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

/** web-ifc turns models so that Y is up. This turns them back. */
function withZUp(m: number[]): number[] {
  return [m[0], -m[2], m[1], 0, m[4], -m[6], m[5], 0, m[8], -m[10], m[9], 0, m[12], -m[14], m[13], 1];
}

function withStretch(matrix: number[], { stretch, middle }: StretchedShape): number[] {
  const columns = [0, 1, 2].map((axis) => matrix.slice(axis * 4, axis * 4 + 4));
  const moved = matrix
    .slice(12)
    .map((value, row) => columns.reduce((sum, column, axis) => sum + column[row] * middle[axis], value));
  return [...columns.flatMap((column, axis) => column.map((value) => value * stretch[axis])), ...moved];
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
  if (a.length !== b.length) return false;
  for (let i = 0; i < a.length; i++) if (a[i] !== b[i]) return false;
  return true;
}
