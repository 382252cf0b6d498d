import { language } from '../../language/language';
import type { OpenModel } from '../model/OpenModel';
import type { CheckResult } from './checkPackaged';
import type { PackagedModel, PackagingJob, ProgressListener } from './packageModel';
import type { WorkerJob, WorkerOrder, WorkerReport } from './packagingWorker';
import { packagingTexts } from './strings';

/** How the caller follows and stops long work. Stopped work rejects with the signal's reason. */
export interface Supervision {
  onProgress?: ProgressListener;
  signal?: AbortSignal;
}

/** The worker could not be loaded: there is no connection, or the app was updated after the page had loaded. */
export class UnreachableReaderError extends Error {
  constructor() {
    super(packagingTexts.readerDidNotStart);
  }
}

/** Node has none of these workers. The page's bundle leaves out what only Node runs. */
const hasWorkers = !import.meta.env.SSR;
/** A prepared worker takes much memory. */
const PREPARED_FOR_MS = 120_000;
/** A worker that has loaded the IFC reader, and waits for a file. */
let prepared: Worker | null = null;

/** Starts a worker for the IFC file that the user is about to choose. If none is chosen, the worker ends. */
export function prepareToImport(): void {
  if (!hasWorkers || prepared) return;
  const worker = startWorker();
  const discard = () => {
    if (prepared === worker) stopPreparing();
  };
  worker.onmessage = worker.onerror = discard;
  order(worker, 'prepare');
  prepared = worker;
  setTimeout(discard, PREPARED_FOR_MS);
}

/** Ends the worker that waits for a file, if there is one. */
export function stopPreparing(): void {
  prepared?.terminate();
  prepared = null;
}

/** Has the browser keep what the workers load, so that files can be imported once the device is offline. */
export async function fetchForOffline(): Promise<void> {
  if (hasWorkers) await runInWorker('fetch');
}

/** Makes a packaged model in a worker of its own, or on this thread where there are no workers. */
export async function runPackaging(job: PackagingJob, supervision: Supervision = {}): Promise<PackagedModel> {
  const { onProgress, signal } = supervision;
  signal?.throwIfAborted();
  if (hasWorkers) return runInWorker<PackagedModel>(job, supervision);
  const { packageModel } = await import('./packageModel');
  const packaging = packageModel(job, (share) => {
    signal?.throwIfAborted();
    onProgress?.(share);
  });
  return packaging.catch((error) => {
    throw signal?.aborted ? signal.reason : error;
  });
}

/** Draws the saved views of an open model, in a worker if possible. The worker reads the model's file itself. */
export async function runDrawing(model: OpenModel, file: () => Promise<Blob>): Promise<Uint8Array[]> {
  if (hasWorkers) return runInWorker<Uint8Array[]>({ draw: await file() });
  return (await import('../thumbnails/drawViews')).drawViews(model);
}

/** Finds out whether a packaged model is sound, in a worker if possible. */
export async function runCheck(file: Blob, supervision: Supervision = {}): Promise<CheckResult> {
  supervision.signal?.throwIfAborted();
  if (hasWorkers) return runInWorker<CheckResult>({ check: file }, supervision);
  return (await import('./checkPackaged')).checkPackaged(file);
}

/** Ending the worker stops the work at once, and returns the memory that WebAssembly would otherwise keep. */
function runInWorker<Result>(
  job: Exclude<WorkerJob, 'prepare'>,
  { onProgress, signal }: Supervision = {},
): Promise<Result> {
  const isImport = job !== 'fetch' && 'ifc' in job;
  const worker = (isImport && prepared) || startWorker();
  if (isImport) prepared = null;
  const outcome = new Promise<Result>((resolve, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason));
    worker.onerror = () => reject(new UnreachableReaderError());
    worker.onmessage = ({ data }: MessageEvent<WorkerReport>) => {
      if ('progress' in data) onProgress?.(data.progress);
      else if ('result' in data) resolve(data.result as Result);
      else reject(new Error(data.error));
    };
    order(worker, job);
  });
  return outcome.finally(() => worker.terminate());
}

function order(worker: Worker, job: WorkerJob): void {
  worker.postMessage({ job, appLanguage: language } satisfies WorkerOrder);
}

function startWorker(): Worker {
  return new Worker(new URL('./packagingWorker.ts', import.meta.url), { type: 'module' });
}
