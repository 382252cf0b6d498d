import { sprintf } from 'sprintf-js';
import type { ElementIds } from '../model/ElementIds';
import { runCheck } from '../packaging/runPackaging';
import { hashContent } from './hashContent';
import type { ModelFile, ModelLibrary } from './ModelLibrary';
import { bytesOf, requireKnownFormat } from './packagedModels';
import { cacheTexts } from './strings';

/** Reads the packaged models on this device, and marks those that have turned bad since they were stored. */
export class StoredModels {
  /** `onMarked` is called when the mark of a file has changed. */
  constructor(
    private readonly library: ModelLibrary,
    private readonly onMarked: () => void,
  ) {}

  /** Returns the bytes of a sound model, or throws an error for the user to read. */
  async read(file: ModelFile): Promise<Uint8Array<ArrayBuffer>> {
    const stored = await this.library.contentOf(file.srcPath).catch(() => this.#refuse(file));
    const content = await bytesOf(stored).catch(() => this.#refuse(file));
    const contentHash = await hashContent(content);
    if (contentHash === file.contentHash && !file.isDamaged) return content;
    // A whole check takes too long for every opening. Older versions of the app stored files without one.
    requireKnownFormat(content);
    if ('damage' in (await runCheck(stored))) await this.#refuse(file);
    await this.#mark(file, { contentHash, isDamaged: false });
    return content;
  }

  /** Returns null if the file cannot be read, or has yet to be converted. */
  async elementIdsOf(file: ModelFile): Promise<ElementIds | null> {
    if (file.idSummary || !file.isReady || file.isDamaged) return file.idSummary ?? null;
    const result = await this.library
      .contentOf(file.srcPath)
      .then((content) => runCheck(content))
      .catch(() => null);
    if (!result || 'damage' in result) return null;
    const { elementIds: idSummary } = result;
    await this.library.change(file.srcPath, { idSummary }).catch(() => {});
    return idSummary;
  }

  async #refuse(file: ModelFile): Promise<never> {
    await this.#mark(file, { isDamaged: true });
    throw new Error(sprintf(cacheTexts.fileIsDamaged, file.name));
  }

  async #mark(file: ModelFile, marks: Pick<ModelFile, 'contentHash' | 'isDamaged'>): Promise<void> {
    // A full storage takes no marks. The next opening then finds out the same again.
    await this.library.change(file.srcPath, marks).catch(() => {});
    if (Boolean(file.isDamaged) !== marks.isDamaged) this.onMarked();
  }
}
