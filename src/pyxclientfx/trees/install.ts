/*
 * Makes the tree classes available under the `ui` namespace, from the views and cells to the data
 * providers and display lists. Nothing is published here until `installTrees` is called.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { BreadcrumbDetailView } from './breadcrumbs/BreadcrumbDetailView';
import { BreadcrumbView } from './breadcrumbs/BreadcrumbView';
import { PageableBreadcrumbDetailView } from './breadcrumbs/PageableBreadcrumbDetailView';
import { ArrayTreeDataProvider } from './model/ArrayTreeDataProvider';
import { ArrayTreeDisplayList } from './model/ArrayTreeDisplayList';
import { TreeDataChangesNotifier } from './model/TreeDataChangesNotifier';
import { TreeNodeItem } from './model/TreeNodeItem';
import { PageableTreeView } from './PageableTreeView';
import { PageableTreeDisplayList } from './paging/PageableTreeDisplayList';
import { LoadingView } from './rows/LoadingView';
import { NodeCell } from './rows/NodeCell';
import { PrimaryCell } from './rows/PrimaryCell';
import { TreeNodeView } from './rows/TreeNodeView';
import { TreeView } from './TreeView';
import { TreeViewColumn } from './TreeViewColumn';

export function installTrees(): void {
  // The shorthand properties use each class's name as its key, so renaming an import here also
  // changes the key handed to `publish`. `PathSearchField` is not in the list, as the breadcrumb
  // bar creates it itself.
  publish(ui, {
    ArrayTreeDataProvider,
    ArrayTreeDisplayList,
    BreadcrumbDetailView,
    BreadcrumbView,
    LoadingView,
    NodeCell,
    PageableBreadcrumbDetailView,
    PageableTreeDisplayList,
    PageableTreeView,
    PrimaryCell,
    TreeDataChangesNotifier,
    TreeNodeItem,
    TreeNodeView,
    TreeView,
    TreeViewColumn,
  });
}
