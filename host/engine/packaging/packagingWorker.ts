import { type PackagingJob, packageModel, prepareToReadIfc } from './packageModel';

/** "prepare" loads what reading an IFC file takes, and has no result. `draw` and `check` are packaged models. */
export type WorkerJob = 'prepare' | PackagingJob | { draw: Blob } | { check: Blob };
export type WorkerReport = { progress: number } | { result: unknown } | { error: string };

function report(message: WorkerReport, transfer: Transferable[] = []): void {
  self.postMessage(message, { transfer });
}

async function draw(file: Blob): Promise<Uint8Array[]> {
  const [{ OpenModel }, { drawViews }] = await Promise.all([
    import('../model/OpenModel'),
    import('../thumbnails/drawViews'),
  ]);
  return drawViews(await OpenModel.read(new Uint8Array(await file.arrayBuffer())));
}

self.onmessage = async ({ data: job }: MessageEvent<WorkerJob>) => {
  try {
    if (job === 'prepare') await prepareToReadIfc();
    else if ('draw' in job) report({ result: await draw(job.draw) });
    else if ('check' in job) report({ result: await (await import('./checkPackaged')).checkPackaged(job.check) });
    else {
      const result = await packageModel(job, (progress) => report({ progress }));
      report({ result }, [result.content.buffer]);
    }
  } catch (error) {
    report({ error: error instanceof Error ? error.message : String(error) });
  }
};
