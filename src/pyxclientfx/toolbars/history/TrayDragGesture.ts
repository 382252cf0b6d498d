import type { TrayDirection } from './TrayDirection';

const EXPAND_DISTANCE = 5;
/** The drag is measured from this far behind the press, so that sideways jitter stays within the allowed angle. */
const HEAD_START = 3;
const ALLOWED_RETREAT = 3;

/** Recognises a short drag in the direction in which a history tray grows. */
export class TrayDragGesture {
  private m_downLocation = { along: 0, across: 0 };
  private m_previousDragDistance = 0;
  private m_dragGestureReady = true;

  constructor(private readonly m_direction: TrayDirection) {}

  /** False from the moment that the pointer strays until the next `Reset`. */
  get IsReady(): boolean {
    return this.m_dragGestureReady;
  }

  Reset(): void {
    this.m_previousDragDistance = 0;
    this.m_dragGestureReady = true;
  }

  Begin(x: number, y: number): void {
    const { along, across } = this._ToTrayAxes(x, y);
    this.m_downLocation = { along: along - HEAD_START, across };
  }

  /** Returns true when the pointer has gone far enough to expand the tray. */
  Follow(x: number, y: number): boolean {
    const point = this._ToTrayAxes(x, y);
    const along = point.along - this.m_downLocation.along;
    const across = point.across - this.m_downLocation.across;
    const distance = Math.hypot(along, across);
    const isBeyond45Degrees = Math.abs(across) > along;
    if (isBeyond45Degrees || distance < this.m_previousDragDistance - ALLOWED_RETREAT) {
      this.m_dragGestureReady = false;
      return false;
    }
    if (distance >= EXPAND_DISTANCE) return true;
    this.m_previousDragDistance = Math.max(this.m_previousDragDistance, distance);
    return false;
  }

  private _ToTrayAxes(x: number, y: number): { along: number; across: number } {
    const { isHorizontal, toRightOrDown } = this.m_direction;
    const [along, across] = isHorizontal ? [x, y] : [y, x];
    return { along: toRightOrDown ? along : -along, across };
  }
}
