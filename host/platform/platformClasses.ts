import type { ViewHost } from '../views/ViewHost';
import { webViewServices } from '../views/web/PortableUiWebView';
import type { PlatformMethods } from './ClassCalls';
import { dialogServices } from './dialogs';
import { indicatorStyle } from './indicatorStyle';
import { deviceServices, fileServices } from './JavaScriptUi';
import { uiContextMethods } from './JavaScriptUiContext';
import { cellServices, listServices } from './listServices';
import { staging, viewProxyMethods } from './PortableUiViewProxy';
import { pictureServices } from './pictureServices';
import { textServices } from './textServices';

/** The static methods of the host's classes; a class may combine several groups of methods. */
export const platformClasses: Record<string, ((host: ViewHost) => PlatformMethods)[]> = {
  'com.vantrel.android.pyx.JavaScriptUi': [
    deviceServices,
    dialogServices,
    fileServices,
    listServices,
    pictureServices,
    textServices,
    webViewServices,
  ],
  'com.vantrel.android.pyx.JavaScriptUiContext': [uiContextMethods],
  'com.vantrel.android.pyx.PortableUiActivityIndicatorView': [indicatorStyle],
  'com.vantrel.android.pyx.PortableUiViewProxy': [viewProxyMethods, cellServices],
  'com.vantrel.android.pyx.PortableUiViewContextProxy': [staging],
};
