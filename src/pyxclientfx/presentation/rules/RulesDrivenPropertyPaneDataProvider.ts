import { PropertyPaneDataProvider } from '../pane/PropertyPaneDataProvider';
import { followRuleset } from './followRuleset';

/** Supplies a pane with the content of one rule set. */
export class RulesDrivenPropertyPaneDataProvider extends followRuleset(PropertyPaneDataProvider) {
  constructor(rulesetId: string) {
    super();
    this.m_rulesetId = rulesetId;
  }
}
