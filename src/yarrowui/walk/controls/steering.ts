import { DeviceIsPhone } from '../../helpers/device';
import { JoystickBase, type JoystickCallback } from '../../steering/JoystickBase';
import { SliderBase, type SliderCallback } from '../../steering/SliderBase';
import type { SteeringRules } from '../../steering/SteeringControl';

/** The host keeps moving the camera until it reads zero, so no press may end without a release. */
const RULES: SteeringRules = {
  handlesEvents: false,
  stopsWhenInterrupted: true,
  steersWithoutPress: (isTouch) => isTouch,
};

/** How much of its side the round part of a pad takes that has a button in its bottom right corner. */
const ROUND_SHARE = 175 / 196;

/** A joystick for walking or looking. Its parent gets its pointer events too. */
export class Joystick extends JoystickBase {
  constructor(callback?: JoystickCallback | null, knobImagePath?: string | null) {
    super(RULES, callback, knobImagePath);
  }

  /** Resizes the pad. The knob keeps its range around the middle of the pad's round part. */
  SetPadSize(side: number, hasButton = false): void {
    this.SetDimensions(side, side);
    const shift = (side * (hasButton ? ROUND_SHARE : 1) - this.dimensions) / 2;
    this.knob?.SetXTranslation(shift);
    this.knob?.SetYTranslation(shift);
  }
}

/** The slider for rising and sinking. Its parent gets its pointer events too. */
export class Slider extends SliderBase {
  constructor(callback?: SliderCallback | null, knobImagePath?: string | null) {
    super(RULES, DeviceIsPhone() ? 80 : 100, callback, knobImagePath);
  }
}
