/*
 * Fixes the steering rules with which the app's joystick runs and hands them to the library's base
 * class, together with the optional callback and knob image.
 */
import { uiContext } from '../../../yarrowui/core/uiContext';
import { JoystickBase, type JoystickCallback } from '../../../yarrowui/steering/JoystickBase';
import type { SteeringRules } from '../../../yarrowui/steering/SteeringControl';

const RULES: SteeringRules = {
  handlesEvents: true,
  stopsWhenInterrupted: false,
  // Outside Android, a touch move steers even without a press.
  steersWithoutPress: (isTouch) => isTouch && !uiContext().IsAndroidPlatform(),
};

/** The app's joystick. It keeps its pointer events from its parent. */
export class Joystick extends JoystickBase {
  constructor(callback?: JoystickCallback | null, knobImagePath?: string | null) {
    super(RULES, callback, knobImagePath);
  }
}
