import { recordsIn } from '../../pyxclientfx/core/bridge/recordsIn';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { compareShownTexts } from '../../pyxclientfx/core/compareTexts';
import type { Promise } from '../../pyxclientfx/core/Promise';
import type { ClassCriteria, CriteriaEntry } from './messages';

/** Compares labels, ignoring case. */
export function compareByLabel(first: CriteriaEntry, second: CriteriaEntry): number {
  return compareShownTexts(first.DisplayLabel.toUpperCase(), second.DisplayLabel.toUpperCase());
}

/** Sorts the classes, and the properties of each, in place. */
export function orderClasses(classes: ClassCriteria[]): void {
  classes.sort(compareByLabel);
  for (const entry of classes) entry.Properties.sort(compareByLabel);
}

/** Like `orderClasses`, but the first entry, which stands for all classes, stays first. */
export function orderCriteria(criteria: ClassCriteria[]): void {
  const allClasses = criteria.shift();
  if (!allClasses) return;
  allClasses.Properties.sort(compareByLabel);
  orderClasses(criteria);
  criteria.unshift(allClasses);
}

let openedModelCount = 0;

/** Call it when another model opens. Replies that are still under way then belong to the old model. */
export function outdateCriteria(): void {
  openedModelCount++;
}

/** Asks the host for the classes and properties of the open model, and once more if another model opens meanwhile. */
export function requestCriteria(): Promise<ClassCriteria[]> {
  const askedForModel = openedModelCount;
  return sendRequest('Tessivane.Query.LoadSearchCriteria', {}).Then((reply) =>
    askedForModel === openedModelCount ? recordsIn(reply?.SearchCriteria, 'DisplayLabel') : requestCriteria(),
  );
}
