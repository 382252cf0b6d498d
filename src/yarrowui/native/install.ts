/*
 * Prepares the native view classes for their host and makes them available to scripts as globals.
 */
import { publish, ui } from '../../pyxclientfx/core/publishing/namespaces';
import { factoryClasses } from '../helpers/factories';
import { declareMediaFunctions } from './mediaPlayers';
import { ActivityIndicatorStyle } from './nativeIndicators';
import { PyxClientFxUiActivityIndicatorView } from './PyxClientFxUiActivityIndicatorView';
import { declareRichTextFunctions, PyxClientFxUiRichTextBoxView } from './PyxClientFxUiRichTextBoxView';
import { declareSpinnerFunctions, PyxClientFxUiSpinnerView } from './PyxClientFxUiSpinnerView';
import { YarrowUiAudioView } from './YarrowUiAudioView';
import { YarrowUiVideoView } from './YarrowUiVideoView';

export function installNativeViews(): void {
  // The three declarations come before the publishing, so that code reaching a class through
  // `globalThis` finds its native names already set.
  declareSpinnerFunctions();
  declareRichTextFunctions();
  declareMediaFunctions(YarrowUiAudioView, YarrowUiVideoView);
  publish(globalThis, {
    PyxClientFxUiActivityIndicatorView,
    PyxClientFxUiRichTextBoxView,
    PyxClientFxUiSpinnerView,
    YarrowUiAudioView,
    YarrowUiVideoView,
  });
  // Of these views, only the rich text box is also entered among the factory classes.
  publish(factoryClasses, { PyxClientFxUiRichTextBoxView });
  publish(ui.enums as object, { ActivityIndicatorStyle });
}
