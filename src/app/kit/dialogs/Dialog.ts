import type { KeyEvent } from '../../../pyxclientfx/core/input/KeyEvent';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { type ButtonDialogArguments, ButtonDialogBase } from '../../../yarrowui/dialogs/ButtonDialogBase';
import { dialogLook } from './dialogLooks';

/** The app's general dialog. */
export class Dialog extends ButtonDialogBase {
  constructor(...args: ButtonDialogArguments) {
    super(dialogLook, ...args);
  }

  /** Receives the keys that reach no view while the dialog is presented, on the Windows desktop host only. */
  private OnCustomKeyDown(key: KeyEvent | number): boolean {
    return !uiContext().IsWpfPlatform() || this._HandleEscape(key);
  }

  protected override _OnContextKeyDown(event: KeyEvent): boolean {
    return this.OnCustomKeyDown(event);
  }
}
