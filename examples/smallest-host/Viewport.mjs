import { NativeView } from './NativeView.mjs';

/** The native side of a 3D view. This one draws nothing, but reports all that the scripts wait for. */
export class Viewport extends NativeView {
  #messages;

  constructor(id, scripts, messages) {
    super(id, scripts);
    this.#messages = messages;
    // The frontstage counts as open only when its 3D view has a surface to draw on.
    setTimeout(() => scripts.callMethod(id, 'OnSurfaceCreated', 'Boolean'));
  }

  /** The number by which all messages name this view. */
  View_GetViewportHandle() {
    return this.id;
  }

  View_OpenView(_viewId) {
    this.#messages.send('PyxClientFx.Message.ViewOpened', { viewportHandle: this.id });
    // The picture is complete: the scripts take the loading pane away.
    this.#messages.send('Tessivane.Method.NotifyOnViewUpdated', {});
  }
}
