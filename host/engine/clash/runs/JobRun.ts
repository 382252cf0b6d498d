import { SLICE_MS } from '../../../bridge/Clock';
import { Priority } from '../../status/MessageLog';
import type { Clashes, ClashWorkspace } from '../Clashes';
import type { ClashHost } from '../ClashHost';
import type { ClashSet, ClashTest, Detection } from '../detection/Detection';
import { elementsOfSet } from '../elementsOfSet';
import { RuleRun } from '../rules/RuleRun';
import { ResultStatus, type Row, RunStatus } from '../store/schema';
import { type JudgedClash, saveRun } from './saveRun';

/** Milliseconds between progress messages. */
const PROGRESS_INTERVAL = 100;
/** Before this share is done, the remaining time cannot be estimated. */
const SHARE_FOR_ESTIMATE = 0.02;
const MOST_CLASHES = 100_000;
const CANCEL_STATE = 'ClashDetection.Progress.RequestCancel';

/** One run of a job. It works in slices, so that the app stays usable, and stops when the user cancels. */
export class JobRun {
  readonly #found: JudgedClash[] = [];
  readonly #rules: Row<'Rule'>[];
  #lastProgress = -Infinity;

  /** Create it within `clashes.use`, because it reads the store. */
  constructor(
    readonly host: ClashHost,
    readonly clashes: Clashes,
    readonly workspace: ClashWorkspace,
    readonly job: Row<'Job'>,
  ) {
    this.#rules = workspace.store.list('Rule', { JobId: job.QxInstanceId });
  }

  /** Resolves once the outcome is stored, whatever it is. Rejects if it cannot be stored. */
  async process(): Promise<{ statusCode: RunStatus; resultCount: number }> {
    const startedAt = new Date();
    this.#report('Collecting elements', 0);
    const status = await this.#detect().catch((error) => this.#fail(RunStatus.Error, error.message));
    // What a cancelled detection has found is kept, unless the user cancels that too.
    if (status === RunStatus.Aborted) this.host.stores.setState(CANCEL_STATE, false);
    this.#report('Saving results', 0);
    const run = { jobId: this.job.QxInstanceId, user: this.clashes.user, startedAt, status, clashes: this.#found };
    return this.clashes.use((workspace) => {
      if (workspace !== this.workspace) throw new Error('The model was closed.');
      return saveRun(workspace, run, (share) => {
        this.#reportIfDue('Saving results', share);
        return !this.#isCancelled;
      });
    });
  }

  get #isCancelled(): boolean {
    return Boolean(this.host.stores.abstractState[CANCEL_STATE]);
  }

  async #detect(): Promise<RunStatus> {
    const { model } = this.workspace;
    // Loaded on first use, because it brings the geometry libraries with it.
    const { Detection } = await this.host.clock.waitFor(import('../detection/Detection'));
    if (!(await this.#pause())) return RunStatus.Aborted;
    const rules = new RuleRun(model, this.#rules, (level, message) => {
      if (level === 'error') this.#tellUser(message);
      else this.host.writeLog({ level, namespace: 'ClashDetection', message });
    });
    let test: ClashTest;
    try {
      test = this.#describeTest(rules);
    } catch (error) {
      this.#tellUser((error as Error).message);
      return this.#fail(RunStatus.InvalidInput, 'Its sets are empty, or a statement of theirs is invalid.');
    }
    return this.#runInSlices(new Detection(model.geometry, test), rules);
  }

  /** Throws if a set's statement fails, or if the sets leave no pair to check. */
  #describeTest(rules: RuleRun): ClashTest {
    const { job } = this;
    const [setA, setB] = (['A', 'B'] as const).map((name) => ({
      elements: elementsOfSet(this.workspace.model, job[`ElementSet${name}_QxSql`]),
      selfCheck: job[`ElementSet${name}_SelfCheck`] ?? false,
      clearance: job[`ElementSet${name}_Clearance`] ?? 0,
    }));
    const filled = [setA, setB].filter(({ elements }) => elements.length > 0);
    if (filled.length < 2 && !filled[0]?.selfCheck) throw new Error('It needs two sets, or one with self-check.');
    const withoutIgnored = (set: typeof setA): ClashSet => ({
      ...set,
      elements: new Set(set.elements.filter((element) => !rules.ignores(element))),
    });
    return {
      setA: withoutIgnored(setA),
      setB: withoutIgnored(setB),
      touchingTolerance: job.TouchingTolerance ?? 0,
      suppressTouching: job.SuppressTouching ?? false,
      ignoresPair: (a, b) => rules.ignoresPair(a, b),
    };
  }

  async #runInSlices(detection: Detection, rules: RuleRun): Promise<RunStatus> {
    const start = performance.now();
    let sliceEnd = start + SLICE_MS;
    for (const _ of detection.steps()) {
      if (!this.#judge(detection, rules)) return RunStatus.TooManyClashes;
      const now = performance.now();
      if (now < sliceEnd) continue;
      const { share } = detection;
      const timeRemaining = share < SHARE_FOR_ESTIMATE ? undefined : Math.round(((now - start) * (1 - share)) / share);
      this.#reportIfDue('Detecting clashes', share, timeRemaining);
      if (!(await this.#pause())) return RunStatus.Aborted;
      sliceEnd = performance.now() + SLICE_MS;
    }
    return this.#judge(detection, rules) ? RunStatus.Success : RunStatus.TooManyClashes;
  }

  /** Passes the new clashes through the rules. Returns false if there are too many to keep. */
  #judge({ clashes, test }: Detection, rules: RuleRun): boolean {
    while (this.#found.length < clashes.length) {
      if (this.#found.length === MOST_CLASHES) return false;
      const clash = clashes[this.#found.length];
      this.#found.push({
        ...clash,
        status: rules.statusOf(clash.first, clash.second) ?? ResultStatus.Open,
        setLabels: [test.setA.elements.has(clash.first) ? 1 : 2, test.setB.elements.has(clash.second) ? 2 : 1],
      });
    }
    return true;
  }

  /** Lets other tasks run, and returns whether the run is still wanted. */
  async #pause(): Promise<boolean> {
    const { clock, engine } = this.host;
    await clock.nextTurn();
    return engine.model === this.workspace.model && !this.#isCancelled;
  }

  #reportIfDue(status: string, share: number, timeRemaining?: number): void {
    if (performance.now() - this.#lastProgress > PROGRESS_INTERVAL) this.#report(status, share, timeRemaining);
  }

  #report(status: string, share: number, timeRemaining?: number): void {
    this.#lastProgress = performance.now();
    const progress = {
      percentComplete: Math.floor(share * 100),
      issueCount: this.#found.length,
      timeRemaining,
      status,
    };
    this.host.bridge.send('ClashDetection.Progress.Message', progress);
  }

  /** For reasons that may quote what the user typed, which must not be logged. */
  #tellUser(reason: string): void {
    this.host.status.messages.addPlain(Priority.Error, `Clash job "${this.job.Name}": ${reason}`);
  }

  #fail(status: RunStatus, reason: string): RunStatus {
    const message = `A clash job could not be run: ${reason}`;
    this.host.writeLog({ level: 'warning', namespace: 'ClashDetection', message });
    return status;
  }
}
