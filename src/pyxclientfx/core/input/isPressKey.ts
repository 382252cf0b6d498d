import { _GetKeyboard } from './Keyboard';
import type { KeyEvent } from './KeyEvent';

/** Whether the key activates the focused view. */
export function isPressKey(event: KeyEvent): boolean {
  const { Enter, Space } = _GetKeyboard().KeyCodes;
  return event.Code === Enter || event.Code === Space;
}
