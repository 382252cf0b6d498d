import type { Start } from './worker';

export const NOT_STARTED =
  'The engine for searches and rules could not be started. Check the connection and try again.';

const ADDRESS = 'sandbox.html';

interface Parts {
  document: Window;
  sqlite: ArrayBuffer;
}

/** An embedded document with an origin of its own, which may load nothing. It runs one worker at a time. */
export class Sandbox {
  #parts: Promise<Parts> | null = null;
  #document: Window | null = null;

  /** Loads all that workers take. Afterwards they start without a connection. */
  async load(): Promise<void> {
    await this.#load();
  }

  /** Starts a worker, which answers over the port, unless it is no longer wanted by then. */
  async start(model: Promise<Blob>, port: MessagePort, isWanted: () => boolean): Promise<void> {
    const [{ document, sqlite }, file] = await Promise.all([this.#load(), model]);
    const start: Start = { sqlite, model: file };
    // The document's origin has no name to send to.
    if (isWanted()) document.postMessage({ start }, '*', [port]);
  }

  /** Ends the worker at once. */
  end(): void {
    this.#document?.postMessage({}, '*');
  }

  #load(): Promise<Parts> {
    this.#parts ??= this.#open().catch((cause) => {
      this.#parts = null;
      throw new Error(NOT_STARTED, { cause });
    });
    return this.#parts;
  }

  async #open(): Promise<Parts> {
    const { default: sqliteUrl } = await import('sql.js/dist/sql-wasm-browser.wasm?url&no-inline');
    const [{ default: script }, sqlite] = await Promise.all([import('./worker.ts?bundled'), fetchBytes(sqliteUrl)]);
    this.#document = await openDocument();
    this.#document.postMessage({ script }, '*');
    return { document: this.#document, sqlite };
  }
}

async function fetchBytes(url: string): Promise<ArrayBuffer> {
  const response = await fetch(url);
  if (!response.ok) throw new Error(`${url} could not be loaded`);
  return response.arrayBuffer();
}

async function openDocument(): Promise<Window> {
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
  return frame.contentWindow!;
}
