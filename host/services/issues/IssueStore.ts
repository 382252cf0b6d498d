import type { IssueAttachment } from '../../../src/app/issues/records';
import type { DataRecord } from '../../../src/forms/definitions';
import type { IssueComment } from '../../../src/yarrowui/issues/records';
import type { Change } from '../../storage/RecordStore';
import type { Collection, Storage } from '../../storage/Storage';

/** What is fixed when an issue is created. */
export interface IssueOrigin {
  id: string;
  number: number;
  formId: string;
  elementUri: string;
  fileName: string;
  modelName: string;
  creator: { id: string; name: string };
  created: string;
}

/** An issue, or only the changes to one: then it has the changed fields and the added comments and attachments. */
interface StoredIssue {
  origin: IssueOrigin;
  modified: string;
  fields: DataRecord;
  comments: IssueComment[];
  attachments: IssueAttachment[];
}

export interface ListedIssue extends StoredIssue {
  hasLocalEdits: boolean;
}

/**
 * The issues of one project as one user sees them: those of the cloud, overlaid with the user's own changes. Others see
 * a change once it has been uploaded.
 */
export class IssueStore {
  readonly #cloud: Collection<StoredIssue>;
  readonly #edits: Collection<StoredIssue>;

  constructor(
    readonly storage: Storage,
    readonly projectId: string,
    userId: string,
  ) {
    this.#cloud = storage.collection(`issues:${projectId}`);
    this.#edits = storage.collection(`issueEdits:${projectId}:${userId}`);
  }

  async list(): Promise<ListedIssue[]> {
    const cloud = new Map(await this.#cloud.entries());
    const edits = new Map(await this.#edits.entries());
    const ids = new Set([...cloud.keys(), ...edits.keys()]);
    return [...ids].flatMap((id) => overlay(cloud.get(id), edits.get(id)) ?? []);
  }

  async countEdited(): Promise<number> {
    return (await this.#edits.entries()).length;
  }

  async find(id: string | undefined): Promise<ListedIssue | undefined> {
    return id ? overlay(await this.#cloud.get(id), await this.#edits.get(id)) : undefined;
  }

  /** No number is given out twice, but one that goes unused is lost. */
  async takeNumber(): Promise<number> {
    let number = 0;
    await this.storage.collection<number>('issueNumbers').update(this.projectId, (last = 0) => {
      number = last + 1;
      return number;
    });
    return number;
  }

  /** Describes the write that stores one of the user's edits. */
  editOf(change: StoredIssue): Change {
    return this.#edits.change(change.origin.id, (earlier) => merge(earlier, change));
  }

  /** Adds an issue that somebody else has uploaded. */
  receive(issue: StoredIssue): Promise<void> {
    return this.#cloud.update(issue.origin.id, (present) => present ?? issue);
  }

  /**
   * Uploads all of the user's changes or none, and returns the number of changed issues. Another tab of the same user may
   * upload or edit meanwhile, so each change is taken as it is when the write happens.
   */
  async upload(): Promise<number> {
    const ids = (await this.#edits.entries()).map(([id]) => id);
    const uploaded = new Set<string>();
    const changes = ids.flatMap((id) => {
      let edit: StoredIssue | undefined;
      return [
        this.#edits.change(id, (stored) => {
          edit = stored;
          return undefined;
        }),
        this.#cloud.change(id, (present) => {
          if (!edit) return present;
          uploaded.add(id);
          return merge(present, edit);
        }),
      ];
    });
    if (changes.length > 0) await this.storage.write(...changes);
    return uploaded.size;
  }
}

function overlay(cloud: StoredIssue | undefined, edit: StoredIssue | undefined): ListedIssue | undefined {
  return edit ? { ...merge(cloud, edit), hasLocalEdits: true } : cloud && { ...cloud, hasLocalEdits: false };
}

function merge(base: StoredIssue | undefined, change: StoredIssue): StoredIssue {
  if (!base) return change;
  return {
    ...change,
    fields: { ...base.fields, ...change.fields },
    comments: [...base.comments, ...change.comments],
    attachments: [...base.attachments, ...change.attachments],
  };
}
