import { Promise } from '../../pyxclientfx/core/Promise';

/** The form of an issue or a clash that a user has begun. It waits, hidden, while other frontstages are open. */
export interface UnfinishedForm {
  /** The ids of the frontstages to open one after the other. The form is on the last. */
  readonly WayBack: readonly string[];
  /** Whether the user who began the form is signed in, and its model is open. */
  IsCurrent(): Promise<boolean>;
}

/** In the order in which they were opened. */
export const unfinishedForms = new Set<UnfinishedForm>();

/** Finds the form that the signed-in user can go on with, the latest first. */
export function findCurrentForm(forms: Iterable<UnfinishedForm>): Promise<UnfinishedForm | null> {
  const latestFirst = [...forms].reverse();
  const answers = Promise.All(latestFirst.map((form) => form.IsCurrent()));
  return answers.Then((areCurrent) => latestFirst[areCurrent.indexOf(true)] ?? null);
}
