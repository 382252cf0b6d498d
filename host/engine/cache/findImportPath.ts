import { crc32 } from '../thumbnails/png';
import { hashContent, slicesOf } from './hashContent';
import { DOCUMENTS_DIR, type ModelLibrary } from './ModelLibrary';
import { type ChosenFile, nameOf } from './packagedModels';

/** The collections in which records that users make for a model are kept, by its path. */
const MADE_FOR_MODELS = ['userRecords', 'clashRows'];

/**
 * Returns the path at which the model that is made from some files is stored. It depends on their content, so the same
 * files are found again, and a new version of a file does not replace the old one.
 */
export async function findImportPath(library: ModelLibrary, files: readonly ChosenFile[]): Promise<string> {
  const pathIn = (folder: string) => `${DOCUMENTS_DIR}/${folder}/${nameOf(files)}.kelvra`;
  const [{ content }, ...others] = files;
  if (others.length === 0) {
    const formerPath = pathIn(await formerHashOf(content));
    return (await isInUse(library, formerPath)) ? formerPath : pathIn(await hashContent(content));
  }
  // The names count too, because they become those of the models within the whole.
  const parts = await Promise.all(files.map(async (file) => [file.name, await hashContent(file.content)]));
  return pathIn(await hashContent(new TextEncoder().encode(JSON.stringify(parts))));
}

async function formerHashOf(content: Blob): Promise<string> {
  let crc = 0;
  for await (const slice of slicesOf(content)) crc = crc32(slice, crc);
  return `${crc.toString(16)}-${content.size}`;
}

/** Older versions of the app used a weaker hash. What users have made stays with the path, also without the file. */
async function isInUse(library: ModelLibrary, path: string): Promise<boolean> {
  if (await library.find(path)) return true;
  const made = MADE_FOR_MODELS.map((name) => library.storage.collection(`${name}:${path}`).entries());
  return (await Promise.all(made)).some((records) => records.length > 0);
}
