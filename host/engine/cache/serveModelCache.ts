import type { CacheFileInfo, OpenProjectError } from '../../../src/yarrowui/modelpicker/messages';
import { FORMAT_VERSION } from '../model/modelFile';
import { UnreachableReaderError } from '../packaging/runPackaging';
import type { CacheHost } from './CacheHost';
import { cachePathOf, ExpiredModelError, exportDirOf } from './ModelCache';
import { FormatVersionError } from './packagedModels';

/** The scripts set this abstract state to true to stop a conversion. */
const ABORT_CONVERSION = 'Tessivane.Message.SynchronizePyxDb';
const EXTRACTION_FAILED = 1;

/** Serves the requests with which the scripts list, prepare, open and delete models. */
export function serveModelCache(host: CacheHost): void {
  const { bridge, clock, models, news } = host;
  models.library.written.subscribe((srcPath) => news.tell(srcPath, 'files'));
  news.listen('files', () => bridge.send('KelvraCache.Message.DocsDirChanged', {}));
  bridge.onWork('KelvraCache.Query.GetProjects', async ({ includeSamples, srcDir, isInDemoMode }) => {
    const folder = srcDir ? srcDir.replace(/\/?$/, '/') : '';
    const all = await models.list(includeSamples);
    return { models: all.filter(({ srcPath, sample }) => srcPath.startsWith(folder) && (sample || !isInDemoMode)) };
  });
  bridge.onWork('KelvraCache.Query.GetModelInfo', async ({ srcPath }) => ({
    modelInfo: models.describeChosen(await models.library.require(srcPath)),
  }));
  bridge.onWork('KelvraCache.Query.DeleteProject', async ({ srcPath }) => {
    await models.delete(srcPath);
    // A full device deletes the model, but may refuse to write the shorter lists. They leave out models that are gone.
    await host.projectFiles.forgetModel(srcPath).catch((error) => {
      host.writeLog({
        level: 'warning',
        namespace: 'Host',
        message: `The model is still on a project's list: ${error}`,
      });
    });
  });
  bridge.onWork('KelvraCache.Query.OpenProject', async ({ srcPath }) => {
    await clock.waitFor(models.open(srcPath)).catch((error: Error) => {
      // The scripts have a message of their own for an expired model.
      const { message } = error;
      const responseInfo =
        error instanceof ExpiredModelError ? { expired: true, modelInfo: error.modelInfo } : { message };
      throw { responseInfo } satisfies OpenProjectError;
    });
    return { fileInfo: { projectInfoDir: exportDirOf(srcPath) } };
  });
  bridge.onWork('PyxDbSync.Message.SynchronizePyxDb', ({ srcPath }) => clock.waitFor(convert(host, srcPath)));
  bridge.onWork('Tessivane.Message.KelvraExpiredProjectClosed', () => models.closeExpired());
  bridge.onWork('Tessivane.Message.ClearProject', () => host.engine.close());

  // The scripts open only the model that they asked for last, so each extraction stops the one before.
  let extraction = new AbortController();
  bridge.onWork('KelvraCache.Query.ExtractProjectInBackground', ({ srcPath }) => {
    extraction.abort();
    extraction = new AbortController();
    clock.waitFor(extract(host, srcPath, extraction.signal));
  });
}

async function extract(host: CacheHost, srcPath: string, signal: AbortSignal): Promise<void> {
  const { bridge, models } = host;
  const onProgress = (share: number) => {
    bridge.send('KelvraCache.Message.ExtractProgress', { srcPath, progress: Math.round(share * 100) });
  };
  try {
    const cacheFileInfo = await models.prepare(srcPath, { onProgress, signal });
    if (!signal.aborted) bridge.send('KelvraCache.Message.FileExtracted', { cacheFileInfo });
  } catch (error) {
    if (signal.aborted) return;
    host.writeLog({ level: 'warning', namespace: 'Host', message: `The extraction failed: ${error}` });
    if (error instanceof UnreachableReaderError) {
      // The scripts have one text for all failures of an extraction. When opening fails, they show that of the error.
      bridge.send('KelvraCache.Message.FileExtracted', { cacheFileInfo: { srcPath, cachePath: cachePathOf(srcPath) } });
      return;
    }
    bridge.send('KelvraCache.Message.ExtractFailed', { cacheFileInfo: describeFailure(srcPath, error) });
  }
}

function describeFailure(srcPath: string, error: unknown): CacheFileInfo {
  const version = error instanceof FormatVersionError ? error.version : FORMAT_VERSION;
  return {
    srcPath,
    extractionErrorStatus: EXTRACTION_FAILED,
    srcFileVersion: version.toFixed(1),
    AppSupportedVersion: FORMAT_VERSION.toFixed(1),
  };
}

async function convert({ models, stores }: CacheHost, srcPath: string) {
  const conversion = new AbortController();
  stores.setState(ABORT_CONVERSION, false);
  const unsubscribe = stores.onStateChange((key, value) => {
    if (key === ABORT_CONVERSION && value === true) conversion.abort();
  });
  try {
    return await models.prepare(srcPath, { signal: conversion.signal });
  } finally {
    unsubscribe();
  }
}
