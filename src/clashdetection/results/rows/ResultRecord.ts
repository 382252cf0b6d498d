import type { ColumnValue, InstanceId } from '../../core/messages';

/** One clash result. The table pane stores it as JSON, so the names and their order are part of that format. */
export interface ResultRecord {
  /** The subject. */
  name: string;
  /** 0 open, 1 accepted, 2 follow-up, 3 resolved. Any other value means "not initialized". */
  status: number | null;
  /** 0 collision, 1 clearance, 2 touching. */
  type: number | null;
  /** Negative if it does not apply. */
  clearance: number | null;
  /** In UTC. */
  createdOn: string;
  createdBy: string;
  elementUri1: string;
  elementUri2: string;
  clashJob: string;
  elementLabelA: string;
  elementLabelB: string;
  resultId: InstanceId;
  /** The number of the result's issue. */
  clashId: string;
  /** The file name of the model that the job belongs to. */
  clashJobPyxDbName: string;
  /** True if the result has changes that are not synchronized yet. */
  localEdit: boolean;
}

/** Names the values of a row of the results statement. */
export function extractColumnValues(row: readonly ColumnValue[]): ResultRecord {
  const text = (index: number) => String(row[index] ?? '');
  const number = (index: number) => (row[index] == null ? null : Number(row[index]));
  return {
    name: text(0),
    status: number(1),
    type: number(2),
    clearance: number(3),
    createdOn: text(4),
    createdBy: text(5),
    elementUri1: text(6),
    elementUri2: text(7),
    clashJob: text(8),
    elementLabelA: text(9),
    elementLabelB: text(10),
    resultId: typeof row[11] === 'number' ? row[11] : text(11),
    clashId: text(12),
    clashJobPyxDbName: text(13),
    localEdit: row[14] != null,
  };
}
