import { Promise } from '../../pyxclientfx/core/Promise';
import { explainAmbiguity } from '../../pyxclientfx/properties/inputs/explainAmbiguity';
import type { TextInputView } from '../../pyxclientfx/text/TextInputView';
import type { AsyncManager } from '../core/AsyncManager';
import { NEGATIVE_DISTANCE } from '../core/distances';
import { idBinding } from '../core/ids';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { Utilities } from '../core/Utilities';

/** This pause ends an entry that is refused. Until then, "50 c" can still become "50 cm". */
const PAUSE_MS = 1500;
/** After this pause, whoever replaces the text begins another entry. */
const SETTLED_MS = 300;
/** Hosts may round a distance that they have stored. */
const ROUNDING = 1e-9;

/** The distance of a job that a field shows. */
export interface DistanceTarget {
  readonly asyncManager: AsyncManager;
  /** The column of the job. */
  readonly column: string;
  /** What the user hears of a text that is no distance. */
  readonly refusal: string;
  GetJobId(): InstanceId | null;
  Parse(text: string): Promise<{ value: number }>;
  /** Returns what to say about a distance that the job can't have, or null. */
  FindFault?(distance: number): string | null;
  /** The flag tells whether the job suppresses touching elements again, which an entry can have switched off. */
  Write(jobId: InstanceId, distance: number, isSuppressing?: boolean): Promise<unknown>;
  /** Called when the shown job has another distance. The text is null unless the user has typed it. */
  OnStored(distance: number, text: string | null): void;
  /** Resolves with the text for the distance of which `OnStored` was told last. */
  Format(): Promise<string>;
}

/** What the user types until they leave the field, press Return, or replace the text after a pause. */
interface Entry {
  readonly jobId: InstanceId;
  /** The number of its last change. */
  turn: number;
  /** What the job had before the entry wrote to it. */
  former?: { distance: number; isSuppressing: boolean };
  /** What the entry has written last. */
  written?: { distance: number; text: string };
  /** Why its text is refused, once the host has read it. */
  refusal?: Refusal;
}

interface Refusal {
  message: string;
  /** Whether the user can't mend the text by typing on. */
  isFinal?: boolean;
}

/**
 * Writes a distance to its job while the user types it. When an entry ends with a text that is refused, the job and the
 * field get back what they had before.
 */
export class DistanceEntry {
  /** The last entry that was finished and accepted, or what the job had when it was loaded. */
  private m_accepted: { distance: number; text: string | null } = { distance: 0, text: null };
  private m_entry: Entry | null = null;
  /** The text that the field had last, typed or shown. */
  private m_text = '';
  /** Counts what the user changes. */
  private m_turn = 0;
  private m_isSettled = false;
  /** Whether the text was typed before the job was known, and has yet to be written. */
  private m_isEarly = false;
  private m_hasFocus = false;

  /** Takes the field's hooks, except `OnChange`, which has to call the method of this name. */
  constructor(
    private readonly m_field: TextInputView,
    private readonly m_target: DistanceTarget,
  ) {
    m_field.OnFocus = () => {
      this.m_hasFocus = true;
      return false;
    };
    m_field.OnBlur = () => {
      this.m_hasFocus = false;
      this._End();
      return false;
    };
    m_field.OnReturnKeyPress = () => {
      // The same key press must not close the alert.
      const opensAlert = this.m_entry?.refusal !== undefined;
      this._End();
      return opensAlert;
    };
    m_field.Lifetime.Add(() => this._End());
  }

  /**
   * Call when the field is to show another job, or what its job has. Without a text, pass the result to `Show`. What the
   * user has typed before the job was known stays, and is written to the job.
   */
  Start(distance: number, text: string | null = null): number {
    const turn = this.m_turn;
    this._End();
    this.m_accepted = { distance, text };
    this.m_target.OnStored(distance, text);
    if (this.m_isEarly && this.m_target.GetJobId() !== null) this.Save(this.m_text);
    else if (text !== null) this._SetText(text);
    return turn;
  }

  /** Shows what the job has, unless the user has typed since the given turn. */
  Show(turn: number): Promise<void> {
    return this.m_target.Format().Then((text) => {
      if (turn !== this.m_turn || this.m_field.Lifetime.IsEnded) return;
      this._SetText(text);
      // Who is about to type would otherwise do so in the middle of a text that has just arrived.
      if (this.m_hasFocus) this.m_field.SetTextSelectionIndices(0, text.length);
    });
  }

  /** Hosts also report the text that scripts set. Writing that back would store the rounded value. */
  OnChange(): boolean {
    const text = this.m_field.GetText();
    if (text === this.m_text) return false;
    this.Save(text);
    return true;
  }

  /** The writes take turns, because one that needs no parsing would overtake the others and then be overwritten. */
  Save(text: string): Promise<void> {
    if (!text.startsWith(this.m_text) && (this.m_isSettled || !this.m_hasFocus)) this._End();
    const turn = ++this.m_turn;
    this.m_text = text;
    this.m_isSettled = false;
    this.m_field.Lifetime.Delay(SETTLED_MS, () => {
      this.m_isSettled ||= turn === this.m_turn;
    });
    const jobId = this.m_target.GetJobId();
    this.m_isEarly = jobId === null;
    if (jobId === null) return Promise.Resolve();
    const entry = Object.assign(this.m_entry ?? { jobId }, { turn });
    this.m_entry = entry;
    const reading = this._Read(text);
    const done = this.m_target.asyncManager.RunInTurn(() =>
      reading
        .Then((result) => (typeof result === 'number' ? this._Write(entry, result, text) : result))
        .Then((refusal) => this._Judge(entry, turn, refusal)),
    );
    if (this.m_field.Lifetime.IsEnded) this._End();
    return done;
  }

  /** Resolves with the distance, or with why the text is refused. */
  private _Read(text: string): Promise<number | Refusal> {
    const ambiguity = explainAmbiguity(text);
    if (ambiguity) return Promise.Resolve<number | Refusal>({ message: ambiguity });
    return this.m_target.Parse(text).Then(
      ({ value }): number | Refusal => {
        const message = this.m_target.FindFault?.(value);
        return message ? { message } : value;
      },
      (reason): Refusal =>
        reason === NEGATIVE_DISTANCE
          ? { message: l10n.TEXT_NegativeClearance, isFinal: true }
          : { message: this.m_target.refusal },
    );
  }

  private _Write(entry: Entry, distance: number, text: string): Promise<Refusal | undefined> {
    const { jobId } = entry;
    return (entry.former ? Promise.Resolve(entry.former) : this._ReadJob(jobId))
      .Then((former) => {
        entry.former = former;
        return this.m_target.Write(jobId, distance);
      })
      .Then(
        () => {
          entry.written = { distance, text };
          this._NoteStored(jobId, distance, text);
          return undefined;
        },
        () => ({ message: l10n.TEXT_ErrorUpdatingJob, isFinal: true }),
      );
  }

  /** Each letter is a text to the host. Once the user has typed on, its refusal means nothing to them. */
  private _Judge(entry: Entry, turn: number, refusal?: Refusal): void {
    entry.refusal = refusal;
    const end = () => {
      if (turn === this.m_turn) this._End();
    };
    if (refusal?.isFinal) end();
    else if (refusal) this.m_field.Lifetime.Delay(PAUSE_MS, end);
  }

  /** What the user types from now on is another entry. */
  private _End(): void {
    const entry = this.m_entry;
    this.m_entry = null;
    if (entry) this.m_target.asyncManager.RunInTurn(() => this._Finish(entry));
  }

  /** Runs after the writes of the entry. */
  private _Finish(entry: Entry): Promise<void> {
    const { jobId, turn, written, refusal } = entry;
    if (!refusal) {
      if (written && jobId === this.m_target.GetJobId()) this.m_accepted = written;
      return Promise.Resolve();
    }
    if (turn === this.m_turn) Utilities.ShowError(refusal.message);
    return this._TakeBack(entry)
      .Then(
        (distance) => {
          const { m_accepted: accepted } = this;
          this._NoteStored(jobId, distance, distance === accepted.distance ? accepted.text : null);
        },
        () => {},
      )
      .Then(() => this.Show(turn));
  }

  /** Leaves what another tab has stored since. Resolves with what the job has then. */
  private _TakeBack({ jobId, former, written }: Entry): Promise<number> {
    return this._ReadJob(jobId).Then(({ distance }) => {
      const isOwn = former && Math.abs(distance - (written ?? former).distance) < ROUNDING;
      if (!isOwn) return distance;
      return this.m_target.Write(jobId, former.distance, former.isSuppressing).Then(
        () => former.distance,
        () => distance,
      );
    });
  }

  private _ReadJob(jobId: InstanceId): Promise<Required<Entry>['former']> {
    const statement = `SELECT ${this.m_target.column}, SuppressTouching FROM clash.Job WHERE QxInstanceId=:jobId`;
    return Utilities.ExecuteQxSql(statement, [idBinding('jobId', jobId)], 1).Then((reply) => {
      const row = reply?.rows?.[0];
      return row ? { distance: Number(row[0]), isSuppressing: Boolean(row[1]) } : Promise.Reject();
    });
  }

  private _NoteStored(jobId: InstanceId, distance: number, text: string | null): void {
    if (jobId === this.m_target.GetJobId()) this.m_target.OnStored(distance, text);
  }

  private _SetText(text: string): void {
    this.m_text = text;
    this.m_field.SetText(text);
  }
}
