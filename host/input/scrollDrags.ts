import { ScrollingView } from '../views/containers/scroll';
import type { NativeView } from '../views/NativeView';
import type { Flings, Sample } from './Flings';
import type { Point } from './hitTesting';

/** A pointer that scrolls a view. The scripts get no further events for it. */
export interface ScrollDrag {
  readonly view: NativeView;
  move(point: Point, time: number): void;
  /** Without a time, the pointer was cancelled. */
  end(time?: number): void;
}

/** How far from the view's edge a pointer still grabs the thumb. */
const THUMB_REACH = 12;

/** The content follows a finger, and keeps moving if the finger is lifted in motion. */
export class ContentDrag implements ScrollDrag {
  #path: (Point & { time: number })[];

  constructor(
    readonly view: NativeView,
    private readonly flings: Flings,
    start: Point,
    time: number,
  ) {
    this.#path = [{ ...start, time }];
  }

  move(point: Point, time: number): void {
    const last = this.#path[this.#path.length - 1];
    this.view.scrollBy(last.x - point.x, last.y - point.y);
    this.#path.push({ ...point, time });
  }

  end(time?: number): void {
    const { view } = this;
    if (time === undefined || !(view instanceof ScrollingView)) {
      view.scrollEnded();
      return;
    }
    const samples = this.#path.map((point): Sample => ({ position: view.along(point), time: point.time }));
    this.flings.start(view, [...samples, { ...samples[samples.length - 1], time }]);
  }
}

/** The thumb of a scroll bar follows a pointer. */
export class ThumbDrag implements ScrollDrag {
  private constructor(
    readonly view: ScrollingView,
    /** The pointer's position in the window, less the thumb's position in its track. */
    readonly origin: number,
  ) {}

  /** Returns null unless the point of the window is on the view's thumb. */
  static grab(view: ScrollingView, point: Point): ThumbDrag | null {
    const { thumb } = view;
    if (!thumb) return null;
    const { x, y } = view.windowPosition;
    const fromEdge = view.axis === 'vertical' ? x + view.frame.width - point.x : y + view.frame.height - point.y;
    const onThumb = view.along(point) - view.along({ x, y }) - thumb.start;
    const isHit = fromEdge <= THUMB_REACH && onThumb >= 0 && onThumb <= thumb.length;
    return isHit ? new ThumbDrag(view, view.along(point) - thumb.start) : null;
  }

  move(point: Point): void {
    const { view } = this;
    const travel = view.thumb?.travel;
    if (travel) view.scrollAlong(((view.along(point) - this.origin) / travel) * view.largestOffset - view.offset);
  }

  end(): void {
    this.view.scrollEnded();
  }
}
