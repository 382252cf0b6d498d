import type { FileHandler } from '../../../larkspur/files/FileHandler';
import { Messenger } from '../../../larkspur/Messenger';
import { g_progressManager, type ProgressPair } from '../../../larkspur/progress/ProgressManager';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../../pyxclientfx/core/log';
import { ProgressView } from '../../../yarrowui/busy/ProgressView';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { alertUnreadableModel } from '../ModelPage';
import { browseStrings } from '../strings';

const BACKING_COLOR = 0x000000a0;

interface DownloadOwner {
  readonly Lifetime: Lifetime;
  readonly m_fileHandler: FileHandler;
}

/**
 * Downloads a repository file behind a progress view, where the user can cancel it. A failure is shown to the user after
 * `onFailure` has run; a cancelled download runs only `onFailure`. When the owner ends, the download is cancelled
 * silently.
 */
export function DownloadModel(
  owner: DownloadOwner,
  modelId: string,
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
  followProgress(transfer, modelId, cancel);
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

/** The view appears with the first report, so a file from the cache shows none. */
function followProgress(owner: Lifetime, itemId: string, onCancel: () => void): void {
  let view: ProgressView | null = null;
  const onProgress = ([, fraction]: ProgressPair) => {
    if (!view) {
      view = new ProgressView(false, browseStrings.Texts.LABEL_DownloadingDotDotDot);
      view.PresentCancellable(BACKING_COLOR, onCancel);
    }
    view.SetProgress(Math.round(fraction * 100));
  };
  const onFinished = () => {
    view?.Dismiss();
    view = null;
  };
  g_progressManager.RegisterCallbacks(itemId, onProgress, onFinished);
  owner.Add(() => {
    g_progressManager.UnregisterCallbacks(itemId, onProgress, onFinished);
    onFinished();
  });
}
