import { TableView } from '../table/TableView';
import type { TableViewSelectionHandler } from '../table/TableViewSelectionHandler';
import { RulesDrivenTableViewDataProvider } from './RulesDrivenTableViewDataProvider';
import { RulesDrivenTableViewSelectionHandler } from './RulesDrivenTableViewSelectionHandler';

/** A table of the content that one rule set makes of the selection. */
export class RulesDrivenTableView extends TableView {
  constructor(
    readonly RulesetId: string,
    enableUnifiedSelection = true,
  ) {
    super();
    // The provider must hear of a new selection before the handler reloads the table.
    this.SetDataProvider(new RulesDrivenTableViewDataProvider(RulesetId), false);
    this.IsUnifiedSelectionEnabled = enableUnifiedSelection;
  }

  _SupplySelectionHandler(): TableViewSelectionHandler {
    return new RulesDrivenTableViewSelectionHandler(this.RulesetId);
  }
}
