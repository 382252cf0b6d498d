import type { Clock } from '../../bridge/Clock';
import { WorkQueue } from '../../bridge/WorkQueue';
import type { Engine } from '../Engine';
import type { OpenModel } from '../model/OpenModel';
import type { Evaluation, EvaluationThread, EvaluationThreads } from './Evaluation';
import { evaluationTexts } from './strings';

interface Supervision<Report> {
  onReport?(report: Report): void;
  /** Ends the evaluation, which then rejects with the signal's reason. */
  signal?: AbortSignal;
}

const CLOSED = evaluationTexts.modelWasClosed;

/**
 * Runs on the open model what users have typed. In a page that happens on another thread, which can be ended. Where there
 * are no such threads, as in Node, it happens here.
 */
export class Evaluator {
  /** Set by a page. */
  threads: EvaluationThreads | null = null;
  #thread: EvaluationThread | null = null;
  readonly #queue = new WorkQueue();

  constructor(readonly host: { readonly engine: Engine; readonly clock: Clock }) {
    host.engine.onOpen(() => () => this.#thread?.end(new Error(CLOSED)));
  }

  /** Starts the thread now, because an evaluation is likely to follow. */
  startAhead(): void {
    if (this.threads && this.host.engine.model) this.#requireThread(this.threads);
  }

  async run<Data, Result, Report>(
    evaluation: Evaluation<Data, Result, Report>,
    data: Data,
    supervision: Supervision<Report> = {},
  ): Promise<Result> {
    const model = this.host.engine.requireModel();
    const check = () => {
      supervision.signal?.throwIfAborted();
      if (this.host.engine.model !== model) throw new Error(CLOSED);
    };
    check();
    const { threads } = this;
    if (!threads) return this.#runHere(model, evaluation, data, supervision, check);
    const result = this.#queue.run(() => {
      check();
      return this.#runOnThread(this.#requireThread(threads), evaluation, data, supervision);
    });
    // It may still be waiting for another evaluation.
    return supervision.signal ? Promise.race([result, abortOf(supervision.signal)]) : result;
  }

  async #runHere<Data, Result, Report>(
    model: OpenModel,
    evaluation: Evaluation<Data, Result, Report>,
    data: Data,
    { onReport = () => {} }: Supervision<Report>,
    check: () => void,
  ): Promise<Result> {
    const { clock } = this.host;
    const work = await clock.waitFor(evaluation.load());
    check();
    const pause = () => clock.nextTurn().then(check);
    return work(model, data, { report: onReport, step: () => {}, pause });
  }

  #requireThread(threads: EvaluationThreads): EvaluationThread {
    if (!this.#thread || this.#thread.hasEnded) this.#thread = threads.start();
    return this.#thread;
  }

  async #runOnThread<Data, Result, Report>(
    thread: EvaluationThread,
    evaluation: Evaluation<Data, Result, Report>,
    data: Data,
    { onReport = () => {}, signal }: Supervision<Report>,
  ): Promise<Result> {
    // Starting with a large model takes long, so the next evaluation uses the thread if this one is cancelled by then.
    await thread.started;
    signal?.throwIfAborted();
    const stop = () => thread.end(signal!.reason);
    signal?.addEventListener('abort', stop);
    try {
      return (await thread.run(evaluation, data, onReport)) as Result;
    } finally {
      signal?.removeEventListener('abort', stop);
      if (evaluation.runsScripts) thread.end(null);
    }
  }
}

/** Rejects with the signal's reason once it is aborted. */
function abortOf(signal: AbortSignal): Promise<never> {
  return new Promise((_, reject) => signal.addEventListener('abort', () => reject(signal.reason)));
}
