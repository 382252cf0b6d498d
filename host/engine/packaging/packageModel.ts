import type { IfcSource } from '../ifc/readIfc';
import type { ModelSummary } from '../model/checks/checkModel';
import { Database } from '../model/Database';
import { summarizeIds } from '../model/ElementIds';
import type { ModelBuilder } from '../model/ModelBuilder';
import type { SampleId } from '../samples/catalog';

/** What a packaged model is to be made from. */
export type PackagingJob = { sample: SampleId } | { ifc: IfcSource[]; name: string };

export interface PackagedModel extends ModelSummary {
  content: Uint8Array<ArrayBuffer>;
  /** The same bytes as `content`, ready to be stored without another copy. */
  file: Blob;
}

/** Is told how much of the work is done, from 0 to 1. It may throw to stop the work. */
export type ProgressListener = (share: number) => void;

/** The share of the work that is done once the model is built. */
const BUILT = 0.8;

/** Makes a packaged model on the calling thread, which it blocks. */
export async function packageModel(job: PackagingJob, onProgress: ProgressListener): Promise<PackagedModel> {
  const builder = await build(job, (share) => onProgress(share * BUILT));
  const content = await builder.write((share) => onProgress(BUILT + share * (1 - BUILT)));
  const file = new Blob([content]);
  onProgress(1);
  const elementIds = summarizeIds(builder.elements.map(({ id, globalId = id }) => globalId));
  return { content, file, creationDate: builder.facts.creationDate, elementIds };
}

/** Loads ahead what `packageModel` needs for an IFC file. */
export async function prepareToReadIfc(): Promise<void> {
  const [{ prepareWebIfc }] = await Promise.all([import('../ifc/readIfc'), Database.prepare()]);
  await prepareWebIfc();
}

async function build(job: PackagingJob, onProgress: ProgressListener): Promise<ModelBuilder> {
  if ('sample' in job) return (await import('../samples/buildSample')).buildSample(job.sample);
  return (await import('../ifc/readIfc')).readIfcFiles(job.ifc, job.name, onProgress);
}
