import { themeFiles } from '../assets/themeFiles';

/** The files of the app's package and of the device, by path: texts, objects read from JSON, or scripts to run. */
export class Files {
  /** Runs the source of a script in the global scope. A page replaces this, because its policy forbids it. */
  runSource = (source: string): void => new Function(source)();
  /**
   * Reads a file that is stored, and not among these. Returns null for a path where none is stored; the promise rejects if
   * there is no such file.
   */
  readStored: (path: string) => Promise<string> | null = () => null;
  #entries = new Map<string, unknown>(Object.entries(themeFiles));
  /** For each file that is still being made, what waits for it. */
  #expected = new Map<string, (() => void)[]>();

  set(path: string, content: unknown): void {
    this.#entries.set(path, content);
    this.#stopWaiting(path);
  }

  delete(path: string): void {
    this.#entries.delete(path);
    this.#stopWaiting(path);
  }

  /** Announces a file that is still being made. Views that show it wait until it is set or deleted. */
  expect(path: string): void {
    if (!this.has(path) && !this.#expected.has(path)) this.#expected.set(path, []);
  }

  /** Calls back once an expected file has been set or deleted. Returns false if the file is not expected. */
  whenSettled(path: string, callback: () => void): boolean {
    return this.#expected.get(path)?.push(callback) !== undefined;
  }

  get(path: string): unknown {
    return this.#entries.get(path);
  }

  has(path: string): boolean {
    return this.#entries.has(path);
  }

  isDirectory(path: string): boolean {
    return this.list(path).length > 0;
  }

  /** The names directly below a directory. */
  list(path: string): string[] {
    const directory = path.endsWith('/') ? path : `${path}/`;
    const below = [...this.#entries.keys()].filter((entry) => entry.startsWith(directory));
    return [...new Set(below.map((entry) => entry.slice(directory.length).split('/')[0]))];
  }

  readJson(path: string): unknown {
    const content = this.#entries.get(path);
    return typeof content === 'string' ? JSON.parse(content) : (content ?? null);
  }

  runScript(path: string): void {
    const script = this.#entries.get(path);
    if (typeof script !== 'function') throw new Error(`There is no script "${path}"`);
    script();
  }

  #stopWaiting(path: string): void {
    const callbacks = this.#expected.get(path);
    this.#expected.delete(path);
    for (const callback of callbacks ?? []) callback();
  }
}
