import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import type { TextInputView } from './TextInputView';

/** Focuses a field for the user of a mouse. The field's own `SetFocus` would also open the on-screen keyboard. */
export function focusWithoutKeyboard(field: TextInputView): boolean {
  return PlatformViewProxy.SetFocus(field) === true;
}
