import type { KeyEvent } from '../core/input/KeyEvent';
import { shared, uiContext } from '../core/shared';
import { findTopmostClosableView } from '../views/helpers/closableViews';

interface Dismissible {
  Dismiss(): void;
}

/** The modal popups on the screen, the topmost last, each with whether the user may leave it without an answer. */
const openPopups = new Map<Dismissible, boolean>();

/**
 * Registers an open popup. If it may be left unanswered, the back button dismisses it, and so does Escape unless the
 * focused view handles the key.
 */
export function noteOpenPopup(popup: Dismissible, canBeLeft: boolean): void {
  if (openPopups.size === 0) shared.s_context?.RegisterMessageListener('EKD', onKeyDown);
  openPopups.set(popup, canBeLeft);
}

export function forgetOpenPopup(popup: Dismissible): void {
  if (openPopups.delete(popup) && openPopups.size === 0) {
    shared.s_context?.UnregisterMessageListener('EKD', onKeyDown);
  }
}

function onKeyDown(event: KeyEvent): boolean {
  const topmost = findTopmostClosableView();
  const isCovered = topmost !== undefined && !openPopups.has(topmost);
  return event.Code === uiContext().Keyboard.KeyCodes.Escape && !isCovered && dismissTopmostPopup();
}

/** Returns false when no popup is open or the topmost one needs an answer. */
export function dismissTopmostPopup(): boolean {
  const [topmost, canBeLeft] = [...openPopups].at(-1) ?? [];
  if (!topmost || !canBeLeft) return false;
  topmost.Dismiss();
  return true;
}
