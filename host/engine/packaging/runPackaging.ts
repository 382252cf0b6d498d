import type { PackagedModel, PackagingJob, ProgressListener } from './packageModel';
import type { WorkerReport } from './packagingWorker';

/** How the caller follows and stops long work. Stopped work rejects with the signal's reason. */
export interface Supervision {
  onProgress?: ProgressListener;
  signal?: AbortSignal;
}

/** Makes a packaged model in a worker of its own, or on this thread where there are no workers. */
export async function runPackaging(job: PackagingJob, supervision: Supervision = {}): Promise<PackagedModel> {
  const { onProgress, signal } = supervision;
  signal?.throwIfAborted();
  if (typeof Worker !== 'undefined') return runInWorker(job, supervision);
  const { packageModel } = await import('./packageModel');
  return packageModel(job, (share) => {
    signal?.throwIfAborted();
    onProgress?.(share);
  });
}

/** Ending the worker stops the work at once, and returns the memory that WebAssembly would otherwise keep. */
function runInWorker(job: PackagingJob, { onProgress, signal }: Supervision): Promise<PackagedModel> {
  const worker = new Worker(new URL('./packagingWorker.ts', import.meta.url), { type: 'module' });
  const outcome = new Promise<PackagedModel>((resolve, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason));
    worker.onerror = () =>
      reject(new Error('The model reader could not be started. Check the connection and try again.'));
    worker.onmessage = ({ data }: MessageEvent<WorkerReport>) => {
      if ('progress' in data) onProgress?.(data.progress);
      else if ('result' in data) resolve(data.result);
      else reject(new Error(data.error));
    };
    worker.postMessage(job);
  });
  return outcome.finally(() => worker.terminate());
}
