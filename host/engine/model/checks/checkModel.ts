import { Database } from '../Database';
import { type ElementIds, summarizeIds } from '../ElementIds';
import { formatVersionOf, readArrayTable, splitFile } from '../modelFile';
import { modelTexts } from '../strings';
import { checkArrays } from './checkArrays';
import { checkRecords } from './checkRecords';
import { checkTables } from './checkTables';
import { Damage, demand } from './Damage';

/** What the list of models knows of a model. */
export interface ModelSummary {
  creationDate: number;
  elementIds: ElementIds;
}

/**
 * Throws a `Damage` unless a packaged model is sound, so that everything in it can be used without further checks. Call
 * it in a worker, because it reads the whole file.
 */
export async function checkModel(file: Uint8Array): Promise<ModelSummary> {
  demand(formatVersionOf(file) !== null, modelTexts.noPackagedModel);
  const { database: tables, arrays } = split(file);
  const database = await Database.open(tables);
  try {
    await checkTables(database);
    const { creationDate } = checkRecords(database);
    checkArrays(arrays ?? readArrayTable(database), database);
    return { creationDate, elementIds: summarizeIds(database.column<string>('SELECT globalId FROM element')) };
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
    throw new Damage(modelTexts.partIsMissing);
  }
}
