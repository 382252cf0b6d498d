/*
 * Answers the tree requests that arrive over the bridge. `rootOf` and `nodeOf` turn a request into
 * a place, and the handlers then count, describe or search from there. Without a scene both give
 * null, which becomes a count of 0, an empty list or a null parent, while an unknown rule set or
 * node throws. The check box handlers pass the user's change on to `presentation.boxes`.
 */
import type { NodeRequest, PresentationRequest } from '../../../src/pyxclientfx/presentation/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { Viewing } from '../Viewing';
import type { Hierarchy } from './Hierarchy';
import type { HierarchyNode } from './HierarchyNode';
import type { Presentation } from './Presentation';

/** A node with its hierarchy. Null while no model is open: trees reload when one closes, and are then empty. */
type Place = { hierarchy: Hierarchy; node: HierarchyNode } | null;

/** Serves the requests of trees: nodes, counts, paths and check boxes. */
export function serveHierarchies(bridge: Bridge, presentation: Presentation, viewing: Viewing): void {
  const rootOf = ({ Options }: PresentationRequest): Place => {
    if (!viewing.scene) return null;
    const hierarchy = presentation.hierarchy(Options?.RulesetId ?? '');
    if (!hierarchy) throw new Error(`There is no rule set "${Options?.RulesetId}"`);
    return { hierarchy, node: hierarchy.root };
  };
  // The hierarchy is found through the node id, not through a rule set. The scene is checked
  // first, so a late request for a node of a closed model gets an empty answer rather than an
  // error.
  const nodeOf = ({ NodeId }: NodeRequest): Place => {
    if (!viewing.scene) return null;
    const hierarchy = presentation.hierarchyOfNode(String(NodeId));
    const node = hierarchy?.find(String(NodeId));
    if (!hierarchy || !node) throw new Error('The node does not exist');
    return { hierarchy, node };
  };
  const countBelow = (place: Place) => place?.node.children.length ?? 0;

  bridge.onWork('PyxClientFx.Presentation.Messages.GetRootNodesCount', (request) => countBelow(rootOf(request)));
  bridge.onWork('PyxClientFx.Presentation.Messages.GetChildrenCount', (request) => countBelow(nodeOf(request)));
  bridge.onWork('PyxClientFx.Presentation.Messages.GetRootNodes', (request) => {
    const root = rootOf(request);
    return root?.hierarchy.describeChildren(root.node, request.PageOptions) ?? [];
  });
  bridge.onWork('PyxClientFx.Presentation.Messages.GetChildren', (request) => {
    const parent = nodeOf(request);
    return parent?.hierarchy.describeChildren(parent.node, request.PageOptions) ?? [];
  });
  bridge.onWork('PyxClientFx.Presentation.Messages.GetParent', (request) => {
    const child = nodeOf(request);
    // The path ends with the node itself, so in a path of a, b, c the parent of c is b. A path of
    // one entry has no second to last, and the answer is null.
    const parent = child?.node.path.at(-2);
    return child && parent ? child.hierarchy.describe(parent) : null;
  });
  bridge.onWork(
    'PyxClientFx.Presentation.Messages.GetNodePaths',
    (request) => rootOf(request)?.hierarchy.describePaths(request.KeyPaths, request.MarkedIndex) ?? [],
  );

  bridge.onWork('PyxClientFx.RulesDrivenPresentation.Messages.NodeCheckboxValueChanged', (request) => {
    const node = nodeOf(request)?.node;
    // Nodes marked `hasOwnCheckBox` are left alone here.
    if (node && !node.definition.hasOwnCheckBox) presentation.boxes.press(node.definition, request.IsChecked);
  });
  bridge.onWork('Yarrow.Messages.BrowserTreeView.NodeCheckboxChecked', ({ Items, IsChecked }) => {
    // An empty list ends here, before a scene is required, so it does no harm while no model is
    // open.
    if (Items.length === 0) return;
    const elements = viewing.requireScene().elementsOf(Items.map((item) => item.Id));
    presentation.boxes.setShown(elements, IsChecked);
  });
}
