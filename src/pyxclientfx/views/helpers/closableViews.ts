import type { View } from '../View';

/** The open dialogs, popups and modal views, topmost last, each with the function that closes it. */
const closers = new Map<View, { close(): void; isOpen(): boolean }>();

/**
 * Lets Escape and a browser's Back close the view while it is the topmost one. A `close` that does nothing keeps both
 * from reaching what lies beneath. The entry is removed when the view is destroyed. A view that stays visible while
 * it is closed passes `isOpen`.
 */
export function noteClosableView(view: View, close: () => void, isOpen = () => true): void {
  if (!closers.delete(view)) view.Lifetime.Add(() => closers.delete(view));
  closers.set(view, { close, isOpen });
}

/** For a view that covers the screen during some work: while it is the topmost one, Escape and Back do nothing. */
export function noteBusyCover(view: View): void {
  noteClosableView(view, stayOpen);
}

/** Whether the user can only wait. Android's back button, which otherwise opens the menu, then does nothing either. */
export function isScreenBusy(): boolean {
  const topmost = findTopmostClosableView();
  return topmost !== undefined && closers.get(topmost)?.close === stayOpen;
}

export function findTopmostClosableView(): View | undefined {
  return [...closers].filter(([view, { isOpen }]) => isShown(view) && isOpen()).at(-1)?.[0];
}

/** Returns false when nothing is open. */
export function closeTopmostView(): boolean {
  const topmost = findTopmostClosableView();
  if (topmost) closers.get(topmost)?.close();
  return topmost !== undefined;
}

function stayOpen(): void {}

/** Whether the view is on the screen, with no hidden view around it. */
export function isShown(view: View): boolean {
  for (let next: View | null = view; next; next = next.GetParent()) if (!next.IsVisible()) return false;
  return view.GetParent() != null;
}
