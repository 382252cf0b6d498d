import { heightOver, PLANES, type Surface } from './Surface';
import { weld } from './weld';

/** In metres. Two triangles that leave their common plane by less are one face. */
export const FLAT = 8e-6;
/** A circle has at least twelve corners, or eight if it is so small that its faces still lie this close, in metres. */
const WIDEST_ANGLE = (31 * Math.PI) / 180;
const WIDEST_SMALL_ANGLE = (46 * Math.PI) / 180;
const SMALL_GAP = 0.0012;
/** The faces of a circle are about as wide as each other. A flat face beside an arc is mostly wider. */
const LARGEST_RATIO = 3;
/** Where an arc of a single face ends, the flat faces beside it are wider. Those of an eight-sided column are not. */
const LEAST_RATIO = 1.2;
/** From one edge of a round face to the next, the radius changes by less than this, also on an ellipse. */
const LARGEST_CHANGE = 2;
/** How many triangles of one flat face are searched for its next edge. */
const MOST_IN_FACE = 16;
/** Edges whose directions have a smaller cosine bend a face in two directions. */
const SAME_DIRECTION = 0.8;

/**
 * What an edge of a triangle is. Faces that stand for a round surface meet in `round` edges. At a `tangent` edge, the
 * round surface goes over into the flat face beyond it.
 */
export const EdgeKind = { sharp: 0, flat: 1, round: 2, tangent: 3, single: 4 } as const;

/**
 * Tells how the triangles of a surface meet. An edge has the number of its triangle, times three, plus that of the corner
 * at which it begins.
 */
export class Folds {
  /** For each corner of a triangle, one number for all corners at its place. */
  readonly vertices: Int32Array;
  /** For each edge, the same edge of the neighbour, or -1. */
  readonly partners: Int32Array;
  readonly kinds: Uint8Array;
  readonly #surface: Surface;
  /** For each edge, the angle between its faces: 0 within a flat face, and Infinity if it is sharp. */
  readonly #angles: Float64Array;

  constructor(surface: Surface) {
    this.#surface = surface;
    this.vertices = weld(surface.corners, surface.count * 3);
    this.partners = findPartners(this.vertices);
    this.#angles = Float64Array.from(this.partners, (partner, edge) => this.#angleAt(edge, partner));
    this.kinds = Uint8Array.from(this.#angles, (angle, edge) => this.#kindOf(edge, angle));
    if (this.haveRound) this.kinds = this.kinds.map((kind, edge) => this.#decide(kind, edge));
  }

  get haveRound(): boolean {
    return this.kinds.includes(EdgeKind.round) || this.kinds.includes(EdgeKind.tangent);
  }

  /** Whether the face of a triangle bends in two directions, as those of spheres and bent pipes do. */
  bendsTwice(triangle: number): boolean {
    const edges = this.#edgesAround(triangle * 3).filter((edge) => this.kinds[edge] === EdgeKind.round);
    const { planes } = this.#surface;
    const [first, ...others] = edges.map(planeAt);
    return others.some((at) => {
      const cosine =
        planes[at] * planes[first] + planes[at + 1] * planes[first + 1] + planes[at + 2] * planes[first + 2];
      return Math.abs(cosine) < SAME_DIRECTION;
    });
  }

  #angleAt(edge: number, partner: number): number {
    if (partner < 0) return Infinity;
    const { planes } = this.#surface;
    const [own, other] = [edge, partner].map((each) => Math.floor(each / 3) * PLANES);
    const cosine =
      planes[own] * planes[other] + planes[own + 1] * planes[other + 1] + planes[own + 2] * planes[other + 2];
    const angle = Math.acos(Math.min(1, Math.max(-1, cosine)));
    if (angle > WIDEST_SMALL_ANGLE) return Infinity;
    return Math.min(this.#distance(edge, before(edge)), this.#distance(partner, before(partner))) * angle < FLAT
      ? 0
      : angle;
  }

  #kindOf(edge: number, angle: number): number {
    if (angle === 0) return EdgeKind.flat;
    if (angle === Infinity) return EdgeKind.sharp;
    const partner = this.partners[edge];
    const [width, otherWidth] = [this.#widthFrom(edge), this.#widthFrom(partner)];
    const isSmall = Math.max(width, otherWidth) * Math.tan(angle / 4) < 2 * SMALL_GAP;
    const isEven = width < otherWidth * LARGEST_RATIO && otherWidth < width * LARGEST_RATIO;
    if (!isEven || !(angle < WIDEST_ANGLE || isSmall)) {
      const isArcEnd = width * LEAST_RATIO < otherWidth && this.#goesOn(edge, width / (2 * angle));
      return isArcEnd ? EdgeKind.tangent : EdgeKind.sharp;
    }
    const radius = (width + otherWidth) / (2 * angle);
    return this.#goesOn(edge, radius) || this.#goesOn(partner, radius) ? EdgeKind.round : EdgeKind.single;
  }

  /** A short bend of a pipe has only one edge across it, but there its faces are round in the other direction. */
  #decide(kind: number, edge: number): number {
    const isRound = (at: number) => this.#edgesAround(at).some((other) => this.kinds[other] === EdgeKind.round);
    if (kind === EdgeKind.tangent && isRound(this.partners[edge])) return EdgeKind.sharp;
    if (kind !== EdgeKind.single) return kind;
    return isRound(edge) && isRound(this.partners[edge]) ? EdgeKind.round : EdgeKind.sharp;
  }

  /** Whether the face beyond an edge bends in the same way at its other side, as a roof does not. */
  #goesOn(edge: number, radius: number): boolean {
    const width = this.#widthFrom(edge);
    const face = [Math.floor(edge / 3)];
    for (let i = 0; i < face.length && face.length < MOST_IN_FACE; i++) {
      for (let next = face[i] * 3; next < face[i] * 3 + 3; next++) {
        const angle = this.#angles[next];
        const partner = this.partners[next];
        if (angle === 0) {
          const triangle = Math.floor(partner / 3);
          if (!face.includes(triangle)) face.push(triangle);
        } else if (angle < Infinity && this.#distance(edge, next) > width / 2) {
          const ownWidth = this.#widthFrom(next);
          // Where the arc ends in a flat face, the surface turns by half as much.
          const radii = [(ownWidth + this.#widthFrom(partner)) / (2 * angle), ownWidth / (2 * angle)];
          if (radii.some((other) => other < radius * LARGEST_CHANGE && radius < other * LARGEST_CHANGE)) return true;
        }
      }
    }
    return false;
  }

  /** The edges of a triangle, and of those with which it forms one flat face. */
  #edgesAround(edge: number): number[] {
    return edgesOf(edge).flatMap((own) => (this.#angles[own] === 0 ? edgesOf(this.partners[own]) : own));
  }

  /** How far the face of a triangle reaches from one of its edges. The triangle is often one half of the face. */
  #widthFrom(edge: number): number {
    const beyond = edgesOf(edge).filter((own) => own !== edge && this.#angles[own] === 0);
    const corners = [before(edge), ...beyond.map((own) => before(this.partners[own]))];
    return Math.max(...corners.map((corner) => this.#distance(edge, corner)));
  }

  /** How far a corner lies from an edge, on the side of the edge's triangle. */
  #distance(edge: number, corner: number): number {
    const { planes, corners } = this.#surface;
    return -heightOver(planes, planeAt(edge), corners, corner * 3);
  }
}

/** The edge before another one, which begins at the corner opposite of that. */
export function before(edge: number): number {
  return edge % 3 === 0 ? edge + 2 : edge - 1;
}

export function after(edge: number): number {
  return edge % 3 === 2 ? edge - 2 : edge + 1;
}

function edgesOf(edge: number): number[] {
  return [edge, after(edge), before(edge)];
}

/** Where the plane that stands upright on an edge begins. */
export function planeAt(edge: number): number {
  return Math.floor(edge / 3) * PLANES + ((edge % 3) + 1) * 4;
}

function findPartners(vertices: Int32Array): Int32Array {
  const edges = new Map<number, number>();
  const keyOf = (start: number, end: number) => start * vertices.length + end;
  for (const [edge, start] of vertices.entries()) edges.set(keyOf(start, vertices[after(edge)]), edge);
  return Int32Array.from(vertices, (start, edge) => edges.get(keyOf(vertices[after(edge)], start)) ?? -1);
}
