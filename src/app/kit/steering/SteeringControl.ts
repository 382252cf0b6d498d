import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';

/** A control that turns the position of one pointer into values. Every press and release reports zero. */
export abstract class SteeringControl<Callback> extends ContainerView {
  /** Without a callback the control is only a picture. */
  readonly callback?: Callback | null;
  readonly knob?: ImageView;
  isPointerDown = false;
  /** The id of the pointer that went down last. */
  pid?: number;

  /** Calls the callback with zero. */
  protected abstract _ReportRest(): void;
  protected abstract _CentreKnob(): void;
  /** Moves the knob and reports. The coordinates run from -1 to 1 across the control, y downwards. */
  protected abstract _Steer(x: number, y: number): void;
  /** Whether a move steers although no pointer is down. */
  protected abstract _SteersWithoutPress(isTouch: boolean): boolean;

  constructor(callback?: Callback | null, knobImagePath?: string | null) {
    super();
    this.callback = callback;
    if (!callback) return;
    this.SetForceEnablePointerEvents();
    if (!knobImagePath) return;
    this.knob = new ImageView();
    this.knob.SetPath(new ResourcePath(knobImagePath));
    this.knob.SetDisablePointerEvents();
    this.knob.AlignLeftToLeft(this);
    this.knob.AlignTopToTop(this);
    this.AddView(this.knob);
  }

  override OnPointerDown(_x: number, _y: number, pointerId: number, _isTouch: boolean): boolean {
    if (!this.callback) return false;
    this._Rest(true);
    this.pid = pointerId;
    this.CaptureMouseWpf();
    return true;
  }

  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (pointerId !== this.pid) return false;
    if (!this.isPointerDown && !this._SteersWithoutPress(isTouch)) {
      this._CentreKnob();
      return false;
    }
    this._Steer((2 * x) / this.GetWidth() - 1, (2 * y) / this.GetHeight() - 1);
    return true;
  }

  override OnPointerUp(_x: number, _y: number, pointerId: number, _isTouch: boolean): boolean {
    if (pointerId !== this.pid) return false;
    this._Rest(false);
    this.ReleaseMouseWpf();
    return true;
  }

  private _Rest(isPointerDown: boolean): void {
    this._ReportRest();
    this.isPointerDown = isPointerDown;
    this._CentreKnob();
  }
}

/** The inset that puts the middle of a knob at a position between -1 and 1 on its track. */
export function knobInset(position: number, trackLength: number, knobLength: number): number {
  return ((1 + position) * trackLength - knobLength) / 2;
}
