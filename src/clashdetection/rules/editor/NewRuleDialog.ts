/*
 * Lets the user pick a rule template, name it and send it to the host as a new rule of the
 * selected job. Construction lays the views out from top to bottom, then starts two independent
 * reads: the job's rule names, for a proposed name, and the rule definitions, from which the
 * templates are made. Selecting a row keeps that template object and shows its description, and
 * values picked through the description's links are written into the same object. OK checks the
 * template, the name and the parameters before one insert request goes out, and a stored rule
 * makes the owner reload.
 */
import { findNumberedName } from '../../../app/kit/freeNames';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { ListView } from '../../../pyxclientfx/lists/ListView';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import type { View } from '../../../pyxclientfx/views/View';
import { idBinding } from '../../core/ids';
import { l10n } from '../../core/l10n';
import { UiTheme } from '../../core/UiTheme';
import { ALL_ROWS, Utilities } from '../../core/Utilities';
import { keepFitting } from '../../kit/dialogs/dialogPlacement';
import { addList, showEmptyView, widgetBorder } from '../../kit/formViews';
import { RuleUiHelper } from '../RuleUiHelper';
import type { RuleTemplate } from '../ruleRecords';
import type { NameRow } from './NameRow';
import { RuleDialog, type RulesOwner } from './RuleDialog';
import { createTemplates, hasValidParameters } from './ruleTemplates';

const CONTENT_HEIGHT = 550;
const LIST_HEIGHT = 250;
const PROMPT_HEIGHT = 38;
/** The share of the height that a low screen lacks, by which the list shrinks. */
const LIST_SHRINKAGE = 0.6;
const NAMES_OF_JOB =
  'SELECT Rule.summary FROM clash.Rule JOIN clash.Job USING clash.JobHasRules WHERE Job.QxInstanceId=:jobId';

/** Creates a rule from a template. Values picked for a template stay with it while the dialog is open. */
export class NewRuleDialog extends RuleDialog {
  /**
   * The templates hang on the list itself, and a row's index is an index into this array.
   */
  readonly templatesScrollView: ListView & { rules: RuleTemplate[] };
  private readonly emptyTemplatesView: TextView;
  private _selectedRuleTemplate: RuleTemplate | null = null;
  /**
   * True from the moment the insert is sent until it fails. After success it stays true, as the
   * dialog is then dismissed.
   */
  private m_isAddingRule = false;

  constructor(owner: RulesOwner) {
    super(owner, CONTENT_HEIGHT);
    const heading = this._AddHeading(l10n.TEXT_ClashRuleTemplatesLabel, this.ruleNameInput);
    [this.templatesScrollView, this.emptyTemplatesView] = addList<RuleTemplate>(this.m_content);
    this._SetUpList(heading);
    const prompt = this._AddHeading(l10n.TEXT_ClashRuleParameterPrompt, this.templatesScrollView, PROMPT_HEIGHT);
    this._AddDescription(prompt, UiTheme.inputBackgroundColor);
    this.GetDefaultRuleName();
    this._LoadRuleTemplates();
  }

  /** Proposes a name when the host has answered, unless the user has typed one by then. */
  GetDefaultRuleName(): void {
    const { asyncManager, selectedJobId } = this.m_owner;
    const read = asyncManager.Run(() =>
      Utilities.ExecuteQxSql(NAMES_OF_JOB, [idBinding('jobId', selectedJobId)], ALL_ROWS),
    );
    // A failed read is ignored: the name field stays as it is, and AddNewRule asks for a name if
    // there is none.
    this.Lifetime.Guard(read).Then(
      (reply) => {
        if (!reply?.rows || this.ruleNameInput.GetText()) return;
        const takenNames = new Set<unknown>(reply.rows.map(([name]) => name));
        this.ruleNameInput.SetText(findNumberedName(l10n.TEXT_Rule, (name) => takenNames.has(name)));
      },
      () => {},
    );
  }

  _LoadRuleTemplates(): Promise<void> {
    const { asyncManager, selectedJobId, ruleCategory } = this.m_owner;
    // Without a job the host is not asked, and the templates are made from an empty map.
    const definitions =
      selectedJobId == null ? Promise.Resolve({}) : asyncManager.Run(RuleUiHelper.ReadRuleDefinitions);
    // The catch stands before the last step, so a failed read or a failure in createTemplates
    // becomes an empty list, and the empty view appears instead of an error.
    return definitions
      .Then((map) => createTemplates(map, ruleCategory))
      .Catch((): RuleTemplate[] => [])
      .Then(this.Lifetime.Bind((templates) => this._ShowTemplates(templates)));
  }

  OnTemplateItemSelected(index: number): void {
    // The template is kept by reference, not copied, so parameters picked later through its links
    // are already in it when AddNewRule reads it.
    this._selectedRuleTemplate = this.templatesScrollView.rules[index];
    this._ShowDescription(this._selectedRuleTemplate);
  }

  OnTemplateItemDeselected(): void {
    this._selectedRuleTemplate = null;
    this._ShowDescription(null);
  }

  ConfigureTemplateItemView(row: NameRow, index: number, _section: number, isSelected = false): void {
    row.ShowName(this.templatesScrollView.rules[index].summary, isSelected);
  }

  ShowEmptyTemplatesView(): void {
    showEmptyView(this.templatesScrollView, this.emptyTemplatesView, true);
  }

  HideEmptyTemplatesView(): void {
    showEmptyView(this.templatesScrollView, this.emptyTemplatesView, false);
  }

  /** Stores the rule and closes the dialog. After a refusal the dialog stays open with all that was entered. */
  AddNewRule(): Promise<void> {
    const template = this._selectedRuleTemplate;
    const summary = this.ruleNameInput.GetText();
    const jobId = this.m_owner.selectedJobId;
    // The checks run in this order, so only the first problem is reported. A repeated OK during a
    // running insert passes them and then ends quietly, which keeps one rule from being inserted
    // twice.
    if (!template || jobId == null) return Utilities.ShowError(l10n.ALERT_ClashRuleInvalidTemplateSelection);
    if (!summary) return Utilities.ShowError(l10n.ALERT_ClashRuleInvalidRuleName);
    if (!hasValidParameters(template)) return Utilities.ShowError(l10n.ALERT_ClashRuleInvalidRuleParameters);
    if (this.m_isAddingRule) return Promise.Resolve();

    this.m_isAddingRule = true;
    const { definition, isActive, parameters } = template;
    // The entered name is sent as the summary in place of the template's own, which serves only as
    // the row's text.
    const request = { rule: { definition, isActive, parameters, summary }, jobId };
    return this.m_owner.asyncManager
      .Run(() => Utilities.RequestApplicationQuery('ClashDetection.Message.InsertClashRule', request))
      .Then(
        () => {
          // The owner reloads even if the dialog was closed while the request ran, because the
          // rule is stored by then. Only the dismissal needs a living dialog.
          this.m_owner.Reload();
          if (!this.Lifetime.IsEnded) this.Dismiss();
        },
        () => {
          // Frees the dialog for another attempt with OK.
          this.m_isAddingRule = false;
          this.m_owner.ShowAlert(l10n.TEXT_ErrorUpdatingJob);
        },
      );
  }

  protected override _OnOk(): void {
    this.AddNewRule();
  }

  private _SetUpList(heading: View): void {
    const list = this.templatesScrollView;
    keepFitting(list, () => {
      // With a content height of 450, 100 is lacking and the list gets 250 - 0.6 * 100 = 190. The
      // other 40 are left for the headings and the description to give up.
      const lacking = CONTENT_HEIGHT - this.m_content.GetHeight();
      list.SetHeight(Math.round(LIST_HEIGHT - LIST_SHRINKAGE * lacking));
    });
    for (const view of [list, this.emptyTemplatesView] as View[]) view.Configure({ border: widgetBorder() });
    this._PlaceBelow(list, heading);
    list.SelectItemsOnViewPressGesture = true;
    list.ToggleItemSelectionOnViewPressGesture = true;
    list.IsArrowKeySelectionNavigationEnabled = true;
    // The owner's method is typed to return any View, but the next line treats the row as a
    // NameRow, so the owner has to supply one.
    list.CreateItemView = () => this.m_owner.CreateTemplateItemView();
    list.ConfigureItemView = (row: NameRow, ...item) => this.ConfigureTemplateItemView(row, ...item);
    list.OnItemSelected = (index) => this.OnTemplateItemSelected(index);
    list.OnItemDeselected = () => this.OnTemplateItemDeselected();
    list.SetFocusable(true);
    list.SetFocus();
  }

  private _ShowTemplates(templates: RuleTemplate[]): void {
    if (templates.length === 0) this.ShowEmptyTemplatesView();
    else this.HideEmptyTemplatesView();
    // Set before the item count and the update, since ConfigureTemplateItemView looks each row's
    // template up here.
    this.templatesScrollView.rules = templates;
    this.templatesScrollView.SetItemCount(templates.length);
    this.templatesScrollView.Update();
  }
}
