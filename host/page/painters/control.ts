import type { NativeControl } from '../../views/NativeControl';
import type { NativeView } from '../../views/NativeView';
import { shareFocus, showFocus } from '../focus';
import './controls.css';

/** The element of a native control. A press leaves the focus where it is. */
export function createControl(view: NativeView, className: string, role: string): HTMLElement {
  const element = document.createElement('div');
  element.classList.add('control', className);
  element.role = role;
  element.addEventListener('mousedown', (event) => event.preventDefault());
  shareFocus(view, element);
  return element;
}

/** Whether the user can use the control now, and whether it has the focus. */
export function showControl(view: NativeControl, element: HTMLElement): void {
  element.tabIndex = view.isUsable && view.isFocusable ? 0 : -1;
  element.ariaDisabled = String(!view.isUsable);
  showFocus(view, element);
}
