import { uiContext } from '../../core/uiContext';

interface NativeClassNames {
  PlatformViewClass: string;
  PlatformViewProxyClass: string;
}

/** Gives a view class the names under which this host knows its native view and proxy. */
export function nameNativeClasses(viewClass: NativeClassNames, name: string): void {
  const isAndroid = uiContext().IsAndroidPlatform();
  const wpfName = uiContext().IsWpfPlatform() ? `JsExtensions.Yarrow.JsExtensions.${name}` : null;
  viewClass.PlatformViewClass = wpfName ?? (isAndroid ? `com.vantrel.util.ui.${name}` : name);
  viewClass.PlatformViewProxyClass = viewClass.PlatformViewClass + (isAndroid ? `$${name}Proxy` : 'Proxy');
}

/** The result type of a proxy function, which only Android declares. */
export function resultType(androidType: string): string | undefined {
  return uiContext().IsAndroidPlatform() ? androidType : undefined;
}
