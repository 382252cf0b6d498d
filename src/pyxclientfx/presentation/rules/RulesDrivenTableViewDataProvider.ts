import { TableViewDataProvider } from '../table/TableViewDataProvider';
import { followRuleset } from './followRuleset';

/** Supplies a table with the content of one rule set. */
export class RulesDrivenTableViewDataProvider extends followRuleset(TableViewDataProvider) {
  constructor(rulesetId: string) {
    super();
    this.m_rulesetId = rulesetId;
  }
}
