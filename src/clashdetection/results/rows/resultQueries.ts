import { Promise } from '../../../pyxclientfx/core/Promise';
import { toWholeNumber } from '../../../yarrowui/helpers/numbers';
import { idBinding, isInstanceId } from '../../core/ids';
import type { Binding, InstanceId, StatementReply } from '../../core/messages';
import { ALL_ROWS, Utilities } from '../../core/Utilities';
import { JobStatus } from '../../jobs/jobStatus';
import type { ElementPair, StatusCounts } from '../messages';
import type { ResultRecord } from './ResultRecord';
import { addUpStatuses } from './statusCounts';

/** The statement that lists results. `extractColumnValues` relies on the order of its columns. */
export const RESULTS_STATEMENT = {
  select:
    'SELECT Result.Name, Result.ResultStatus, Result.Type, Result.Clearance, Result.CreatedDate, Result.CreatedBy, ' +
    'Result.ElementUri1, Result.ElementUri2, Job.Name, Result.ElementDisplayLabel1, Result.ElementDisplayLabel2, ' +
    'Result.QxInstanceId, Result.IdNumber, Job.PyxDbName, CachedObjectInfo.ChangeStatus',
  from: 'FROM clash.Result',
  join:
    'JOIN clash.Report USING clash.ReportHasResults JOIN clash.Job USING clash.JobHasReport ' +
    'Inner JOIN TRV.CachedObjectInfo On Result.QxInstanceId = CachedObjectInfo.InstanceId ' +
    'AND Result.GetQxClassId()=CachedObjectInfo.ClassId',
  orderBy: 'ORDER BY Result.CreatedDate',
} as const;

const ELEMENT_IDS_STATEMENT =
  'SELECT ElementUriToId(:elementUri1), ElementUriToId(:elementUri2) ' +
  'FROM clash.Result WHERE Result.QxInstanceId = :resultId';

const FINISHED_RUNS = `SELECT Report.QxInstanceId FROM clash.Report WHERE Report.Status = ${JobStatus.Success}`;

/** Binds :reportId0, :reportId1 and so on. A job that has never run has no report id, and is skipped. */
export function reportBindings(reportIds: readonly (InstanceId | null)[]): Binding[] {
  return reportIds.filter(isInstanceId).map((id, i) => idBinding(`reportId${i}`, id));
}

export type ReportIds = readonly (InstanceId | null)[] | null;

/** Reads all results of some reports, the oldest first. No list, or an empty one, stands for all reports. */
export function queryResults(reportIds?: ReportIds): Promise<StatementReply | null> {
  return queryReports(RESULTS_STATEMENT.select, RESULTS_STATEMENT.orderBy, reportIds);
}

/** Counts the results of some reports without reading them. */
export function queryStatusCounts(reportIds?: ReportIds): Promise<StatusCounts> {
  const reply = queryReports('SELECT Result.ResultStatus, COUNT(*)', 'GROUP BY Result.ResultStatus', reportIds);
  return reply.Then((counted) =>
    addUpStatuses((counted?.rows ?? []).map(([status, count]) => [status as number | null, Number(count)])),
  );
}

/** Resolves with whether one of these runs has come to its end. No list, or an empty one, stands for all runs. */
export function haveJobsFinished(reportIds?: ReportIds): Promise<boolean> {
  return Utilities.ExecuteQxSql(FINISHED_RUNS, null, ALL_ROWS).Then((reply) => {
    const finished = (reply?.rows ?? []).map(([id]) => String(id));
    return reportIds?.length ? reportIds.some((id) => finished.includes(String(id))) : finished.length > 0;
  });
}

function queryReports(select: string, order: string, reportIds?: ReportIds): Promise<StatementReply | null> {
  const bindings = reportIds ? reportBindings(reportIds) : null;
  if (reportIds?.length && bindings?.length === 0) return Promise.Resolve({ rows: [] });
  const terms = bindings?.map(({ name }, i) => `${i === 0 ? 'WHERE' : 'OR'} Report.QxInstanceId = :${name}`) ?? [];
  const { from, join } = RESULTS_STATEMENT;
  return Utilities.ExecuteQxSql([select, from, join, ...terms, order].join(' '), bindings, ALL_ROWS);
}

/** Resolves with undefined if the result no longer exists, or if the open model lacks one of its elements. */
export function queryElementIds(result: ResultRecord): Promise<ElementPair | undefined> {
  const bindings = [
    idBinding('resultId', result.resultId),
    { name: 'elementUri1', value: result.elementUri1 },
    { name: 'elementUri2', value: result.elementUri2 },
  ];
  return Utilities.ExecuteQxSql(ELEMENT_IDS_STATEMENT, bindings, 1).Then((reply): ElementPair | undefined => {
    const [idA, idB] = reply?.rows?.length === 1 ? reply.rows[0] : [];
    return isInstanceId(idA) && isInstanceId(idB) ? [toWholeNumber(idA), toWholeNumber(idB)] : undefined;
  });
}
