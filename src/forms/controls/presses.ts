import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { Cursor, HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { isPressKey } from '../../pyxclientfx/core/input/isPressKey';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../../yarrowui/core/LayoutScheme';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { onPress } from '../../yarrowui/helpers/pressByKeyboard';

const TEXT_BUTTON_WIDTH = 100;

/** The colour behind a pop-up that dims the screen. */
export const DIMMED = 0x4b4b4b96;

/** A button that acts on `OnPressGesture`, which Enter and Space call too. */
export class GestureButton extends Button {
  constructor() {
    super();
    this.RegisterPlatformTargetPressGestureListener();
  }

  override OnKeyUp(event: KeyEvent): boolean {
    const completesPress = isPressKey(event) && this.IsPressed();
    const isHandled = super.OnKeyUp(event);
    if (completesPress) this.OnPressGesture();
    return isHandled;
  }
}

/** Makes a plain view act as a button, and look like one to the mouse. */
export function actAsButton(view: View, action: () => void): void {
  onPress(view, action);
  view.SetCursor(Cursor.Pointer);
}

/** Returns a text that acts as a button. The caller sets its height. */
export function createTextButton(text: string, action: () => void): TextView {
  const button = new TextView();
  button.SetText(text);
  button.SetWidth(TEXT_BUTTON_WIDTH);
  styleButtonText(button);
  actAsButton(button, action);
  return button;
}

/** Gives a button the filled look of a form's buttons. A text button is its own label. */
export function styleFilledButton(button: View, label: TextView): void {
  button.SetCornerRadius(LayoutScheme.current.ButtonCornerRadius);
  button.SetBackgroundColor(ColorScheme.Current.BasicTextButtonBackground);
  styleButtonText(label);
  label.SetTextColor(ColorScheme.Current.BasicTextButtonText);
}

function styleButtonText(label: TextView): void {
  label.SetTextSize(LayoutScheme.current.ButtonFontSize);
  label.SetTextAlignment(HorizontalAlignment.Center);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
}

/**
 * Lays a view over the whole screen that takes the presses beside a pop-up. It is destroyed with its owner at the
 * latest. Escape and Back call `onCancel`.
 */
export function coverScreen(owner: View, onPress: () => void, onCancel = onPress): ContainerView {
  const cover = owner.Lifetime.Own(new ContainerView());
  cover.RegisterPlatformTargetPressGestureListener();
  cover.OnPressGesture = onPress;
  // A view with a press hook describes itself as a button, which would hide the pop-up from screen readers.
  cover._Describe = () => ({});
  cover.FitInView(screenContainer());
  noteClosableView(cover, onCancel);
  return cover;
}
