import type { NativeView } from '../views/NativeView';

/** Lets the browser's Tab key reach an element that stands for a native view, and tells the host of it. */
export function shareFocus(view: NativeView, element: HTMLElement): void {
  const { keyboard } = view.host;
  element.addEventListener('focus', () => keyboard.moveFocus(view));
  element.addEventListener('blur', () => {
    if (keyboard.focused === view && document.hasFocus()) keyboard.moveFocus(null);
  });
}

/** Gives the element the browser's focus, or takes it away, as the host has it. */
export function showFocus(view: NativeView, element: HTMLElement): void {
  const hasFocus = document.activeElement === element;
  const wantsFocus = view.host.keyboard.focused === view;
  if (wantsFocus && !hasFocus) element.focus({ preventScroll: true });
  if (!wantsFocus && hasFocus) element.blur();
}
