import { createGuid } from '../../engine/model/ids';
import type { Files } from '../../platform/Files';
import type { Change } from '../../storage/RecordStore';
import type { Collection, Storage } from '../../storage/Storage';
import { pictureTexts } from './strings';

const FOLDER = '/pictures';

/**
 * The pictures that are attached to issues and clashes, as data URLs. A picture is temporary until a saved record keeps
 * it; from then on it survives a reload.
 */
export class Attachments {
  readonly #kept: Collection<string>;
  readonly #temporary = new Set<string>();

  constructor(
    storage: Storage,
    readonly files: Files,
  ) {
    this.#kept = storage.collection('attachments');
  }

  /** Adds a temporary picture to the host's files, and returns its path. */
  add(name: string, url: string): string {
    const path = `${FOLDER}/${createGuid()}/${name.replace(/[/\\]/g, '_')}`;
    this.files.set(path, url);
    this.#temporary.add(path);
    return path;
  }

  /** Stores all the pictures or none. Call it before writing the record that names them. */
  async keep(paths: readonly string[]): Promise<void> {
    const changes = paths.map((path) => {
      const url = this.files.get(path);
      if (!path.startsWith(`${FOLDER}/`) || typeof url !== 'string') throw new Error(pictureTexts.attachmentIsMissing);
      return this.#kept.replacement(path, url);
    });
    if (changes.length > 0) await this.#kept.storage.write(...changes);
    for (const path of paths) this.#temporary.delete(path);
  }

  /** Puts stored pictures among the host's files, where views find them. */
  async load(paths: readonly string[]): Promise<void> {
    for (const path of paths) {
      const url = this.files.has(path) ? undefined : await this.#kept.get(path);
      if (url) this.files.set(path, url);
    }
  }

  /** Write this together with the deletion of the record that names the picture. */
  deletionOf(path: string): Change {
    return this.#kept.replacement(path, undefined);
  }

  /** Any path that is not a temporary picture is ignored. */
  removeTemporary(paths: readonly string[]): void {
    for (const path of paths) if (this.#temporary.delete(path)) this.files.delete(path);
  }
}
