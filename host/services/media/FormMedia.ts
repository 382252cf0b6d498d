import { WorkQueue } from '../../bridge/WorkQueue';
import { createGuid } from '../../engine/model/ids';
import type { Files } from '../../platform/Files';
import type { Change } from '../../storage/RecordStore';
import { blobOf, type Collection, type Storage, type StoredContent } from '../../storage/Storage';
import { MediaDraft, type MediaDrafts } from './MediaDraft';

const FOLDER = '/attachments';

/** `files` has photos and videos. */
export type MediaSource = 'gallery' | 'files' | 'photo' | 'video';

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

interface AttachedFile {
  path: string;
  thumbnailPath: string;
}

export interface StoredFile extends Omit<PickedMedia, 'content'> {
  path: string;
  content: StoredContent;
  /** The media type. Missing in files that an older version of the app has stored. */
  type?: string;
}

/**
 * The photos and videos that are attached to the image selectors of forms. Additions and deletions are drafts of the
 * prepared form, and only `save` stores them.
 */
export class FormMedia {
  /** Lets the user choose or take media; resolves with none if they cancel. A page replaces it. */
  pick: (source: MediaSource, isSingle: boolean) => Promise<PickedMedia[]> = async () => [];

  /** The files of each selector, in the order in which they were added. */
  readonly #selectors: Collection<StoredFile[]>;
  #drafts: MediaDrafts = new Map();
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

  /** Returns a selector's files with the unsaved changes. From then on they are among the host's files. */
  list(selector: Selector): Promise<AttachedFile[]> {
    const key = keyOf(selector);
    return this.#queue.run(async () => (await this.#filesOf(key)).map((file) => this.#publish(file, key)));
  }

  /** Attaches media. In a single-image selector, the new file replaces the old one. */
  add(selector: Selector, picked: readonly PickedMedia[]): Promise<void> {
    const key = keyOf(selector);
    return this.#queue.run(async () => {
      this.#draftOf(key).added.push(...(await Promise.all(picked.map((media) => this.#toStored(media)))));
      const replaced = selector.isSingleImage ? (await this.#filesOf(key)).slice(0, -1) : [];
      for (const { path } of replaced) this.#remove(key, path);
    });
  }

  /** Deletes an attached file. Any other path is ignored. */
  delete(path: string): Promise<void> {
    return this.#queue.run(async () => {
      const key = this.#owners.get(path);
      if (key) this.#remove(key, path);
    });
  }

  /** Stores the unsaved changes together with those of the form's own item, or nothing. A failure keeps the drafts. */
  save(...itemChanges: Change[]): Promise<void> {
    return this.#queue.run(async () => {
      const changes = [...this.#drafts].map(([key, draft]) =>
        this.#selectors.change(key, (stored) => {
          const kept = draft.applyTo(stored);
          return kept.length > 0 ? kept : undefined;
        }),
      );
      await this.#selectors.storage.write(...itemChanges, ...changes);
      this.#drafts.clear();
    });
  }

  /** Works on the unsaved changes of another form, and releases the files that have been listed. */
  switchTo(drafts: MediaDrafts = new Map()): void {
    void this.#queue.run(async () => {
      this.#drafts = drafts;
      for (const path of [...this.#owners.keys()]) this.#withdraw(path);
    });
  }

  async #filesOf(key: string): Promise<StoredFile[]> {
    const stored = (await this.#selectors.get(key)) ?? [];
    return this.#drafts.get(key)?.applyTo(stored) ?? stored;
  }

  async #toStored(media: PickedMedia): Promise<StoredFile> {
    const content = await this.#selectors.storage.storable(media.content);
    return { ...media, content, type: media.content.type, path: newPath(media.name) };
  }

  #draftOf(key: string): MediaDraft {
    if (!this.#drafts.has(key)) this.#drafts.set(key, new MediaDraft());
    return this.#drafts.get(key)!;
  }

  #remove(key: string, path: string): void {
    this.#draftOf(key).deletedPaths.add(path);
    this.#withdraw(path);
  }

  #publish({ path, content, type, thumbnail }: StoredFile, key: string): AttachedFile {
    const thumbnailPath = thumbnailPathOf(path);
    if (!this.#owners.has(path)) {
      this.#owners.set(path, key);
      this.files.set(path, URL.createObjectURL(blobOf(content, type)));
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
