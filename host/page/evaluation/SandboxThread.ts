import {
  type Evaluation,
  type EvaluationThread,
  LONGEST_STEP_SECONDS,
  TooLongError,
} from '../../engine/evaluation/Evaluation';
import type { Answer, Question, Start } from './worker';

const TICK_MS = 500;
/** A statement that takes too long usually notices that by itself, and deserves the time to say so. */
const MOST_SILENT_TICKS = (LONGEST_STEP_SECONDS * 1000) / TICK_MS + 1;
const MOST_TICKS_TO_START = 60_000 / TICK_MS;
/** The copy of the model takes much memory. */
const KEPT_FOR_MS = 120_000;
const NOT_STARTED = 'The engine for searches and rules could not be started. Check the connection and try again.';

/**
 * A worker for what users have typed. It belongs to an embedded document that has an origin of its own and may load
 * nothing, so whatever runs there reaches neither the page nor the storage nor the network.
 */
export class SandboxThread implements EvaluationThread {
  hasEnded = false;
  readonly #frame = document.createElement('iframe');
  readonly #port: MessagePort;
  readonly #started: Promise<unknown>;
  /** Only ever rejects. */
  readonly #end: Promise<never>;
  #rejectEnd!: (reason: unknown) => void;
  #watch: ReturnType<typeof setInterval> | undefined;
  #idleTimer: ReturnType<typeof setTimeout> | undefined;

  /** @param model returns the packaged model's file */
  constructor(model: () => Promise<Blob>) {
    const { port1, port2 } = new MessageChannel();
    this.#port = port1;
    this.#end = new Promise((_, reject) => {
      this.#rejectEnd = reject;
    });
    this.#end.catch(() => {});
    this.#started = this.#start(model, port2);
    this.#started.catch((error) => this.end(error));
  }

  async run(
    { name, tooLong }: Evaluation<never, unknown, never>,
    data: unknown,
    report: (data: never) => void,
  ): Promise<unknown> {
    clearTimeout(this.#idleTimer);
    const ask = async () => {
      await this.#started;
      const question: Question = { evaluation: name, data };
      return this.#ask(() => this.#port.postMessage(question), MOST_SILENT_TICKS, tooLong, report);
    };
    try {
      return await Promise.race([ask(), this.#end]);
    } finally {
      this.#idleTimer = setTimeout(() => this.end(null), KEPT_FOR_MS);
    }
  }

  /** Removing the document ends its worker. */
  end(reason: unknown): void {
    if (this.hasEnded) return;
    this.hasEnded = true;
    clearInterval(this.#watch);
    this.#port.close();
    this.#frame.remove();
    this.#rejectEnd(reason);
  }

  async #start(model: () => Promise<Blob>, port: MessagePort): Promise<void> {
    const opened = new Promise((resolve) => {
      this.#frame.onload = resolve;
    });
    this.#frame.hidden = true;
    this.#frame.setAttribute('sandbox', 'allow-scripts');
    this.#frame.src = 'sandbox.html';
    document.body.append(this.#frame);
    const [{ default: script }, sqlite, file] = await Promise.all([
      import('./worker.ts?bundled').catch((cause) => {
        throw new Error(NOT_STARTED, { cause });
      }),
      loadSqlite(),
      model(),
      opened,
    ]);
    const start: Start = { sqlite, model: file };
    // The document's own origin has no name to send to.
    const send = () => this.#frame.contentWindow!.postMessage({ script, start }, '*', [port]);
    await this.#ask(send, MOST_TICKS_TO_START, NOT_STARTED);
  }

  /**
   * Sends something and resolves with the result. Ends the thread if it gives no sign of life for too long. Time is counted
   * in ticks, because a device that was asleep would find all its time used up.
   */
  #ask(send: () => void, mostSilentTicks: number, tooLong: string, report?: (data: never) => void): Promise<unknown> {
    let silentTicks = 0;
    this.#watch = setInterval(() => {
      if (++silentTicks > mostSilentTicks) this.end(new TooLongError(tooLong));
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

async function loadSqlite(): Promise<ArrayBuffer> {
  const { default: url } = await import('sql.js/dist/sql-wasm-browser.wasm?url&no-inline');
  const response = await fetch(url).catch(() => null);
  if (!response?.ok) throw new Error(NOT_STARTED);
  return response.arrayBuffer();
}
