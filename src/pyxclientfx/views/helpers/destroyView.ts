import type { View } from '../View';

/** Destroys a view, whether or not it has a parent. */
export function destroyView(view: View): void {
  view._RemoveFromParent();
  view._OnDestroy();
}
