/*
 * Builds the two popups of the section list, a row's menu and the alert about a name that is in
 * use. Neither changes a section: each hands the user's choice to a callback, and the caller acts
 * on it. The texts are read when a popup opens.
 */
import { sprintf } from 'sprintf-js';
import type { ContextMenu } from '../../../pyxclientfx/popups/menus/ContextMenu';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import type { View } from '../../../pyxclientfx/views/View';
import { showMenuAtCorner } from '../../kit/lists/rowMenu';
import type { SectionRecord } from '../messages';
import { SectionsUi } from '../SectionsUi';

/** The entries of a row's menu. `Share` also stands for "Unshare". */
export enum MenuOptions {
  EditSection = 0,
  Delete = 1,
  Share = 2,
}

const RENAME = 'Rename';

/** Opens the menu of a section at its row. */
export function showSectionMenu(
  row: View,
  { isShared }: SectionRecord,
  canShare: boolean,
  onPicked: (option: MenuOptions) => void,
): ContextMenu {
  const { LABEL_Edit, LABEL_Delete, LABEL_Share, LABEL_Unshare } = SectionsUi.l10n;
  // Without the right to share, the entry stays in the menu but is disabled, and reads "Share"
  // even for a shared section.
  const share = { Title: canShare && isShared ? LABEL_Unshare : LABEL_Share, Enabled: canShare };
  // The entries carry no key, so their order must follow the values of `MenuOptions`.
  return showMenuAtCorner(row, [{ Title: LABEL_Edit }, { Title: LABEL_Delete }, share], onPicked);
}

export function alertDuplicateName(name: string, onRename: () => void): void {
  const { ALERT_DuplicateSectionName_Title, ALERT_DuplicateSectionName_Message, Text_Rename, Text_OK } =
    SectionsUi.l10n;
  const options = {
    title: ALERT_DuplicateSectionName_Title,
    message: sprintf(ALERT_DuplicateSectionName_Message, name),
    buttons: [
      { key: RENAME, text: Text_Rename },
      { key: 'Ok', text: Text_OK, isCancel: true },
    ],
  };
  Dialog.CustomDialog(JSON.stringify(options), (key) => {
    if (key === RENAME) onRename();
  });
}
