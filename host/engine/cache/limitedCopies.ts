import { SAMPLES, type SampleId } from '../samples/catalog';
import type { ModelFile } from './ModelLibrary';

const DAY = 24 * 60 * 60 * 1000;

/**
 * Copies of samples whose licence ends, so that users can see what that looks like. They are no favourites at first, so
 * the list that users begin with does without them.
 */
export const limitedCopies: ModelFile[] = [
  copyOf('building', 'Office Building, Preliminary Copy', -30 * DAY),
  copyOf('building', 'Office Building, Tender Copy', 30 * DAY),
];

export function hasExpired({ expirationDate }: ModelFile): boolean {
  return expirationDate !== undefined && expirationDate < Date.now();
}

/** The licence ends the given time after today. */
function copyOf(sample: SampleId, name: string, time: number): ModelFile {
  const { creationDate, fileSize } = SAMPLES[sample];
  const expirationDate = Date.now() + time;
  return { srcPath: `/samples/${name}.kelvra`, name, creationDate, fileSize, generatedFrom: sample, expirationDate };
}
