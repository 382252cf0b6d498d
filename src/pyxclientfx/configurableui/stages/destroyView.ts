import type { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';

/** Destroys a view, whether or not it has a parent. */
export function destroyView(view: View): void {
  (view.GetParent() as ContainerView | null)?.RemoveView(view);
  view._OnDestroy();
}
