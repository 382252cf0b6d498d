/*
 * Holds the model browser's user-visible texts in one table under the application's namespace.
 * Texts named by key come from the shared set, and the rest are spelled out here;
 * installModelBrowser loads the table before it publishes the texts.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';

/**
 * Keys written out below the spread win over shared ones of the same name. TEXT_WorkingSuffix must
 * keep its leading space, because BrowserTreeView appends it directly to a label: 'Pump' becomes
 * 'Pump (Working...)'.
 */
export const browserStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  ...sharedTexts(
    'TOOL_TOOLTIP_Organizer',
    'TOOL_TOOLTIP_CollapseAllNodes',
    'Text_Cancel',
    'Text_Delete',
    'Text_Done',
    'TOOLTIP_ShowAll',
    'TOOLTIP_HideAll',
    'Text_Name',
  ),
  TEXT_WorkingSuffix: ' (Working...)',
  TOOL_TOOLTIP_TreeCreator: 'Create a tree',
  TOOL_TOOLTIP_GrayoutSelection: 'Grey out all but the selection',
  LABEL_Classification: 'Classification',
  LABEL_ModelTree: 'Model Tree',
  LABEL_Components: 'Components',
  LABEL_WorkPackages: 'Work Packages',
  LABEL_PhysicalGroupTree: 'Physical Groups',
  LABEL_AddTree: 'Add Tree',
  LABEL_AddNode: 'Add Node',
  LABEL_CreateTree: 'Create Tree',
  LABEL_GenerateTree: 'Generate Tree',
  LABEL_Wizard: 'Wizard',
  TEXT_SelectionContainsHiddenItems: 'The selection contains hidden items.',
  TEXT_HiddenItemsNotSelected: 'Hidden items were not selected.',
  TEXT_HiddenItemsRemoved: 'Hidden items were removed from the selection.',
  FSTAB_LABEL_ComponentTree: 'Component Tree',
  FSTAB_LABEL_CollapseAll: 'Collapse all',
  FSTAB_TOOLTIP_WidgetState: 'Panel options',
});
