/*
 * Fills and operates two strips for a job's touching settings, an editable one and a read-only
 * one, of which one is shown at a time. InitializeTouchingTolerance reads the largest permitted
 * tolerance, then the job's settings, and _Show picks the strip by whether a clearance exists. The
 * switch writes through _SaveSuppressTouching. The typed tolerance goes through a DistanceEntry,
 * for which this class is the target: it parses, checks, writes and remembers the value. The unit
 * label is part of that state, since Parse reads it and Format restores it.
 */
import { sprintf } from 'sprintf-js';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { UserSwitch } from '../../../yarrowui/fields/UserSwitch';
import type { AsyncManager } from '../../core/AsyncManager';
import { formatDistance, isNegative, parseDistance } from '../../core/distances';
import { idBinding } from '../../core/ids';
import { l10n } from '../../core/l10n';
import type { InstanceId } from '../../core/messages';
import { UiTheme } from '../../core/UiTheme';
import { Utilities } from '../../core/Utilities';
import { JobManager } from '../../jobs/JobManager';
import { DistanceEntry, type DistanceTarget } from '../../kit/DistanceEntry';
import { addDistanceInput, addLabel } from '../../kit/formViews';
import type { RulesOwner } from './RuleDialog';

/**
 * Shared by both strips, so swapping them does not change the height.
 */
const STRIP_HEIGHT = 80;
const SWITCH_GAP = 32;

/** Takes the place of a remembered text that would be refused again. */
const ZERO_DISTANCE = '0:0';
/**
 * The order of the columns matters, as InitializeTouchingTolerance takes the row apart by
 * position.
 */
const SETTINGS_OF_JOB = 'SELECT SuppressTouching, TouchingTolerance FROM clash.Job WHERE QxInstanceId=:jobId';

/** Shows a job's touching settings and writes each change at once. While a set has a clearance they are read-only. */
export class TouchingControls implements DistanceTarget {
  readonly asyncManager: AsyncManager;
  readonly column = 'TouchingTolerance';
  readonly refusal = l10n.TEXT_ClashRuleInvalidTouchingTolerance;
  /** In storage units, and as it is shown. */
  private maximumTouchingTolerance?: { value: number; string: string };
  /** The text that the job has accepted last. Without a text, the tolerance has yet to be formatted. */
  private validTouchingTolerance: { value: string | null; units: string } = { value: '', units: '' };
  /** In storage units. */
  private m_tolerance = 0;

  /**
   * The fields from here on are set by the two methods that create the strips, not by the
   * constructor. _Show touches both strips, so both methods must have run before it.
   */
  private m_editableStrip: ContainerView;
  private m_readOnlyStrip: ContainerView;
  private m_switch: UserSwitch;
  private m_field: TextInputView;
  private m_unitLabel: TextView;
  private m_readOnlyTolerance: TextView;
  private m_entry: DistanceEntry;

  /** The owner creates both strips, once, before it has them filled. */
  constructor(private readonly m_owner: RulesOwner) {
    this.asyncManager = m_owner.asyncManager;
  }

  /** Reads the job and fills the strips. After a failure it leaves them as they are, and still fulfils. */
  InitializeTouchingTolerance(largestClearance: () => number): Promise<void> {
    // The steps run one after the other. The maximum is there before the field is filled, so
    // FindFault can already apply it to the first typed value.
    const fill = () =>
      Utilities.GetAppSettings(true)
        .Then(() => this.InitializeMaximumTouchingTolerance())
        .Then(() => Utilities.ExecuteQxSql(SETTINGS_OF_JOB, [idBinding('jobId', this.m_owner.selectedJobId)], 1))
        .Then((reply) => {
          const row = reply?.rows?.[0];
          // Without a row for the job, the strips stay as they are.
          if (!row) return;
          const [isSuppressing, tolerance] = row;
          return formatDistance(Number(tolerance)).Then((text) =>
            this._Show(Boolean(isSuppressing), Number(tolerance), text, largestClearance() > 0),
          );
        });
    return this.m_owner.asyncManager.Run(fill).Catch(() => {});
  }

  InitializeMaximumTouchingTolerance(): Promise<void> {
    const request = Utilities.RequestApplicationQuery('ClashDetection.Message.GetMaximumPossibleTouchingTolerance', {});
    return request.Then(({ maximumPossibleTouchingTolerance: value }) =>
      formatDistance(value).Then((text) => {
        // The number serves the comparison in FindFault and the text its message, so they are set
        // together.
        this.maximumTouchingTolerance = { value, string: `${text.value} ${text.unitLabel}` };
      }),
    );
  }

  _SaveTouchingTolerance(text: string, units: string): Promise<void> {
    // The label has to change first, because Parse takes the unit from it.
    this.m_unitLabel.SetText(units);
    return this.m_entry.Save(text);
  }

  _SaveSuppressTouching(isSuppressing: boolean): Promise<unknown> {
    const jobId = this.m_owner.selectedJobId;
    if (jobId == null) return Promise.Resolve();
    return this.m_owner.asyncManager
      .Run(() => JobManager.UpdateSuppressTouching(jobId, isSuppressing))
      .Catch(() => {
        Utilities.ShowError(l10n.TEXT_ErrorUpdatingJob);
        // The switch has already moved when the write fails, so it is set back: after a failed
        // change to on, it returns to off. If another job has been selected meanwhile, the switch
        // now shows that job's setting and is left alone.
        if (this._IsShowing(jobId)) this.m_switch.SetState(!isSuppressing);
      });
  }

  _CreateTouchingToleranceUI(): ContainerView {
    const { SmallMargin } = LayoutScheme.Current;
    const { strip, suppressLabel, toleranceLabel } = createStrip(SmallMargin);
    const toggle = new UserSwitch((isOn) => this._SaveSuppressTouching(isOn));
    // The field below the switch must not cover its label, which is the longer one in some languages.
    const widthOf = (label: TextView) => label.MeasureText(label.GetText(), label.GetTextSize());
    // The tolerance label's end, measured from the suppress label's end, plus a margin. With
    // widths of 180 and 120 and a margin of 8 the gap becomes 68. With widths of 100 and 120 the
    // result is -12, and SWITCH_GAP applies with 32.
    const leastGap = widthOf(toleranceLabel) - widthOf(suppressLabel) + SmallMargin;
    toggle.AlignLeftToRight(suppressLabel, Math.max(SWITCH_GAP, leastGap));
    toggle.AlignTopToTop(suppressLabel);
    setAccessibleName(toggle, l10n.TEXT_ClashRuleSuppressTouchingLabel);
    strip.AddView(toggle);
    this.m_switch = toggle;

    const name = l10n.TEXT_ClashRuleTouchingToleranceLabel;
    [this.m_field, this.m_unitLabel] = addDistanceInput(strip, name, toleranceLabel, toggle);
    this.m_field.Configure({ border: { color: UiTheme.inputBorderColor } });
    // The entry calls back into this object through DistanceTarget, so its view of the job, the
    // limit and the last accepted text comes from the methods further down.
    this.m_entry = new DistanceEntry(this.m_field, this);
    this.m_field.OnChange = () => this.m_entry.OnChange();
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
    // Hidden until _Show finds that a clearance exists.
    strip.Hide();
    return strip;
  }

  // The tolerance that is typed

  GetJobId(): InstanceId | null {
    return this.m_owner.selectedJobId ?? null;
  }

  Parse(text: string): Promise<{ value: number }> {
    // A typed 5 beside the label mm is parsed as "5 mm". An empty text is passed on without the
    // unit, so that it is not parsed as a bare unit.
    return parseDistance(text && `${text} ${this.m_unitLabel.GetText()}`);
  }

  /**
   * The maximum itself is accepted: with a maximum of 10, 10 passes and 10.5 is refused. Until the
   * maximum has been read, this finds no fault.
   */
  FindFault(tolerance: number): string | null {
    const maximum = this.maximumTouchingTolerance;
    const isTooLarge = maximum && tolerance > maximum.value;
    return isTooLarge ? sprintf(l10n.ALERT_ClashRuleInvalidTouchingTolerance, maximum.string) : null;
  }

  Write(jobId: InstanceId, tolerance: number): Promise<unknown> {
    return JobManager.UpdateTouchingTolerance(jobId, tolerance);
  }

  /**
   * Keeps the unit along with the text, because the same number means another distance under
   * another unit. A null text makes Format derive one from the stored number.
   */
  OnStored(tolerance: number, text: string | null): void {
    this.m_tolerance = tolerance;
    this.validTouchingTolerance = { value: text, units: this.m_unitLabel.GetText() };
  }

  Format(): Promise<string> {
    const { value, units } = this.validTouchingTolerance;
    // Brings back the unit of the last accepted text, which _SaveTouchingTolerance may have
    // replaced for a value that was then refused. The label may be gone by the time this runs.
    if (!this.m_unitLabel.Lifetime.IsEnded) this.m_unitLabel.SetText(units);
    // Compares with null, not for truth, because only null stands for a text that has yet to be
    // formatted.
    if (value !== null) return Promise.Resolve(isNegative(value) ? ZERO_DISTANCE : value);
    return formatDistance(this.m_tolerance).Then((text) => text.value);
  }

  private _Show(
    isSuppressing: boolean,
    tolerance: number,
    { value, unitLabel }: { value: string; unitLabel: string },
    isReadOnly: boolean,
  ): void {
    // The reads take time, and the views may have ended before the answer came.
    if (this.m_field.Lifetime.IsEnded) return;
    setShown(this.m_readOnlyStrip, isReadOnly);
    setShown(this.m_editableStrip, !isReadOnly);
    if (isReadOnly) {
      this.m_readOnlyTolerance.SetText(`${value} ${unitLabel}`);
      this.m_readOnlyTolerance.GetWidthFromPlatformTarget();
      // The switch and the entry are left untouched here, as the strip that holds them is hidden.
      return;
    }
    this.m_switch.SetState(isSuppressing);
    // The unit is in place before the entry starts, so a value typed from then on is parsed with
    // the right one.
    this.m_unitLabel.SetText(unitLabel);
    this.m_unitLabel.GetWidthFromPlatformTarget();
    this.m_entry.Start(tolerance, value);
  }

  /**
   * Guards a late answer: it may act on the switch only while the views live and the same job is
   * still selected.
   */
  private _IsShowing(jobId: InstanceId): boolean {
    return !this.m_field.Lifetime.IsEnded && this.m_owner.selectedJobId === jobId;
  }
}

/**
 * Builds what both strips have in common, one label below the other. The labels are returned so
 * that the caller can align its own controls to them.
 */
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
