/*
 * Holds the texts of the search in four tables: for the results, the editor, the outcome of a
 * request and the unlabelled fields. Texts used elsewhere in the application are picked by key
 * through sharedTexts, and those common to the first two tables are spread in from one object, so
 * each is written once. The exports at the end are bound when the module is evaluated, while the
 * tables are loaded only when loadSearchStrings runs.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';

/** The texts that both `SearchUi` and `AdvancedSearchUi` hold. */
const COMMON_TEXTS = {
  ...sharedTexts(
    'Text_Cancel',
    'Text_Delete',
    'Text_Done',
    'TEXT_AllClasses',
    'TEXT_True',
    'TEXT_False',
    'LABEL_Search',
    'Text_Close',
    'Text_Edit',
    'TEXT_Add',
    'Text_Name',
    'Text_Error',
    'TOOLTIP_RearrangeUp',
    'TOOLTIP_RearrangeDown',
    'TOOLTIP_ClearSearch',
    'TOOLTIP_ItemList',
    'TOOLTIP_PyxLinks',
    'TOOLTIP_Properties',
    'TOOLTIP_SearchResults',
    'TOOLTIP_EditSearch',
  ),
  TEXT_SelectAll: 'Select All',
  TEXT_ClearAll: 'Clear All',
  TEXT_Group: 'Group',
  TEXT_Like: 'Like',
  TEXT_Contains: 'Contains',
  TEXT_IsNull: 'Is Empty',
  TEXT_IsNotNull: 'Has a Value',
  TEXT_And: 'And',
  TEXT_Or: 'Or',
  TITLE_AdvancedSearch: 'Advanced Search',
  TEXT_SaveChanges: 'Save Changes',
  TEXT_AddTemplate: 'Add Template',
  TEXT_Update: 'Update',
  TEXT_SelectTemplate: 'Templates',
  TEXT_SearchTemplates: 'Search Templates',
  TEXT_ErrorDuplicateName: 'Another template already has this name.',
  TEXT_TemplateName: 'Template name',
  TEXT_Template: 'Template',
  FORMAT_TemplateN: 'Template %d',
  TOOLTIP_AddCondition: 'Add a condition',
  TOOLTIP_DeleteCondition: 'Delete the ticked conditions',
  TOOLTIP_GroupConditions: 'Group the ticked conditions',
  TOOLTIP_ManageTemplates: 'Manage templates',
};

/**
 * The common texts are spread last, so they would win if a key were ever listed in both places.
 */
const searchStrings = new StringTable('Tessivane', {
  ...sharedTexts(
    'Text_SearchResults',
    'TOOLTIP_SelectAllResults',
    'ALERT_Search_TooManyResults_Message',
    'ALERT_Search_TooManyResults_Title',
  ),
  ...COMMON_TEXTS,
});

/**
 * Repeats the common texts instead of referring to the first table, so code for the editor needs
 * only this one.
 */
const editorStrings = new StringTable('Tessivane', {
  ...sharedTexts('LABEL_Share', 'LABEL_Unshare'),
  ...COMMON_TEXTS,
  LABEL_X: 'X',
  LABEL_Y: 'Y',
  LABEL_Z: 'Z',
});

/**
 * The text for a missing answer promises that late results will still be listed, so giving up a
 * search must not make the application ignore them.
 */
const outcomeStrings = new StringTable('Tessivane', {
  ...sharedTexts(
    'MESSAGE_SearchResults',
    'MESSAGE_SearchResult',
    'ALERT_Search_NoResults_Title',
    'ALERT_Search_NoResults_Message',
    'ALERT_Search_NoResults_MessageEdit',
    'LABEL_SearchingProgress',
    'Text_OK',
  ),
  ALERT_Search_Failed: 'The search failed.',
  ALERT_Search_NoAnswer: 'The search is taking too long. If it finishes, its results will still be listed.',
  ALERT_Search_CriteriaFailed: 'The classes and properties of the model could not be loaded.',
  ALERT_Template_OpenFailed: 'The template could not be opened.',
  ALERT_Template_SaveFailed: 'The template could not be saved.',
  ALERT_Template_DeleteFailed: 'The template could not be deleted.',
  ALERT_Template_ShareFailed: 'The sharing of the template could not be changed.',
});

/**
 * Several rows show the same names, for example "Condition" on each tick box, so a name alone does
 * not identify a row.
 */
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

/**
 * A new table has to be added to this list as well, or it is never loaded.
 */
export function loadSearchStrings(): void {
  for (const table of [searchStrings, editorStrings, outcomeStrings, fieldStrings]) table.Load();
}
