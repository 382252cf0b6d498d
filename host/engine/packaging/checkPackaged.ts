import { checkModel, type ModelSummary } from '../model/checks/checkModel';
import { Damage } from '../model/checks/Damage';

/** What is wrong with a packaged model, or else what the list of models knows of it. */
export type CheckResult = { damage: string } | ModelSummary;

/** Reads a packaged model from end to end, which blocks the calling thread. */
export async function checkPackaged(file: Blob): Promise<CheckResult> {
  try {
    return await checkModel(new Uint8Array(await file.arrayBuffer()));
  } catch (error) {
    if (error instanceof Damage) return { damage: error.message };
    throw error;
  }
}
