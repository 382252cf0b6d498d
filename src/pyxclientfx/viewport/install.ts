/*
 * Exposes the viewport classes in two namespaces, the views under `ui` and the rest under
 * `ui.configurableui`, and registers the viewport control as 'PyxViewport'.
 */
import { getManager } from '../configurableui/getManager';
import { publish, ui } from '../core/publishing/namespaces';
import { ContentLayoutPickerControl } from './layoutpicker/ContentLayoutPickerControl';
import { LayoutPickerToolbarItem } from './layoutpicker/LayoutPickerToolbarItem';
import { declareViewportFunctions, PyxView } from './PyxView';
import { PyxViewPointerEventHandler } from './PyxViewPointerEventHandler';
import { PyxViewportControl } from './PyxViewportControl';
import { PyxViewSet } from './PyxViewSet';

export function installViewport(): void {
  declareViewportFunctions();
  publish(ui, { PyxView, PyxViewSet });
  // `ui.configurableui` must already be an object at this point, because it is the target to
  // publish into.
  publish(ui.configurableui as object, {
    ContentLayoutPickerControl,
    LayoutPickerToolbarItem,
    PyxViewportControl,
    PyxViewPointerEventHandler,
  });
  getManager().RegisterControl('PyxViewport', PyxViewportControl);
}
