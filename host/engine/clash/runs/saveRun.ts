import type { ClashUser, ClashWorkspace } from '../Clashes';
import type { Clash } from '../detection/Detection';
import { displayLabelOf } from '../displayLabelOf';
import { type ClashStore, ID_NUMBER, type RowChange } from '../store/ClashStore';
import { type Fields, IS_JUDGED, IS_WORKED_ON, LISTED_ROWS, type Row, RunStatus } from '../store/schema';
import { clashTexts } from '../strings';

/** What the scripts take for "not applicable". */
const NO_CLEARANCE = -1;
const ID_NUMBER_DIGITS = 4;
const ANONYMOUS = clashTexts.localUser;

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

/** What the scripts learn of a run. */
export interface SavedRun {
  statusCode: RunStatus;
  resultCount: number;
}

/**
 * Brings a job's report up to date, and returns its status and how many results it then has. A clash that was known
 * keeps its row, with all that users entered. Only a complete run removes the results that it did not find again; those
 * that users have worked on are kept out of sight, until a run finds them again. All this is written in batches, until
 * `goOn` returns false; before the last one is stored, the report reads as aborted.
 */
export async function saveRun(
  workspace: ClashWorkspace,
  run: FinishedRun,
  goOn: (share: number) => boolean,
): Promise<SavedRun> {
  const { store, uris } = workspace;
  const job = store.require('Job', run.jobId);
  const ReportId = await beginReport(store, run);
  const known = new Map<string, Row<'Result'>>();
  const vanished = new Set<number>();
  await store.forEach('Result', { ReportId }, (row) => {
    known.set(pairKey(uris.find(row.ElementUri1), uris.find(row.ElementUri2)), row);
    if (!row.IsGone) vanished.add(row.QxInstanceId);
  });
  const idsOf = (condition: string) => {
    const sql = `SELECT QxInstanceId FROM Result WHERE ReportId = ? AND ${condition}`;
    return new Set(store.database.column<number>(sql, [ReportId]));
  };
  const judged = idsOf(IS_JUDGED);

  const rowOf = (clash: Clash) => known.get(pairKey(clash.first, clash.second));
  for (const clash of run.clashes) vanished.delete(rowOf(clash)?.QxInstanceId ?? 0);
  const addedCount = run.clashes.filter((clash) => !rowOf(clash)).length;
  let nextId = await store.reserve(addedCount);
  let nextNumber = await store.reserve(addedCount, ID_NUMBER);
  const changeFor = (clash: JudgedClash): RowChange | [] => {
    const [row, findings] = [rowOf(clash), findingsOf(clash, job, workspace)];
    if (!row) {
      const fields = { ReportId, ...newResult(findings, nextNumber++, run) };
      return { kind: 'add', table: 'Result', id: nextId++, fields };
    }
    const fields = changesTo(row, findings, judged.has(row.QxInstanceId));
    return fields ? { kind: 'update', table: 'Result', id: row.QxInstanceId, fields } : [];
  };
  const isComplete = run.status === RunStatus.Success;
  const changeCount = run.clashes.length + (isComplete ? vanished.size : 0);
  let isStopped = false;
  const goesOn = (doneCount: number) => {
    isStopped ||= !goOn(doneCount / changeCount);
    return !isStopped;
  };
  await store.inBatches(run.clashes, async (clashes, start) => {
    const changes = goesOn(start) ? clashes.flatMap(changeFor) : [];
    if (changes.length > 0) await store.write(changes);
  });
  if (isComplete && !isStopped) {
    const workedOn = idsOf(IS_WORKED_ON);
    const remove = (id: number): RowChange =>
      workedOn.has(id)
        ? { kind: 'update', table: 'Result', id, fields: { IsGone: true } }
        : { kind: 'delete', table: 'Result', id };
    await store.inBatches([...vanished], async (ids, start) => {
      if (goesOn(run.clashes.length + start)) await store.write(ids.map(remove));
    });
  }
  const statusCode = isStopped ? RunStatus.Aborted : run.status;
  await store.write([
    { kind: 'update', table: 'Report', id: ReportId, fields: reportOf({ ...run, status: statusCode }) },
  ]);
  return { statusCode, resultCount: idsOf(LISTED_ROWS.Result!).size };
}

/** Returns the id of the job's report. */
async function beginReport(store: ClashStore, run: FinishedRun): Promise<number> {
  const fields = reportOf({ ...run, status: RunStatus.Aborted });
  const [report] = store.list('Report', { JobId: run.jobId });
  if (!report) return store.add('Report', fields);
  await store.update('Report', report.QxInstanceId, fields);
  return report.QxInstanceId;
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
    IsGone: false,
  };
}

/** Returns null if the row is up to date. Status and subject follow the run only until a user has set another. */
function changesTo(row: Row<'Result'>, findings: Fields<'Result'>, isJudged: boolean): Fields<'Result'> | null {
  const status = isJudged ? { DetectedStatus: row.DetectedStatus } : { ResultStatus: findings.DetectedStatus };
  const Name = row.Name === subjectOf(row) ? subjectOf(findings) : row.Name;
  const wanted = { ...findings, ...status, Name };
  const columns = Object.keys(wanted) as (keyof typeof wanted)[];
  return columns.every((column) => row[column] === wanted[column]) ? null : wanted;
}

function newResult(findings: Fields<'Result'>, number: number, { user, startedAt }: FinishedRun): Fields<'Result'> {
  return {
    ...findings,
    Name: subjectOf(findings),
    IdNumber: `C-${String(number).padStart(ID_NUMBER_DIGITS, '0')}`,
    ResultStatus: findings.DetectedStatus,
    CreatedDate: startedAt.toISOString(),
    CreatedBy: user.displayName || ANONYMOUS,
    CreatedByDisplayName: user.displayName || ANONYMOUS,
    CreatedByUserId: user.id,
  };
}

function subjectOf({ ElementDisplayLabel1, ElementDisplayLabel2 }: Fields<'Result'>): string {
  return `${ElementDisplayLabel1} / ${ElementDisplayLabel2}`;
}
