/*
 * Makes the saved views available to the app by publishing their classes, loading their texts and
 * registering the drawer pane and the status field.
 */
import { promptRequests } from '../../pyxclientfx/core/bridge/hostMistakes';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { PyxClientFxUiDrawer } from '../../yarrowui/drawers/PyxClientFxUiDrawer';
import { Tessivane } from '../kit/Tessivane';
import { SavedViewPane } from './SavedViewPane';
import { SavedViewsPanel } from './SavedViewsPanel';
import { SavedViewsStatusField } from './SavedViewsStatusField';
import { SavedViewsUi } from './SavedViewsUi';
import { savedViewStrings } from './strings';

export function installSavedViews(): void {
  publish(Tessivane, { SavedViewPane, SavedViewsPanel, SavedViewsStatusField, SavedViewsUi });
  savedViewStrings.Load();
  promptRequests.add('Views.Query.RefreshViews');
  PyxClientFxUiDrawer.RegisterDrawerPane('SavedViews', SavedViewPane);
  // The field is registered under a fixed string, as is the pane above. Renaming a class does not
  // change that string.
  ContainerView.RegisterContainerViewConstructor(SavedViewsStatusField, 'SavedViewsStatusField');
}
