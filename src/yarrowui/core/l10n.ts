import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

/** The texts that several parts of the library show, so that each is written once. */
export const SHARED_TEXTS = {
  BUTTON_Cancel: 'Cancel',
  LABEL_Alert: 'Alert',
  LABEL_Error: 'Error',
  LABEL_Name: 'Name',
  LABEL_Search: 'Search',
  Text_Cancel: 'Cancel',
};

const strings = new StringTable('YarrowUi', {
  BUTTON_Cancel: SHARED_TEXTS.BUTTON_Cancel,
  LABEL_Alert: SHARED_TEXTS.LABEL_Alert,
  LABEL_Name: SHARED_TEXTS.LABEL_Name,
  LABEL_Search: SHARED_TEXTS.LABEL_Search,
  FORMAT_B: '%s B',
  FORMAT_KB: '%s KB',
  FORMAT_MB: '%s MB',
  FORMAT_GB: '%s GB',
  LABEL_Delete: 'Delete',
  LABEL_LoadingDotDotDot: 'Loading...',
  LABEL_SortOrder: 'Sort Order',
  LABEL_Ascending: 'Ascending',
  LABEL_Descending: 'Descending',
  LABEL_SortBy: 'Sort By',
  LABEL_ShowError: 'Show Error',
  LABEL_SignIn: 'Sign In',
  LABEL_Description: 'Description',
  LABEL_Rename: 'Rename',
  LABEL_EmptySearchTitle: 'Enter search value',
  LABEL_NoSearchResults: 'No results found',
  TOOLTIP_Sort: 'Sort',
  TOOLTIP_ClearSearch: 'Clear search',
  TOOLTIP_Close: 'Close',
  LABEL_ProcessingDot: 'Processing...',
  YARROW_NFS_LABEL_Abort: 'Abort',
  BUTTON_Save: 'Save',
  BUTTON_OK: 'OK',
  YARROW_NameIsRequired: 'Name is required',
  TOOLTIP_Back: 'Back',
  TOOLTIP_Refresh: 'Refresh',
  TOOLTIP_ReturnToFeed: 'return to feed',
  LABEL_PresetColors: 'Preset colours',
});

/** The library's texts: English defaults, localized in place at start-up. Read a text when it is needed. */
export const l10n = strings.Texts;
