/*
 * Lets the user edit a stored rule's name and parameters. The constructor fills the inherited name
 * field and description from the rule, and OK hands the edited copy to the owner, which stores it
 * and then reads its list again.
 */
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { l10n } from '../../core/l10n';
import type { StoredRule } from '../ruleRecords';
import { RuleDialog, type RulesOwner } from './RuleDialog';

const CONTENT_HEIGHT = 250;

/** Renames a rule and changes its parameters. It works on a copy, so nothing changes before OK. */
export class EditRuleDialog extends RuleDialog {
  private readonly m_copy: StoredRule;

  constructor(owner: RulesOwner, rule: StoredRule) {
    super(owner, CONTENT_HEIGHT);
    this.m_copy = JSON.parse(JSON.stringify(rule));
    this.ruleNameInput.SetText(rule.summary);
    const heading = this._AddHeading(l10n.TEXT_ClashRuleParametersLabel, this.ruleNameInput);
    this._AddDescription(heading, ColorScheme.Current.ForegroundColorInverted);
    this._ShowDescription(this.m_copy);
  }

  protected override _OnOk(): void {
    this.m_copy.summary = this.ruleNameInput.GetText();
    // The owner's save is fulfilled after a refusal too. The dialog then closes all the same, and
    // the reload brings back what is stored.
    this.m_owner._SaveRule(this.m_copy).Then(() => {
      this.m_owner.Reload();
      if (!this.Lifetime.IsEnded) this.Dismiss();
    });
  }
}
