import { PropertyPane } from '../pane/PropertyPane';
import { RulesDrivenPropertyPaneDataProvider } from './RulesDrivenPropertyPaneDataProvider';

/** A pane of the properties that one rule set gives the selection. */
export class RulesDrivenPropertyPane extends PropertyPane {
  constructor(readonly RulesetId: string) {
    super();
    this.SetDataProvider(new RulesDrivenPropertyPaneDataProvider(RulesetId));
  }
}
