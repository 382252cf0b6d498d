import { isPressKey } from '../../pyxclientfx/core/input/isPressKey';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import type { View } from '../../pyxclientfx/views/View';

/** Makes a plain view act as a button for fingers, the mouse and the keyboard. */
export function onPress(view: View, press: () => void): void {
  view.RegisterPlatformTargetPressGestureListener();
  view.OnPressGesture = press;
  pressByKeyboard(view, press);
}

/** Lets keyboard users focus a view that takes press gestures, and press it with Enter or Space. */
export function pressByKeyboard(view: View, press: () => void): void {
  view.SetFocusable(true);
  view.RegisterKeyDownMessageListener((event: KeyEvent) => {
    if (!isPressKey(event)) return false;
    if (!event.IsRepeat) press();
    return true;
  });
}
