import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import { closeWithFrontstage } from '../kit/dialogs/closeWithFrontstage';
import { Dialog } from '../kit/dialogs/Dialog';
import { followScreenSize } from '../kit/followScreenSize';
import { TessivaneUi } from '../shell/TessivaneUi';
import type { AdvancedSearch } from './editor/AdvancedSearch';
import type { QueryGroup } from './query/QueryGroup';
import { SearchUi } from './strings';

/** The editor runs its searches through the request manager, which opens it; the installer closes that circle. */
export const editorSlot: { AdvancedSearch?: typeof AdvancedSearch } = {};

/** Opens the editor in a modal dialog, in place of one that is open. */
export function openSearchDialog(groups?: QueryGroup[]): void {
  if (!editorSlot.AdvancedSearch) return;
  TessivaneUi.AdvancedSearchDialog?.Dismiss();
  const editor = new editorSlot.AdvancedSearch(groups);
  TessivaneUi.AdvancedSearch = editor;
  const dialog = new Dialog(SearchUi.TITLE_AdvancedSearch, editor, SearchUi.Text_Cancel, [editor.SearchButton]);
  TessivaneUi.AdvancedSearchDialog = dialog;
  dialog.DidDismiss = releaseSearchDialog;
  dialog.PresentCentered(null, topInsetOf(dialog), true);
  closeWithFrontstage(dialog);
  followScreenSize(dialog, () => {
    editor.FitToScreen();
    dialog.FitToContent();
    const inset = topInsetOf(dialog);
    if (inset !== null) dialog.AlignTopToTop(screenContainer(), inset);
  });
}

/** Empties the hub's slot and returns to selecting, if the slot held a dialog. */
export function releaseSearchDialog(): void {
  if (!TessivaneUi.AdvancedSearchDialog) return;
  TessivaneUi.AdvancedSearchDialog = null;
  startTool('PyxTools', 'Select');
}

/** Android's keyboard shrinks the screen, and a centred dialog would jump. */
function topInsetOf(dialog: Dialog): number | null {
  if (DeviceIsPhone()) return uiContext().GetApplicationStatusBarHeightIos();
  return uiContext().IsAndroidPlatform() ? Math.max(0, (screenContainer().GetHeight() - dialog.GetHeight()) / 2) : null;
}
