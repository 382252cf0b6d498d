import type { ClipPlane } from '../picking/ray';
import { Layers } from './Layers';

/** A vertex is this many numbers: right, up and forward as the camera sees it, and its brightness. */
export const VERTEX_SIZE = 4;
const NEAREST = 0.05;
const SKY = [205, 220, 236];
const HAZE = [246, 248, 250];
/** How much of its colour a pixel on an outline keeps. */
const OUTLINE_SHADE = 0.62;

/** A square picture with a depth buffer, onto which triangles are drawn in software. */
export class Raster {
  /** As the camera sees them. */
  clipPlanes: readonly ClipPlane[] = [];
  readonly #colors: Uint8ClampedArray;
  /** Grows towards the camera, and is linear across a triangle in the picture. */
  readonly #nearness: Float32Array;
  readonly #owners: Int32Array;
  /** What is drawn without covering others. */
  #layers: Layers | null = null;
  readonly #corners = new Float64Array(4 * VERTEX_SIZE);
  #cornerCount = 0;
  #spanStart = 0;
  #spanEnd = 0;

  /** `zoom` is pixels per metre: everywhere without perspective, and with it at a distance of one metre. */
  constructor(
    readonly size: number,
    readonly zoom: number,
    readonly isPerspective: boolean,
  ) {
    this.#colors = new Uint8ClampedArray(size * size * 3);
    this.#nearness = new Float32Array(size * size).fill(-Infinity);
    this.#owners = new Int32Array(size * size).fill(-1);
    for (let y = 0; y < size; y++) {
      const row = y * size * 3;
      this.#colors.set(
        SKY.map((sky, channel) => sky + ((HAZE[channel] - sky) * y) / size),
        row,
      );
      for (let filled = 3; filled < size * 3; filled *= 2) {
        this.#colors.copyWithin(row + filled, row, row + Math.min(filled, size * 3 - filled));
      }
    }
  }

  /**
   * Draws triangles in a colour 0xRRGGBBAA. Those that cover others are not painted over by what is farther away, and an
   * outline will separate them from those of another owner. Opaque ones must cover, and come before translucent ones. All
   * that don't cover are painted in the end, from the farthest to the nearest.
   */
  draw(vertices: Float32Array, indices: Uint32Array, color: number, owner: number, covers: boolean): void {
    for (let i = 0; i < indices.length; i += 3) {
      this.#cornerCount = 0;
      for (let corner = 0; corner < 3; corner++) {
        this.#addEdge(vertices, indices[i + corner] * VERTEX_SIZE, indices[i + ((corner + 1) % 3)] * VERTEX_SIZE);
      }
      for (let c = 2; c < this.#cornerCount; c++) {
        this.#fill((c - 1) * VERTEX_SIZE, c * VERTEX_SIZE, color, owner, covers);
      }
    }
  }

  /** Adds the outlines and returns RGB pixels at half the size, which smooths the edges. */
  finish(): Uint8ClampedArray {
    this.#paintLayers();
    const { size } = this;
    const [colors, owners] = [this.#colors, this.#owners];
    const half = size / 2;
    const sums = new Float32Array(half * half * 3);
    for (let y = 0, pixel = 0; y < size; y++) {
      for (let x = 0; x < size; x++, pixel++) {
        const isOutline =
          (x > 0 && owners[pixel] !== owners[pixel - 1]) || (y > 0 && owners[pixel] !== owners[pixel - size]);
        const weight = (isOutline ? OUTLINE_SHADE : 1) / 4;
        const to = ((y >> 1) * half + (x >> 1)) * 3;
        for (let channel = 0; channel < 3; channel++) sums[to + channel] += colors[pixel * 3 + channel] * weight;
      }
    }
    return new Uint8ClampedArray(sums);
  }

  /** Keeps the start of an edge if it is in front of the camera, and the point where the edge passes the camera. */
  #addEdge(vertices: Float32Array, start: number, end: number): void {
    const isStartSeen = !this.isPerspective || vertices[start + 2] >= NEAREST;
    const isEndSeen = !this.isPerspective || vertices[end + 2] >= NEAREST;
    if (isStartSeen) this.#addCorner(vertices, start, end, 0);
    if (isStartSeen === isEndSeen) return;
    this.#addCorner(vertices, start, end, (NEAREST - vertices[start + 2]) / (vertices[end + 2] - vertices[start + 2]));
  }

  #addCorner(v: Float32Array, start: number, end: number, share: number): void {
    const distance = mix(v[start + 2], v[end + 2], share);
    const zoom = this.isPerspective ? this.zoom / distance : this.zoom;
    const at = this.#cornerCount++ * VERTEX_SIZE;
    this.#corners[at] = this.size / 2 + mix(v[start], v[end], share) * zoom;
    this.#corners[at + 1] = this.size / 2 - mix(v[start + 1], v[end + 1], share) * zoom;
    this.#corners[at + 2] = this.isPerspective ? 1 / distance : -distance;
    this.#corners[at + 3] = mix(v[start + 3], v[end + 3], share);
  }

  /** Fills the triangle of the first corner and two others. */
  #fill(b: number, c: number, color: number, owner: number, covers: boolean): void {
    const { size } = this;
    const p = this.#corners;
    const left = Math.max(0, Math.ceil(Math.min(p[0], p[b], p[c])));
    const right = Math.min(size - 1, Math.floor(Math.max(p[0], p[b], p[c])));
    const top = Math.max(0, Math.ceil(Math.min(p[1], p[b + 1], p[c + 1])));
    const lowest = Math.max(p[1], p[b + 1], p[c + 1]);
    const bottom = Math.min(size - 1, Math.floor(lowest));
    if (left > right || top > bottom) return;
    const area = (p[b] - p[0]) * (p[c + 1] - p[1]) - (p[b + 1] - p[1]) * (p[c] - p[0]);
    if (area === 0) return;
    const nearnessPerX = this.#slope(b, c, 2, 1) / area;
    const nearnessPerY = this.#slope(c, b, 2, 0) / area;
    const brightnessPerX = this.#slope(b, c, 3, 1) / area;
    const brightnessPerY = this.#slope(c, b, 3, 0) / area;
    for (let y = top; y <= bottom; y++) {
      this.#spanStart = Infinity;
      this.#spanEnd = -Infinity;
      this.#widenSpan(0, b, y);
      this.#widenSpan(b, c, y);
      this.#widenSpan(c, 0, y);
      const end = Math.min(right, this.#spanEnd);
      for (let x = Math.max(left, Math.ceil(this.#spanStart)); x <= end; x++) {
        const nearness = p[2] + (x - p[0]) * nearnessPerX + (y - p[1]) * nearnessPerY;
        if (nearness <= this.#nearness[y * size + x]) continue;
        if (this.clipPlanes.length > 0 && this.#isCutOff(x, y, nearness)) continue;
        const brightness = p[3] + (x - p[0]) * brightnessPerX + (y - p[1]) * brightnessPerY;
        if (!covers) {
          // Of two triangles, only one gets the pixels on their common edge.
          if (x < this.#spanEnd && y < lowest) this.#addLayer(y * size + x, nearness, brightness, color);
          continue;
        }
        this.#paint(y * size + x, brightness, color);
        this.#nearness[y * size + x] = nearness;
        this.#owners[y * size + x] = owner;
      }
    }
  }

  #isCutOff(x: number, y: number, nearness: number): boolean {
    const depth = this.isPerspective ? 1 / nearness : -nearness;
    const metresPerPixel = (this.isPerspective ? depth : 1) / this.zoom;
    const right = (x - this.size / 2) * metresPerPixel;
    const up = (this.size / 2 - y) * metresPerPixel;
    return this.clipPlanes.some(
      ({ point, normal }) =>
        (right - point[0]) * normal[0] + (up - point[1]) * normal[1] + (depth - point[2]) * normal[2] < 0,
    );
  }

  /** How fast one of the corners' numbers changes at right angles to an axis, times the triangle's area. */
  #slope(b: number, c: number, number: number, axis: number): number {
    const p = this.#corners;
    return (
      (p[b + number] - p[number]) * (p[c + axis] - p[axis]) - (p[c + number] - p[number]) * (p[b + axis] - p[axis])
    );
  }

  /** Includes the point at which an edge crosses a row, if it does. */
  #widenSpan(from: number, to: number, y: number): void {
    const p = this.#corners;
    const share = (y - p[from + 1]) / (p[to + 1] - p[from + 1]);
    if (!(share >= 0 && share <= 1)) return;
    const x = mix(p[from], p[to], share);
    if (x < this.#spanStart) this.#spanStart = x;
    if (x > this.#spanEnd) this.#spanEnd = x;
  }

  #addLayer(pixel: number, nearness: number, brightness: number, color: number): void {
    this.#layers ??= new Layers(this.size ** 2);
    this.#layers.add(pixel, nearness, brightness, color);
    if (this.#layers.isFull) this.#paintLayers();
  }

  #paintLayers(): void {
    this.#layers?.take((pixel, nearness, brightness, color) => {
      // Something that covers it may have been drawn later.
      if (nearness > this.#nearness[pixel]) this.#paint(pixel, brightness, color);
    });
  }

  #paint(pixel: number, brightness: number, color: number): void {
    const colors = this.#colors;
    const opacity = (color & 0xff) / 0xff;
    const at = pixel * 3;
    colors[at] = mix(colors[at], (color >>> 24) * brightness, opacity);
    colors[at + 1] = mix(colors[at + 1], ((color >>> 16) & 0xff) * brightness, opacity);
    colors[at + 2] = mix(colors[at + 2], ((color >>> 8) & 0xff) * brightness, opacity);
  }
}

function mix(a: number, b: number, share: number): number {
  return a + (b - a) * share;
}
