/*
 * Defines the components' default texts, read through `Texts`, under a namespace that the dialog
 * buttons use for their labels.
 */
import { StringTable } from '../../../pyxclientfx/core/facade/StringTable';

export const componentStrings = new StringTable('UiComponents', {
  FSTAB_LABEL_Back: 'Back',
  FSTAB_LABEL_FilterBy: 'Filter by',
  FSTAB_LABEL_Search: 'Search',
  LABEL_EmptyListMessage: 'The list is empty.',
  LABEL_EmptyListTitle: 'No Items',
  LABEL_NoRootFolder: 'No Root Folder',
  LABEL_NoUDGroups: 'No Groups',
});
