import { recordsIn } from '../../pyxclientfx/core/bridge/recordsIn';
import { sendRequest, sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import type { SavedViewInfo } from './messages';
import { savedViewStrings } from './strings';

const SPATIAL_VIEWS = 1;

/** Lists and applies the saved views of the open model. */
export const SavedViewsUi = {
  l10n: savedViewStrings.Texts,

  /** The error callback also runs when the success callback throws. */
  GetSavedViews(
    projectInfoDir: string | undefined,
    successCallback: (views: SavedViewInfo[], isSample: boolean, haveUserViews: boolean) => void,
    errorCallback: (error: unknown) => void,
  ): void {
    sendRequest('Views.Query.RefreshViews', { viewTypeMask: SPATIAL_VIEWS, exportDirectory: projectInfoDir })
      .Then(({ data, sample, haveUserViews }) => successCallback(recordsIn(data, 'name'), sample, haveUserViews))
      .Catch(errorCallback);
  },

  /** A refusal is silent, unless the caller has something to undo and passes `onRefused`. */
  OpenSavedView(savedView: SavedViewInfo, fromIndex: boolean, cameraOnly?: boolean, onRefused = () => {}): void {
    sendRequest('Tessivane.Command.OpenView', { viewInfo: savedView, fromIndex, cameraOnly }).Then(
      () => sendToUiThread('Tessivane.Message.DidOpenView', {}),
      onRefused,
    );
  },
};
