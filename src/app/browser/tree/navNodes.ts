/*
 * Looks up the host's record behind a tree row, and judges by its instance id whether the record
 * stands for an instance.
 */
import { LOGE, VaAssert } from '../../../pyxclientfx/core/log';
import type { INavNode } from '../../../pyxclientfx/presentation/nodes/INavNode';
import { TreeDataProvider } from '../../../pyxclientfx/presentation/tree/TreeDataProvider';
import type { TreeNodeItem } from '../../../pyxclientfx/trees/model/TreeNodeItem';

/** Returns the host's record of a row. A row without any payload is logged as an error. */
export function navNodeOf(item: TreeNodeItem | null | undefined): INavNode | undefined {
  if (!item?.nodeQxData) {
    LOGE(`TreeNodeItem '${item?.displayLabel ?? ''}' is invalid (has no QxData)`);
    return undefined;
  }
  const node = TreeDataProvider.GetINavNodeFromTreeNodeItem(item);
  if (!node) VaAssert(false, `NavigationTreeView contains a node '${item.displayLabel}' that's not created by it`);
  return node;
}

/**
 * The id is compared as text, so the number 0 and the string '0' both give false, just as a
 * missing id does.
 */
export function standsForInstance({ QxInstanceId }: INavNode): boolean {
  return Boolean(QxInstanceId) && String(QxInstanceId) !== '0';
}
