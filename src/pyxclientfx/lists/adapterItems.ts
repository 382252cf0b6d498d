import type { View } from '../views/View';
import type { AdapterView } from './AdapterView';

/** Enables press gestures on a new item view if its list selects by press. */
export function listen(adapter: AdapterView, view: View): View {
  if (adapter.SelectItemsOnViewPressGesture) view.RegisterPlatformTargetPressGestureListener();
  return view;
}

/** Fills a view for an item of a list without sections. */
export function configureItemView(adapter: AdapterView, index: number, view: View): void {
  adapter.ConfigureItemView(view, index, 0, adapter.IsItemSelected(index, 0));
  adapter._RegisterItemView(index, 0, view);
}
