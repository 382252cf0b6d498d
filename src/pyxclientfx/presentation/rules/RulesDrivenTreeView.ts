/*
 * Fits the general tree to one rule set: the data provider loads its nodes, the selection handler
 * marks changes with its id, and check box presses are reported to the host.
 */
import type { TreeNodeView } from '../../trees/rows/TreeNodeView';
import type { TreeSelectionHandler } from '../tree/TreeSelectionHandler';
import { TreeView } from '../tree/TreeView';
import { RulesDrivenTreeDataProvider } from './RulesDrivenTreeDataProvider';
import { RulesDrivenTreeSelectionHandler } from './RulesDrivenTreeSelectionHandler';
import { reportCheckBoxChange } from './reportCheckBoxChange';

/** A tree over the hierarchy of one rule set. Refresh it to load the first rows. */
export class RulesDrivenTreeView extends TreeView {
  constructor(
    readonly RulesetId: string,
    enableUnifiedSelection = true,
  ) {
    super();
    this.SetDataProvider(new RulesDrivenTreeDataProvider(this, this.NodesLookup, RulesetId), false);
    this.IsUnifiedSelectionEnabled = enableUnifiedSelection;
  }

  _SupplySelectionHandler(): TreeSelectionHandler {
    return new RulesDrivenTreeSelectionHandler(this.RulesetId);
  }

  override _OnCheckBoxPressed(row: TreeNodeView): void {
    // The base handling runs inside the report, which compares the state before and after, so a
    // press that changes nothing sends nothing.
    reportCheckBoxChange(row, () => super._OnCheckBoxPressed(row));
  }
}
