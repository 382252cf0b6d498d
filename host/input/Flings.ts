import type { ScrollingView } from '../views/containers/scroll';

/** Where a finger was along the scrolling axis at some time. */
export interface Sample {
  position: number;
  time: number;
}

/** Times are in milliseconds, speeds in layout units per millisecond. */
const MEASURED_TIME = 100;
const SHORTEST_MEASURED_TIME = 8;
const FRAME_TIME = 16;
/** In this time the speed falls to a third. */
const DECAY_TIME = 325;
const SLOWEST_START = 0.2;
const SLOWEST = 0.03;
const FASTEST = 8;

/** Keeps views scrolling after a moving finger is lifted. */
export class Flings {
  /** Each fling has its own token, so that a stopped one cannot continue under a newer one. */
  readonly #running = new Map<ScrollingView, object>();

  /** `samples` end with the release. A finger that had stopped moving starts no fling. */
  start(view: ScrollingView, samples: Sample[]): void {
    const speed = Math.max(-FASTEST, Math.min(-speedOf(samples), FASTEST));
    if (Math.abs(speed) < SLOWEST_START) {
      view.scrollEnded();
      return;
    }
    const token = {};
    this.#running.set(view, token);
    this.#continue(view, token, speed);
  }

  /** Returns whether the view was still moving. */
  stop(view: ScrollingView): boolean {
    const wasRunning = this.#running.delete(view);
    if (wasRunning) view.scrollEnded();
    return wasRunning;
  }

  #continue(view: ScrollingView, token: object, speed: number): void {
    const { clock } = view.host;
    const start = clock.now;
    clock.schedule(FRAME_TIME, () => {
      if (this.#running.get(view) !== token) return;
      const nextSpeed = speed * Math.exp((start - clock.now) / DECAY_TIME);
      const distance = (speed - nextSpeed) * DECAY_TIME;
      const hasMoved = !view.isDestroyed && view.scrollAlong(distance);
      if (hasMoved && Math.abs(nextSpeed) > SLOWEST) this.#continue(view, token, nextSpeed);
      else this.stop(view);
    });
  }
}

function speedOf(samples: Sample[]): number {
  const last = samples[samples.length - 1];
  const first = samples.find(({ time }) => time >= last.time - MEASURED_TIME) ?? last;
  const time = last.time - first.time;
  return time < SHORTEST_MEASURED_TIME ? 0 : (last.position - first.position) / time;
}
