import { sprintf } from 'sprintf-js';
import { definitionFiles } from '../../../assets/clashRules/definitionFiles';
import { NotStartedError, TooLongError } from '../../evaluation/Evaluation';
import { Priority } from '../../status/MessageLog';
import type { Clashes, ClashWorkspace } from '../Clashes';
import type { ClashHost } from '../ClashHost';
import { detectionEvaluation, setsEvaluation } from '../evaluations';
import { OutdatedError } from '../store/ClashStore';
import { LISTED_ROWS, type Row, RunStatus } from '../store/schema';
import { clashTexts } from '../strings';
import { type DetectionReport, MOST_CLASHES, soundClashes } from './DetectionReport';
import type { DetectionJob } from './detectClashes';
import { type FinishedRun, type JudgedClash, type SavedRun, saveRun } from './saveRun';

/** Milliseconds between progress messages. */
const PROGRESS_INTERVAL = 100;
/** Another tab that changes a clash needs no more. One that saves a run goes on for seconds. */
const QUICK_ATTEMPTS = 3;
const RETRY_INTERVAL = 1000;
const CANCEL_STATE = 'ClashDetection.Progress.RequestCancel';

/** About how many milliseconds it takes to save or remove one result. Where clashes are many, that is most of the work. */
const SAVING_TIME = 0.3;

/** One run of a job. The app stays usable meanwhile, and the user can cancel it at any moment. */
export class JobRun {
  readonly #found: JudgedClash[] = [];
  readonly #rules: Row<'Rule'>[];
  readonly #told = new Set<string>();
  readonly #start = performance.now();
  /** How many results the job has by now. */
  readonly #formerCount: number;
  #lastProgress = -Infinity;
  /** How much of the whole run is done, from 0 to 1. A step that has to begin again doesn't set it back. */
  #share = 0;

  /** Create it within `clashes.use`, because it reads the store. */
  constructor(
    readonly host: ClashHost,
    readonly clashes: Clashes,
    private readonly workspace: ClashWorkspace,
    readonly job: Row<'Job'>,
  ) {
    const { store } = workspace;
    this.#rules = store.list('Rule', { JobId: job.QxInstanceId });
    const reports = 'SELECT QxInstanceId FROM Report WHERE JobId = ?';
    const formerResults = `SELECT count(*) FROM Result WHERE ReportId IN (${reports}) AND ${LISTED_ROWS.Result}`;
    [this.#formerCount] = store.database.column<number>(formerResults, [job.QxInstanceId]);
  }

  /** Resolves once the outcome is stored, whatever it is. Rejects if it cannot be stored. */
  async process(): Promise<SavedRun> {
    const startedAt = new Date();
    this.#report(clashTexts.collectingElements);
    const status = await this.#detectUntilCancelled();
    // What a cancelled detection has found is kept, unless the user cancels that too.
    if (status === RunStatus.Aborted) this.host.stores.setState(CANCEL_STATE, false);
    this.#report(clashTexts.savingResults);
    return this.#save({
      jobId: this.job.QxInstanceId,
      user: this.clashes.user,
      startedAt,
      status,
      clashes: this.#found,
    });
  }

  /** A search may have taken minutes, so it is not lost because another tab saves too. Each attempt goes on from the last. */
  async #save(run: FinishedRun): Promise<SavedRun> {
    const detected = this.#share;
    for (let attempt = 1; ; attempt++) {
      try {
        return await this.clashes.use((workspace) => {
          if (workspace !== this.workspace) throw new Error(clashTexts.modelWasClosed);
          return saveRun(workspace, run, (share) => {
            this.#reportIfDue(clashTexts.savingResults, detected + share * (1 - detected));
            return !this.#isCancelled;
          });
        });
      } catch (error) {
        if (!(error instanceof OutdatedError)) throw error;
      }
      if (attempt >= QUICK_ATTEMPTS) await new Promise<void>((go) => this.host.clock.schedule(RETRY_INTERVAL, go));
      if (this.#isCancelled) return { statusCode: RunStatus.Aborted, resultCount: 0 };
    }
  }

  get #isCancelled(): boolean {
    return Boolean(this.host.stores.abstractState[CANCEL_STATE]);
  }

  async #detectUntilCancelled(): Promise<RunStatus> {
    const { stores, engine } = this.host;
    const cancellation = new AbortController();
    const cancelIfAsked = () => this.#isCancelled && cancellation.abort();
    const unsubscribe = stores.onStateChange(cancelIfAsked);
    cancelIfAsked();
    try {
      return await this.#detect(cancellation.signal);
    } catch (error) {
      if (cancellation.signal.aborted || engine.model !== this.workspace.model) return RunStatus.Aborted;
      const { message } = error as Error;
      if (error instanceof TooLongError || error instanceof NotStartedError) this.#tellUser(message);
      return this.#fail(RunStatus.Error, message);
    } finally {
      unsubscribe();
    }
  }

  async #detect(signal: AbortSignal): Promise<RunStatus> {
    let job: DetectionJob;
    try {
      job = await this.#describeJob(signal);
    } catch (error) {
      signal.throwIfAborted();
      if (error instanceof NotStartedError) throw error;
      this.#tellUser((error as Error).message);
      return this.#fail(RunStatus.InvalidInput, clashTexts.setsAreInvalid);
    }
    return this.#detectWithRules(job, signal);
  }

  /** Like a rule that fails, one that takes too long is left out. */
  async #detectWithRules(job: DetectionJob, signal: AbortSignal): Promise<RunStatus> {
    let rule: DetectionJob['rules'][number] | undefined;
    const onReport = (report: DetectionReport) => {
      if ('rule' in report) rule = job.rules[report.rule];
      if ('clashes' in report) rule = undefined;
      this.#follow(report);
    };
    try {
      return await this.host.evaluator.run(detectionEvaluation, job, { signal, onReport });
    } catch (error) {
      if (!(error instanceof TooLongError) || !rule) throw error;
      this.#tellUser(sprintf(clashTexts.ruleWasLeftOut, rule.summary));
      return this.#detectWithRules({ ...job, rules: job.rules.filter((other) => other !== rule) }, signal);
    }
  }

  /** Rejects if a set's statement fails, or if the sets leave no pair to check. */
  async #describeJob(signal: AbortSignal): Promise<DetectionJob> {
    const { job } = this;
    const statements = [job.ElementSetA_QxSql, job.ElementSetB_QxSql];
    const elements = await this.host.evaluator.run(setsEvaluation, statements, { signal });
    const [setA, setB] = (['A', 'B'] as const).map((name, i) => ({
      elements: elements[i],
      selfCheck: job[`ElementSet${name}_SelfCheck`] ?? false,
      clearance: job[`ElementSet${name}_Clearance`] ?? 0,
    }));
    const filled = [setA, setB].filter((set) => set.elements.length > 0);
    if (filled.length < 2 && !filled[0]?.selfCheck) throw new Error(clashTexts.needsTwoSets);
    return {
      setA,
      setB,
      touchingTolerance: job.TouchingTolerance ?? 0,
      suppressTouching: job.SuppressTouching ?? false,
      rules: this.#rules,
      definitionFiles,
    };
  }

  #follow(report: DetectionReport): void {
    if ('log' in report) {
      const [level, message] = report.log;
      if (level === 'error') this.#tellUser(message);
      else this.host.writeLog({ level, namespace: 'ClashDetection', message });
    } else if ('clashes' in report) {
      const clashes = soundClashes(report.clashes, this.workspace.model.elementCount);
      for (const clash of clashes.slice(0, MOST_CLASHES - this.#found.length)) this.#found.push(clash);
      this.#followDetection(report.share, report.timeRemaining);
    }
  }

  /** The rest of the detection will find as much in the same time. All that must be saved, or former results removed. */
  #followDetection(share: number, timeRemaining?: number): void {
    const expectedCount = share && this.#found.length / share;
    const savingTime = Math.max(expectedCount, this.#formerCount) * SAVING_TIME;
    const time = performance.now() - this.#start;
    const timeLeft = timeRemaining === undefined ? undefined : timeRemaining + savingTime;
    this.#reportIfDue(clashTexts.detectingClashes, (share * time) / (time + share * savingTime), timeLeft);
  }

  #reportIfDue(status: string, share: number, timeRemaining?: number): void {
    this.#share = Math.max(this.#share, share);
    if (performance.now() - this.#lastProgress > PROGRESS_INTERVAL) this.#report(status, timeRemaining);
  }

  #report(status: string, timeRemaining?: number): void {
    this.#lastProgress = performance.now();
    const progress = {
      percentComplete: Math.floor(this.#share * 100),
      issueCount: this.#found.length,
      timeRemaining,
      status,
    };
    this.host.bridge.send('ClashDetection.Progress.Message', progress);
  }

  /** For reasons that may quote what the user typed, which must not be logged. */
  #tellUser(reason: string): void {
    if (this.#told.has(reason)) return;
    this.#told.add(reason);
    this.host.status.messages.addPlain(Priority.Error, sprintf(clashTexts.jobMessage, this.job.Name, reason));
  }

  #fail(status: RunStatus, reason: string): RunStatus {
    const message = `A clash job could not be run: ${reason}`;
    this.host.writeLog({ level: 'warning', namespace: 'ClashDetection', message });
    return status;
  }
}
