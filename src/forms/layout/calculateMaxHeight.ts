import type { FormParent } from './layoutTypes';

/** Returns the height that a container with one row of children needs: its tallest child and its padding. */
export function calculateMaxHeight(container: FormParent): number {
  const tallest = container.GetViews().reduce((height, view) => Math.max(height, view.GetHeight()), 0);
  return tallest + 2 * (container.ContentPadding ?? 0);
}
