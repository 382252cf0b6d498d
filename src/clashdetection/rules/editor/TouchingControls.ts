import { sprintf } from 'sprintf-js';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { UserSwitch } from '../../../yarrowui/fields/UserSwitch';
import { formatDistance, isNegative, NEGATIVE_DISTANCE, parseDistance } from '../../core/distances';
import { idBinding } from '../../core/ids';
import { l10n } from '../../core/l10n';
import type { InstanceId } from '../../core/messages';
import { UiTheme } from '../../core/UiTheme';
import { Utilities } from '../../core/Utilities';
import { JobManager } from '../../jobs/JobManager';
import { EntryEnd, explainUnfinished } from '../../kit/EntryEnd';
import { addDistanceInput, addLabel } from '../../kit/formViews';
import type { RulesOwner } from './RuleDialog';

const STRIP_HEIGHT = 80;
const SWITCH_GAP = 32;

/** Takes the place of a remembered text that would be refused again. */
const ZERO_DISTANCE = '0:0';
const SETTINGS_OF_JOB = 'SELECT SuppressTouching, TouchingTolerance FROM clash.Job WHERE QxInstanceId=:jobId';

/** Shows a job's touching settings and writes each change at once. While a set has a clearance they are read-only. */
export class TouchingControls {
  /** In storage units, and as it is shown. */
  private maximumTouchingTolerance?: { value: number; string: string };
  /** What a refused entry is set back to. The amount is in storage units. */
  private validTouchingTolerance = { value: '', units: '', amount: 0 };
  /** What the job had before the user began to type. */
  private m_formerTolerance = this.validTouchingTolerance;

  private m_editableStrip: ContainerView;
  private m_readOnlyStrip: ContainerView;
  private m_switch: UserSwitch;
  private m_field: TextInputView;
  private m_unitLabel: TextView;
  private m_readOnlyTolerance: TextView;
  /** Hosts also report the text that scripts set. Writing that back would store the rounded display text. */
  private m_knownText = '';
  private m_entryCount = 0;
  private m_entryEnd: EntryEnd;

  /** The owner creates both strips, once, before it has them filled. */
  constructor(private readonly m_owner: RulesOwner) {}

  /** Reads the job and fills the strips. After a failure it leaves them as they are, and still fulfils. */
  InitializeTouchingTolerance(largestClearance: () => number): Promise<void> {
    const fill = () =>
      Utilities.GetAppSettings(true)
        .Then(() => this.InitializeMaximumTouchingTolerance())
        .Then(() => Utilities.ExecuteQxSql(SETTINGS_OF_JOB, [idBinding('jobId', this.m_owner.selectedJobId)], 1))
        .Then((reply) => {
          const row = reply?.rows?.[0];
          if (!row) return;
          const [isSuppressing, tolerance] = row;
          return formatDistance(Number(tolerance)).Then(({ value, unitLabel }) =>
            this._Show(
              Boolean(isSuppressing),
              { value, units: unitLabel, amount: Number(tolerance) },
              largestClearance() > 0,
            ),
          );
        });
    return this.m_owner.asyncManager.Run(fill).Catch(() => {});
  }

  InitializeMaximumTouchingTolerance(): Promise<void> {
    const request = Utilities.RequestApplicationQuery('ClashDetection.Message.GetMaximumPossibleTouchingTolerance', {});
    return request.Then(({ maximumPossibleTouchingTolerance: value }) =>
      formatDistance(value).Then((text) => {
        this.maximumTouchingTolerance = { value, string: `${text.value} ${text.unitLabel}` };
      }),
    );
  }

  /** Entries take turns, because one that needs no parsing would overtake the others and then be overwritten. */
  _SaveTouchingTolerance(text: string, units: string): Promise<void> {
    const jobId = this.m_owner.selectedJobId;
    if (jobId == null) return Promise.Resolve();

    const entry = ++this.m_entryCount;
    const refuse = (message: string) => {
      // Each letter is an entry. Once the user has typed on, its refusal means nothing to them.
      if (entry === this.m_entryCount && this.m_owner.selectedJobId === jobId) this._Refuse(message);
    };
    const explanation = explainUnfinished(text, l10n.TEXT_ClashRuleInvalidTouchingTolerance);
    const takeBack = () => {
      if (entry === this.m_entryCount) this._RestoreFormer(jobId);
      refuse(explanation!);
    };
    const save = () =>
      parseDistance(text && `${text} ${units}`).Then(
        ({ value: amount }) => this._Accept(jobId, { value: text, units, amount }, refuse),
        (reason) =>
          refuse(
            reason === NEGATIVE_DISTANCE ? l10n.TEXT_NegativeClearance : l10n.TEXT_ClashRuleInvalidTouchingTolerance,
          ),
      );
    return this.m_owner.asyncManager.RunInTurn(
      explanation ? () => Promise.Resolve(this.m_entryEnd.Await(takeBack)) : save,
    );
  }

  _SaveSuppressTouching(isSuppressing: boolean): Promise<unknown> {
    const jobId = this.m_owner.selectedJobId;
    if (jobId == null) return Promise.Resolve();
    return this.m_owner.asyncManager
      .Run(() => JobManager.UpdateSuppressTouching(jobId, isSuppressing))
      .Catch(() => {
        Utilities.ShowError(l10n.TEXT_ErrorUpdatingJob);
        if (this._IsShowing(jobId)) this.m_switch.SetState(!isSuppressing);
      });
  }

  _CreateTouchingToleranceUI(): ContainerView {
    const { SmallMargin } = LayoutScheme.Current;
    const { strip, suppressLabel, toleranceLabel } = createStrip(SmallMargin);
    const toggle = new UserSwitch((isOn) => this._SaveSuppressTouching(isOn));
    // The field below the switch must not cover its label, which is the longer one in some languages.
    const widthOf = (label: TextView) => label.MeasureText(label.GetText(), label.GetTextSize());
    const leastGap = widthOf(toleranceLabel) - widthOf(suppressLabel) + SmallMargin;
    toggle.AlignLeftToRight(suppressLabel, Math.max(SWITCH_GAP, leastGap));
    toggle.AlignTopToTop(suppressLabel);
    setAccessibleName(toggle, l10n.TEXT_ClashRuleSuppressTouchingLabel);
    strip.AddView(toggle);
    this.m_switch = toggle;

    const name = l10n.TEXT_ClashRuleTouchingToleranceLabel;
    [this.m_field, this.m_unitLabel] = addDistanceInput(strip, name, toleranceLabel, toggle);
    this.m_field.Configure({ border: { color: UiTheme.inputBorderColor } });
    this.m_field.OnChange = () => this._OnTextChanged();
    this.m_field.OnFocus = () => {
      this.m_formerTolerance = this.validTouchingTolerance;
      return false;
    };
    this.m_entryEnd = new EntryEnd(this.m_field);
    this.m_editableStrip = strip;
    return strip;
  }

  _CreateUneditableTouchingToleranceUI(): ContainerView {
    const { MediumMargin } = LayoutScheme.Current;
    const { strip, suppressLabel, toleranceLabel } = createStrip(MediumMargin);
    // A clearance switches the suppression off.
    const suppressValue = addLabel(strip, l10n.TEXT_False);
    suppressValue.AlignLeftToRight(suppressLabel, 4 * MediumMargin);
    suppressValue.AlignTopToTop(suppressLabel);
    this.m_readOnlyTolerance = addLabel(strip, '');
    this.m_readOnlyTolerance.AlignLeftToLeft(suppressValue);
    this.m_readOnlyTolerance.AlignTopToTop(toleranceLabel);
    this.m_readOnlyStrip = strip;
    strip.Hide();
    return strip;
  }

  private _Show(isSuppressing: boolean, tolerance: typeof this.validTouchingTolerance, isReadOnly: boolean): void {
    const { value, units } = tolerance;
    if (this.m_field.Lifetime.IsEnded) return;
    setShown(this.m_readOnlyStrip, isReadOnly);
    setShown(this.m_editableStrip, !isReadOnly);
    if (isReadOnly) {
      this.m_readOnlyTolerance.SetText(`${value} ${units}`);
      this.m_readOnlyTolerance.GetWidthFromPlatformTarget();
      return;
    }
    this.m_switch.SetState(isSuppressing);
    this._SetEntry(value, units);
    this.validTouchingTolerance = tolerance;
    this.m_formerTolerance = tolerance;
  }

  private _SetEntry(text: string, units: string): void {
    this.m_knownText = text;
    this.m_unitLabel.SetText(units);
    this.m_unitLabel.GetWidthFromPlatformTarget();
    this.m_field.SetText(text);
  }

  private _OnTextChanged(): boolean {
    const text = this.m_field.GetText();
    if (text === this.m_knownText) return false;
    this.m_knownText = text;
    this._SaveTouchingTolerance(text, this.m_unitLabel.GetText());
    return true;
  }

  private _Accept(
    jobId: InstanceId,
    tolerance: typeof this.validTouchingTolerance,
    refuse: (message: string) => void,
  ): Promise<void> {
    const maximum = this.maximumTouchingTolerance;
    if (maximum && tolerance.amount > maximum.value) {
      this.m_entryEnd.Await(() => refuse(sprintf(l10n.ALERT_ClashRuleInvalidTouchingTolerance, maximum.string)));
      return Promise.Resolve();
    }
    return JobManager.UpdateTouchingTolerance(jobId, tolerance.amount).Then(
      () => {
        this.validTouchingTolerance = tolerance;
      },
      () => refuse(l10n.TEXT_ErrorUpdatingJob),
    );
  }

  /** Each letter is written, so the job has the number with which the entry began. */
  private _RestoreFormer(jobId: InstanceId): void {
    const former = this.m_formerTolerance;
    if (this.validTouchingTolerance === former) return;
    this.validTouchingTolerance = former;
    this.m_owner.asyncManager.RunInTurn(() => JobManager.UpdateTouchingTolerance(jobId, former.amount).Then(() => {}));
  }

  private _Refuse(message: string): void {
    Utilities.ShowError(message);
    if (this.m_field.Lifetime.IsEnded) return;
    const { value, units } = this.validTouchingTolerance;
    this._SetEntry(isNegative(value) ? ZERO_DISTANCE : value, units);
  }

  private _IsShowing(jobId: InstanceId): boolean {
    return !this.m_field.Lifetime.IsEnded && this.m_owner.selectedJobId === jobId;
  }
}

function createStrip(topMargin: number) {
  const { SmallMargin, MediumMargin } = LayoutScheme.Current;
  const strip = new ContainerView();
  strip.Configure({ height: STRIP_HEIGHT, background: UiTheme.dialogBackgroundColor });
  const suppressLabel = addLabel(strip, l10n.TEXT_ClashRuleSuppressTouchingLabel);
  suppressLabel.AlignLeftToLeft(strip, MediumMargin);
  suppressLabel.AlignTopToTop(strip, topMargin);
  const toleranceLabel = addLabel(strip, l10n.TEXT_ClashRuleTouchingToleranceLabel);
  toleranceLabel.AlignLeftToLeft(strip, MediumMargin);
  toleranceLabel.AlignTopToBottom(suppressLabel, SmallMargin);
  return { strip, suppressLabel, toleranceLabel };
}
