import { HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { Promise } from '../../pyxclientfx/core/Promise';
import type { TextInputView } from '../../pyxclientfx/text/TextInputView';
import type { TextView } from '../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import type { AsyncManager } from '../core/AsyncManager';
import { formatDistance, NEGATIVE_DISTANCE, parseDistance } from '../core/distances';
import type { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { Utilities } from '../core/Utilities';
import { JobManager } from '../jobs/JobManager';
import { EntryEnd, explainUnfinished } from '../kit/EntryEnd';
import { addDistanceInput, widgetBorder } from '../kit/formViews';
import { lookOfSet } from './lookOfSet';
import { reportWrite } from './storedJob';

const INITIAL_UNITS_WIDTH = 75;

export interface ClearanceValue {
  /** The set's clearance in storage units. */
  value: number;
  textValue: string;
  textUnits: string;
}

type Owner = ContainerView & { readonly asyncManager: AsyncManager; readonly elementSet: ElementSet };

/** The input for a set's clearance, with its units. It writes each entry to the job that is shown when it is typed. */
export class ClearanceField {
  readonly clearanceValue: ClearanceValue = { value: 0, textValue: '0', textUnits: '' };
  private readonly m_input: TextInputView;
  private readonly m_units: TextView;
  private readonly m_entryEnd: EntryEnd;
  /** What the set had before the user began to type. */
  private m_formerValue = 0;

  /** Counts entries and loads. Only the newest may change the text. */
  private m_stepCount = 0;

  /** The input stands in the row of `label`, below `viewAbove`. */
  constructor(
    private readonly m_owner: Owner,
    label: View,
    viewAbove: View,
    private readonly m_getJobId: () => InstanceId | null,
  ) {
    const name = `${lookOfSet(m_owner.elementSet).title}: ${l10n.TEXT_Clearance}`;
    [this.m_input, this.m_units] = addDistanceInput(m_owner, name, label, viewAbove);
    this.m_input.Configure({ border: widgetBorder() });
    this.m_units.Configure({ width: INITIAL_UNITS_WIDTH, text: { alignment: HorizontalAlignment.Right } });
    this.m_entryEnd = new EntryEnd(this.m_input);
    this.m_input.OnFocus = () => {
      this.m_formerValue = this.clearanceValue.value;
      return false;
    };
    this.Load(0).Then(() => {
      this.m_input.OnChange = () => this._OnChange();
    });
  }

  /** Shows a stored clearance. One above 0 switches the job's suppression of touching elements off. */
  Load(value: number): Promise<void> {
    const jobId = this.m_getJobId();
    this.clearanceValue.value = value;
    this.m_formerValue = value;
    return this._TakeTurn((step) => {
      // An entry that was still under way has set its own value meanwhile.
      this.clearanceValue.value = value;
      if (jobId !== null && value > 0) reportWrite(JobManager.UpdateSuppressTouching(jobId, false));
      return this._ShowValue(step);
    });
  }

  /** Hosts also report the text that scripts set. Writing that back would store the rounded value. */
  private _OnChange(): boolean {
    const text = this.m_input.GetText();
    if (text === this.clearanceValue.textValue) return false;
    this.clearanceValue.textValue = text;
    const jobId = this.m_getJobId();
    const explanation = explainUnfinished(text, l10n.TEXT_InvalidClearance);
    if (explanation) {
      const step = ++this.m_stepCount;
      this.m_entryEnd.Await(() => step === this.m_stepCount && this._RestoreFormer(jobId, explanation));
      return true;
    }
    const entry = text && `${text} ${this.clearanceValue.textUnits}`;
    this._TakeTurn((step) =>
      parseDistance(entry, true)
        .Then(
          (parsed) => this._Write(jobId, parsed.value),
          (reason) => this._Refuse(reason, step),
        )
        .Then((isStored) => (isStored ? undefined : this._ShowValue(step))),
    );
    return true;
  }

  /** Each letter is written, so the set has the number with which the entry began. */
  private _RestoreFormer(jobId: InstanceId | null, explanation: string): void {
    Utilities.ShowError(explanation);
    this._TakeTurn((step) => this._Write(jobId, this.m_formerValue).Then(() => this._ShowValue(step)));
  }

  private _Write(jobId: InstanceId | null, value: number): Promise<boolean> {
    if (jobId === null) return reportWrite(Promise.Reject());
    // One after the other, so that a refusal never leaves a clearance that the field doesn't show.
    const preparation = value > 0 ? JobManager.UpdateSuppressTouching(jobId, false) : Promise.Resolve();
    const write = preparation
      .Then(() => JobManager.UpdateJobSetClearance(jobId, this.m_owner.elementSet, value))
      .Then(() => {
        this.clearanceValue.value = value;
      });
    return reportWrite(write);
  }

  /** Each letter is an entry, and the user has typed on meanwhile: only the newest is worth an alert. */
  private _Refuse(reason: unknown, step: number): Promise<boolean> {
    if (step !== this.m_stepCount) return Promise.Resolve(false);
    const message = reason === NEGATIVE_DISTANCE ? l10n.TEXT_NegativeClearance : l10n.TEXT_InvalidClearance;
    return Utilities.ShowError(message).Then(() => false);
  }

  /** Entries take turns, because one that needs no parsing would overtake the others and then be overwritten. */
  private _TakeTurn(run: (step: number) => Promise<void>): Promise<void> {
    const step = ++this.m_stepCount;
    return this.m_owner.asyncManager.RunInTurn(() => run(step));
  }

  private _ShowValue(step: number): Promise<void> {
    const shown = this.clearanceValue;
    return formatDistance(shown.value, true)
      .Catch(() => ({ value: '0', unitLabel: shown.textUnits }))
      .Then(({ value, unitLabel }) => {
        if (this.m_input.Lifetime.IsEnded) return;
        shown.textUnits = unitLabel;
        this.m_units.SetText(unitLabel);
        this.m_units.GetWidthFromPlatformTarget();
        if (step !== this.m_stepCount) return;
        shown.textValue = value;
        this.m_input.SetText(value);
      });
  }
}
