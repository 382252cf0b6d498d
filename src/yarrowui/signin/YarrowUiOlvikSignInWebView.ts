import { UiContext } from '../../pyxclientfx/core/contexts/UiContext';
import type { ViewContext } from '../../pyxclientfx/core/contexts/ViewContext';
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import { View } from '../../pyxclientfx/views/View';

export interface SignInWebViewMethods {
  SetAppRelyingPartyUri(uri: string): void;
  StartOlvikLoginSession(signInUrl: string): void;
  StopOlvikLoginSession(): void;
  LoadHTMLString(html: string): void;
}

declare module '../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends SignInWebViewMethods {}
}

const IOS = {
  viewClass: 'YarrowUiOlvikSignInWebView',
  proxyClass: 'YarrowUiOlvikSignInWebViewProxy',
  textType: 'NSString',
};
const ANDROID = {
  viewClass: 'com.vantrel.util.ui.YarrowUiOlvikSignInWebView',
  proxyClass: 'com.vantrel.util.ui.YarrowUiOlvikSignInWebView$YarrowUiOlvikSignInWebViewProxy',
  textType: 'java.lang.String',
};

/**
 * The web view in which the iOS and Android hosts run the identity service's sign-in. The host delivers the token with
 * the message "Yarrow.Message.OnTokenFound". The Windows hosts use the framework's `WebView` instead.
 */
export class YarrowUiOlvikSignInWebView extends View {
  // The installer sets both for the platform.
  declare static PlatformViewClass: string;
  declare static PlatformViewProxyClass: string;

  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass = YarrowUiOlvikSignInWebView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /** The host accepts only a token that was issued for the relying party `appRPUri`. */
  StartOlvikLoginSession(signInUrl: string, appRPUri: string): void {
    PlatformViewProxy.SetAppRelyingPartyUri(this, appRPUri);
    PlatformViewProxy.StartOlvikLoginSession(this, signInUrl);
  }

  StopOlvikLoginSession(): void {
    PlatformViewProxy.StopOlvikLoginSession(this);
  }

  LoadHTMLString(html: string): void {
    PlatformViewProxy.LoadHTMLString(this, html);
  }

  /** Called by the host when the sign-in page fails. The text may be missing. */
  OnError(_error?: string): void {}
}

export function declareSignInWebViewFunctions(): void {
  const context = UiContext.GetContext();
  if (!context?.IsIosPlatform() && !context?.IsAndroidPlatform()) return;
  const { viewClass, proxyClass, textType } = context.IsIosPlatform() ? IOS : ANDROID;
  YarrowUiOlvikSignInWebView.PlatformViewClass = viewClass;
  YarrowUiOlvikSignInWebView.PlatformViewProxyClass = proxyClass;
  PlatformViewProxy.DeclareFunction(YarrowUiOlvikSignInWebView, 'SetAppRelyingPartyUri', textType);
  PlatformViewProxy.DeclareFunction(YarrowUiOlvikSignInWebView, 'StartOlvikLoginSession', textType);
  PlatformViewProxy.DeclareFunction(YarrowUiOlvikSignInWebView, 'StopOlvikLoginSession');
  PlatformViewProxy.DeclareFunction(YarrowUiOlvikSignInWebView, 'LoadHTMLString', textType);
}
