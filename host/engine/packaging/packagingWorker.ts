import type { language } from '../../language/language';
import type { PackagingJob } from './packageModel';

/**
 * "prepare" loads what reading an IFC file takes, and has no result. "fetch" loads what any job takes, and leaves it in
 * the browser's cache. `draw` and `check` are packaged models.
 */
export type WorkerJob = 'prepare' | 'fetch' | PackagingJob | { draw: Blob } | { check: Blob };
/** The texts of errors are read when the modules load, so the worker gets the language first. */
export interface WorkerOrder {
  job: WorkerJob;
  appLanguage: typeof language;
}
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

async function fetchAll(): Promise<null> {
  await Promise.all([
    import('./packageModel').then(({ prepareToReadIfc }) => prepareToReadIfc()),
    import('./checkPackaged'),
    import('../model/OpenModel'),
    import('../samples/buildSample'),
    import('../thumbnails/drawViews'),
  ]);
  return null;
}

self.onmessage = async ({ data: { job, appLanguage } }: MessageEvent<WorkerOrder>) => {
  Object.assign(self, { appLanguage });
  try {
    const { packageModel, prepareToReadIfc } = await import('./packageModel');
    if (job === 'prepare') await prepareToReadIfc();
    else if (job === 'fetch') report({ result: await fetchAll() });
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
