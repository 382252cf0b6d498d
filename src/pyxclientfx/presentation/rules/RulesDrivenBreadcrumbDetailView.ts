/*
 * Binds a breadcrumb list to one rule set by giving it a data provider and a selection handler
 * that both carry the rule set's id.
 */
import type { TreeNodeView } from '../../trees/rows/TreeNodeView';
import { BreadcrumbDetailView } from '../tree/BreadcrumbDetailView';
import type { TreeSelectionHandler } from '../tree/TreeSelectionHandler';
import { RulesDrivenTreeDataProvider } from './RulesDrivenTreeDataProvider';
import { RulesDrivenTreeSelectionHandler } from './RulesDrivenTreeSelectionHandler';
import { reportCheckBoxChange } from './reportCheckBoxChange';

/** A breadcrumb list over the hierarchy of one rule set. Refresh it to load the first rows. */
export class RulesDrivenBreadcrumbDetailView extends BreadcrumbDetailView {
  constructor(
    readonly RulesetId: string,
    enableUnifiedSelection = true,
  ) {
    super();
    this.SetDataProvider(new RulesDrivenTreeDataProvider(this, this.NodesLookup, RulesetId), false);
    this.IsUnifiedSelectionEnabled = enableUnifiedSelection;
  }

  _SupplySelectionHandler(): TreeSelectionHandler {
    // RulesetId is assigned only once super() has returned, so this must not be called from a base
    // constructor.
    return new RulesDrivenTreeSelectionHandler(this.RulesetId);
  }

  override _OnCheckBoxPressed(row: TreeNodeView): void {
    // The base handling is handed over as a callback, so reportCheckBoxChange decides when it
    // runs.
    reportCheckBoxChange(row, () => super._OnCheckBoxPressed(row));
  }
}
