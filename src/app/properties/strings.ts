/*
 * Collects the texts of the properties pane and its settings dialogs in one table. Texts used in
 * several places are pulled in by key from `sharedTexts`, and the rest are written here. The
 * dialogs read them through `PropertiesUi.l10n`.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

/**
 * The shared texts are spread first, so a key repeated below would override the shared one. In the
 * formats `%d` comes before `%s`: 12 and Wall give "12 elements of the class Wall found".
 */
export const propertyStrings = new StringTable('Tessivane', {
  ...sharedTexts(
    'TOOLTIP_Properties',
    'TOOLTIP_ItemList',
    'TOOLTIP_PyxLinks',
    'Text_Warning',
    'LABEL_Favorites',
    'Text_OK',
    'Text_Cancel',
    'TOOLTIP_ShowAll',
    'TOOLTIP_HideAll',
    'TEXT_Add',
    'Text_Delete',
    'TOOLTIP_RearrangeUp',
    'TOOLTIP_RearrangeDown',
    'LABEL_SelectProperty',
    'MESSAGE_SearchResults',
    'MESSAGE_SearchResult',
    'ALERT_Search_NoResults_Title',
    'ALERT_Search_NoResults_Message',
    'ALERT_Search_NoResults_MessageEdit',
    'Text_Edit',
    'LABEL_SearchingProgress',
    'Text_SearchResults',
    'ALERT_Search_TooManyResults_Title',
    'ALERT_Search_TooManyResults_Message',
    'TOOLTIP_SelectAllResults',
    'TOOLTIP_ClearSearch',
    'TOOLTIP_SearchResults',
    'TOOLTIP_EditSearch',
  ),
  TOOLTIP_SelectParent: 'Select the parent',
  TOOLTIP_SelectChild: 'Select a child',
  Text_NoLinks: 'No Links',
  TOOLTIP_PropertySettings: 'Property settings',
  CONFIRM_OpenLink: 'This link comes from the model. Do you want to open it?',
  Text_FindSimilar: 'Find Similar',
  Text_CopyText: 'Copy',
  TITLE_PropertySettings: 'Property Settings',
  LABEL_Filter: 'Filter',

  // The rest is for scripts that read the texts of a search from this table.
  MESSAGE_SearchResultsWithClassName: '%d elements of the class %s found',
  MESSAGE_SearchResultWithClassName: '%d element of the class %s found',
  Text_Class: 'Class',
  Text_Property: 'Property',
  Text_Find: 'Find',
  LABEL_Favorite: 'Favorite',
});

/**
 * The names are listed once, when the module loads, so a key added to the table afterwards would
 * not appear among them.
 */
export const PropertiesUi = { names: Object.keys(propertyStrings.Texts), l10n: propertyStrings.Texts };
