import type { Collection } from '../../storage/Storage';
import type { CacheHost } from './CacheHost';
import type { ModelFile } from './ModelLibrary';

/**
 * Limits and clears the models that were downloaded from repositories. They can be fetched again, unlike the files that
 * the user imported, which are never removed here. What the user has made for a model is kept.
 */
export class DownloadCache {
  /** When each download was last fetched or opened, by its path. */
  readonly #uses: Collection<number>;
  #lastUse = 0;

  constructor(
    readonly host: Pick<CacheHost, 'engine' | 'models' | 'writeLog'>,
    private readonly limitInBytes: () => number,
  ) {
    const { engine, models } = host;
    this.#uses = models.library.storage.collection('downloadUses');
    models.downloaded.subscribe((srcPath) => void this.#noteUse(srcPath));
    engine.onOpen(() => void this.#noteUse(engine.requireSrcPath()));
  }

  /** Removes the least recently used downloads until the rest fits. The open one and the latest one always stay. */
  async trim(): Promise<void> {
    const uses = new Map(await this.#uses.entries());
    const usedAt = ({ srcPath }: ModelFile) => uses.get(srcPath) ?? 0;
    const files = (await this.#downloads()).sort((a, b) => usedAt(a) - usedAt(b));
    let size = files.reduce((sum, file) => sum + storedSizeOf(file), 0);
    for (const file of files.slice(0, -1)) {
      if (size <= this.limitInBytes()) return;
      if (file.srcPath === this.host.engine.source?.srcPath) continue;
      await this.#remove(file);
      size -= storedSizeOf(file);
    }
  }

  /** Closes the open model if it is a download. Returns how many models were removed. */
  async clear(): Promise<number> {
    const files = await this.#downloads();
    for (const file of files) await this.#remove(file);
    return files.length;
  }

  async #downloads(): Promise<ModelFile[]> {
    return (await this.host.models.library.stored()).filter(({ cacheItemId }) => cacheItemId !== undefined);
  }

  async #remove({ srcPath }: ModelFile): Promise<void> {
    await this.host.models.delete(srcPath);
    await this.#uses.delete(srcPath);
  }

  async #noteUse(srcPath: string): Promise<void> {
    // Two uses within one millisecond still have an order.
    const now = Math.max(Date.now(), this.#lastUse + 1);
    this.#lastUse = now;
    try {
      if ((await this.host.models.library.find(srcPath))?.cacheItemId === undefined) return;
      await this.#uses.put(srcPath, now);
      await this.trim();
    } catch (error) {
      this.host.writeLog({ level: 'warning', namespace: 'Host', message: `The cache could not be trimmed: ${error}` });
    }
  }
}

function storedSizeOf({ storedSize, fileSize }: ModelFile): number {
  return storedSize ?? fileSize;
}
