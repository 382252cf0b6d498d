import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../core/uiContext';
import { DeviceIsPhone } from '../../helpers/device';
import type { Edge } from '../edges';

/** A pointer that moves further than this drags rather than presses. */
const PRESS_TOLERANCE = 5;
/** The Windows desktop host delivers touch moves faster than its layout can follow. */
const WPF_TOUCH_MOVE_INTERVAL_MS = 70;

interface Point {
  x: number;
  y: number;
}

interface Drag {
  pointerId: number;
  start: Point;
  last: Point;
  lastMoveTime: number;
  wasOpen: boolean;
  hasStrayed: boolean;
}

/** What a drag does with its drawer. */
export interface DraggedDrawer {
  IsDrawerOpen(): boolean;
  /** Reveals the drawer further by a distance, or less for a negative one. */
  _DragBy(distance: number): void;
  /** Opens or closes the drawer fully. */
  _Snap(): void;
}

/** `hasClosedDrawer` is true when the press ended a drag that closed the drawer. */
type TabPressAction = (hasClosedDrawer: boolean) => void;

/** Lets the parts of a drawer's tab open, close and stretch the drawer. One pointer drags at a time. */
export class TabDrag {
  private m_drag: Drag | null = null;

  constructor(
    private readonly m_drawer: DraggedDrawer,
    private readonly m_edge: Edge,
  ) {}

  AddPart(part: View, onPress?: TabPressAction): void {
    // The part moves with the drawer, so only positions on the screen are stable.
    const toScreen = (x: number, y: number) => ({ x: x + part.GetLeftPosition(), y: y + part.GetTopPosition() });
    const capturesMouse = (isTouch: boolean) => !isTouch && uiContext().IsWpfPlatform();
    part.SetForceEnablePointerEvents();
    part.OnPointerEnter = () => true;
    part.OnPointerLeave = () => true;
    part.OnPointerDown = (x, y, pointerId, isTouch) => {
      if (capturesMouse(isTouch)) part.CaptureMouseWpf();
      this._Begin(toScreen(x, y), pointerId);
      return true;
    };
    part.OnPointerMove = (x, y, pointerId, isTouch) => {
      const drag = this.m_drag;
      if (drag?.pointerId !== pointerId || !this._CanDrag()) return false;
      if (!isThrottled(drag, isTouch)) this._Move(drag, toScreen(x, y));
      return true;
    };
    part.OnPointerUp = (x, y, pointerId, isTouch) => {
      const drag = this.m_drag;
      if (drag?.pointerId !== pointerId) return false;
      if (capturesMouse(isTouch)) part.ReleaseMouseWpf();
      // The last moves may have been throttled.
      else if (uiContext().IsWpfPlatform() && this._CanDrag()) this._Move(drag, toScreen(x, y));
      this._End(drag, onPress);
      return true;
    };
    part.OnPointerCancel = (_x, _y, pointerId) => {
      if (this.m_drag?.pointerId === pointerId) this._End(this.m_drag);
      return true;
    };
  }

  /** A bottom drawer on a phone can only be tapped. */
  private _CanDrag(): boolean {
    return this.m_edge.name !== 'bottom' || !DeviceIsPhone();
  }

  private _Begin(start: Point, pointerId: number): void {
    const wasOpen = this.m_drawer.IsDrawerOpen();
    this.m_drag = { pointerId, start, last: start, lastMoveTime: Date.now(), wasOpen, hasStrayed: false };
  }

  private _Move(drag: Drag, to: Point): void {
    const { start, last } = drag;
    drag.hasStrayed ||= Math.max(Math.abs(to.x - start.x), Math.abs(to.y - start.y)) > PRESS_TOLERANCE;
    drag.last = to;
    drag.lastMoveTime = Date.now();
    const movement = this.m_edge.isHorizontal ? to.y - last.y : to.x - last.x;
    this.m_drawer._DragBy(movement * this.m_edge.inward);
  }

  private _End(drag: Drag, onPress?: TabPressAction): void {
    this.m_drag = null;
    this.m_drawer._Snap();
    // Taps on Android often stray, so there every release counts as a press.
    if (!drag.hasStrayed || uiContext().IsAndroidPlatform()) onPress?.(drag.wasOpen && !this.m_drawer.IsDrawerOpen());
  }
}

function isThrottled(drag: Drag, isTouch: boolean): boolean {
  return isTouch && uiContext().IsWpfPlatform() && Date.now() - drag.lastMoveTime < WPF_TOUCH_MOVE_INTERVAL_MS;
}
