import type { Point, Shape } from '../types';
import { packNormals } from './packNormals';
import { cross, dot, normalize, subtract } from './vectors';

type Point2 = [number, number];

/** Where two faces meet at more than this angle, the edge between them is sharp. */
const SHARP_COSINE = Math.cos((40 * Math.PI) / 180);

/** Collects faces into a shape. */
class ShapeBuilder {
  #positions: number[] = [];
  #normals: number[] = [];
  #indices: number[] = [];

  private vertex(position: Point, normal: Point): number {
    this.#normals.push(...normal);
    return this.#positions.push(...position) / 3 - 1;
  }

  /** Leaves out a triangle without area, as at the pole of a turned shape. */
  triangle(a: number, b: number, c: number): void {
    const [p, q, r] = [a, b, c].map((i) => this.#positions.slice(i * 3, i * 3 + 3) as Point);
    const area = cross(subtract(q, p), subtract(r, p));
    if (dot(area, area) > 1e-20) this.#indices.push(a, b, c);
  }

  /** A sheet of quads that face the side from which `row` runs right and `column` runs up. */
  grid(rows: number, columns: number, at: (row: number, column: number) => [Point, Point]): void {
    const first = this.#positions.length / 3;
    for (let row = 0; row <= rows; row++) {
      for (let column = 0; column <= columns; column++) this.vertex(...at(row, column));
    }
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const a = first + row * (columns + 1) + column;
        const b = a + columns + 1;
        this.triangle(a, b, b + 1);
        this.triangle(a, b + 1, a + 1);
      }
    }
  }

  /** A flat polygon without holes. `place` puts its counter-clockwise outline into space. */
  cap(outline: Point2[], place: (point: Point2) => Point, normal: Point): void {
    const points = outline.map(place);
    const vertices = points.map((point) => this.vertex(point, normal));
    for (const [a, b, c] of triangulate(outline)) {
      const facesOut = dot(cross(subtract(points[b], points[a]), subtract(points[c], points[a])), normal) > 0;
      this.triangle(vertices[a], vertices[facesOut ? b : c], vertices[facesOut ? c : b]);
    }
  }

  finish(): Shape {
    return {
      positions: Float32Array.from(this.#positions),
      normals: packNormals(this.#normals),
      indices: Uint32Array.from(this.#indices),
    };
  }
}

/** A counter-clockwise outline in the XY plane, pulled from z = 0 to z = 1. */
export function extruded(outline: Point2[]): Shape {
  const shape = new ShapeBuilder();
  outline.forEach((start, i) => {
    const ends = [start, outline[(i + 1) % outline.length]];
    const normal = normalize([ends[1][1] - start[1], start[0] - ends[1][0], 0]);
    shape.grid(1, 1, (end, z) => [[...ends[end], z], normal]);
  });
  shape.cap(outline, (point) => [...point, 0], [0, 0, -1]);
  shape.cap(outline, (point) => [...point, 1], [0, 0, 1]);
  return shape.finish();
}

/** A profile of [radius, z] points, listed from the bottom outwards and up, turned around the Z axis. */
export function turned(profile: Point2[], sides: number): Shape {
  const shape = new ShapeBuilder();
  const normals = profile.slice(1).map(([r, z], i) => normalize([z - profile[i][1], 0, profile[i][0] - r]));
  normals.forEach((normal, i) => {
    const ends = [normals[i - 1], normals[i + 1]].map((other) =>
      other && dot(other, normal) > SHARP_COSINE ? normalize([normal[0] + other[0], 0, normal[2] + other[2]]) : normal,
    );
    shape.grid(sides, 1, (side, end) => {
      const [cos, sin] = onCircle(side / sides);
      const [radius, z] = profile[i + end];
      return [
        [radius * cos, radius * sin, z],
        [ends[end][0] * cos, ends[end][0] * sin, ends[end][2]],
      ];
    });
  });
  return shape.finish();
}

/** A tube bent around the Z axis at the distance 1, from the X axis onwards, for a share of a full turn. */
export function bent(tubeRadius: number, turns: number, steps: number, sides: number): Shape {
  const shape = new ShapeBuilder();
  const place = ([out, z]: Point2, [cos, sin]: Point2): Point => [(1 + out) * cos, (1 + out) * sin, z];
  const section = Array.from({ length: sides }, (_, side) => onCircle(side / sides, tubeRadius));
  shape.grid(steps, sides, (step, side) => {
    const direction = onCircle((turns * step) / steps);
    const [out, z] = onCircle(side / sides);
    return [place(section[side % sides], direction), [out * direction[0], out * direction[1], z]];
  });
  if (turns < 1) {
    const end = onCircle(turns);
    shape.cap(section, (point) => place(point, [1, 0]), [0, -1, 0]);
    shape.cap(section, (point) => place(point, end), [-end[1], end[0], 0]);
  }
  return shape.finish();
}

export function onCircle(turns: number, radius = 1): Point2 {
  return [radius * Math.cos(2 * Math.PI * turns), radius * Math.sin(2 * Math.PI * turns)];
}

/** Cuts a counter-clockwise polygon into triangles, by clipping one ear after the other. */
function triangulate(outline: Point2[]): number[][] {
  const turn = (a: number, b: number, c: number) => {
    const [[ax, ay], [bx, by], [cx, cy]] = [outline[a], outline[b], outline[c]];
    return (bx - ax) * (cy - ay) - (by - ay) * (cx - ax);
  };
  const left = outline.map((_, i) => i);
  const cornerAt = (i: number) => [left.at(i - 1)!, left[i], left[(i + 1) % left.length]];
  const isEar = ([a, b, c]: number[]) =>
    turn(a, b, c) > 0 &&
    left.every((p) => [a, b, c].includes(p) || turn(a, b, p) < 0 || turn(b, c, p) < 0 || turn(c, a, p) < 0);
  const triangles: number[][] = [];
  while (left.length > 2) {
    const ear = Math.max(
      0,
      left.findIndex((_, i) => isEar(cornerAt(i))),
    );
    triangles.push(cornerAt(ear));
    left.splice(ear, 1);
  }
  return triangles;
}
