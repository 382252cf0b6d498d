import { BackToFront } from '../picking/BackToFront';
import { type Raster, VERTEX_SIZE } from './Raster';

/** Sorting more triangles than this would take longer than drawing the rest of the picture. */
const MOST_SORTED = 12_000;
const FIRST_TRIANGLE = Uint32Array.of(0, 1, 2);

/** Collects the triangles of glass and of what is as faint, and draws them from the farthest to the nearest. */
export class Glass {
  readonly #raster: Raster;
  /** Three vertices for each triangle, as the raster takes them. */
  #vertices: number[] = [];
  #colors: number[] = [];
  #count = 0;

  constructor(raster: Raster) {
    this.#raster = raster;
  }

  /** If there are too many to be sorted, they are drawn at once. */
  add(vertices: Float32Array, indices: Uint32Array, color: number): void {
    this.#count += indices.length / 3;
    if (this.#count > MOST_SORTED) {
      this.draw();
      this.#raster.draw(vertices, indices, color, -1, false);
      return;
    }
    for (const index of indices) {
      for (let i = 0; i < VERTEX_SIZE; i++) this.#vertices.push(vertices[index * VERTEX_SIZE + i]);
    }
    for (let i = 0; i < indices.length; i += 3) this.#colors.push(color);
  }

  /** Draws what has been collected. */
  draw(): void {
    const [raster, vertices, colors] = [this.#raster, this.#vertices, this.#colors];
    [this.#vertices, this.#colors] = [[], []];
    if (colors.length === 0) return;
    const triangle = new Float32Array(3 * VERTEX_SIZE);
    const places = Float32Array.from(vertices.filter((_, i) => i % VERTEX_SIZE < 3));
    const sorted = new BackToFront(places);
    const order = new Uint32Array(sorted.indexCount);
    sorted.sort(raster.isPerspective ? [0, 0, 0] : [0, 0, -1], raster.isPerspective, order);
    for (let i = 0; i < order.length; i += 3) {
      for (let corner = 0; corner < 3; corner++) {
        const at = order[i + corner];
        triangle.set(sorted.positions.subarray(at * 3, at * 3 + 3), corner * VERTEX_SIZE);
        triangle[corner * VERTEX_SIZE + 3] = vertices[sorted.sources[at] * VERTEX_SIZE + 3];
      }
      raster.draw(triangle, FIRST_TRIANGLE, colors[Math.floor(sorted.sources[order[i]] / 3)], -1, false);
    }
  }
}
