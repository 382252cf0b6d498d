import type { TreeNodeView } from './TreeNodeView';

/** Shows the number of children behind a node's label. A row that shows another node by the time it is known ignores it. */
export function showChildCount(row: TreeNodeView): void {
  const { m_nodeData: node, m_nodeCountLabel: label, m_parentTreeView: tree } = row;
  if (!tree.ShouldDisplayChildNodeCount()) return;
  label.SetText('');
  const request = node.hasChildren && tree.GetDataProvider()?.GetChildNodesCount(node);
  if (!request) return;
  row.Lifetime.Guard(request).Then((count) => {
    if (row.m_nodeData === node && count > 0) label.SetText(` (${count})`);
  });
}
