// This build of SQLite cannot be interrupted. So the classes of a statement look at the clock while their rows are read.
// That stops most statements with a clear error. Only ending the thread stops those that join the rows of subqueries.
import { sprintf } from 'sprintf-js';
import { LONGEST_STEP_SECONDS } from '../../evaluation/Evaluation';
import type { Database } from '../../model/Database';
import { clashTexts } from '../strings';

const TOO_LONG = sprintf(clashTexts.statementStoppedAfter, LONGEST_STEP_SECONDS);
/** A call out of SQLite is slow, so only about one row in this many makes it. */
const ROWS_PER_CHECK = 256;

const databasesWithCheck = new WeakSet<Database>();
let deadline = Infinity;
const isLate = () => performance.now() > deadline;

/** Selects the same rows. Naming one of their columns makes SQLite check in the loop over them, not outside it. */
export function timeLimited(select: string, column: string): string {
  return `SELECT * FROM (${select}) WHERE (random() % ${ROWS_PER_CHECK} OR IsInTime(${column}))`;
}

/** Runs a statement whose classes are `timeLimited`. Throws if it takes too long. */
export function withTimeLimit<T>(database: Database, run: () => T): T {
  if (!databasesWithCheck.has(database)) defineTimeCheck(database);
  deadline = performance.now() + LONGEST_STEP_SECONDS * 1000;
  try {
    return run();
  } catch (error) {
    // The library drops the message of an error that a function throws.
    throw isLate() ? new Error(TOO_LONG) : error;
  } finally {
    deadline = Infinity;
  }
}

function defineTimeCheck(database: Database): void {
  databasesWithCheck.add(database);
  database.define('IsInTime', (_column) => {
    if (isLate()) throw new Error(TOO_LONG);
    return 1;
  });
}
