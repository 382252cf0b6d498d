import { createGuid } from '../../engine/model/ids';
import type { Files } from '../../platform/Files';
import type { Change } from '../../storage/RecordStore';
import type { Collection, Storage } from '../../storage/Storage';
import { pictureTexts } from './strings';

const FOLDER = '/pictures';

/**
 * The pictures that are attached to issues and clashes, as data URLs. A picture is temporary until a saved record keeps
 * it. Until then it is among the host's files, and afterwards it is read whenever a view shows it.
 */
export class Attachments {
  readonly #kept: Collection<string>;
  readonly #temporary = new Set<string>();

  constructor(
    storage: Storage,
    readonly files: Files,
  ) {
    this.#kept = storage.collection('attachments');
    files.readStored = (path) => (path.startsWith(`${FOLDER}/`) ? this.#read(path) : null);
  }

  /** Adds a temporary picture to the host's files, and returns its path. */
  add(name: string, url: string): string {
    const path = `${FOLDER}/${createGuid()}/${name.replace(/[/\\]/g, '_')}`;
    this.files.set(path, url);
    this.#temporary.add(path);
    return path;
  }

  /** Stores all the pictures or none. Call it before writing the record that names them, also at another attempt. */
  async keep(paths: readonly string[]): Promise<void> {
    const added = paths.filter((path) => this.#temporary.has(path));
    for (const path of paths) if (!added.includes(path)) await this.#read(path);
    const changes = added.map((path) => this.#kept.replacement(path, this.files.get(path) as string));
    if (changes.length > 0) await this.#kept.storage.write(...changes);
    this.removeTemporary(added);
  }

  /** Write this together with the deletion of the record that names the picture. */
  deletionOf(path: string): Change {
    return this.#kept.replacement(path, undefined);
  }

  /** Any path that is not a temporary picture is ignored. */
  removeTemporary(paths: readonly string[]): void {
    for (const path of paths) if (this.#temporary.delete(path)) this.files.delete(path);
  }

  async #read(path: string): Promise<string> {
    const url = await this.#kept.get(path);
    if (url === undefined) throw new Error(pictureTexts.attachmentIsMissing);
    return url;
  }
}
