/*
 * Holds the texts of the saved views, with those common to other features taken from the shared
 * table by key. A new view is first offered Text_SavedView as it stands; FORMAT_SavedViewN, with
 * the number in place of %d, is used only when that name is taken.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';

export const savedViewStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  ...sharedTexts(
    'TOOLTIP_Search',
    'Text_Cancel',
    'Text_Name',
    'Text_Done',
    'Text_Error',
    'LABEL_Share',
    'LABEL_Unshare',
    'LABEL_Delete',
  ),
  TOOLTIP_SavedViews: 'Saved views',
  TOOLTIP_CreateSavedView: 'Save the current view',
  TOOLTIP_DeleteSavedView: 'Delete saved views',
  TOOLTIP_SavedViewMenu: 'More actions',
  Text_SavedView: 'Saved View',
  Text_SavedViews: 'Saved Views',
  Text_UpdateView: 'Update View',
  LABEL_CreateSavedView: 'Create Saved View',
  LABEL_SavedViewNameExists: 'A view with this name already exists.',
  LABEL_SavedViewBlankName: 'Enter a name for the view.',
  LABEL_ApplyCameraOnly: 'Camera only',
  FORMAT_SavedViewN: 'Saved View %d',
});
