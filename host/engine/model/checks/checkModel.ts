import { Database } from '../Database';
import { formatVersionOf, readArrayTable, splitFile } from '../modelFile';
import { checkArrays } from './checkArrays';
import { checkRecords } from './checkRecords';
import { checkTables } from './checkTables';
import { Damage, demand } from './Damage';

/**
 * Throws a `Damage` unless a packaged model is sound, so that everything in it can be used without further checks. This
 * reads the whole file, and so belongs into a worker.
 */
export async function checkModel(file: Uint8Array): Promise<void> {
  demand(formatVersionOf(file) !== null, 'it is not a packaged model');
  const { database: tables, arrays } = split(file);
  const database = await Database.open(tables);
  try {
    await checkTables(database);
    checkRecords(database);
    checkArrays(arrays ?? readArrayTable(database), database);
  } catch (error) {
    // SQLite has errors of its own for a file that it cannot make sense of.
    throw error instanceof Damage ? error : new Damage((error as Error).message);
  } finally {
    database.close();
  }
}

function split(file: Uint8Array): ReturnType<typeof splitFile> {
  try {
    return splitFile(file);
  } catch {
    throw new Damage('a part of it is missing');
  }
}
