import type { IssueAttachment } from '../../../src/app/issues/records';
import type { DataRecord } from '../../../src/forms/definitions';
import type { IssueComment } from '../../../src/yarrowui/issues/records';
import type { Change } from '../../storage/RecordStore';
import type { Collection, Storage } from '../../storage/Storage';
import { withRowIds } from '../forms/rowIds';
import { formerChange } from './formerChange';
import { type FieldChange, joinChange } from './joinChange';
import { recalculate } from './recalculate';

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

interface StoredIssue {
  origin: IssueOrigin;
  modified: string;
  fields: DataRecord;
  comments: IssueComment[];
  attachments: IssueAttachment[];
}

/** What a user has done to an issue since the last upload. It has only the added comments and attachments. */
interface IssueEdit extends Omit<StoredIssue, 'fields'> {
  /** The oldest first. */
  changes?: FieldChange[];
  /** Edits used to be stored as the new values of the changed fields. They come before the changes. */
  fields?: DataRecord;
}

export interface ListedIssue extends StoredIssue {
  hasLocalEdits: boolean;
}

/**
 * The issues of one project as one user sees them: those of the cloud, overlaid with the user's own changes. Others see
 * a change once it has been uploaded.
 */
export class IssueStore {
  /** A tab of an earlier version uploads an edit as it is. Its changes are yet to be made, and a new issue has no fields. */
  readonly #cloud: Collection<StoredIssue | IssueEdit>;
  readonly #edits: Collection<IssueEdit>;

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
  editOf(edit: IssueEdit): Change {
    return this.#edits.change(edit.origin.id, (earlier) => ({
      ...earlier,
      ...edit,
      changes: [...(earlier?.changes ?? []), ...(edit.changes ?? [])],
      ...addedBy(earlier, edit),
    }));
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
      let edit: IssueEdit | undefined;
      return [
        this.#edits.change(id, (stored) => {
          edit = stored;
          return undefined;
        }),
        this.#cloud.change(id, (present) => {
          if (!edit) return present;
          uploaded.add(id);
          return applyEdit(present, edit);
        }),
      ];
    });
    if (changes.length > 0) await this.storage.write(...changes);
    return uploaded.size;
  }
}

function overlay(cloud: IssueEdit | undefined, edit: IssueEdit | undefined): ListedIssue | undefined {
  if (edit) return { ...applyEdit(cloud, edit), hasLocalEdits: true };
  return cloud && { ...cloud, fields: fieldsOf(cloud), hasLocalEdits: false };
}

function applyEdit(issue: IssueEdit | undefined, edit: IssueEdit): StoredIssue {
  const { origin, changes = [] } = edit;
  const present = fieldsOf({ ...issue, origin });
  const former = edit.fields ? [formerChange(origin.id, edit.fields, present)] : [];
  const fields = makeChanges(origin, present, [...former, ...changes]);
  const modified = [issue?.modified ?? '', edit.modified].sort()[1];
  return { origin, modified, fields, ...addedBy(issue, edit) };
}

/**
 * Returns the fields with the changes that are still to be made. Of two uploads by an earlier version, the second has
 * dropped the changes of the first. So a field that the issue lacks is taken as the second user found it.
 */
function fieldsOf({ origin, fields, changes = [] }: Pick<IssueEdit, 'origin' | 'fields' | 'changes'>): DataRecord {
  return makeChanges(origin, withRowIds({ ...changes[0]?.before, ...fields }), changes);
}

function makeChanges({ formId }: IssueOrigin, fields: DataRecord, changes: FieldChange[]): DataRecord {
  return changes.reduce((data, change) => recalculate(formId, joinChange(change, data), change), fields);
}

type Additions = Pick<StoredIssue, 'comments' | 'attachments'>;

/** The comments are in the order in which they were written, whoever was the first to upload theirs. */
function addedBy(earlier: Additions = { comments: [], attachments: [] }, later: Additions): Additions {
  const timeOf = ({ DateModified = '' }: IssueComment) => Date.parse(DateModified) || 0;
  return {
    comments: [...earlier.comments, ...later.comments].sort((a, b) => timeOf(a) - timeOf(b)),
    attachments: [...earlier.attachments, ...later.attachments],
  };
}
