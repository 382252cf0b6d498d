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

  /** Returns the file's path. */
  put(name: string, content: unknown): string {
    const path = `${exportDirOf(this.host.engine.requireSrcPath())}/${name}`;
    this.host.files.set(path, content);
    this.#paths.add(path);
    return path;
  }
}
