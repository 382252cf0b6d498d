import type { NativeView } from './NativeView';

/** Whether neither the view nor one of its ancestors is hidden. */
export function isShown({ isVisible, parent }: NativeView): boolean {
  return isVisible && (!parent || isShown(parent));
}
