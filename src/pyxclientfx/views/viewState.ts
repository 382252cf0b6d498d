import type { ConstructorOf } from '../core/shared';
import { UiObject } from '../core/UiObject';
import type { ContainerView } from './ContainerView';
import type { View } from './View';
import type { ViewGroup } from './ViewGroup';

interface ViewState {
  s_containerViewConstructorLookup: Map<string, ConstructorOf<ContainerView>>;
  s_viewGroupConstructorLookup: Map<string, ConstructorOf<ViewGroup>>;
  /** Broadcasts the loading ("VGL") and unloading ("VGU") of view groups. */
  s_viewGroupMessageHandler: UiObject;
}

declare module '../core/shared' {
  interface SharedState extends ViewState {}
}

// Every view that the lower layers hand out is an object of these classes.
declare module '../core/viewTypes' {
  interface IView extends View {}
  interface IContainerView extends ContainerView {
    m_views: View[];
  }
}

export function createViewState(): ViewState {
  return {
    s_containerViewConstructorLookup: new Map(),
    s_viewGroupConstructorLookup: new Map(),
    s_viewGroupMessageHandler: new UiObject(),
  };
}
