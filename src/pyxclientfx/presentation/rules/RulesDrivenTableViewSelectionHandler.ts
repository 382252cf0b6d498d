import { TableViewSelectionHandler } from '../table/TableViewSelectionHandler';

/** Its source name comes from the rule set, so two tables of one rule set ignore each other's changes. */
export class RulesDrivenTableViewSelectionHandler extends TableViewSelectionHandler {
  constructor(private readonly m_rulesetId: string) {
    super(`TableView_${m_rulesetId}`);
  }

  override _SupplySelectionExtendedData(): object {
    return { RulesetId: this.m_rulesetId };
  }
}
