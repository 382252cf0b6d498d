import { sprintf } from 'sprintf-js';
import type { Choice } from '../../platform/dialogs';
import { formatDate } from '../../platform/formatDate';
import type { ModelCache } from '../cache/ModelCache';
import { type ModelFile, SAMPLE_FILES } from '../cache/ModelLibrary';
import { areVersions, summarizeIds } from '../model/ElementIds';
import type { OpenModel } from '../model/OpenModel';
import { SAMPLES, type SampleId } from '../samples/catalog';
import { comparisonTexts } from './strings';

/** The style of dates in the app's lists. */
const SHORT = 1;

/** A model as the user knows it. */
export type Version = Pick<ModelFile, 'srcPath' | 'name' | 'creationDate'>;

/** The name of the open model's file tells it apart from other versions, which often have one inner name. */
export async function openVersion({ library }: ModelCache, { facts }: OpenModel, srcPath: string): Promise<Version> {
  return { srcPath, name: (await library.find(srcPath))?.name ?? facts.name, creationDate: facts.creationDate };
}

/** The other files that are versions of the open model: first those that are named most like it, then the newest. */
export async function otherVersionsOf(models: ModelCache, open: OpenModel, own: Version): Promise<ModelFile[]> {
  const sample = (await models.library.find(own.srcPath))?.generatedFrom;
  const ids = summarizeIds(open.database.column<string>('SELECT globalId FROM element'));
  const versions: ModelFile[] = [];
  for (const file of [...SAMPLE_FILES, ...(await models.library.stored())]) {
    if (file.srcPath === own.srcPath) continue;
    if (file.generatedFrom) {
      if (sample && originalOf(sample) === originalOf(file.generatedFrom)) versions.push(file);
      continue;
    }
    const others = await models.elementIdsOf(file);
    if (others && areVersions(ids, others)) versions.push(file);
  }
  const likeness = ({ name }: ModelFile) => commonStartLength(name, own.name);
  return versions.sort((a, b) => likeness(b) - likeness(a) || b.creationDate - a.creationDate);
}

/** Whether a model says when it was written, rather than when it was imported. */
export function isDated({ facts }: OpenModel): boolean {
  // Time stamps are whole seconds. Models that were imported earlier tell no other way.
  return !(facts.hasImportDate ?? facts.creationDate % 1000 > 0);
}

/** Versions often have the same name, and then only the date tells them apart. */
export function describeVersion({ name, creationDate }: Version): Choice {
  return { text: name, detail: dateOf(creationDate) };
}

/** Names two versions so that the user can tell them apart. */
export function nameVersions(versions: readonly [Version, Version]): string[] {
  const haveOneName = versions[0].name === versions[1].name;
  return versions.map(({ name, creationDate }) =>
    haveOneName ? sprintf(comparisonTexts.versionOfDate, name, dateOf(creationDate)) : `"${name}"`,
  );
}

/** The name of the other version, with its date if the open one has the same name. */
export function nameOther({ name, creationDate }: Version, open: Version): string {
  return name === open.name ? `${name}, ${dateOf(creationDate)}` : name;
}

function dateOf(time: number): string {
  return formatDate(new Date(time).toISOString(), SHORT, SHORT);
}

function originalOf(sample: SampleId): SampleId {
  return SAMPLES[sample].revises ?? sample;
}

function commonStartLength(a: string, b: string): number {
  let length = 0;
  while (length < a.length && a[length] === b[length]) length++;
  return length;
}
