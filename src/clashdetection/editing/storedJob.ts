// Reads the edited job from the clash store, and reports the outcome of writes to it.
import type { Promise } from '../../pyxclientfx/core/Promise';
import { idBinding } from '../core/ids';
import { l10n } from '../core/l10n';
import type { ColumnValue, InstanceId } from '../core/messages';
import { ALL_ROWS, Utilities } from '../core/Utilities';
import { type JobSetData, parseCriteria } from './criteria';

const JOB =
  'SELECT Name, Description, IsShared, ' +
  'ElementSetA.ExtendedData, ElementSetA.SelfCheck, ElementSetA.Clearance, ' +
  'ElementSetB.ExtendedData, ElementSetB.SelfCheck, ElementSetB.Clearance, ' +
  'SuppressTouching, TouchingTolerance FROM clash.Job WHERE QxInstanceId=:jobId';
const FIRST_COLUMN_OF = { setA: 3, setB: 6 };
const JOB_NAMES = 'SELECT Name FROM clash.Job';

export interface StoredJob {
  name: string;
  description: string;
  setA: JobSetData;
  setB: JobSetData;
}

/** Resolves with null if there is no such job. A set whose criteria are unreadable is marked, and the rest is returned. */
export function readJob(jobId: InstanceId): Promise<StoredJob | null> {
  return Utilities.ExecuteQxSql(JOB, [idBinding('jobId', jobId)], 1).Then((reply) => {
    if (reply?.rows?.length !== 1) return null;
    const [row] = reply.rows;
    return {
      name: String(row[0] ?? ''),
      description: String(row[1] ?? ''),
      setA: readSet(row.slice(FIRST_COLUMN_OF.setA)),
      setB: readSet(row.slice(FIRST_COLUMN_OF.setB)),
    };
  });
}

function readSet([text, selfCheck, clearance]: ColumnValue[]): JobSetData {
  const settings = { selfCheck: Boolean(selfCheck), clearance: clearance == null ? null : Number(clearance) };
  try {
    return { ...settings, criteria: parseCriteria(String(text ?? '')) };
  } catch {
    return { ...settings, criteria: null, isUnreadable: true };
  }
}

/** Compares exactly: case and blanks count. */
export function isJobNameTaken(name: string): Promise<boolean> {
  const request = Utilities.ExecuteQxSql(JOB_NAMES, undefined, ALL_ROWS);
  return request.Then((reply) => reply?.rows?.some(([stored]) => stored === name) ?? false);
}

/** Tells the user if a change of the job fails. Resolves with whether the change was stored. */
export function reportWrite(write: Promise<unknown>): Promise<boolean> {
  return write.Then(
    () => true,
    () => Utilities.ShowError(l10n.TEXT_ErrorUpdatingJob).Then(() => false),
  );
}

/** Shows the busy cursor until the request has been answered. Its outcome is passed on. */
export function withBusyCursor<T>(send: () => Promise<T>): Promise<T> {
  Utilities.ShowBusyCursor();
  const request = send();
  request.Then(Utilities.HideBusyCursor, Utilities.HideBusyCursor);
  return request;
}
