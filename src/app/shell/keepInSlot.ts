import type { Dialog } from '../kit/dialogs/Dialog';
import { TessivaneUi } from './TessivaneUi';

type Slot = 'PropertySettingsDialog' | 'FavoritePropertyDialog' | 'TemplateSearchDialog' | 'AddTemplateDialog';

/** Keeps a dialog in a slot of the hub for as long as the dialog exists. */
export function keepInSlot(slot: Slot, dialog: Dialog): void {
  TessivaneUi[slot] = dialog;
  dialog.Lifetime.Add(() => {
    if (TessivaneUi[slot] === dialog) TessivaneUi[slot] = null;
  });
}
