import { findActiveViewport } from '../../../pyxclientfx/viewport/findActiveViewport';
import { TessivaneUi } from '../../shell/TessivaneUi';

/** Shows the selected results in the view that the user works in, if there are several. */
export function zoomToSelection(): void {
  (findActiveViewport() ?? TessivaneUi.GetPyxViewport())?.ZoomToSelectionSet();
}
