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

/** A joystick for walking or looking. Its parent gets its pointer events too. */
export class Joystick extends JoystickBase {
  constructor(callback?: JoystickCallback | null, knobImagePath?: string | null) {
    super(RULES, callback, knobImagePath);
  }

  /** Resizes the pad. The knob rests in its middle, where a pointer reports zero, and keeps its range. */
  SetPadSize(side: number): void {
    this.SetDimensions(side, side);
    this.knob?.SetXTranslation((side - this.dimensions) / 2);
    this.knob?.SetYTranslation((side - this.dimensions) / 2);
  }
}

/** The slider for rising and sinking. Its parent gets its pointer events too. */
export class Slider extends SliderBase {
  constructor(callback?: SliderCallback | null, knobImagePath?: string | null) {
    super(RULES, DeviceIsPhone() ? 80 : 100, callback, knobImagePath);
  }
}
