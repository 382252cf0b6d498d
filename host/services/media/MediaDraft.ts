import type { StoredFile } from './FormMedia';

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
