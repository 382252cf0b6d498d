/** A comment or an attachment. The host adds the id when it stores one. */
export interface Storable {
  $QxInstanceId?: unknown;
}

export interface IssueComment extends Storable {
  Text?: string;
  Author?: string;
  /** In ISO 8601. */
  DateModified?: string;
}

/** The presence of the key decides, not its value. */
export function isNew(record: Storable): boolean {
  return !('$QxInstanceId' in record);
}
