import type { View } from '../View';

/** Sets the view's own visibility, whatever that of its ancestors is. A view that does not exist is skipped. */
export function setShown(view: View | null | undefined, isShown: boolean): void {
  if (isShown) view?.Show();
  else view?.Hide();
}
