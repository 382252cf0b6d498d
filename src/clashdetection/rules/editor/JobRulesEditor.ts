/*
 * Lets the user add, edit, switch, select and delete the rules of one job, and set its touching
 * tolerance. Choosing a job reads its rules into the list, and after a change the list is either
 * updated in place or read again. Reads and switches take turns on one AsyncManager, so that
 * neither shows a state the other has outdated. The rule dialogs belong to the editor's lifetime
 * and call back into it to save and reload, while the touching settings are left to
 * TouchingControls, which the editor only places and forwards to.
 */
import { TessivaneToolbar } from '../../../app/kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../../../app/kit/buttons/TessivaneTextToolButton';
import { fitContentSize } from '../../../app/kit/dialogs/fitContentSize';
import { compareShownTexts } from '../../../pyxclientfx/core/compareTexts';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { ListView } from '../../../pyxclientfx/lists/ListView';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { alignEdges } from '../../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import { AsyncManager } from '../../core/AsyncManager';
import { formatDistance, parseDistance } from '../../core/distances';
import { l10n } from '../../core/l10n';
import type { InstanceId } from '../../core/messages';
import { UiTheme } from '../../core/UiTheme';
import { Utilities } from '../../core/Utilities';
import { cascadeOver } from '../../kit/dialogs/dialogPlacement';
import { FittingDialog } from '../../kit/dialogs/FittingDialog';
import { addList, showEmptyView } from '../../kit/formViews';
import { CountedLoadingView } from '../CountedLoadingView';
import { RuleUiHelper } from '../RuleUiHelper';
import type { Rule, StoredRule } from '../ruleRecords';
import { EditRuleDialog } from './EditRuleDialog';
import { NameRow } from './NameRow';
import { NewRuleDialog } from './NewRuleDialog';
import type { RulesOwner } from './RuleDialog';
import { RuleRow } from './RuleRow';
import { hasValidParameters } from './ruleTemplates';
import { TouchingControls } from './TouchingControls';

/**
 * The wanted size. A smaller screen reduces it.
 */
const WIDTH = 600;
const HEIGHT = 700;

/**
 * Each level may be absent or null, and then counts as a clearance of zero.
 */
type SetWithClearance = { readonly clearanceValue?: { readonly value?: number | null } | null } | null;

/** What the editor reads of the edit frontstage: the clearances of the two sets, in storage units. */
export interface EditedSets {
  readonly setAWidget?: SetWithClearance;
  readonly setBWidget?: SetWithClearance;
}

/**
 * The dialog for the suppression rules and the touching settings of one clash job. Every change is written at once.
 * Call `SetSelectedJob` and `InitializeTouchingTolerance` before presenting it.
 */
export class JobRulesEditor extends FittingDialog implements RulesOwner {
  readonly ruleCategory = 'Suppression';
  readonly asyncManager = new AsyncManager('JobRulesEditor');
  /**
   * Undefined until a job is first set. A first call with null therefore still differs from it,
   * and shows the empty list.
   */
  selectedJobId?: InstanceId | null;

  private readonly addRuleButton: View;
  readonly editRuleButton: View;
  readonly deleteRuleButton: View;
  /**
   * Has to stand before the next two fields, because their initializers already call it. It
   * receives the editor half built: the buttons and the list do not exist yet.
   */
  private readonly m_touching = new TouchingControls(this);
  private readonly touchingToleranceContainerView = this._CreateTouchingToleranceUI();
  private readonly uneditableTouchingToleranceContainerView = this._CreateUneditableTouchingToleranceUI();
  /**
   * Position in the list equals position in this array, so the two have to be changed together, as
   * _ShowRules does.
   */
  readonly rulesScrollView: ListView & { rules: StoredRule[] };
  readonly emptyView: TextView;
  /**
   * Set only while the dialog is open. The forwarding methods below take its absence to mean that
   * there is nothing to do.
   */
  addRuleDialog?: NewRuleDialog;
  private editRuleDialog?: EditRuleDialog;

  /** Rows are reused for other rules, so the selection is kept by id. */
  private m_selectedRuleId: InstanceId | null = null;
  /** By rule: the last press on its box, until the host has answered it. The boxes show what is stored. */
  private readonly m_switches = new Map<InstanceId, { readonly isActive: boolean }>();
  /**
   * The parent is asked for through a function, since the editor has none yet while it is being
   * constructed.
   */
  private readonly m_loadingView = new CountedLoadingView(
    this.Lifetime,
    () => this.GetParent() as ContainerView | null,
  );

  /**
   * Without the sets, both clearances count as zero.
   */
  constructor(private readonly editFrontstageManager?: EditedSets | null) {
    super();
    this._FitToScreen();
    this.SetBackgroundColor(UiTheme.dialogBackgroundColor);
    this._AddTitleBar();
    this.addRuleButton = createAction('new', l10n.TOOLTIP_CreateSuppressionClashRule, () => this._OnNewButtonPress());
    this.editRuleButton = createAction('edit', l10n.TOOLTIP_EditSuppressionClashRule, () => this._OnEditButtonPress());
    this.deleteRuleButton = createAction('delete', l10n.TOOLTIP_DeleteSuppressionClashRule, () => this._Delete());
    // The parts hang below one another, so they are built from top to bottom: title bar, action
    // bar, strips, list. The buttons must exist before the bar that takes them.
    const strip = this._AddStrips(this._AddActionBar());
    [this.rulesScrollView, this.emptyView] = addList<StoredRule>(this);
    this._SetUpList(strip);
    // Hides the edit and delete buttons at the start. It touches the list as well, so it has to
    // come after the list was made.
    this._Select(null);
  }

  SetSelectedJob(jobId: InstanceId | null): Promise<void> {
    // Choosing the same job again reads nothing. Use Reload for that.
    if (jobId === this.selectedJobId) return Promise.Resolve();
    this.selectedJobId = jobId;
    return this.Reload();
  }

  /** Reads the rules again. A failure shows the empty text, and the promise is fulfilled all the same. */
  Reload(): Promise<void> {
    const jobId = this.selectedJobId;
    if (this.Lifetime.IsEnded) return Promise.Resolve();
    // No job means no rules. The host is not asked, and no loading view appears.
    if (jobId == null) return Promise.Resolve(this._ShowRules([]));
    this.PresentLoadingView();
    // The job is the one selected at the time of the call, while the reading itself starts when
    // its turn comes. The failure is turned into an empty list before the last step, so that the
    // loading view is dismissed in either case.
    const read = () =>
      RuleUiHelper.ReadRules(jobId, this.ruleCategory)
        .Catch((): StoredRule[] => [])
        .Then((rules) => {
          this.DismissLoadingView();
          // The editor may have been closed while the reply was on its way. The sorting replaces
          // the order by priority in which the rules arrive.
          if (!this.Lifetime.IsEnded) this._ShowRules(rules.sort(compareNames));
        });
    // Waits for switches requested earlier, so the rows that are read already contain them.
    return this.asyncManager.RunInTurn(read);
  }

  PresentLoadingView(): void {
    this.m_loadingView.Present();
  }

  public DismissLoadingView(): void {
    this.m_loadingView.Dismiss();
  }

  private ShowEmptyRulesView(): void {
    showEmptyView(this.rulesScrollView, this.emptyView, true);
  }

  private HideEmptyRulesView(): void {
    showEmptyView(this.rulesScrollView, this.emptyView, false);
  }

  ShowAlert(message: string): void {
    // An answer can come after the editor was closed, and is then not reported.
    if (!this.Lifetime.IsEnded) Utilities.ShowError(message);
  }

  /**
   * The callbacks take the rule as an argument, because a row is not tied to one rule. A press on
   * the selected row clears the selection.
   */
  private CreateRuleItemView(): RuleRow {
    return new RuleRow(
      (rule) => this._Toggle(rule),
      ({ id }) => this._Select(id === this.m_selectedRuleId ? null : id),
    );
  }

  private ConfigureRuleItemView(row: RuleRow, index: number): void {
    // The index is within the array because _ShowRules sets the rules before the item count.
    const rule = this.rulesScrollView.rules[index];
    row.ShowRule(rule, rule.id === this.m_selectedRuleId);
  }

  // The rule dialogs

  _OnNewButtonPress(): void {
    this.addRuleDialog = this._Open(new NewRuleDialog(this), () => delete this.addRuleDialog);
  }

  /** Edits the rule that the row shows, by default the selected rule. */
  private _OnEditButtonPress(row?: RuleRow): void {
    // A row that is passed in wins over the selection. With neither, no dialog opens.
    const rule = row?._clashRule ?? this.rulesScrollView.rules.find(({ id }) => id === this.m_selectedRuleId);
    if (rule) this.editRuleDialog = this._Open(new EditRuleDialog(this, rule), () => delete this.editRuleDialog);
  }

  /** Does nothing while the new-rule dialog is closed. */
  public GetDefaultRuleName(): void {
    this.addRuleDialog?.GetDefaultRuleName();
  }

  /** Does nothing while the new-rule dialog is closed. */
  public _LoadRuleTemplates(): Promise<void> {
    return this.addRuleDialog?._LoadRuleTemplates() ?? Promise.Resolve();
  }

  /** Does nothing while the new-rule dialog is closed. */
  public OnTemplateItemSelected(index: number): void {
    this.addRuleDialog?.OnTemplateItemSelected(index);
  }

  /** Does nothing while the new-rule dialog is closed. */
  public OnTemplateItemDeselected(): void {
    this.addRuleDialog?.OnTemplateItemDeselected();
  }

  /**
   * Shared by the new-rule dialog's template list. The second line leaves room for long names.
   */
  CreateTemplateItemView(): View {
    return new NameRow().AllowSecondLine();
  }

  /** Does nothing while the new-rule dialog is closed. */
  public ConfigureTemplateItemView(row: NameRow, index: number, section: number, isSelected?: boolean): void {
    this.addRuleDialog?.ConfigureTemplateItemView(row, index, section, isSelected);
  }

  /** Does nothing while the new-rule dialog is closed. */
  public ShowEmptyTemplatesView(): void {
    this.addRuleDialog?.ShowEmptyTemplatesView();
  }

  /** Does nothing while the new-rule dialog is closed. */
  public HideEmptyTemplatesView(): void {
    this.addRuleDialog?.HideEmptyTemplatesView();
  }

  /** Does nothing while the new-rule dialog is closed. */
  AddNewRule(): Promise<void> {
    return this.addRuleDialog?.AddNewRule() ?? Promise.Resolve();
  }

  public ValidateRuleParameters(rule: Pick<Rule, 'definition' | 'parameters'>): boolean {
    return hasValidParameters(rule);
  }

  /** Fulfils after a refusal too, which it reports. */
  _SaveRule({ id, summary, parameters }: StoredRule): Promise<unknown> {
    // The active flag is left out on purpose: the copy dates from the opening of the dialog, and
    // sending its flag could undo a switch made since.
    const request = { ruleId: id, rule: { summary, parameters } };
    return this.asyncManager
      .Run(() => Utilities.RequestApplicationQuery('ClashDetection.Message.UpdateClashRule', request))
      .Catch(() => this.ShowAlert(l10n.TEXT_ErrorUpdatingJob));
  }

  // The touching settings

  /** Fills the touching strip. The promise is fulfilled even if that fails. */
  InitializeTouchingTolerance(): Promise<void> {
    // The clearance is passed as a function, so it is worked out when TouchingControls asks. The
    // larger of the two sets counts: with none and 0.1 the result is 0.1.
    return this.m_touching.InitializeTouchingTolerance(() => {
      const { setAWidget, setBWidget } = this.editFrontstageManager ?? {};
      return Math.max(setAWidget?.clearanceValue?.value ?? 0, setBWidget?.clearanceValue?.value ?? 0);
    });
  }

  public InitializeMaximumTouchingTolerance(): Promise<void> {
    return this.m_touching.InitializeMaximumTouchingTolerance();
  }

  public _SaveTouchingTolerance(text: string, units: string): Promise<void> {
    return this.m_touching._SaveTouchingTolerance(text, units);
  }

  public _SaveSuppressTouching(isSuppressing: boolean): Promise<unknown> {
    return this.m_touching._SaveSuppressTouching(isSuppressing);
  }

  /** Resolves with storage units. A negative entry is refused with the reason "negativeValue". */
  public _ParseTolerance(text: string): Promise<{ value: number }> {
    return parseDistance(text);
  }
  public _FormatTolerance(value?: number): ReturnType<typeof formatDistance> {
    return formatDistance(value);
  }

  public _CreateTouchingToleranceUI(): ContainerView {
    return this.m_touching._CreateTouchingToleranceUI();
  }

  public _CreateUneditableTouchingToleranceUI(): ContainerView {
    return this.m_touching._CreateUneditableTouchingToleranceUI();
  }

  protected _FitToScreen(): void {
    // The bars lie inside this size, so nothing is taken off for a frame.
    this.SetDimensions(...fitContentSize(WIDTH, HEIGHT, 0));
  }

  /**
   * The callback is set before the dialog is shown, so that no way of closing it leaves a stale
   * field behind. Owning the dialog makes it close together with the editor.
   */
  private _Open<Dialog extends NewRuleDialog | EditRuleDialog>(dialog: Dialog, forget: () => void): Dialog {
    dialog.DidDismiss = forget;
    cascadeOver(dialog, this);
    return this.Lifetime.Own(dialog);
  }

  /** Takes turns with the reading of the list, which would otherwise show the flag from before the press. */
  private _Toggle({ id, isActive: isStored }: StoredRule): void {
    // The opposite of the last press counts, not that of the stored flag. If true is stored, a
    // first press asks for false, and a second one before the answer asks for true again.
    const change = { isActive: !(this.m_switches.get(id)?.isActive ?? isStored) };
    this.m_switches.set(id, change);
    // The box changes only after the host has agreed. After a refusal the rule keeps its flag, and
    // the box still shows what is stored. Both outcomes go on to the last step.
    const write = () =>
      RuleUiHelper.UpdateRuleActive(id, change.isActive)
        .Then(
          () => this._ShowActive(id, change.isActive),
          () => this.ShowAlert(l10n.TEXT_ErrorUpdatingJob),
        )
        .Then(() => {
          // A later press may have put its own entry here. Compared by identity, that one stays
          // until its own write is answered.
          if (this.m_switches.get(id) === change) this.m_switches.delete(id);
        });
    this.asyncManager.RunInTurn(write);
  }

  private _ShowActive(ruleId: InstanceId, isActive: boolean): void {
    // Looked up again by id, because a reload may have replaced the objects since the press. A
    // rule deleted meanwhile is not found, and nothing is changed.
    const rule = this.rulesScrollView.rules.find(({ id }) => id === ruleId);
    if (rule) rule.isActive = isActive;
    if (!this.Lifetime.IsEnded) this.rulesScrollView.Update();
  }

  private _Delete(): void {
    // Kept in a constant, since showing the shortened list below clears the selection.
    const ruleId = this.m_selectedRuleId;
    if (ruleId === null) return;
    // At once, so that the rule takes no more presses. If the host refuses, the list that is read again has it.
    this._ShowRules(this.rulesScrollView.rules.filter(({ id }) => id !== ruleId));
    // The refusal is handled before the reload is chained, so the list is read again after success
    // and failure alike.
    this.asyncManager
      .Run(() => Utilities.RequestApplicationQuery('ClashDetection.Message.DeleteClashRule', { ruleId }))
      .Catch(() => this.ShowAlert(l10n.ALERT_ClashRuleErrorDeletingRule))
      .Then(() => this.Reload());
  }

  /**
   * Edit and delete are shown only with a selection. The update configures the visible rows anew,
   * which moves the mark to the selected one.
   */
  private _Select(ruleId: InstanceId | null): void {
    this.m_selectedRuleId = ruleId;
    for (const button of [this.editRuleButton, this.deleteRuleButton]) setShown(button, ruleId !== null);
    this.rulesScrollView.Update();
  }

  private _ShowRules(rules: StoredRule[]): void {
    if (rules.length === 0) this.ShowEmptyRulesView();
    else this.HideEmptyRulesView();
    // The rules must be in place before the count, because configuring a row reads them by index.
    this.rulesScrollView.rules = rules;
    this.rulesScrollView.SetItemCount(rules.length);
    // A selection survives a reload if its rule is still listed. Otherwise it is cleared, and the
    // buttons go with it.
    this._Select(rules.find(({ id }) => id === this.m_selectedRuleId)?.id ?? null);
  }

  private _AddTitleBar(): void {
    const closeButton = new TessivaneTextToolButton(() => this.Dismiss(), l10n.Text_Close);
    this.toolbar = new TessivaneToolbar(l10n.TEXT_Rules, null, [closeButton]);
    this.toolbar.EnableDragHandlers();
    this.toolbar.Attach(this);
  }

  private _AddActionBar(): View {
    const bar = new TessivaneToolbar(null, null, [this.deleteRuleButton, this.editRuleButton, this.addRuleButton]);
    bar.SetBackgroundColor(UiTheme.dialogBackgroundColor);
    bar.AlignTopToBottom(this.toolbar);
    bar.AlignLeftToLeft(this);
    bar.AlignRightToRight(this);
    this.AddView(bar);
    return bar;
  }

  private _AddStrips(above: View): View {
    const { touchingToleranceContainerView: strip, uneditableTouchingToleranceContainerView: readOnly } = this;
    strip.AlignTopToBottom(above);
    strip.AlignLeftToLeft(this, LayoutScheme.Current.MediumMargin);
    strip.AlignRightToRight(this, LayoutScheme.Current.MediumMargin);
    this.AddView(strip);
    // Both strips take the same place, so the list can hang below the editable one whichever of
    // them is shown.
    alignEdges(readOnly, strip);
    this.AddView(readOnly);
    return strip;
  }

  private _SetUpList(above: View): void {
    const { SmallMargin, MediumMargin, WidgetCornerRadius } = LayoutScheme.Current;
    const list = this.rulesScrollView;
    // The empty text takes the place of the list, so it gets the same corners.
    for (const view of [list, this.emptyView] as View[]) view.Configure({ corner: { radius: WidgetCornerRadius } });
    list.AlignTopToBottom(above, SmallMargin);
    list.AlignLeftToLeft(above);
    list.AlignRightToRight(this, MediumMargin);
    list.AlignBottomToBottom(this, MediumMargin);
    // The list creates rows through the first callback and fills them through the second, possibly
    // many times for one row.
    list.CreateItemView = () => this.CreateRuleItemView();
    list.ConfigureItemView = (row: RuleRow, index) => this.ConfigureRuleItemView(row, index);
    list.SetFocusable(true);
    list.SetFocus();
  }
}

/**
 * The icon is the name of an image in the ClashDetection folder, without its extension.
 */
function createAction(icon: string, tooltip: string, onPressed: () => void): View {
  const button = Utilities.CreateIconToolButton(`ClashDetection/${icon}.png`, tooltip);
  button.SetBackgroundColor(UiTheme.dialogBackgroundColor);
  button.OnPressed(onPressed);
  return button;
}

/**
 * Case plays no part: "Alpha" comes before "alpha 2", and both before "beta".
 */
function compareNames(first: Rule, second: Rule): number {
  return compareShownTexts(first.summary.toLowerCase(), second.summary.toLowerCase());
}
