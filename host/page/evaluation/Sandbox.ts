import { NotStartedError } from '../../engine/evaluation/Evaluation';
import { language } from '../../language/language';
import type { Start } from './worker';

const ADDRESS = 'sandbox.html';
/** A document that has loaded answers at once. */
const LONGEST_SILENCE_MS = 10_000;

type Task = 'load' | 'start' | 'end' | 'answer';

interface Parts {
  frame: HTMLIFrameElement;
  sqlite: ArrayBuffer;
}

/** An embedded document with an origin of its own, which may load nothing. It runs one worker at a time. */
export class Sandbox {
  #parts: Promise<Parts> | null = null;
  #frame: HTMLIFrameElement | null = null;

  /** Loads all that workers take. Afterwards they start without a connection. */
  async load(): Promise<void> {
    await this.#load();
  }

  /** Starts a worker, which answers over the port, unless it is no longer wanted by then. */
  async start(model: Promise<Blob>, port: MessagePort, isWanted: () => boolean): Promise<void> {
    const [{ frame, sqlite }, file] = await Promise.all([this.#loadAgainIfLost(), model]);
    const start: Start = { sqlite, model: file };
    if (isWanted()) tell(frame, 'start', start, [port]);
  }

  /** Ends the worker at once. */
  end(): void {
    if (this.#frame) tell(this.#frame, 'end');
  }

  /** The browser may have ended the document, for example because a script has used up its memory. */
  async #loadAgainIfLost(): Promise<Parts> {
    const parts = this.#load();
    const { frame } = await parts;
    if (await answers(frame)) return parts;
    frame.remove();
    if (this.#parts === parts) this.#parts = null;
    return this.#load();
  }

  #load(): Promise<Parts> {
    this.#parts ??= this.#open().catch((cause) => {
      this.#parts = null;
      throw new NotStartedError(undefined, { cause });
    });
    return this.#parts;
  }

  async #open(): Promise<Parts> {
    const { default: sqliteUrl } = await import('sql.js/dist/sql-wasm-browser.wasm?url&no-inline');
    const [{ default: script }, sqlite] = await Promise.all([import('./worker.ts?bundled'), fetchBytes(sqliteUrl)]);
    const frame = await openDocument();
    tell(frame, 'load', `self.appLanguage = ${JSON.stringify(language)};\n${script}`);
    this.#frame = frame;
    return { frame, sqlite };
  }
}

async function fetchBytes(url: string): Promise<ArrayBuffer> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url} could not be loaded`);
  return response.arrayBuffer();
}

async function openDocument(): Promise<HTMLIFrameElement> {
  // A frame doesn't report a failure.
  await fetchBytes(ADDRESS);
  const frame = document.createElement('iframe');
  frame.setAttribute('sandbox', 'allow-scripts');
  frame.src = ADDRESS;
  const holder = document.createElement('div');
  holder.hidden = true;
  // Closed, so that nobody takes the frame for a web page that the user sees.
  holder.attachShadow({ mode: 'closed' }).append(frame);
  const loaded = new Promise((resolve) => {
    frame.onload = resolve;
  });
  document.body.append(holder);
  await loaded;
  if (await answers(frame)) return frame;
  frame.remove();
  throw new Error(`${ADDRESS} may not be embedded`);
}

function tell(frame: HTMLIFrameElement, task: Task, content?: unknown, ports: MessagePort[] = []): void {
  // The document's origin has no name to send to.
  frame.contentWindow?.postMessage({ task, content }, '*', ports);
}

/** Whether the sandbox's document is in the frame, and runs. */
function answers(frame: HTMLIFrameElement): Promise<boolean> {
  const { port1, port2 } = new MessageChannel();
  return new Promise<boolean>((resolve) => {
    port1.onmessage = () => resolve(true);
    setTimeout(() => resolve(false), LONGEST_SILENCE_MS);
    tell(frame, 'answer', null, [port2]);
  }).finally(() => port1.close());
}
