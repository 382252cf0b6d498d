import { compareTexts } from '../../pyxclientfx/core/compareTexts';
import type { ClassCriteria, CriteriaEntry } from './messages';

/** Compares labels by character code, ignoring case. */
export function compareByLabel(first: CriteriaEntry, second: CriteriaEntry): number {
  return compareTexts(first.DisplayLabel.toUpperCase(), second.DisplayLabel.toUpperCase());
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
