import { checkModel } from '../model/checks/checkModel';
import { Damage } from '../model/checks/Damage';
import { summarizeIds } from '../model/ElementIds';
import { OpenModel } from '../model/OpenModel';
import type { PackagedModel } from './packageModel';

/** What is wrong with a packaged model, or else what the list of models shows of it. */
export type CheckResult = { damage: string } | Pick<PackagedModel, 'creationDate' | 'elementIds' | 'thumbnail'>;

/** Reads a packaged model from end to end, which blocks the calling thread. */
export async function checkPackaged(file: Blob): Promise<CheckResult> {
  const content = new Uint8Array(await file.arrayBuffer());
  try {
    await checkModel(content);
  } catch (error) {
    if (error instanceof Damage) return { damage: error.message };
    throw error;
  }
  const { facts, savedViews, database } = await OpenModel.read(content);
  const elementIds = summarizeIds(database.column<string>('SELECT globalId FROM element'));
  database.close();
  return { creationDate: facts.creationDate, elementIds, thumbnail: savedViews[0]?.thumbnail };
}
