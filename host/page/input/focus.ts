import type { NativeView } from '../../views/NativeView';

/** Lets the browser's Tab key reach the element of a native view, and notifies the host when it gets the focus. */
export function shareFocus(view: NativeView, element: HTMLElement): void {
  const { keyboard } = view.host;
  element.addEventListener('focus', () => keyboard.moveFocus(view));
  element.addEventListener('blur', () => {
    if (keyboard.focused === view && document.hasFocus()) keyboard.moveFocus(null);
  });
}

/** Focuses an element, also if what has just covered it is gone but not yet painted over. */
export function takeFocus(element: HTMLElement): void {
  for (let holder = element.closest('[inert]'); holder; holder = holder.closest('[inert]')) {
    holder.removeAttribute('inert');
  }
  element.focus({ preventScroll: true });
}

/** Focuses or blurs the element to match the host's focus. */
export function showFocus(view: NativeView, element: HTMLElement): void {
  const hasFocus = document.activeElement === element;
  const wantsFocus = view.host.keyboard.focused === view;
  if (wantsFocus && !hasFocus) takeFocus(element);
  if (!wantsFocus && hasFocus) element.blur();
}
