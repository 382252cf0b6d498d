import { knobInset, SteeringControl, type SteeringRules } from './SteeringControl';

const KNOB_HEIGHT = 32;
const LOOK = { background: 0xffffff80, border: { width: 2, color: 0x303030ff }, corner: { radius: 8 } };

/** Receives an offset between -1 and 1, positive downwards. */
export type SliderCallback = (y: number) => void;

/** A vertical bar with a knob. A drag reports the offset from the middle. */
export class SliderBase extends SteeringControl<SliderCallback> {
  /** `SliderHeight` is the height that the caller must give the slider. */
  constructor(
    rules: SteeringRules,
    readonly SliderHeight: number,
    callback?: SliderCallback | null,
    knobImagePath?: string | null,
  ) {
    super(rules, callback, knobImagePath);
    this.Configure(LOOK);
    this.knob?.SetHeight(KNOB_HEIGHT);
    this.knob?.AlignRightToRight(this);
    this._CentreKnob();
  }

  SetPlatformTargetIdPrefix(prefix: string): void {
    this.SetPlatformTargetId(`${prefix}_Slider`);
    this.knob?.SetPlatformTargetId(`${prefix}_SliderKnob`);
  }

  private _SetKnobPosition(y: number): void {
    this.knob?.SetTopInset(knobInset(y, this.SliderHeight, KNOB_HEIGHT));
  }

  protected override _ReportRest(): void {
    this.callback?.(0);
  }

  protected override _CentreKnob(): void {
    this._SetKnobPosition(0);
  }

  protected override _Steer(_x: number, y: number): void {
    const limit = 1 - KNOB_HEIGHT / this.GetHeight();
    const offset = Math.max(-limit, Math.min(y, limit));
    this._SetKnobPosition(offset);
    this.callback?.(offset);
  }
}
