/*
 * Lets scripts refresh lists and spinners, and ask for the id of the view that shows an item.
 */
import { ItemsView } from '../views/lists/ItemsView';
import type { PortableUiSpinnerView } from '../views/lists/PortableUiSpinnerView';
import type { NativeView } from '../views/NativeView';
import type { PlatformMethods } from './ClassCalls';

export function listServices(): PlatformMethods {
  return {
    requestListViewUpdate: (view: NativeView) => {
      // Any other kind of view is ignored without an error.
      if (view instanceof ItemsView) view.update();
    },
    requestSpinnerViewUpdate: (spinner: PortableUiSpinnerView) => spinner.update(),
  };
}

/**
 * Gives -1 if the list has no view at that position.
 */
const viewIdAt = (list: ItemsView, position: number) => list.viewAt(position)?.id ?? -1;

export function cellServices(): PlatformMethods {
  return { getListViewItemViewId: viewIdAt, getGridViewItemViewId: viewIdAt };
}
