/*
 * Shows the clearance of one element set and writes what the user enters. A `DistanceEntry` works
 * on the input and gets this object as its target, which supplies the parsing, writing and
 * formatting. `clearanceValue` is the state they share: `OnStored` puts the number there, `Format`
 * turns it into text and units, and `Parse` reads those units back. A clearance above 0 and the
 * suppression of touching elements are kept from being on together by `Load` and by plain entries.
 */
import { HorizontalAlignment } from '../../pyxclientfx/core/enums';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { TextInputView } from '../../pyxclientfx/text/TextInputView';
import type { TextView } from '../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import type { AsyncManager } from '../core/AsyncManager';
import { formatDistance, parseDistance } from '../core/distances';
import { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { JobManager } from '../jobs/JobManager';
import { DistanceEntry, type DistanceTarget } from '../kit/DistanceEntry';
import { addDistanceInput, widgetBorder } from '../kit/formViews';
import { lookOfSet } from './lookOfSet';
import { reportWrite } from './storedJob';

/**
 * Holds only until `Format` has delivered a unit label.
 */
const INITIAL_UNITS_WIDTH = 75;

export interface ClearanceValue {
  /** The set's clearance in storage units. */
  value: number;
  /**
   * The text of the input as of its last change, whether or not it is a valid distance.
   */
  textValue: string;
  /**
   * The label from the latest formatting. It is what a typed number is taken to be measured in.
   */
  textUnits: string;
}

type Owner = ContainerView & { readonly asyncManager: AsyncManager; readonly elementSet: ElementSet };

/** The input for a set's clearance, with its units. It writes each entry to the job that is shown when it is typed. */
export class ClearanceField implements DistanceTarget {
  readonly clearanceValue: ClearanceValue = { value: 0, textValue: '0', textUnits: '' };
  readonly asyncManager: AsyncManager;
  readonly column: string;
  readonly refusal = l10n.TEXT_InvalidClearance;
  private readonly m_input: TextInputView;
  private readonly m_units: TextView;
  private readonly m_entry: DistanceEntry;

  /** The input stands in the row of `label`, below `viewAbove`. */
  constructor(
    private readonly m_owner: Owner,
    label: View,
    viewAbove: View,
    readonly GetJobId: () => InstanceId | null,
  ) {
    // The owner's own manager, so that work of this field counts as work of the set for whoever
    // waits on it.
    this.asyncManager = m_owner.asyncManager;
    this.column = m_owner.elementSet === ElementSet.SetA ? 'ElementSetA.Clearance' : 'ElementSetB.Clearance';
    const name = `${lookOfSet(m_owner.elementSet).title}: ${l10n.TEXT_Clearance}`;
    [this.m_input, this.m_units] = addDistanceInput(m_owner, name, label, viewAbove);
    this.m_input.Configure({ border: widgetBorder() });
    this.m_units.Configure({ width: INITIAL_UNITS_WIDTH, text: { alignment: HorizontalAlignment.Right } });
    this.m_entry = new DistanceEntry(this.m_input, this);
    // The raw text is noted before the entry deals with the change.
    this.m_input.OnChange = () => {
      this.clearanceValue.textValue = this.m_input.GetText();
      return this.m_entry.OnChange();
    };
    // Gives the field its first number and units. The value 0 doesn't touch the suppression, so
    // constructing the field writes to no job. `GetJobId` is called here already and must be able
    // to answer, if only with null.
    this.Load(0);
  }

  /** Shows a stored clearance. One above 0 switches the job's suppression of touching elements off. */
  Load(value: number): Promise<void> {
    // Read now and not when the turn comes: by then another job may be shown, and the switch
    // belongs to the job that this value came from.
    const jobId = this.GetJobId();
    const turn = this.m_entry.Start(value);
    return this.asyncManager.RunInTurn(() => {
      // Not waited for, so the clearance is shown without regard to how this write ends. A value
      // of 0 leaves the switch as it is.
      if (jobId !== null && value > 0) reportWrite(JobManager.UpdateSuppressTouching(jobId, false));
      return this.m_entry.Show(turn);
    });
  }

  /** Shows a clearance that another tab has stored. */
  Follow(value: number): void {
    // An equal value is ignored, which spares a text that the user is typing. In contrast to
    // `Load`, nothing is written.
    if (value !== this.clearanceValue.value) this.m_entry.Show(this.m_entry.Start(value));
  }

  Parse(text: string): Promise<{ value: number }> {
    // A typed 25 with the label mm is parsed as "25 mm". Empty input is passed on empty, as units
    // alone would be no distance.
    return parseDistance(text && `${text} ${this.clearanceValue.textUnits}`, true);
  }

  /** One after the other, so that a refusal never leaves a clearance that the field doesn't show. */
  Write(jobId: InstanceId, value: number, isSuppressing = false): Promise<unknown> {
    const write = () => JobManager.UpdateJobSetClearance(jobId, this.m_owner.elementSet, value);
    // A clearance of 25 first switches the suppression off, and 0 with `isSuppressing` first
    // switches it on. A plain 0 writes the clearance alone. If the switch is refused, the
    // clearance is not written.
    const isSwitched = value > 0 || isSuppressing;
    return isSwitched ? JobManager.UpdateSuppressTouching(jobId, isSuppressing).Then(write) : write();
  }

  OnStored(value: number): void {
    this.clearanceValue.value = value;
  }

  /**
   * Formats the stored number, not the typed text, and updates the unit label on the way. If
   * formatting fails, the text is 0 with the units that were known before.
   */
  Format(): Promise<string> {
    const shown = this.clearanceValue;
    return formatDistance(shown.value, true)
      .Catch(() => ({ value: '0', unitLabel: shown.textUnits }))
      .Then(({ value, unitLabel }) => {
        shown.textUnits = unitLabel;
        // The reply may come after the view has gone. The units are remembered even then, but the
        // label is left alone.
        if (!this.m_units.Lifetime.IsEnded) {
          this.m_units.SetText(unitLabel);
          this.m_units.GetWidthFromPlatformTarget();
        }
        return value;
      });
  }
}
