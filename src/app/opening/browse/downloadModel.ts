import type { FileHandler } from '../../../larkspur/files/FileHandler';
import { Messenger } from '../../../larkspur/Messenger';
import { g_progressManager, type ProgressPair } from '../../../larkspur/progress/ProgressManager';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../../pyxclientfx/core/log';
import type { ModelInfo, RepositoryStep } from '../../../yarrowui/modelpicker/messages';
import { alertUnreadableModel } from '../ModelPage';
import { type Download, DownloadBox } from './DownloadBox';

interface DownloadOwner {
  readonly Lifetime: Lifetime;
  readonly m_fileHandler: FileHandler;
}

/**
 * Downloads a repository file behind a progress box, where the user can cancel it. A failure is shown to the user after
 * `onFailure` has run; a cancelled download runs only `onFailure`. When the owner ends, the download is cancelled
 * silently.
 */
export function DownloadModel(
  owner: DownloadOwner,
  { Id: modelId, Label: fileName }: RepositoryStep,
  onDownloaded: (model: ModelInfo) => void,
  onFailure?: () => void,
): void {
  LOGI(`DownloadModel modelId: ${modelId}`);
  const cancel = () => owner.m_fileHandler.CancelRetrieveFile(modelId);
  const transfer = owner.Lifetime.CreateChild();
  let isRunning = true;
  const finish = () => {
    isRunning = false;
    transfer.End();
  };
  transfer.Add(() => isRunning && cancel());
  followProgress(transfer, modelId, { fileName, Cancel: cancel });
  const describe = (srcPath: string) =>
    owner.Lifetime.Send('KelvraCache.Query.GetModelInfo', { srcPath, includeSamples: false }).Then(
      ({ modelInfo }) => onDownloaded(Object.assign(modelInfo, { cacheItemId: modelId })),
      () => {
        onFailure?.();
        alertUnreadableModel();
      },
    );
  owner.m_fileHandler.RetrieveFile(
    modelId,
    undefined,
    transfer.Bind((path) => {
      finish();
      describe(path);
    }),
    transfer.Bind((error) => {
      onFailure?.();
      finish();
      Messenger.global.DefaultErrorHandler(error);
    }),
  );
}

/** The box appears with the first report, so a file from the cache shows none. */
function followProgress(owner: Lifetime, itemId: string, download: Download): void {
  const onProgress = ([, fraction]: ProgressPair) => DownloadBox.Shared.Report(download, fraction);
  const onFinished = () => DownloadBox.Shared.Remove(download);
  g_progressManager.RegisterCallbacks(itemId, onProgress, onFinished);
  owner.Add(() => {
    g_progressManager.UnregisterCallbacks(itemId, onProgress, onFinished);
    onFinished();
  });
}
