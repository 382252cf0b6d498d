import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

export const APP_STRINGS_NAMESPACE = 'Tessivane';

/** The button labels of the kit's own dialogs. */
export const dialogStrings = new StringTable(APP_STRINGS_NAMESPACE, { Text_Cancel: 'Cancel', Text_Done: 'Done' });

export const backstageButtonStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  BSTAB_LABEL_OpenTheBackstage: 'Open the backstage',
});
