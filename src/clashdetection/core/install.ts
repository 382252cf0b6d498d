/*
 * Prepares the shared clash core for a run: it resets the utilities, fills the theme, publishes
 * both with `AsyncManager`, and gives the issue pane its clash services through `clashSlot`.
 */
import { clashSlot } from '../../app/issues/pane/clashSlot';
import { Message } from '../../pyxclientfx/core/bridge/Message';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { AsyncManager } from './AsyncManager';
import { ClashDetectionUi } from './namespaces';
import { readUiTheme, UiTheme } from './UiTheme';
import { resetUtilities, Utilities } from './Utilities';

export function installClashCore(): void {
  resetUtilities();
  Object.assign(UiTheme, readUiTheme());
  publish(ClashDetectionUi, { AsyncManager, UiTheme, Utilities });
  clashSlot.services = {
    CreatePunchlistOrClashesPicker: Utilities.CreatePunchlistOrClashesPicker,
    // Looks up the form on each call, because forms open and close later. Without an open form,
    // nothing happens.
    AddImageToOpenForm: (path) =>
      ClashDetectionUi._uiManager?.clashIssuesForm?.AddImage(new Message('Tessivane.Method.SaveRedline', path)),
  };
}
