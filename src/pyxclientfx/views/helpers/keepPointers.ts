import type { View } from '../View';

/** Makes a view consume presses and moves, so that they reach neither its parent nor the screen behind it. */
export function keepPointers(view: View): void {
  const keep = () => true;
  view.OnPointerDown = keep;
  view.OnPointerMove = keep;
  view.OnPointerUp = keep;
}
