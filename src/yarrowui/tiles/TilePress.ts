import type { Button, PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import { uiContext } from '../core/uiContext';

const MOVE_TOLERANCE = 5;
const LONG_PRESS_MS = 600;

/** Connects the press of a tile, and the gesture that reveals its delete button, to the tile's button. */
export class TilePress {
  private m_tilePrimaryAction: PressedHandler | null = null;
  private m_tileSecondaryAction: (() => void) | null = null;
  /** Where and when the pointer went down; null once it has strayed or was lifted. */
  private m_start: { x: number; y: number; time: number } | null = null;

  constructor(private readonly m_button: Button) {
    if (uiContext().IsAndroidPlatform()) this._TrackPointer();
  }

  SetPrimaryAction(action: PressedHandler | null): void {
    this.m_tilePrimaryAction = action;
    // On Android only the keyboard presses the button itself.
    this.m_button.OnPressed(action);
  }

  /** The gesture is a swipe to the left on iOS and a long press elsewhere. */
  SetSecondaryAction(action: () => void): void {
    if (uiContext().IsAndroidPlatform()) {
      this.m_tileSecondaryAction = action;
      this.m_button.OnSecondaryPressed(action);
    } else if (uiContext().IsIosPlatform()) {
      this.m_button.RegisterSystemViewRightToLeftSwipeGestureListener();
      this.m_button.OnRightToLeftSwipeGesture = action;
    } else {
      this.m_button.OnLongPressed(action);
    }
  }

  /** Tells a press from a long press by the time until the release. The events go on to the list. */
  private _TrackPointer(): void {
    this.m_button.OnPointerDown = (x, y) => {
      this.m_start = { x, y, time: Date.now() };
      return false;
    };
    this.m_button.OnPointerMove = (x, y) => {
      this._StopIfStrayed(x, y);
      return false;
    };
    this.m_button.OnPointerUp = (x, y, _pointerId, isTouch) => {
      this._StopIfStrayed(x, y);
      this._Release(isTouch);
      return false;
    };
  }

  private _StopIfStrayed(x: number, y: number): void {
    const start = this.m_start;
    if (start && Math.max(Math.abs(x - start.x), Math.abs(y - start.y)) > MOVE_TOLERANCE) this.m_start = null;
  }

  private _Release(isTouch: boolean): void {
    if (!this.m_start) return;
    const isLong = Date.now() - this.m_start.time > LONG_PRESS_MS;
    this.m_start = null;
    if (isLong && this.m_tileSecondaryAction) this.m_tileSecondaryAction();
    else this.m_tilePrimaryAction?.(this.m_button, isTouch);
  }
}
