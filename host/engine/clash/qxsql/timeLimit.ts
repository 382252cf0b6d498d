// Statements run on the page's thread, and this build of SQLite cannot be interrupted. So the classes of a statement
// look at the clock while their rows are read.
import type { Database } from '../../model/Database';

const LONGEST_RUN_SECONDS = 15;
const TOO_LONG = `The statement was stopped after ${LONGEST_RUN_SECONDS} seconds.`;
/** A call out of SQLite is slow, so only about one row in this many makes it. */
const ROWS_PER_CHECK = 256;

let deadline = Infinity;
const isLate = () => performance.now() > deadline;

/** Lets a database run the statements that `timeLimited` returns. */
export function defineTimeCheck(database: Database): void {
  database.define('IsInTime', (_column) => {
    if (isLate()) throw new Error(TOO_LONG);
    return 1;
  });
}

/** Selects the same rows. Naming one of their columns makes SQLite check in the loop over them, not outside it. */
export function timeLimited(select: string, column: string): string {
  return `SELECT * FROM (${select}) WHERE (random() % ${ROWS_PER_CHECK} OR IsInTime(${column}))`;
}

/** Throws if the statement that `run` starts takes too long. */
export function withTimeLimit<T>(run: () => T): T {
  deadline = performance.now() + LONGEST_RUN_SECONDS * 1000;
  try {
    return run();
  } catch (error) {
    // The library drops the message of an error that a function throws.
    throw isLate() ? new Error(TOO_LONG) : error;
  } finally {
    deadline = Infinity;
  }
}
