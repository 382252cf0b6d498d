import { Promise } from '../../pyxclientfx/core/Promise';
import { explainAmbiguity } from '../../pyxclientfx/properties/inputs/explainAmbiguity';
import type { TextInputView } from '../../pyxclientfx/text/TextInputView';
import type { AsyncManager } from '../core/AsyncManager';
import { NEGATIVE_DISTANCE } from '../core/distances';
import { idBinding } from '../core/ids';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { Utilities } from '../core/Utilities';

/** After this pause, whoever replaces the text begins another entry. */
const SETTLED_MS = 300;
/** After this pause, the user hears that the text is refused. Until then, "50 c" can still become "50 cm". */
const PAUSE_MS = 1500;

/** What a job has, and what an entry can change. */
export interface JobDistance {
  distance: number;
  isSuppressing: boolean;
}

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
  FindFault(distance: number): string | null;
  Write(jobId: InstanceId, distance: number): Promise<unknown>;
  /** Writes back what an entry has changed. */
  Restore(jobId: InstanceId, former: JobDistance): Promise<unknown>;
  /** Called when the shown job has another distance. The text is null unless the user has typed it. */
  OnStored(distance: number, text: string | null): void;
  /** Resolves with the text for the distance of which `OnStored` was told last. */
  Format(): Promise<string>;
}

/** One change of the text. */
interface Change {
  readonly visit: Visit;
  /** Counts the changes of a visit. */
  readonly turn: number;
  readonly text: string;
  readonly jobId: InstanceId;
  readonly isNewEntry: boolean;
  readonly reading: Promise<Reading>;
}

/** A distance, or why the text is refused. */
type Reading = { distance: number } | { refusal: string; isAtOnce?: boolean };

interface Stored extends JobDistance {
  text: string | null;
}

/** What is typed while the field shows one job. */
class Visit {
  /** The text that the field had last, typed or shown. */
  text = '';
  changeCount = 0;
  isSettled = false;
  /** Whether the user has left the field or pressed Return since the last change. */
  isFinished = false;
  /** Waits for that to refuse the text. */
  refuse?: () => void;
  /** Whether the text was typed before the job was known, and has yet to be written. */
  isEarly = false;

  // What follows is known once the host has answered.
  isAccepted = true;
  stored: Stored;
  /** What the job had before the entry. Null until the entry has changed the job. */
  former: Stored | null = null;

  constructor(distance: number, text: string | null) {
    this.stored = { distance, text, isSuppressing: false };
  }
}

/**
 * Writes a distance to its job while the user types it. A refusal gives the job and the field what they had before the
 * entry. An entry ends when the user leaves the field or presses Return, and when they replace the text after a pause.
 */
export class DistanceEntry {
  private m_visit = new Visit(0, null);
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
      this._Finish();
      return false;
    };
    m_field.OnReturnKeyPress = () => this._Finish();
    m_field.Lifetime.Add(() => this._Finish());
  }

  /**
   * Call when the field is to show another job, or what its job has. Without a text, `Show` has to follow. What the user
   * has typed before the job was known stays, and is written to the job.
   */
  Start(distance: number, text: string | null = null): void {
    const { isEarly, text: typed } = this.m_visit;
    this._Finish();
    this.m_visit = new Visit(distance, text);
    this.m_target.OnStored(distance, text);
    if (isEarly && this.m_target.GetJobId() !== null) this.Save(typed);
    else if (text !== null) this._SetText(text);
  }

  /** Shows what the job has, unless the user has typed since this change. */
  Show(visit = this.m_visit, turn = 0): Promise<void> {
    return this.m_target.Format().Then((text) => {
      const isNewest = visit === this.m_visit && turn === visit.changeCount;
      if (!isNewest || this.m_field.Lifetime.IsEnded) return;
      this._SetText(text);
      // Who is about to type would otherwise do so in the middle of a text that has just arrived.
      if (turn === 0 && this.m_hasFocus) this.m_field.SetTextSelectionIndices(0, text.length);
    });
  }

  /** Hosts also report the text that scripts set. Writing that back would store the rounded value. */
  OnChange(): boolean {
    const text = this.m_field.GetText();
    if (text === this.m_visit.text) return false;
    this.Save(text);
    return true;
  }

  /** The writes take turns, because one that needs no parsing would overtake the others and then be overwritten. */
  Save(text: string): Promise<void> {
    const visit = this.m_visit;
    const jobId = this.m_target.GetJobId();
    const isTypedOn = text.startsWith(visit.text);
    const isNewEntry = visit.isFinished || (!isTypedOn && (visit.isSettled || !this.m_hasFocus));
    const turn = ++visit.changeCount;
    Object.assign(visit, { text, isSettled: false, isFinished: this.m_field.Lifetime.IsEnded, refuse: undefined });
    visit.isEarly = jobId === null;
    if (jobId === null) return Promise.Resolve();
    const change = { visit, turn, text, jobId, isNewEntry, reading: this._Parse(text) };
    this.m_field.Lifetime.Delay(SETTLED_MS, () => {
      if (turn === visit.changeCount) visit.isSettled = true;
    });
    return this.m_target.asyncManager.RunInTurn(() => this._Process(change));
  }

  private _Parse(text: string): Promise<Reading> {
    const ambiguity = explainAmbiguity(text);
    if (ambiguity) return Promise.Resolve<Reading>({ refusal: ambiguity });
    return this.m_target.Parse(text).Then(
      ({ value: distance }): Reading => {
        const fault = this.m_target.FindFault(distance);
        return fault ? { refusal: fault } : { distance };
      },
      (reason): Reading =>
        reason === NEGATIVE_DISTANCE
          ? { refusal: l10n.TEXT_NegativeClearance, isAtOnce: true }
          : { refusal: this.m_target.refusal },
    );
  }

  private _Process(change: Change): Promise<void> {
    const begin = change.isNewEntry ? this._EndEntry(change) : Promise.Resolve();
    change.visit.isAccepted = false;
    return begin
      .Then(() => change.reading)
      .Then((reading) =>
        'distance' in reading
          ? this._Write(change, reading.distance)
          : this._Refuse(change, reading.refusal, reading.isAtOnce),
      );
  }

  private _Write(change: Change, distance: number): Promise<void> {
    const { visit, jobId, text } = change;
    const remember = visit.former ? Promise.Resolve(visit.former) : this._Read(visit, jobId);
    return remember
      .Then((former) => {
        visit.former = former;
        return this.m_target.Write(jobId, distance);
      })
      .Then(
        () => {
          visit.isAccepted = true;
          this._NoteStored(visit, { distance, text, isSuppressing: false });
        },
        () => this._Refuse(change, l10n.TEXT_ErrorUpdatingJob, true),
      );
  }

  /** Each letter is an entry to the host. Once the user has typed on, its refusal means nothing to them. */
  private _Refuse(change: Change, message: string, isAtOnce = false): Promise<void> {
    const { visit, turn } = change;
    if (turn !== visit.changeCount) return Promise.Resolve();
    const refuse = () => {
      if (visit.refuse !== refuse) return;
      visit.refuse = undefined;
      if (visit === this.m_visit) Utilities.ShowError(message);
      this.m_target.asyncManager.RunInTurn(() => this._EndEntry(change).Then(() => this.Show(visit, turn)));
    };
    visit.refuse = refuse;
    if (isAtOnce || visit.isFinished) refuse();
    else this.m_field.Lifetime.Delay(PAUSE_MS, refuse);
    return Promise.Resolve();
  }

  /** Takes back what the first keys of a refused entry have written, but leaves what another tab has stored since. */
  private _EndEntry({ visit, jobId }: Change): Promise<void> {
    const { former, stored: written, isAccepted } = visit;
    visit.former = null;
    visit.isAccepted = true;
    if (isAccepted) return Promise.Resolve();
    return this._Read(visit, jobId)
      .Then((stored) => {
        const isOwn = former && [written.distance, former.distance].includes(stored.distance);
        if (!isOwn) return stored;
        return this.m_target.Restore(jobId, former).Then(
          () => former,
          () => stored,
        );
      })
      .Then(
        (stored) => this._NoteStored(visit, stored),
        () => {},
      );
  }

  private _Read(visit: Visit, jobId: InstanceId): Promise<Stored> {
    const statement = `SELECT ${this.m_target.column}, SuppressTouching FROM clash.Job WHERE QxInstanceId=:jobId`;
    return Utilities.ExecuteQxSql(statement, [idBinding('jobId', jobId)], 1).Then((reply) => {
      const row = reply?.rows?.[0];
      if (!row) return Promise.Reject<Stored>();
      const distance = Number(row[0]);
      const text = distance === visit.stored.distance ? visit.stored.text : null;
      return { distance, text, isSuppressing: Boolean(row[1]) };
    });
  }

  private _NoteStored(visit: Visit, stored: Stored): void {
    visit.stored = stored;
    if (visit === this.m_visit) this.m_target.OnStored(stored.distance, stored.text);
  }

  private _SetText(text: string): void {
    this.m_visit.text = text;
    this.m_field.SetText(text);
  }

  /** Returns whether that has opened an alert, which the same key press must not close. */
  private _Finish(): boolean {
    const { refuse } = this.m_visit;
    this.m_visit.isFinished = true;
    refuse?.();
    return refuse !== undefined;
  }
}
