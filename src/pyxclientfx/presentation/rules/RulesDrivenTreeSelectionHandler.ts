import { TreeSelectionHandler } from '../tree/TreeSelectionHandler';

/** Its source name comes from the rule set, so two trees of one rule set do not follow each other's selection. */
export class RulesDrivenTreeSelectionHandler extends TreeSelectionHandler {
  constructor(
    private readonly m_rulesetId: string,
    private readonly m_useSelectionScope = false,
  ) {
    super(RulesDrivenTreeSelectionHandler.SourceOf(m_rulesetId));
  }

  /** Returns the `Source` of the selection changes that the trees of a rule set make. */
  static SourceOf(rulesetId: string): string {
    return `TreeView_${rulesetId}`;
  }

  override _SupplySelectionExtendedData(): object {
    return { RulesetId: this.m_rulesetId, UseSelectionScope: this.m_useSelectionScope };
  }
}
