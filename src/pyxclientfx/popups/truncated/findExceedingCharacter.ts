/** The first character up to which a line is too long; -1 when all of it fits. Takes longer prefixes to be wider. */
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
