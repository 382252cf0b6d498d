import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';

export const savedViewStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  TOOLTIP_SavedViews: 'Saved views',
  TOOLTIP_CreateSavedView: 'Save the current view',
  TOOLTIP_DeleteSavedView: 'Delete saved views',
  TOOLTIP_SavedViewMenu: 'More actions',
  TOOLTIP_Search: 'Search',
  Text_Cancel: 'Cancel',
  Text_Name: 'Name',
  Text_Done: 'Done',
  Text_SavedView: 'Saved View',
  Text_SavedViews: 'Saved Views',
  Text_Error: 'Error',
  Text_UpdateView: 'Update View',
  LABEL_CreateSavedView: 'Create Saved View',
  LABEL_SavedViewNameExists: 'A view with this name already exists.',
  LABEL_SavedViewBlankName: 'Enter a name for the view.',
  LABEL_ApplyCameraOnly: 'Camera only',
  LABEL_Share: 'Share',
  LABEL_Unshare: 'Unshare',
  LABEL_Delete: 'Delete',
  FORMAT_SavedViewN: 'Saved View %d',
});
