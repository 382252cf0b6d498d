import type { Promise } from '../../../pyxclientfx/core/Promise';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { l10n } from '../../core/l10n';
import { Utilities } from '../../core/Utilities';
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

  /** Fulfils after a refusal too, which it reports. */
  _SaveRule({ id, summary, parameters }: StoredRule): Promise<unknown> {
    const request = { ruleId: id, rule: { summary, parameters } };
    return this.m_owner.asyncManager
      .Run(() => Utilities.RequestApplicationQuery('ClashDetection.Message.UpdateClashRule', request))
      .Catch(() => this.m_owner.ShowAlert(l10n.TEXT_ErrorUpdatingJob));
  }

  protected override _OnOk(): void {
    this.m_copy.summary = this.ruleNameInput.GetText();
    this._SaveRule(this.m_copy).Then(() => {
      this.m_owner.Reload();
      if (!this.Lifetime.IsEnded) this.Dismiss();
    });
  }
}
