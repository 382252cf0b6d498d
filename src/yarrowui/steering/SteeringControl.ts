import { ImageView } from '../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';

/** What tells the steering controls of the widget kits apart. */
export interface SteeringRules {
  /** Whether the pointer events that the control uses are kept from its parent. */
  handlesEvents: boolean;
  /** Whether a cancelled pointer and the control's destruction count as a release. */
  stopsWhenInterrupted: boolean;
  /** Whether a move steers although no pointer is down. */
  steersWithoutPress(isTouch: boolean): boolean;
}

/** A control that turns the position of one pointer into values. Every press and release reports zero. */
export abstract class SteeringControl<Callback> extends ContainerView {
  /** Without a callback the control is only a picture. */
  readonly callback?: Callback | null;
  readonly knob?: ImageView;
  isPointerDown = false;
  /** The id of the pointer that went down last. */
  private pid?: number;
  /** A finger can steer again after `Release`, although `isPointerDown` stays false. */
  private m_isDeflected = false;

  /** Calls the callback with zero. */
  protected abstract _ReportRest(): void;
  protected abstract _CentreKnob(): void;
  /** Moves the knob and reports. The coordinates run from -1 to 1 across the control, y downwards. */
  protected abstract _Steer(x: number, y: number): void;

  constructor(
    private readonly m_rules: SteeringRules,
    callback?: Callback | null,
    knobImagePath?: string | null,
  ) {
    super();
    this.callback = callback;
    if (!callback) return;
    this.SetForceEnablePointerEvents();
    if (m_rules.stopsWhenInterrupted) this.Lifetime.Add(() => this.Interrupt());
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
    return this.m_rules.handlesEvents;
  }

  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    if (pointerId !== this.pid) return false;
    if (!this.isPointerDown && !this.m_rules.steersWithoutPress(isTouch)) {
      this._CentreKnob();
      return false;
    }
    this.m_isDeflected = true;
    this._Steer((2 * x) / this.GetWidth() - 1, (2 * y) / this.GetHeight() - 1);
    return this.m_rules.handlesEvents;
  }

  override OnPointerUp(_x: number, _y: number, pointerId: number, _isTouch: boolean): boolean {
    if (pointerId !== this.pid) return false;
    this.Release();
    return this.m_rules.handlesEvents;
  }

  override OnPointerCancel(_x: number, _y: number, pointerId: number, _isTouch: boolean): boolean {
    if (this.m_rules.stopsWhenInterrupted && pointerId === this.pid) this.Interrupt();
    return false;
  }

  /** Returns to rest and reports zero, whether or not a pointer holds the control. */
  Release(): void {
    this._Rest(false);
    this.ReleaseMouseWpf();
  }

  /** Releases a control that is held, and ignores the rest of that press. */
  Interrupt(): void {
    if (this.isPointerDown || this.m_isDeflected) this.Release();
    this.pid = undefined;
  }

  private _Rest(isPointerDown: boolean): void {
    this._ReportRest();
    this.isPointerDown = isPointerDown;
    this.m_isDeflected = false;
    this._CentreKnob();
  }
}

/** The inset that puts the middle of a knob at a position between -1 and 1 on its track. */
export function knobInset(position: number, trackLength: number, knobLength: number): number {
  return ((1 + position) * trackLength - knobLength) / 2;
}
