import { publish, ui } from '../core/publishing/namespaces';
import { ArrayTreeDataProvider } from './model/ArrayTreeDataProvider';
import { ArrayTreeDisplayList } from './model/ArrayTreeDisplayList';
import { TreeDataChangesNotifier } from './model/TreeDataChangesNotifier';
import { TreeNodeItem } from './model/TreeNodeItem';
import { PageableTreeDisplayList } from './paging/PageableTreeDisplayList';

export function installTrees(): void {
  publish(ui, {
    ArrayTreeDataProvider,
    ArrayTreeDisplayList,
    PageableTreeDisplayList,
    TreeDataChangesNotifier,
    TreeNodeItem,
  });
}
