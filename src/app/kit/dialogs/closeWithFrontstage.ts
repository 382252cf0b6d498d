import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { View } from '../../../pyxclientfx/views/View';

/** Dismisses a dialog when another frontstage opens, such as the sign-in page after the sign-in has expired. */
export function closeWithFrontstage(dialog: View): void {
  const manager = getManager();
  const stage = manager.Frontstage();
  dialog.Lifetime.Listen(manager, ConfigurableUiEvent.FrontstageOpened, (opened) => {
    if (opened !== stage) dialog.Dismiss();
    return false;
  });
}
