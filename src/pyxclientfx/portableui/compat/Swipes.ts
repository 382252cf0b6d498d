import type { View } from '../../views/View';
import type { Point } from '../objectModel';

const SHORTEST = 50;
const LONGEST_TIME_MS = 500;

/** Recognises swipes from the pointers of regions, because the object model has no callback for them. */
export class Swipes {
  /** By pointer: where and when it went down. */
  private readonly m_starts = new Map<number, Point & { time: number }>();

  Begin(pointerId: number, { x, y }: Point): void {
    this.m_starts.set(pointerId, { x, y, time: Date.now() });
  }

  /** The pointer no longer belongs to the view, for example because a list scrolls. */
  Cancel(pointerId: number): void {
    this.m_starts.delete(pointerId);
  }

  /** Reports a swipe to the view, or to its nearest ancestor that asked for swipes. */
  End(pointerId: number, { x, y }: Point, view: View): void {
    const start = this.m_starts.get(pointerId);
    this.m_starts.delete(pointerId);
    if (!start || view.__destroyed || Date.now() - start.time > LONGEST_TIME_MS) return;
    const [right, down] = [x - start.x, y - start.y];
    if (Math.max(Math.abs(right), Math.abs(down)) < SHORTEST) return;
    let receiver: View | null = view;
    while (receiver && !receiver.PortableUiState.swipeCallbackRequested) receiver = receiver.m_parent;
    if (!receiver) return;
    if (Math.abs(right) > Math.abs(down)) {
      if (right > 0) receiver._OnLeftToRightSwipeGesture();
      else receiver._OnRightToLeftSwipeGesture();
    } else if (down > 0) receiver._OnTopToBottomSwipeGesture();
    else receiver._OnBottomToTopSwipeGesture();
  }
}
