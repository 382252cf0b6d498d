import { savedViewStrings } from './strings';

const NUMBER_PLACE = /%\d*[dis]/;

export function isNameTaken(name: string, takenNames: readonly string[]): boolean {
  return takenNames.some((taken) => taken.toLowerCase() === name.toLowerCase());
}

/** Proposes the plain name, or else the one with the smallest free number. */
export function findFreeName(takenNames: readonly string[]): string {
  const { Text_SavedView, FORMAT_SavedViewN } = savedViewStrings.Texts;
  // A translation may have lost the number's place. All its names would then be the same.
  const format = NUMBER_PLACE.test(FORMAT_SavedViewN) ? FORMAT_SavedViewN : `${FORMAT_SavedViewN} %d`;
  let name = Text_SavedView;
  for (let n = 1; isNameTaken(name, takenNames); n++) name = format.replace(NUMBER_PLACE, String(n));
  return name;
}
