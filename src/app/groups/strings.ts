/*
 * Holds the texts of the group dialogs, menus and widgets in two string tables. `installGroups`
 * loads both tables, and the widgets read single texts through `Texts` when they build a button, a
 * menu or a dialog.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

/**
 * Keys don't always match their wording: `TOOL_NAME_CreateFolder` reads 'New Subgroup' and is the
 * title for adding a manual subgroup, not a folder.
 */
export const groupStrings = new StringTable('UserDefinedGroups', {
  DIALOG_TITLE_FolderOrder: 'Order of Groups',
  DIALOG_TITLE_GeneratedGroup: 'Generated Group',
  DIALOG_TITLE_NewUDG: 'New Group',
  DIALOG_TITLE_SelectProperties: 'Select a Property',
  FSTAB_LABEL_Add: 'Add',
  FSTAB_LABEL_AddFolder: 'Add Folder',
  FSTAB_LABEL_AddGroup: 'Add Group',
  FSTAB_LABEL_Close: 'Close',
  FSTAB_LABEL_CollapseAll: 'Collapse All',
  FSTAB_LABEL_Delete: 'Delete',
  FSTAB_LABEL_Edit: 'Edit',
  FSTAB_LABEL_FindAllInstances: 'Find All Instances',
  FSTAB_LABEL_MakeCopy: 'Make a Copy',
  FSTAB_LABEL_MoreActions: 'More actions',
  FSTAB_LABEL_NAME: 'Name',
  FSTAB_LABEL_Organizer: 'Organizer',
  FSTAB_LABEL_RenameFolder: 'Rename Folder',
  FSTAB_LABEL_Share: 'Share',
  LABEL_Generated: 'Generated',
  LABEL_GeneratedGroupEmptyListMessage: 'Add a property.',
  LABEL_Manual: 'Manual',
  TOOLTIP_MoveDown: 'Move down',
  TOOLTIP_MoveUp: 'Move up',
  TOOL_NAME_CreateFolder: 'New Subgroup',
  TOOL_NAME_RenameGroup: 'Rename Group',
  Text_Name: 'Name',
  MENU_Rename: 'Rename',
  MENU_Ordering: 'Ordering',
  MENU_Copy: 'Copy',
  MENU_Delete: 'Delete',
});

/**
 * These texts are picked by key from the shared ones, so a change of wording there shows up here
 * as well.
 */
export const groupWidgetStrings = new StringTable('Tessivane', {
  ...sharedTexts('TEXT_AllClasses', 'TOOL_TOOLTIP_CollapseAllNodes', 'TOOL_TOOLTIP_Organizer'),
});
