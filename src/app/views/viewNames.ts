/*
 * Finds a free name for a new view. Case is ignored, so "FRONT" counts as taken where "Front"
 * exists.
 */
import { findFreeName } from '../kit/freeNames';
import { savedViewStrings } from './strings';

export function isNameTaken(name: string, takenNames: readonly string[]): boolean {
  return takenNames.some((taken) => taken.toLowerCase() === name.toLowerCase());
}

export function findFreeViewName(takenNames: readonly string[]): string {
  const { Text_SavedView, FORMAT_SavedViewN } = savedViewStrings.Texts;
  return findFreeName(Text_SavedView, FORMAT_SavedViewN, (name) => isNameTaken(name, takenNames));
}
