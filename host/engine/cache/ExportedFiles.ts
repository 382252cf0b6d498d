import type { CacheHost } from './CacheHost';
import { exportDirOf } from './ModelCache';

/** Files of the open model that scripts read by path. They are removed when the model closes. */
export class ExportedFiles {
  readonly #paths = new Set<string>();

  constructor(readonly host: Pick<CacheHost, 'engine' | 'files'>) {
    host.engine.onOpen(() => () => {
      for (const path of this.#paths) host.files.delete(path);
      this.#paths.clear();
    });
  }

  /** Returns the file's path. The file of a promise follows, unless the promise is rejected. */
  put(name: string, content: unknown): string {
    const { engine, files } = this.host;
    const path = `${exportDirOf(engine.requireSrcPath())}/${name}`;
    this.#paths.add(path);
    if (content instanceof Promise) {
      files.expect(path);
      content.then(
        (result) => this.#paths.has(path) && files.set(path, result),
        () => files.delete(path),
      );
    } else files.set(path, content);
    return path;
  }
}
