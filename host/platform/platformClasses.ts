import type { Host } from '../createHost';
import type { PlatformMethods } from './ClassCalls';
import { deviceServices, fileServices } from './JavaScriptUi';
import { uiContextMethods } from './JavaScriptUiContext';
import { staging, viewProxyMethods } from './PortableUiViewProxy';
import { pictureServices } from './pictureServices';
import { textServices } from './textServices';

/** The static methods of the host's classes; a class may get them from several families. */
export const platformClasses: Record<string, ((host: Host) => PlatformMethods)[]> = {
  'com.vantrel.android.pyx.JavaScriptUi': [deviceServices, fileServices, pictureServices, textServices],
  'com.vantrel.android.pyx.JavaScriptUiContext': [uiContextMethods],
  'com.vantrel.android.pyx.PortableUiViewProxy': [viewProxyMethods],
  'com.vantrel.android.pyx.PortableUiViewContextProxy': [staging],
};
