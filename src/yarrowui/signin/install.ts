import { host } from '../../pyxclientfx/core/hostFunctions';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUi } from '../YarrowUi';
import { EulaAcceptDialog } from './EulaAcceptDialog';
import { OlvikSignInDialog } from './OlvikSignInDialog';
import { DismissSpinner, ShowSpinner } from './spinner';
import { YarrowUiOlvikSignIn } from './strings';
import { WeftlineProfileDialog } from './WeftlineProfileDialog';
import { declareSignInWebViewFunctions, YarrowUiOlvikSignInWebView } from './YarrowUiOlvikSignInWebView';

export function installSignIn(): void {
  declareSignInWebViewFunctions();
  publish(host.__global__, { DismissSpinner, ShowSpinner, YarrowUiOlvikSignIn, YarrowUiOlvikSignInWebView });
  publish(YarrowUi, { EulaAcceptDialog, OlvikSignInDialog, WeftlineProfileDialog });
  WeftlineProfileDialog.LoadLocalizedText();
}
