import { themeFiles } from '../assets/themeFiles';

/** The files of the app's package and of the device, by path: texts, objects read from JSON, or scripts to run. */
export class Files {
  #entries = new Map<string, unknown>(Object.entries(themeFiles));

  /** The file takes the result of a promise as its content. If the promise is rejected, the file disappears. */
  set(path: string, content: unknown): void {
    this.#entries.set(path, content);
    if (!(content instanceof Promise)) return;
    const isCurrent = () => this.#entries.get(path) === content;
    content.then(
      (result) => isCurrent() && this.#entries.set(path, result),
      () => isCurrent() && this.#entries.delete(path),
    );
  }

  delete(path: string): void {
    this.#entries.delete(path);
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
}
