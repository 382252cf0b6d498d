/*
 * Publishes the content views and controls under `ui` and registers four controls by name with the
 * configurable UI's manager. The manager is fetched after the declarations and the publishing.
 */
import { getManager } from '../../configurableui/getManager';
import { publish, ui } from '../../core/publishing/namespaces';
import { declareMapFunctions, MapViewContext } from './MapViewContext';
import { NativeSurfaceView } from './NativeSurfaceView';
import { NativeSurfaceViewControl } from './NativeSurfaceViewControl';
import { CategoryManagerContentControl, ModelManagerContentControl } from './PlaceholderContentControl';
import { ViewGroupBrowser } from './ViewGroupBrowser';
import { declareWebViewFunctions, WebView } from './WebView';

/** Installs the content other than the 3D viewport. The configurable UI must be installed. */
export function installContentViews(): void {
  declareWebViewFunctions();
  declareMapFunctions();
  publish(ui, {
    CategoryManagerContentControl,
    MapViewContext,
    ModelManagerContentControl,
    NativeSurfaceView,
    NativeSurfaceViewControl,
    ViewGroupBrowser,
    WebView,
  });
  const manager = getManager();
  // A registered name need not match a class: 'NativeSurfaceView' creates the control and not the
  // view published under that name, and the two manager names lead to placeholder controls.
  manager.RegisterControl('NativeSurfaceView', NativeSurfaceViewControl);
  manager.RegisterControl('ViewGroupBrowser', ViewGroupBrowser);
  manager.RegisterControl('ModelManager', ModelManagerContentControl);
  manager.RegisterControl('CategoryManager', CategoryManagerContentControl);
}
