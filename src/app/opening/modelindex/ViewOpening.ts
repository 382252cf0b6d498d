import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { reportHostMistake } from '../../../pyxclientfx/core/bridge/hostMistakes';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LOGE, PERFLOG_FINISH, PERFLOG_START } from '../../../pyxclientfx/core/log';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import type { PyxViewportControl } from '../../../pyxclientfx/viewport/PyxViewportControl';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { MODEL_STAGE } from '../../kit/stageIds';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { SavedViewInfo } from '../../views/messages';
import { SavedViewsUi } from '../../views/SavedViewsUi';
import { alertUnreadableModel } from '../ModelPage';

const PERFORMANCE_MARK = ['Tessivane', 'Opening a view'] as const;

/** Returns whether the user skips the index page. A setting that cannot be read counts as off. */
export function readDirectOpen(): Promise<boolean> {
  return PyxClientFx.LocalState.GetValue('Vantrel.Tessivane', 'AppSettings.Message.DirectFileOpen').Then(
    Boolean,
    () => false,
  );
}

/** Shows a model in the 3D frontstage and announces it to the app. It outlives the page that starts it. */
export class ViewOpening {
  constructor(
    private readonly m_modelInfo: ModelInfo,
    private readonly m_fromBackstage: boolean,
  ) {
    PERFLOG_START(...PERFORMANCE_MARK);
  }

  /** Without a saved view, the viewport shows the whole model. `onRefused` runs if the host opens no frontstage. */
  Start(savedView?: SavedViewInfo, onRefused?: () => void): void {
    const giveUp = () => {
      uncover();
      onRefused?.();
    };
    getManager()
      .Frontstage(MODEL_STAGE)
      ?.Open(null, true, undefined, giveUp)
      .Then(() => this._ShowInViewport(savedView));
  }

  private _SendModelOpenedMessage(): void {
    sendToUiThread('Tessivane.FrontStage.Message.ModelOpened', { modelInfo: this.m_modelInfo });
    readDirectOpen().Then((isDirect) => {
      if (isDirect && !this.m_fromBackstage) sendToUiThread('Tessivane.FrontStage.Message.Camera.Fit_Iso', {});
    });
    PERFLOG_FINISH(...PERFORMANCE_MARK);
  }

  private _ShowInViewport(savedView?: SavedViewInfo): void {
    const viewport = TessivaneUi.GetPyxViewport();
    if (!viewport) {
      reportHostMistake(`The stage "${MODEL_STAGE}" has no control of the class and the id "PyxViewport"`);
      uncover();
      return;
    }
    const wasOpen = viewport.IsOpen();
    if (wasOpen) this._SendModelOpenedMessage();
    else this._AnnounceWhenOpen(viewport);
    // The shell removes the cover when the view has changed, which does not happen in these two cases.
    if (savedView) SavedViewsUi.OpenSavedView(savedView, true, undefined, uncover);
    else if (wasOpen) uncover();
  }

  private _AnnounceWhenOpen(viewport: PyxViewportControl): void {
    const waiting = viewport.Lifetime.CreateChild();
    waiting.OnMessage('PyxClientFx.Message.ViewOpened', ({ viewportHandle }) => {
      if (viewportHandle !== viewport.GetViewportHandle()) return;
      waiting.End();
      this._SendModelOpenedMessage();
    });
    viewport.OpenView().Catch((status) => {
      waiting.End();
      uncover();
      LOGE('Tessivane', `The view could not be opened (status ${status})`);
      alertUnreadableModel();
    });
  }
}

function uncover(): void {
  TessivaneUi.loadingPane?.Uncover();
}
