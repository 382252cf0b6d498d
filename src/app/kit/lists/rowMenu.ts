import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';

const MENU_INSET = 8;

/** Calls `open` when the secondary mouse button is released on a row. */
export function onSecondaryClick(row: View, open: () => void): void {
  row.OnSecondaryMouseButtonUpWpf = () => {
    open();
    return true;
  };
}

/** Calls `open` on a secondary click and on a long press of a finger, but not of the mouse. It replaces `OnPointerDown`. */
export function onMenuGesture(row: View, open: () => void): void {
  let isTouched = false;
  const openOnce = () => {
    // A host may report a secondary click as a long press too.
    isTouched = false;
    open();
  };
  row.RegisterPlatformTargetLongPressGestureListener();
  row.OnPointerDown = (_x, _y, _pointerId, isTouch) => {
    isTouched = isTouch;
    return false;
  };
  row.OnLongPressGesture = () => {
    if (isTouched) openOnce();
  };
  onSecondaryClick(row, openOnce);
}

/** Returns the point of the screen at which a row's menu appears. */
export function menuPointOf(row: View): [x: number, y: number] {
  const top = row.GetTopPositionRelativeToScreen() - (uiContext().IsWpfPlatform() ? row.GetHeight() : 0);
  return [row.GetLeftPositionRelativeToScreen() + row.GetWidth() / 2, top + MENU_INSET];
}

/** Asks the host to put a text on the clipboard. */
export function copyText(text: string): void {
  sendToUiThread('Tessivane.FrontStage.Message.CopyText', { text });
}
