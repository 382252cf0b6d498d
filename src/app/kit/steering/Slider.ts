import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { SliderBase, type SliderCallback } from '../../../yarrowui/steering/SliderBase';
import type { SteeringRules } from '../../../yarrowui/steering/SteeringControl';

const RULES: SteeringRules = {
  handlesEvents: true,
  stopsWhenInterrupted: false,
  steersWithoutPress: (isTouch) => isTouch,
};

/** The app's vertical slider. It keeps its pointer events from its parent. */
export class Slider extends SliderBase {
  constructor(callback?: SliderCallback | null, knobImagePath?: string | null) {
    super(RULES, DeviceIsPhone() ? 148 : 100, callback, knobImagePath);
  }
}
