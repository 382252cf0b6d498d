import type { ModelBuilder } from '../model/ModelBuilder';
import type { SampleId } from '../samples/catalog';
import { renderViews } from '../thumbnails/views';

/** What a packaged model is to be made from. */
export type PackagingJob = { sample: SampleId } | { ifc: Uint8Array; name: string };

export interface PackagedModel {
  content: Uint8Array;
  thumbnail: Uint8Array | null;
  creationDate: number;
}

/** Is told how much of the work is done, from 0 to 1. It may throw to stop the work. */
export type ProgressListener = (share: number) => void;

/** The shares of the work that are done once the model is built, and once it has its pictures. */
const SAMPLE_STAGES = [0.15, 0.75];
const IFC_STAGES = [0.75, 0.88];

/** Makes a packaged model on the calling thread, which it blocks. */
export async function packageModel(job: PackagingJob, onProgress: ProgressListener): Promise<PackagedModel> {
  const [built, rendered] = 'sample' in job ? SAMPLE_STAGES : IFC_STAGES;
  const builder = await build(job, (share) => onProgress(share * built));
  onProgress(built);
  await renderViews(builder, (share) => onProgress(built + share * (rendered - built)));
  const content = await builder.write();
  onProgress(1);
  return { content, thumbnail: builder.thumbnail, creationDate: builder.facts.creationDate };
}

async function build(job: PackagingJob, onProgress: ProgressListener): Promise<ModelBuilder> {
  if ('sample' in job) return (await import('../samples/buildSample')).buildSample(job.sample);
  return (await import('../ifc/readIfc')).readIfc(job.ifc, job.name, onProgress);
}
