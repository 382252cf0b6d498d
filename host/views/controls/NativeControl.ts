import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { ControlMethods } from '../../../src/pyxclientfx/views/viewMethods';
import { NativeView } from '../NativeView';

/** A native control. It receives pointer events even without a background, and the keyboard can focus it. */
export class NativeControl extends NativeView implements NativeViewOf<ControlMethods> {
  override isFocusable = true;
  isEnabled = true;

  /** Whether the user can interact with the control. */
  get isUsable(): boolean {
    return this.isEnabled && this.takesTouches;
  }

  override get takesPointers(): boolean {
    return this.isUsable;
  }

  override focusChanged(isFocused: boolean): void {
    this.looksChanged();
    super.focusChanged(isFocused);
  }

  override View_SetDisableTouches(isDisabled: boolean): void {
    super.View_SetDisableTouches(isDisabled);
    this.looksChanged();
  }

  View_SetEnabled(isEnabled: boolean): void {
    this.isEnabled = isEnabled;
    this.looksChanged();
  }
}

/** Whether a key presses the focused control. */
export function isPressKey(key: string): boolean {
  return ['Space', 'Enter', 'Return'].includes(key);
}
