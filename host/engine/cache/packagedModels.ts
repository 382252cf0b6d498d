import { sprintf } from 'sprintf-js';
import { canRead, FORMAT_VERSION, formatVersionOf } from '../model/modelFile';
import type { PackagedModel } from '../packaging/packageModel';
import { runCheck, runPackaging, type Supervision } from '../packaging/runPackaging';
import { hashContent } from './hashContent';
import { jointName } from './jointName';
import { cacheTexts } from './strings';

const PACKAGED_ENDING = /\.(kelvra|ipyxdb)$/i;

/** A packaged model in a format that this host does not read. */
export class FormatVersionError extends Error {
  constructor(readonly version: number) {
    super(sprintf(cacheTexts.wrongFormatVersion, version, FORMAT_VERSION));
  }
}

/** A file that the user has chosen on their own disk, or downloaded. It is read only when its turn comes. */
export interface ChosenFile {
  /** With its ending. */
  name: string;
  content: Blob;
}

/** Takes IFC files, or one packaged model, which is checked from end to end. */
export async function toPackaged(files: readonly ChosenFile[], supervision?: Supervision): Promise<PackagedModel> {
  const packaged = files.find(({ name }) => PACKAGED_ENDING.test(name));
  if (!packaged) {
    const ifc = files.map(({ name, content }) => ({ name: withoutEnding(name), content }));
    return runPackaging({ ifc, name: nameOf(files) }, supervision);
  }
  if (files.length > 1) throw new Error(cacheTexts.openPackageAlone);
  const content = await bytesOf(packaged.content);
  requireKnownFormat(content);
  const file = new Blob([content]);
  const result = await runCheck(file, supervision);
  if ('damage' in result) throw new Error(result.damage);
  return { content, file, ...result };
}

/** Leaves out files that only repeat another, such as "House (1).ifc". All their elements would clash. */
export async function withoutCopies(files: readonly ChosenFile[]): Promise<ChosenFile[]> {
  const originals: ChosenFile[] = [];
  for (const file of [...files].sort((a, b) => a.name.length - b.name.length)) {
    const comparisons = originals.map((original) => areEqual(original.content, file.content));
    if (!(await Promise.all(comparisons)).includes(true)) originals.push(file);
  }
  return files.filter((file) => originals.includes(file));
}

async function areEqual(a: Blob, b: Blob): Promise<boolean> {
  return a.size === b.size && (await hashContent(a)) === (await hashContent(b));
}

/** The name of the model that is made from some files. */
export function nameOf(files: readonly ChosenFile[]): string {
  return jointName(files.map(({ name }) => withoutEnding(name)));
}

export function requireKnownFormat(content: Uint8Array): void {
  const version = formatVersionOf(content);
  if (version !== null && !canRead(version)) throw new FormatVersionError(version);
}

/** A name from outside, without any folders that it may claim to lie in. */
export function baseName(path: string): string {
  return path.split(/[\\/]/).at(-1)!;
}

export function withoutEnding(path: string): string {
  return baseName(path).replace(/(?<=.)\.[^.]*$/, '');
}

export async function bytesOf(file: Blob): Promise<Uint8Array<ArrayBuffer>> {
  return new Uint8Array(await file.arrayBuffer());
}
