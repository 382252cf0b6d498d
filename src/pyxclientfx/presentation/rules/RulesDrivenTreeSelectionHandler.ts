import { TreeSelectionHandler } from '../tree/TreeSelectionHandler';

/** Its source name comes from the rule set, so two trees of one rule set do not follow each other's selection. */
export class RulesDrivenTreeSelectionHandler extends TreeSelectionHandler {
  constructor(
    readonly m_rulesetId: string,
    readonly m_useSelectionScope = false,
  ) {
    super(`TreeView_${m_rulesetId}`);
  }

  override _SupplySelectionExtendedData(): object {
    return { RulesetId: this.m_rulesetId, UseSelectionScope: this.m_useSelectionScope };
  }
}
