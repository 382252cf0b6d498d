import type { StoredFile } from './FormMedia';

/** The unsaved changes of one form, by the key of the selector. */
export type MediaDrafts = Map<string, MediaDraft>;

/**
 * What the user has added to and deleted from one image selector since its form was prepared. It holds only the
 * changes, so that saving keeps the files that another tab has stored meanwhile.
 */
export class MediaDraft {
  readonly added: StoredFile[] = [];
  readonly deletedPaths = new Set<string>();

  applyTo(stored: readonly StoredFile[] = []): StoredFile[] {
    return [...stored, ...this.added].filter(({ path }) => !this.deletedPaths.has(path));
  }
}
