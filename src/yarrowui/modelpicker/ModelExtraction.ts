import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import type { Lifetime, Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../pyxclientfx/core/log';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { ProgressView } from '../busy/ProgressView';
import type { CacheFileInfo, ModelInfo } from './messages';
import { texts } from './strings';

const BACKING_COLOR = 0x000000a0;

/** Starts the extraction of packaged models and shows its progress. Only the one that was started last counts. */
export class ModelExtraction {
  /** Stays set after the extraction has ended. */
  m_extractingModel: ModelInfo | null = null;
  private m_extractStatusView?: ProgressView;
  private m_dismissStatusView?: Release;
  private m_showsProgress = true;

  constructor(private readonly m_lifetime: Lifetime) {}

  Start(model: ModelInfo): void {
    sendToUiThread('Yarrow.Message.OnExtractingProject', {});
    this.m_extractingModel = model;
    if (this.m_showsProgress && !this.m_extractStatusView) this._PresentStatusView();
    this.m_lifetime.Send('KelvraCache.Query.ExtractProjectInBackground', { srcPath: model.srcPath }).Then(
      () => LOGI('ExtractProjectInBackground SUCCESS'),
      () => {
        LOGI('ExtractProjectInBackground ERROR');
        this.m_dismissStatusView?.();
        Dialog.Alert(texts.YARROW_NFS_OldKelvra, null, texts.LABEL_Error);
      },
    );
  }

  ShowProgress(srcPath: string, progress: number): void {
    if (srcPath === this.m_extractingModel?.srcPath) this.m_extractStatusView?.SetProgress(progress);
  }

  /** Returns the host's record completed from the model's, or null if it concerns another model. */
  End(info: CacheFileInfo): (ModelInfo & CacheFileInfo) | null {
    const model = this.m_extractingModel;
    if (!model || info.srcPath !== model.srcPath) return null;
    this.m_dismissStatusView?.();
    return { ...model, ...info };
  }

  /** The owner no longer reports the end of extractions, so nothing would remove a progress view. */
  StopShowingProgress(): void {
    this.m_showsProgress = false;
    this.m_dismissStatusView?.();
  }

  private _PresentStatusView(): void {
    const view = new ProgressView(false, texts.LABEL_Extracting);
    view.PresentCentered(null, null, true, BACKING_COLOR);
    this.m_extractStatusView = view;
    this.m_dismissStatusView = this.m_lifetime.Add(() => {
      this.m_extractStatusView = undefined;
      view.Dismiss();
    });
  }
}
