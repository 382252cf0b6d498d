import { host } from '../../pyxclientfx/core/hostFunctions';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { declareSignInWebViewFunctions, YarrowUiOlvikSignInWebView } from './YarrowUiOlvikSignInWebView';

export function installSignIn(): void {
  declareSignInWebViewFunctions();
  publish(host.__global__, { YarrowUiOlvikSignInWebView });
}
