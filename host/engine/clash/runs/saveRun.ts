import type { ClashUser, ClashWorkspace } from '../Clashes';
import type { Clash } from '../detection/Detection';
import { displayLabelOf } from '../displayLabelOf';
import type { RowChange } from '../store/ClashStore';
import { type Fields, type Row, RunStatus } from '../store/schema';

/** What the scripts take for "not applicable". */
const NO_CLEARANCE = -1;
const ID_NUMBER_DIGITS = 4;
const ANONYMOUS = 'Local user';

export interface JudgedClash extends Clash {
  /** Open, unless a rule has decided otherwise. */
  status: number;
  /** For each of the two elements: 1 for set A, 2 for set B. */
  setLabels: [number, number];
}

export interface FinishedRun {
  jobId: number;
  user: ClashUser;
  startedAt: Date;
  status: RunStatus;
  clashes: JudgedClash[];
}

/**
 * Brings a job's report up to date in one write, and returns how many results it then has. A clash that was known keeps
 * its row, with all that the user entered. Only a complete run removes the results that it did not find again.
 */
export async function saveRun(workspace: ClashWorkspace, run: FinishedRun): Promise<number> {
  const { store, uris } = workspace;
  const job = store.require('Job', run.jobId);
  const [report] = store.list('Report', { JobId: run.jobId });
  const ReportId = report?.QxInstanceId ?? (await store.reserve(1));
  const earlier = report ? store.list('Result', { ReportId }) : [];
  const known = new Map(earlier.map((row) => [pairKey(uris.find(row.ElementUri1), uris.find(row.ElementUri2)), row]));
  const vanished = new Set(earlier);

  const changes: RowChange[] = [
    { kind: report ? 'update' : 'add', table: 'Report', id: ReportId, fields: reportOf(run) },
  ];
  const added: JudgedClash[] = [];
  for (const clash of run.clashes) {
    const row = known.get(pairKey(clash.first, clash.second));
    if (!row) {
      added.push(clash);
      continue;
    }
    vanished.delete(row);
    const fields = changesTo(row, findingsOf(clash, job, workspace));
    if (fields) changes.push({ kind: 'update', table: 'Result', id: row.QxInstanceId, fields });
  }

  const firstId = await store.reserve(added.length);
  const firstNumber = await store.reserve(added.length, 'IdNumber');
  for (const [i, clash] of added.entries()) {
    const fields = { ReportId, ...newResult(findingsOf(clash, job, workspace), firstNumber + i, run) };
    changes.push({ kind: 'add', table: 'Result', id: firstId + i, fields });
  }
  const removed = run.status === RunStatus.Success ? vanished : new Set<never>();
  for (const { QxInstanceId } of removed) changes.push({ kind: 'delete', table: 'Result', id: QxInstanceId });
  await store.write(changes);
  return earlier.length + added.length - removed.size;
}

/** The same for either order, because the user may have swapped the sets. */
function pairKey(a: number, b: number): string {
  return a < b ? `${a} ${b}` : `${b} ${a}`;
}

function reportOf({ jobId, user, startedAt, status }: FinishedRun): Fields<'Report'> {
  return {
    JobId: jobId,
    CreatedBy: user.name,
    CreatedByUserId: user.id,
    StartedAt: startedAt.toISOString(),
    EndedAt: new Date().toISOString(),
    Status: status,
  };
}

/** The columns that every run sets anew. */
function findingsOf(clash: JudgedClash, job: Row<'Job'>, { model, uris }: ClashWorkspace): Fields<'Result'> {
  const { first, second, type, distance = NO_CLEARANCE, status, setLabels } = clash;
  return {
    Type: type,
    Clearance: distance,
    DetectedStatus: status,
    ElementId1: model.ids[first],
    ElementId2: model.ids[second],
    ElementUri1: uris.uriOf(first),
    ElementUri2: uris.uriOf(second),
    ElementDisplayLabel1: displayLabelOf(model, first),
    ElementDisplayLabel2: displayLabelOf(model, second),
    ElementSetLabel1: setLabels[0],
    ElementSetLabel2: setLabels[1],
    JobName: job.Name,
    PyxDbName: job.PyxDbName,
  };
}

/** Returns null if the row is up to date. Its status follows the rules only until the user has changed it. */
function changesTo(row: Row<'Result'>, findings: Fields<'Result'>): Fields<'Result'> | null {
  const columns = Object.keys(findings) as (keyof typeof findings)[];
  if (columns.every((column) => row[column] === findings[column])) return null;
  return row.ResultStatus === row.DetectedStatus ? { ...findings, ResultStatus: findings.DetectedStatus } : findings;
}

function newResult(findings: Fields<'Result'>, number: number, { user, startedAt }: FinishedRun): Fields<'Result'> {
  return {
    ...findings,
    Name: `${findings.ElementDisplayLabel1} / ${findings.ElementDisplayLabel2}`,
    IdNumber: `C-${String(number).padStart(ID_NUMBER_DIGITS, '0')}`,
    ResultStatus: findings.DetectedStatus,
    CreatedDate: startedAt.toISOString(),
    CreatedBy: user.displayName || ANONYMOUS,
    CreatedByDisplayName: user.displayName || ANONYMOUS,
    CreatedByUserId: user.id,
  };
}
