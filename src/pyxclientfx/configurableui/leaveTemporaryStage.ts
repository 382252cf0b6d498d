import { getManager } from './getManager';

/** Returns to the stage from which the active one was opened. Returns false if that leads back to none. */
export function leaveTemporaryStage(): boolean {
  const previous = getManager().Frontstage()?.PreviousStage;
  previous?.Open();
  return !!previous;
}
