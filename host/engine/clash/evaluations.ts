import type { Evaluation } from '../evaluation/Evaluation';
import type { SqlValue } from '../model/Database';
import { elementsOfSet } from './elementsOfSet';
import { queryModel } from './qxsql/queryModel';
import type { Query } from './qxsql/runQxSql';
import type { DetectionReport } from './runs/DetectionReport';
import type { DetectionJob } from './runs/detectClashes';
import type { RunStatus } from './store/schema';
import { clashTexts } from './strings';

/** Runs a statement of the scripts' dialect on the model, and returns its rows. */
export const statementEvaluation: Evaluation<Query, SqlValue[][]> = {
  name: 'statement',
  tooLong: clashTexts.statementTookTooLong,
  load: async () => queryModel,
};

/** Returns the elements that each of some sets' statements brings into a job, by index. */
export const setsEvaluation: Evaluation<(string | null | undefined)[], number[][]> = {
  name: 'sets',
  tooLong: clashTexts.setTookTooLong,
  load: async () => (model, statements, progress) =>
    statements.map((statement) => {
      progress.step();
      return elementsOfSet(model, statement);
    }),
};

/** Detects clashes and applies the rules. What it finds is in its reports, so nothing is lost if it is ended. */
export const detectionEvaluation: Evaluation<DetectionJob, RunStatus, DetectionReport> = {
  name: 'detection',
  tooLong: clashTexts.ruleTookTooLong,
  runsScripts: true,
  // It brings the geometry libraries with it.
  load: async () => (await import('./runs/detectClashes')).detectClashes,
};
