/** Why a picture is drawn. While the camera moves, each picture lasts for a moment only. */
export type Occasion = 'moving' | 'changed' | 'resting';

/** For a sketch, in pixels: thinner parts are drawn as boxes. From fine to coarse. */
const SKETCHES = [2, 4, 8, 16];

/** In milliseconds. A card that needs longer than the first cannot draw in each frame. */
const FRAME = 16;
const SLOW_SKETCH = 50;
/** Until a change shows. For less, a sketch before the whole picture would only flicker. */
const SHORT_WAIT = 100;

/**
 * Chooses how to draw, by the time that the last pictures have taken. A sketch gets coarser at once, but finer only when
 * the camera rests, so that nothing flickers.
 */
export class Pace {
  #wholeTime = Infinity;
  #sketch = 1;
  #isEasy = false;
  /** How long the last picture of each kind took. */
  readonly #lastTimes = new Map<number | null, number>();

  /** Returns how coarse a sketch to draw, or null for the whole picture. */
  choose(occasion: Occasion): number | null {
    const longest = { moving: FRAME, changed: SHORT_WAIT, resting: Infinity }[occasion];
    return this.#wholeTime <= longest ? null : SKETCHES[this.#sketch];
  }

  /** Call this when the graphics card has drawn what `choose` returned. */
  report(sketch: number | null, lastTime: number): void {
    // A single late report can be due to the page, which was busy.
    const time = Math.min(lastTime, this.#lastTimes.get(sketch) ?? Infinity);
    this.#lastTimes.set(sketch, lastTime);
    if (sketch === null) {
      this.#wholeTime = time;
      if (this.#isEasy) this.#sketch = Math.max(0, this.#sketch - 1);
      this.#isEasy = false;
      return;
    }
    // A picture that was begun before the last change says nothing about the present sketches.
    if (sketch !== SKETCHES[this.#sketch]) return;
    this.#isEasy = time <= FRAME;
    if (time > SLOW_SKETCH) this.#sketch = Math.min(SKETCHES.length - 1, this.#sketch + 1);
  }
}
