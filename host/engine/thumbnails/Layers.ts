/** Enough for four layers in each pixel of a thumbnail. */
const CAPACITY = 2 ** 21;

/** The translucent surfaces in each pixel of a picture, from the farthest to the nearest. */
export class Layers {
  /** For each pixel, the number of its farthest layer. There is no layer 0. */
  readonly #farthest: Uint32Array;
  /** The pixels that have layers. */
  #pixels: number[] = [];
  /** For each layer, the number of the next nearer one. */
  readonly #nearer = new Uint32Array(CAPACITY);
  readonly #nearness = new Float32Array(CAPACITY);
  readonly #brightness = new Float32Array(CAPACITY);
  readonly #colors = new Uint32Array(CAPACITY);
  #count = 1;

  constructor(pixelCount: number) {
    this.#farthest = new Uint32Array(pixelCount);
  }

  get isFull(): boolean {
    return this.#count === CAPACITY;
  }

  add(pixel: number, nearness: number, brightness: number, color: number): void {
    const layer = this.#count++;
    this.#nearness[layer] = nearness;
    this.#brightness[layer] = brightness;
    this.#colors[layer] = color;
    let before = 0;
    let after = this.#farthest[pixel];
    if (after === 0) this.#pixels.push(pixel);
    while (after > 0 && this.#nearness[after] <= nearness) {
      before = after;
      after = this.#nearer[after];
    }
    this.#nearer[layer] = after;
    if (before > 0) this.#nearer[before] = layer;
    else this.#farthest[pixel] = layer;
  }

  /** Removes all layers, and has them painted in their order. */
  take(paint: (pixel: number, nearness: number, brightness: number, color: number) => void): void {
    for (const pixel of this.#pixels) {
      for (let layer = this.#farthest[pixel]; layer > 0; layer = this.#nearer[layer])
        paint(pixel, this.#nearness[layer], this.#brightness[layer], this.#colors[layer]);
      this.#farthest[pixel] = 0;
    }
    this.#pixels = [];
    this.#count = 1;
  }
}
