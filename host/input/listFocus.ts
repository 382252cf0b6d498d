import { ItemsView } from '../views/lists/ItemsView';
import type { NativeView } from '../views/NativeView';

// A list holds a window, the window holds reused slots, and each slot holds the cell of one visible item.

/** How far a list scrolls past an item to show the next one. It exceeds the usual spacing between tiles. */
const PEEK = 24;

/**
 * Scrolls the list around a view until the item to which an arrow key leads is visible, and returns whether it had to.
 * The list creates that item's cell after the current work.
 */
export function revealNextItem(view: NativeView, key: string): boolean {
  if (key !== 'Up' && key !== 'Down') return false;
  for (let cell: NativeView | null = view; cell; cell = cell.parent) {
    const window = cell.parent?.parent;
    if (!(window?.parent instanceof ItemsView)) continue;
    const above = cell.windowPosition.y - window.windowPosition.y;
    const below = window.frame.height - above - cell.frame.height;
    const distance = key === 'Up' ? Math.min(0, above - PEEK) : Math.max(0, PEEK - below);
    const hasScrolled = distance !== 0 && window.parent.scrollBy(0, distance);
    window.parent.scrollEnded();
    return hasScrolled;
  }
  return false;
}
