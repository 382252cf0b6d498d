import type { DrawingJob } from '../thumbnails/drawViews';
import { type PackagingJob, packageModel, prepareToReadIfc } from './packageModel';

/** "prepare" loads what reading an IFC file takes. It has no result. */
export type WorkerJob = 'prepare' | PackagingJob | DrawingJob;
export type WorkerReport = { progress: number } | { result: unknown } | { error: string };

function report(message: WorkerReport, transfer: Transferable[] = []): void {
  self.postMessage(message, { transfer });
}

self.onmessage = async ({ data: job }: MessageEvent<WorkerJob>) => {
  try {
    if (job === 'prepare') await prepareToReadIfc();
    else if ('views' in job) report({ result: await (await import('../thumbnails/drawViews')).drawViews(job) });
    else {
      const result = await packageModel(job, (progress) => report({ progress }));
      report({ result }, [result.content.buffer]);
    }
  } catch (error) {
    report({ error: error instanceof Error ? error.message : String(error) });
  }
};
