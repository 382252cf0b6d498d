const NUMBER_PLACE = /%\d*[dis]/;

/** Returns the plain name if it is free, and otherwise the format with the smallest number that makes it free. */
export function findFreeName(plainName: string, format: string, isTaken: (name: string) => boolean): string {
  // A translation may have lost the number's place. All its names would then be the same.
  const numbered = NUMBER_PLACE.test(format) ? format : `${format} %d`;
  let name = plainName;
  for (let number = 1; isTaken(name); number++) name = numbered.replace(NUMBER_PLACE, String(number));
  return name;
}

/** Returns the first of "Rule 001", "Rule 002" and so on that is free. */
export function findNumberedName(prefix: string, isTaken: (name: string) => boolean): string {
  for (let number = 1; ; number++) {
    const name = `${prefix} ${String(number).padStart(3, '0')}`;
    if (!isTaken(name)) return name;
  }
}
