/*
 * Makes the group features available to the rest of the program in one call. `installGroups` loads
 * the text tables, registers the widgets as controls, and publishes the widgets, dialogs and group
 * classes under the `vantrel` namespace. The registered widgets and the published ones come from
 * the same object, so both use the same names.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish, vantrel } from '../../pyxclientfx/core/publishing/namespaces';
import { CustomGroup } from './CustomGroup';
import { CustomGroupFolder } from './CustomGroupFolder';
import { BaseBreadcrumbWidget } from './components/BaseBreadcrumbWidget';
import { BaseDialog } from './components/BaseDialog';
import { BaseFilteredListDialog } from './components/BaseFilteredListDialog';
import { BaseListDialog } from './components/BaseListDialog';
import { IconButton, IconToolButton } from './components/iconButtons';
import { OrganizerBreadcrumbDetailView } from './components/OrganizerBreadcrumbDetailView';
import { componentStrings } from './components/strings';
import { UiState } from './constants';
import { CustomGeneratedGroupDialog } from './dialogs/CustomGeneratedGroupDialog';
import { CustomGroupCreationDialog } from './dialogs/CustomGroupCreationDialog';
import { OrderingDialog } from './dialogs/OrderingDialog';
import { PropertyDialog } from './dialogs/PropertyDialog';
import { TextFieldDialog } from './dialogs/TextFieldDialog';
import { GroupUtils } from './GroupUtils';
import { groupStrings, groupWidgetStrings } from './strings';
import { UDGTool } from './UDGTool';
import { CustomGroupWidget } from './widgets/CustomGroupWidget';
import { ManualCustomGroupOrganizerWidget } from './widgets/ManualCustomGroupOrganizerWidget';
import { OrganizerWidget } from './widgets/OrganizerWidget';

/**
 * Has to run before a frontstage asks for one of these controls by name, since the names are
 * registered here and not on import.
 */
export function installGroups(): void {
  for (const strings of [componentStrings, groupStrings, groupWidgetStrings]) strings.Load();
  // The keys matter as much as the classes: each one becomes a control name and a published name.
  // `presented` looks up 'CustomGroupWidget' and 'ManualCustomGroupOrganizerWidget' by the same
  // strings, so a key can't be renamed alone.
  const widgets = { OrganizerWidget, ManualCustomGroupOrganizerWidget, CustomGroupWidget };
  for (const [name, widget] of Object.entries(widgets)) getManager().RegisterControl(name, widget);
  publish(vantrel, {
    UiComponents: {
      BaseDialog,
      BaseListDialog,
      BaseFilteredListDialog,
      OrganizerBreadcrumbDetailView,
      BaseBreadcrumbWidget,
      IconButton,
      IconToolButton,
    },
    UserDefinedGroups: {
      ...widgets,
      PropertyDialog,
      TextFieldDialog,
      CustomGroupCreationDialog,
      CustomGeneratedGroupDialog,
      OrderingDialog,
      UDGTool,
      UserDefinedHierarchy: { Utils: GroupUtils, CustomGroup, CustomGroupFolder, UiState },
    },
  });
}
