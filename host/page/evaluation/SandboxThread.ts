import {
  type Evaluation,
  type EvaluationThread,
  LONGEST_STEP_SECONDS,
  NotStartedError,
  TooLongError,
} from '../../engine/evaluation/Evaluation';
import type { Sandbox } from './Sandbox';
import type { Answer, Question } from './worker';

const TICK_MS = 500;
/** A statement that takes too long usually notices that by itself, and deserves the time to say so. */
const EXTRA_TICKS = 1;
const MOST_TICKS_TO_START = 60_000 / TICK_MS;
/** The copy of the model takes much memory. */
const KEPT_FOR_MS = 120_000;

/** A worker of the sandbox, for what users have typed. Only one may be under way. */
export class SandboxThread implements EvaluationThread {
  hasEnded = false;
  readonly started: Promise<unknown>;
  readonly #port: MessagePort;
  /** Only ever rejects. */
  readonly #end: Promise<never>;
  #rejectEnd!: (reason: unknown) => void;
  #watch: ReturnType<typeof setInterval> | undefined;
  #idleTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    readonly sandbox: Sandbox,
    model: Promise<Blob>,
  ) {
    const { port1, port2 } = new MessageChannel();
    this.#port = port1;
    this.#end = new Promise((_, reject) => {
      this.#rejectEnd = reject;
    });
    this.#end.catch(() => {});
    const start = sandbox
      .start(model, port2, () => !this.hasEnded)
      .then(() => this.#ask(() => {}, MOST_TICKS_TO_START, new NotStartedError()))
      .catch((error) => {
        // The model's file may be gone, or too large for the memory.
        const isOwn = this.hasEnded || error instanceof NotStartedError;
        throw isOwn ? error : new NotStartedError(error.message, { cause: error });
      });
    start.catch((error) => this.end(error));
    this.started = Promise.race([start, this.#end]);
    this.started.then(
      () => this.#endWhenIdle(),
      () => {},
    );
  }

  async run(
    { name, tooLong, longestStepSeconds = LONGEST_STEP_SECONDS }: Evaluation<never, unknown, never>,
    data: unknown,
    report: (data: never) => void,
  ): Promise<unknown> {
    const mostSilentTicks = (longestStepSeconds * 1000) / TICK_MS + EXTRA_TICKS;
    const ask = async () => {
      await this.started;
      clearTimeout(this.#idleTimer);
      const question: Question = { evaluation: name, data };
      return this.#ask(() => this.#port.postMessage(question), mostSilentTicks, new TooLongError(tooLong), report);
    };
    try {
      return await Promise.race([ask(), this.#end]);
    } finally {
      this.#endWhenIdle();
    }
  }

  end(reason: unknown): void {
    if (this.hasEnded) return;
    this.hasEnded = true;
    clearInterval(this.#watch);
    this.#port.close();
    this.sandbox.end();
    this.#rejectEnd(reason);
  }

  #endWhenIdle(): void {
    this.#idleTimer = setTimeout(() => this.end(null), KEPT_FOR_MS);
  }

  /**
   * Sends something and resolves with the result. If the thread gives no sign of life for too long, it ends with the error
   * `tooLong`. Time is counted in ticks, because a device that was asleep would find all its time used up.
   */
  #ask(send: () => void, mostSilentTicks: number, tooLong: Error, report?: (data: never) => void): Promise<unknown> {
    if (this.hasEnded) return this.#end;
    let silentTicks = 0;
    this.#watch = setInterval(() => {
      if (++silentTicks > mostSilentTicks) this.end(tooLong);
    }, TICK_MS);
    const result = new Promise((resolve, reject) => {
      this.#port.onmessage = ({ data: answer }: MessageEvent<Answer>) => {
        silentTicks = 0;
        if (answer === 'step') return;
        if ('report' in answer) report?.(answer.report as never);
        else if ('error' in answer) reject(new Error(answer.error));
        else resolve(answer.result);
      };
      send();
    });
    return result.finally(() => clearInterval(this.#watch));
  }
}
