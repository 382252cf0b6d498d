/*
 * Registers the collection classes on the global object, among the factory classes, and on
 * `YarrowUi` and its enums, all in one call, and then has the grid list view load its localized
 * text.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { factoryClasses } from '../helpers/factories';
import { YarrowUi } from '../YarrowUi';
import { SortType } from './gridListTypes';
import { SearchPanel } from './SearchPanel';
import { YarrowUiGridListView } from './YarrowUiGridListView';
import { YarrowUiGridListViewModeButton } from './YarrowUiGridListViewModeButton';

export function installCollections(): void {
  publish(globalThis, { YarrowUiGridListView, YarrowUiGridListViewModeButton });
  publish(factoryClasses, { YarrowUiGridListView });
  publish(YarrowUi, { SearchPanel });
  publish(YarrowUi.enums, { SortType });
  YarrowUiGridListView.LoadLocalizedText();
}
