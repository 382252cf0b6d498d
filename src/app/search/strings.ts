import { StringTable } from '../../pyxclientfx/core/facade/StringTable';

/** The texts that both `SearchUi` and `AdvancedSearchUi` hold. */
const COMMON_TEXTS = {
  Text_Cancel: 'Cancel',
  Text_Delete: 'Delete',
  Text_Done: 'Done',
  TEXT_SelectAll: 'Select All',
  TEXT_ClearAll: 'Clear All',
  TEXT_Group: 'Group',
  TEXT_AllClasses: 'All Classes',
  TEXT_Like: 'Like',
  TEXT_Contains: 'Contains',
  TEXT_IsNull: 'Is Empty',
  TEXT_IsNotNull: 'Has a Value',
  TEXT_And: 'And',
  TEXT_Or: 'Or',
  TEXT_True: 'True',
  TEXT_False: 'False',
  LABEL_Search: 'Search',
  TITLE_AdvancedSearch: 'Advanced Search',
  Text_Close: 'Close',
  Text_Edit: 'Edit',
  TEXT_SaveChanges: 'Save Changes',
  TEXT_Add: 'Add',
  TEXT_AddTemplate: 'Add Template',
  TEXT_Update: 'Update',
  TEXT_SelectTemplate: 'Templates',
  TEXT_SearchTemplates: 'Search Templates',
  Text_Name: 'Name',
  Text_Error: 'Error',
  TEXT_ErrorDuplicateName: 'Another template already has this name.',
  TEXT_TemplateName: 'Template name',
  TEXT_Template: 'Template',
  FORMAT_TemplateN: 'Template %d',
  TOOLTIP_AddCondition: 'Add a condition',
  TOOLTIP_DeleteCondition: 'Delete the ticked conditions',
  TOOLTIP_GroupConditions: 'Group the ticked conditions',
  TOOLTIP_RearrangeUp: 'Move up',
  TOOLTIP_RearrangeDown: 'Move down',
  TOOLTIP_ManageTemplates: 'Manage templates',
  TOOLTIP_ClearSearch: 'Clear the search',
  TOOLTIP_ItemList: 'Property list',
  TOOLTIP_PyxLinks: 'Links',
  TOOLTIP_Properties: 'Properties',
  TOOLTIP_SearchResults: 'Search results',
  TOOLTIP_EditSearch: 'Edit the search',
};

const searchStrings = new StringTable('Tessivane', {
  ...COMMON_TEXTS,
  Text_SearchResults: 'Search Results',
  TOOLTIP_SelectAllResults: 'Select all results',
  ALERT_Search_TooManyResults_Message: 'Only the first results are listed. Add conditions to narrow the search.',
  ALERT_Search_TooManyResults_Title: 'Too Many Results',
});

const editorStrings = new StringTable('Tessivane', {
  ...COMMON_TEXTS,
  LABEL_Share: 'Share',
  LABEL_Unshare: 'Unshare',
  LABEL_X: 'X',
  LABEL_Y: 'Y',
  LABEL_Z: 'Z',
});

const outcomeStrings = new StringTable('Tessivane', {
  MESSAGE_SearchResults: '%d elements found for\n%s',
  MESSAGE_SearchResult: '%d element found for\n%s',
  ALERT_Search_NoResults_Title: 'No Results',
  ALERT_Search_NoResults_Message: 'No elements were found. %s',
  ALERT_Search_NoResults_MessageEdit: 'No elements were found for\n%s',
  LABEL_SearchingProgress: 'Searching...',
  Text_OK: 'OK',
  ALERT_Search_Failed: 'The search failed.',
  ALERT_Search_NoAnswer: 'The search is taking too long. If it finishes, its results will still be listed.',
  ALERT_Search_CriteriaFailed: 'The classes and properties of the model could not be loaded.',
  ALERT_Template_OpenFailed: 'The template could not be opened.',
  ALERT_Template_SaveFailed: 'The template could not be saved.',
  ALERT_Template_DeleteFailed: 'The template could not be deleted.',
  ALERT_Template_ShareFailed: 'The sharing of the template could not be changed.',
});

const fieldStrings = new StringTable('Tessivane', {
  LABEL_Condition: 'Condition',
  LABEL_ConditionClass: 'Class',
  LABEL_ConditionProperty: 'Property',
  LABEL_ConditionValue: 'Value',
  LABEL_DeleteConditionGroup: 'Delete the group',
});

export const SearchUi = searchStrings.Texts;
export const AdvancedSearchUi = editorStrings.Texts;
/** What the user is told about the progress and the end of a request. */
export const outcomeTexts = outcomeStrings.Texts;
/** The names of the editor's unlabelled controls. */
export const fieldNames = fieldStrings.Texts;

export function loadSearchStrings(): void {
  for (const table of [searchStrings, editorStrings, outcomeStrings, fieldStrings]) table.Load();
}
