/*
 * Builds a small button and, where the device is no desktop, wraps it in a larger region that
 * reacts in its place. Button and region share the press callback and one styling function, which
 * paints the inner button in either case.
 */
import { Button } from '../controls/buttons/Button';
import { isDesktopDevice } from '../core/contexts/isDesktopDevice';
import { ButtonState, LinearGradientOrientation } from '../core/enums';
import { ColorScheme } from '../theming/ColorScheme';
import { LinearGradient } from '../theming/LinearGradient';
import { PlatformColors } from '../theming/PlatformColors';

const SIZE = 24;
const TOUCH_SIZE = 48;
const CORNER_RADIUS = 3;
const GRADIENT_END = 0xc7ccd1ff;

/**
 * Creates the handle that minimizes and restores the tool settings. `view` is what goes into the zone: the button
 * itself on a desktop, and elsewhere a larger touch region around it.
 */
export function createHandle(onPressed: () => void): { button: Button; view: Button } {
  const button = new Button();
  button.SetDimensions(SIZE, SIZE);
  button.SetCornerRadius(CORNER_RADIUS);
  button.SetBorderWidth(1);
  button.SetBorderColor(ColorScheme.Current.ToolSettingsBorder);
  const view = isDesktopDevice() ? button : createTouchRegion(button);
  // On a desktop both names mean the same button, and the set then registers the callbacks once
  // instead of twice.
  for (const target of new Set([button, view])) {
    target.OnPressed(onPressed);
    target.OnApplyStyle((state) => styleHandle(button, state));
  }
  return { button, view };
}

function createTouchRegion(button: Button): Button {
  const region = new Button();
  region.SetDimensions(TOUCH_SIZE, TOUCH_SIZE);
  region.SetForceEnablePointerEvents();
  // Centres the button at the top: 12 units of touch room on either side and 24 below.
  button.TopEdgeMidpoint().Align(region.TopEdgeMidpoint());
  region.AddView(button);
  return region;
}

function styleHandle(button: Button, state: ButtonState): true {
  const colors = [ColorScheme.Current.ToolSettingsBackground, GRADIENT_END];
  // Any other state, focus included, gets the gradient.
  const isLit = state === ButtonState.Pressed || state === ButtonState.MouseOver;
  if (isLit) button.SetBackgroundColor(PlatformColors.Background._1);
  else button.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Top_Bottom, colors));
  return true;
}
