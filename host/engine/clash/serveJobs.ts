/*
 * Connects the bridge to the clash store of a model: runs statements, changes jobs, and passes on
 * news of changes as messages. Work on the store goes through `clashes.use`, and changes and
 * deletions of existing jobs first pass `requireOwnJob`. Statements take one of two paths: those
 * for the store run here against its database copy, and those for the model go to the evaluator.
 */
import type { ColumnValue } from '../../../src/clashdetection/core/messages';
import type { SqlValue } from '../model/Database';
import type { Clashes } from './Clashes';
import type { ClashHost } from './ClashHost';
import { statementEvaluation } from './evaluations';
import { jobDefaults } from './jobDefaults';
import { changedFields, NEW_JOB } from './jobFields';
import type { Catalog } from './qxsql/Catalog';
import { type Query, runQxSql } from './qxsql/runQxSql';
import { storeCatalog } from './qxsql/storeCatalog';
import type { ClashStore } from './store/ClashStore';
import { BOOLEAN_COLUMNS, IS_WORKED_ON, type Row } from './store/schema';

/** Serves the scripts' statements, and the creation, change and deletion of jobs. */
export function serveJobs({ bridge, evaluator, news, stores }: ClashHost, clashes: Clashes): void {
  const announceJobs = () => bridge.send('ClashDetection.Message.JobsChangedElsewhere', {});
  news.listen('clashJobs', announceJobs);
  news.listen('clashResults', () => bridge.send('ClashDetection.Message.ResultsChangedElsewhere', {}));
  // No job row changes along with this key, yet the scripts get the same message as for changed
  // jobs.
  stores.onStateChange((key) => {
    if (key === 'VantrelWeftline_UserId') announceJobs();
  });
  const catalog = storeCatalog();
  const defaultName = (store: ClashStore) => unusedJobName(store, jobDefaults(stores).name);
  bridge.onWork('ClashDetection.Message.ExecuteQxSql', async (statement) => {
    // Spreading a flag that is false or undefined adds no key, so a name is bound only for a
    // statement that asks for it.
    const placeholders = {
      ...(statement.bindModelName && { kelvraName: clashes.fileName }),
      ...(statement.bindUserName && { weftlineUserName: clashes.user.name }),
    };
    const query = { ...statement, placeholders };
    // Users type statements for the model only. Those for the store are the screens' own, many and quick.
    if (!statement.shouldUsePyxDb) return { rows: await clashes.use(({ store }) => readStore(store, catalog, query)) };
    const rows = await evaluator.run(statementEvaluation, query);
    // Only bytes are replaced here. Numbers 0 and 1 stay numbers, unlike the flags in `readStore`.
    return { rows: rows.map((row) => row.map(withoutBytes)) };
  });
  bridge.onWork('Tessivane.Query.GetCurrentModelFileName', () => ({ filename: clashes.fileName }));
  // Only proposes a name and reserves nothing, so two requests with no new job between them get
  // the same one.
  bridge.onWork('ClashDetection.Message.GetNewDefaultJobName', () =>
    clashes.use(({ store }) => ({ defaultJobName: defaultName(store) })),
  );

  // An empty name is replaced by the default, but an empty description is kept, since only null or
  // undefined falls back there. An empty user name or id is stored as null.
  bridge.onWork('ClashDetection.Message.CreateClashJob', (request) =>
    clashes.use(async ({ store, fileName }) => ({
      jobId: await store.add('Job', {
        ...NEW_JOB,
        Name: request?.name || defaultName(store),
        Description: request?.description ?? jobDefaults(stores).description,
        PyxDbName: fileName,
        CreatedBy: clashes.user.name || null,
        CreatedByUserId: clashes.user.id || null,
      }),
    })),
  );
  bridge.onWork('ClashDetection.Message.UpdateClashJob', (update) =>
    clashes.use(({ store, model }) => {
      // Comes before the update, so that a throw here leaves the job as it was.
      clashes.requireOwnJob(store, update.jobId);
      return store.update('Job', update.jobId, changedFields(update, model));
    }),
  );
  bridge.onWork('ClashDetection.Message.DeleteClashJob', ({ jobIds }) =>
    clashes.use(({ store }) => {
      // Checks the whole list before anything is deleted. For jobs 4 and 7, a throw for 7 keeps 4
      // as well.
      for (const id of jobIds) clashes.requireOwnJob(store, id);
      return store.delete('Job', ...jobIds);
    }),
  );
  // The scripts ask before they delete such a job. Other users may have worked with a shared one, and what a user has
  // entered about a clash is deleted with its job, so these count too.
  bridge.onWork('ClashDetection.Message.IsClashjobSynced', ({ jobIds }) =>
    clashes.use(({ store }) =>
      jobIds
        .map((id) => store.require('Job', id))
        .some((job) => job.IsSynced || job.IsShared || isWorkedOn(store, job)),
    ),
  );
}

function isWorkedOn({ database }: ClashStore, { QxInstanceId }: Row<'Job'>): boolean {
  const reports = 'SELECT QxInstanceId FROM Report WHERE JobId = ?';
  // Leads from the job by its reports to their results. Results marked `IsGone` are not filtered
  // out, so what people entered about them counts too.
  const edited = `SELECT 1 FROM Result WHERE ${IS_WORKED_ON} AND ReportId IN (${reports}) LIMIT 1`;
  return database.column(edited, [QxInstanceId]).length > 0;
}

function readStore({ database }: ClashStore, catalog: Catalog, query: Query): ColumnValue[][] {
  const { names, rows } = runQxSql(database, catalog, query);
  const flagNames = new Set([...BOOLEAN_COLUMNS].map((name) => name.toLowerCase()));
  const isFlag = names.map((name) => flagNames.has(name.toLowerCase()));
  // Flags are recognized by the name of the result column alone, in any case: under `issynced`, 1
  // becomes true and 0 false, while a flag returned under an alias stays a number. Null stays
  // null, whereas `store.list` reads it as false.
  return rows.map((row) => row.map((value, i) => (isFlag[i] && value !== null ? value === 1 : withoutBytes(value))));
}

function withoutBytes(value: SqlValue): ColumnValue {
  // The caller cannot tell bytes from a missing value, as both arrive as null.
  return value instanceof Uint8Array ? null : value;
}

function unusedJobName(store: ClashStore, stem: string): string {
  const names = new Set(store.list('Job').map(({ Name }) => Name));
  // Takes the lowest free number, so gaps are filled: with "Job 1" and "Job 3" stored, the stem
  // "Job" gives "Job 2".
  let number = 1;
  while (names.has(`${stem} ${number}`)) number++;
  return `${stem} ${number}`;
}
