/*
 * Decides what a picked model needs before the host can open it, and reports the outcome. A model
 * with a `cachePath` opens directly, a packaged one is extracted first, and others are offered for
 * conversion. Conversion feeds its result back into selection, while the end of an extraction
 * leads to opening or a failure alert. Steps between these stages go through the picker's own
 * methods, so replacements there take effect. One flag rejects new selections while the host is
 * opening a model.
 */
import { sprintf } from 'sprintf-js';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendRequest, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE, LOGI } from '../../pyxclientfx/core/log';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { blockScreen } from '../busy/blockScreen';
import { presentLoadingView } from '../busy/presentLoadingView';
import { Alert } from '../helpers/dialogs';
import { alertExtractionFailure, ask } from './failureAlerts';
import { ModelExtraction } from './ModelExtraction';
import type { CacheFileInfo, ModelInfo, OpenProjectError } from './messages';
import { hasEnding } from './modelTiles';
import { texts } from './strings';

/** The operations of the model picker that opening goes through; pages replace some of them on their own picker. */
interface OpeningHooks {
  readonly Lifetime: Lifetime;
  readonly m_demoMode?: boolean;
  /**
   * Conversion re-enters here rather than at the press action, so a replaced `OnProjectSelected`
   * is not run a second time for the same pick.
   */
  _OnProjectSelected(model: ModelInfo): void;
  OpenProject(model: ModelInfo, isAfterExtraction: boolean): void;
  OnProjectOpened(model: ModelInfo): void;
  OnProjectOpenError(model: ModelInfo, error: OpenProjectError): void;
  _LocalizedDateString(date: Date): string;
}

/** Takes a picked model through conversion and extraction, as far as it needs them, and has the host open it. */
export class ModelOpener {
  readonly Extraction: ModelExtraction;
  /**
   * Covers the time from the open request to its reply; a running extraction or conversion does
   * not set it.
   */
  private m_isOpening = false;

  constructor(private readonly m_picker: OpeningHooks) {
    this.Extraction = new ModelExtraction(m_picker.Lifetime);
  }

  Select(model: ModelInfo): void {
    // A page can select a model by itself while another one opens.
    if (this.m_isOpening || this.m_picker.Lifetime.IsEnded) return;
    // An unset `m_demoMode` counts as signed in here, so the check refuses nothing until the mode
    // is known.
    if (this.m_picker.m_demoMode && !model.sample) {
      Alert(texts.LABEL_OpenInDemoMode, null, texts.LABEL_Error);
      return;
    }
    // Opening does not wait for this setting; the message may go out after the next step has
    // begun.
    PyxClientFx.AbstractUiState.GetValue('PerfMon.Enabled', false).Then((isEnabled) => {
      if (isEnabled) sendWithoutReply('Yarrow.Message.OnProjectSelected', {});
    });
    // The order matters: a “.kelvra” model with a `cachePath` opens at once, without one it is
    // extracted, and a model with another ending and no `cachePath` leads to the conversion
    // question.
    if (model.cachePath) this.m_picker.OpenProject(model, false);
    else if (hasEnding(model, '.kelvra', '.ipyxdb')) this.Extraction.Start(model);
    else this._OfferConversion(model);
  }

  OnExtractionEnded(info: CacheFileInfo): void {
    // Null means the event concerns another model, so neither branch runs. Otherwise a `cachePath`
    // in the merged record tells success from failure.
    const extracted = this.Extraction.End(info);
    if (extracted?.cachePath) this.m_picker.OpenProject(extracted, true);
    else if (extracted) alertExtractionFailure(extracted);
  }

  Open(model: ModelInfo, isAfterExtraction: boolean): void {
    const { cachePath: fileName, srcPath, cacheItemId, readWrite } = model;
    // A user who left before the reply would find the new model under the former one's name.
    const unblock = this.m_picker.Lifetime.Add(blockScreen());
    const dismiss = this.m_picker.Lifetime.Add(presentLoadingView({}, {}, isAfterExtraction ? 0 : undefined));
    this.m_isOpening = true;
    const finish = (notify: () => void) => {
      // Cleared before the notification, so a hook may select another model at once. The `finally`
      // removes both covers even if the hook throws.
      this.m_isOpening = false;
      try {
        notify();
      } finally {
        dismiss();
        unblock();
      }
    };
    this.m_picker.Lifetime.Send('KelvraCache.Query.OpenProject', { fileName, srcPath, cacheItemId, readWrite }).Then(
      (reply) => finish(() => this._OnOpened(model, reply?.fileInfo?.projectInfoDir)),
      (error) => finish(() => this._OnOpenFailed(model, error ?? {})),
    );
  }

  private _OnOpened(model: ModelInfo, projectInfoDir?: string): void {
    getManager().Backstage().Update();
    // Written into the given record itself, so the hook below sees the directory.
    if (projectInfoDir) model.projectInfoDir = projectInfoDir;
    this.m_picker.OnProjectOpened(model);
  }

  private _OnOpenFailed(model: ModelInfo, error: OpenProjectError): void {
    LOGE(`onOpenProjectError: status ${error.responseInfo?.status ?? 0}`);
    this.m_picker.OnProjectOpenError(model, error);
    // The expiry notice comes in addition to the error hook, and prefers the host's record over
    // the picked one.
    if (error.responseInfo?.expired) this._ReportExpiry(error.responseInfo.modelInfo ?? model);
  }

  private _ReportExpiry({ name, expirationDate }: ModelInfo): void {
    LOGI('File is expired');
    const date = expirationDate ? this.m_picker._LocalizedDateString(new Date(expirationDate)) : '';
    Dialog.Alert(sprintf(texts.FORMAT_ExpiredMessage, name, date), null, texts.LABEL_ExpiredFile);
    sendRequest('Tessivane.Message.KelvraExpiredProjectClosed', {}).Then(() => getManager().Backstage().Update());
  }

  private _OfferConversion(model: ModelInfo): void {
    const choices = { Yes: texts.YARROW_NFS_LABEL_Yes, No: texts.YARROW_NFS_LABEL_No };
    const onPick = this.m_picker.Lifetime.Bind((key: string) => {
      if (key === 'Yes') this._Convert(model);
    });
    ask(texts.LABEL_Alert, texts.YARROW_NFS_OpenNonKelvra, choices, onPick);
  }

  private _Convert({ srcPath }: ModelInfo): void {
    const dismiss = this.m_picker.Lifetime.Add(presentLoadingView({ AbortButton: true }, {}, 0));
    this.m_picker.Lifetime.Send('PyxDbSync.Message.SynchronizePyxDb', { srcPath }).Then(
      (converted) => {
        dismiss();
        // The converted record passes through selection again: with a `cachePath` it opens,
        // without one its ending decides.
        this.m_picker._OnProjectSelected(converted);
      },
      () => {
        dismiss();
        Dialog.Alert(texts.YARROW_NFS_FileConversionFailure, null, texts.LABEL_Error);
      },
    );
  }
}
