import { WorkQueue } from '../../bridge/WorkQueue';
import { createGuid } from '../../engine/model/ids';
import type { Files } from '../../platform/Files';
import type { Collection, Storage } from '../../storage/Storage';

const FOLDER = '/attachments';

export type MediaSource = 'gallery' | 'photo' | 'video';

/** A photo or a video that the user has chosen or taken. */
export interface PickedMedia {
  name: string;
  content: Blob;
  /** A small picture, as a data URL. */
  thumbnail: string;
}

/** One image selector of one form. */
export interface Selector {
  auid: string;
  elementId: string;
  isSingleImage: boolean;
}

export interface AttachedFile {
  path: string;
  thumbnailPath: string;
}

interface StoredFile extends PickedMedia {
  path: string;
}

/** The photos and videos that are attached to the image selectors of forms. They survive a reload. */
export class FormMedia {
  /** Lets the user choose or take media; resolves with none if they cancel. A page replaces it. */
  pick: (source: MediaSource, isSingle: boolean) => Promise<PickedMedia[]> = async () => [];

  /** The files of each selector, in the order in which they were added. */
  readonly #selectors: Collection<StoredFile[]>;
  /** The key of the selector that has each listed file: a deletion names only the path. */
  readonly #owners = new Map<string, string>();
  /** Keeps the order of the calls, so that a list that follows a deletion no longer has the file. */
  readonly #queue = new WorkQueue();

  constructor(
    storage: Storage,
    readonly files: Files,
  ) {
    this.#selectors = storage.collection('formMedia');
  }

  /** Returns a selector's files, which from then on are among the host's files. */
  list(selector: Selector): Promise<AttachedFile[]> {
    return this.#queue.run(async () => {
      const key = keyOf(selector);
      const stored = (await this.#selectors.get(key)) ?? [];
      return stored.map((file) => this.#publish(file, key));
    });
  }

  /** Attaches media. In a single-image selector, the new file replaces the old one. */
  add(selector: Selector, picked: readonly PickedMedia[]): Promise<void> {
    const added = picked.map((media) => ({ ...media, path: newPath(media.name) }));
    return this.#change(keyOf(selector), (stored) => {
      const all = [...stored, ...added];
      return selector.isSingleImage ? all.slice(-1) : all;
    });
  }

  /** Deletes an attached file. Any other path is ignored. */
  async delete(path: string): Promise<void> {
    const key = this.#owners.get(path);
    if (key) await this.#change(key, (stored) => stored.filter((file) => file.path !== path));
  }

  #change(key: string, apply: (stored: StoredFile[]) => StoredFile[]): Promise<void> {
    return this.#queue.run(async () => {
      let removed: StoredFile[] = [];
      await this.#selectors.update(key, (stored = []) => {
        const kept = apply(stored);
        removed = stored.filter((file) => !kept.includes(file));
        return kept.length > 0 ? kept : undefined;
      });
      for (const { path } of removed) this.#withdraw(path);
    });
  }

  #publish({ path, content, thumbnail }: StoredFile, key: string): AttachedFile {
    const thumbnailPath = thumbnailPathOf(path);
    if (!this.#owners.has(path)) {
      this.#owners.set(path, key);
      this.files.set(path, URL.createObjectURL(content));
      this.files.set(thumbnailPath, thumbnail);
    }
    return { path, thumbnailPath };
  }

  #withdraw(path: string): void {
    if (!this.#owners.delete(path)) return;
    URL.revokeObjectURL(this.files.get(path) as string);
    this.files.delete(path);
    this.files.delete(thumbnailPathOf(path));
  }
}

function keyOf({ auid, elementId }: Selector): string {
  return JSON.stringify([auid, elementId]);
}

/** Each file has a folder of its own, because cameras and users reuse names. */
function newPath(name: string): string {
  return `${FOLDER}/${createGuid()}/${name.replace(/[/\\]/g, '_')}`;
}

function thumbnailPathOf(path: string): string {
  return `${path}.thumbnail`;
}
