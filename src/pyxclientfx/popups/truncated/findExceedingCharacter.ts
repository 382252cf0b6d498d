/**
 * Returns the index of the first character that makes the line too long, or -1. Assumes that longer prefixes are wider.
 */
export function findExceedingCharacter(line: string, isTooLong: (prefix: string) => boolean): number {
  if (line.length === 0 || !isTooLong(line)) return -1;
  let fitting = 0;
  let exceeding = line.length;
  while (exceeding - fitting > 1) {
    const middle = (fitting + exceeding) >> 1;
    if (isTooLong(line.slice(0, middle))) exceeding = middle;
    else fitting = middle;
  }
  return exceeding - 1;
}
