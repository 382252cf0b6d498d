import type { Choice } from '../../platform/dialogs';
import { type ModelFile, type ModelLibrary, SAMPLE_FILES } from '../cache/ModelLibrary';

const DATE_FORMAT: Intl.DateTimeFormatOptions = { dateStyle: 'medium', timeStyle: 'short' };

/**
 * The files that may be other versions of a model: first those whose names begin most like its own, then the newest.
 * A sample cannot be a version of a user's model.
 */
export async function otherVersionsOf(library: ModelLibrary, srcPath: string): Promise<ModelFile[]> {
  const own = await library.find(srcPath);
  const likeness = ({ name }: ModelFile) => commonStartLength(name, own?.name ?? '');
  return [...(own?.generatedFrom ? SAMPLE_FILES : []), ...(await library.stored())]
    .filter((file) => file.srcPath !== srcPath)
    .sort((a, b) => likeness(b) - likeness(a) || b.creationDate - a.creationDate);
}

/** Versions often have the same name, and then only the date tells them apart. */
export function describeVersion({ name, creationDate }: ModelFile): Choice {
  return { text: name, detail: new Date(creationDate).toLocaleString('en', DATE_FORMAT) };
}

function commonStartLength(a: string, b: string): number {
  let length = 0;
  while (length < a.length && a[length] === b[length]) length++;
  return length;
}
