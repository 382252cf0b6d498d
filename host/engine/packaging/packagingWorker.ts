import { type PackagedModel, type PackagingJob, packageModel } from './packageModel';

export type WorkerReport = { progress: number } | { result: PackagedModel } | { error: string };

function report(message: WorkerReport, transfer: Transferable[] = []): void {
  self.postMessage(message, { transfer });
}

self.onmessage = async ({ data: job }: MessageEvent<PackagingJob>) => {
  try {
    const result = await packageModel(job, (progress) => report({ progress }));
    report({ result }, [result.content.buffer]);
  } catch (error) {
    report({ error: error instanceof Error ? error.message : String(error) });
  }
};
