import type { NativeControl } from '../../../views/controls/NativeControl';
import type { NativeView } from '../../../views/NativeView';
import { shareFocus, showFocus } from '../../input/focus';
import './controls.css';

/** Creates the element of a native control. Pressing it doesn't move the focus. */
export function createControl(view: NativeView, className: string, role: string): HTMLElement {
  const element = document.createElement('div');
  element.classList.add('control', className);
  element.role = role;
  element.addEventListener('mousedown', (event) => event.preventDefault());
  shareFocus(view, element);
  return element;
}

/** Shows whether the control is enabled and whether it has the focus. */
export function showControl(view: NativeControl, element: HTMLElement): void {
  element.tabIndex = view.isUsable && view.isFocusable ? 0 : -1;
  element.ariaDisabled = String(!view.isUsable);
  showFocus(view, element);
}
