/*
 * Holds the focused view: moveFocus refuses a view that is not focusable and keeps the old focus,
 * while null clears it.
 */
import type { Host } from './createHost';
import type { NativeView } from './views/NativeView';

export class Input {
  focused: NativeView | null = null;
  constructor(readonly host: Host) {}

  findViewAt(_x: number, _y: number): NativeView | null {
    return null;
  }

  moveFocus(view: NativeView | null): boolean {
    if (view && !view.isFocusable) return false;
    this.focused = view;
    return true;
  }

  forget(_view: NativeView): void {}
}
