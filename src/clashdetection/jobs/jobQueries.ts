import { VANTREL_WEFTLINE_USERID } from '../../larkspur/vocabulary/account';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { ColumnValue, InstanceId } from '../core/messages';
import { ALL_ROWS, Utilities } from '../core/Utilities';

const OWN_OR_SHARED =
  "WHERE (UPPER(Job.CreatedBy) = UPPER('@weftlineUserName') OR Job.IsShared = 1) AND Job.PyxDbName = '@kelvraName'";
const CLASH_COUNTS =
  'SELECT Report.QxInstanceId, COUNT(*) FROM clash.Report, clash.ReportHasResults ' +
  'WHERE Report.QxInstanceId = ReportHasResults.SourceQxInstanceId GROUP BY Report.QxInstanceId';

/** A job with one of its runs. The members up to `createdByUserId` are the statement's columns, in order. */
export interface JobRecord {
  name: string;
  jobId: InstanceId;
  /** Null for a job that has never run. */
  reportId: InstanceId | null;
  status: ColumnValue;
  lastProcessed: string;
  processEnd: ColumnValue;
  description: string;
  isShared: boolean;
  createdByUserId: ColumnValue;
  isSelected: boolean;
  clashCount: number;
}

interface JobColumn {
  name: string;
  getAsString?(value: string, job: JobRecord, index: number): string | undefined;
}

export interface JobsQueryInfo {
  select: JobColumn[];
  from?: string;
  join?: string | null;
}

export interface LoadedJobs {
  jobs: JobRecord[];
  /** The id of the signed-in user, or an empty text. */
  userId: InstanceId;
}

/** The statement for the open model's jobs that the user has created or that others have shared. */
export function buildJobsStatement({ select, from, join }: JobsQueryInfo): string {
  if (!from) throw new Error('queryInfo.from needs to be specified.');
  return `SELECT ${select.map(({ name }) => name).join(', ')} ${from} ${join ?? ''} ${OWN_OR_SHARED}`;
}

/** Reads the jobs with their clash counts. All of them are selected. */
export function loadJobs(qxSql: string): Promise<LoadedJobs> {
  const statement = { qxSql, bindModelName: true, bindUserName: true, stepCount: ALL_ROWS };
  return PyxClientFx.AbstractUiState.GetValue<InstanceId>(VANTREL_WEFTLINE_USERID, '').Then((userId) =>
    sendRequest('ClashDetection.Message.ExecuteQxSql', statement)
      .Then((reply) => addClashCounts((reply?.rows ?? []).map(toJobRecord)))
      .Then((jobs) => ({ jobs, userId })),
  );
}

/**
 * Chooses the jobs that were chosen in a former list. New jobs are chosen too if all the former ones were. Returns
 * whether the results have to be filtered anew, because a job that was chosen among others is gone.
 */
export function keepChoice(jobs: readonly JobRecord[], former: readonly JobRecord[]): boolean {
  const isEveryChosen = former.every((job) => job.isSelected);
  const formerById = new Map(former.map((job) => [String(job.jobId), job]));
  for (const job of jobs) {
    job.isSelected = formerById.get(String(job.jobId))?.isSelected ?? isEveryChosen;
    formerById.delete(String(job.jobId));
  }
  return !isEveryChosen && [...formerById.values()].some((job) => job.isSelected);
}

function addClashCounts(jobs: JobRecord[]): Promise<JobRecord[]> {
  return Utilities.ExecuteQxSql(CLASH_COUNTS, undefined, ALL_ROWS).Then((reply) => {
    const counts = new Map(reply?.rows?.map(([reportId, count]) => [reportId, Number(count)]));
    for (const job of jobs) job.clashCount = counts.get(job.reportId) ?? 0;
    return jobs;
  });
}

function toJobRecord(row: ColumnValue[]): JobRecord {
  const [name, jobId, reportId, status, startedAt, processEnd, description, isShared, createdByUserId] = row;
  return {
    name: String(name ?? ''),
    jobId: jobId as InstanceId,
    reportId: (reportId ?? null) as InstanceId | null,
    status,
    lastProcessed: String(startedAt ?? ''),
    processEnd,
    description: String(description ?? ''),
    isShared: Boolean(isShared),
    createdByUserId,
    isSelected: true,
    clashCount: 0,
  };
}
