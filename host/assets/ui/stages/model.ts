import type { StageConfiguration } from '../../../ui/configuration';
import { narrowToolSettings, notificationsPane, toolSettings, viewport, zonesWithPanels } from '../parts';
import { statusWidget } from '../statusWidget';
import { modelTasks } from '../tasks/modelTasks';

/** The model in 3D, with the tools around it. */
export const model: StageConfiguration = {
  id: '3dModel',
  type: 'primary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  rightPressToolbarEnabled: true,
  contents: [viewport('PyxViewport', 0), viewport('SecondViewport', 1)],
  zones: zonesWithPanels,
  widgets: [
    modelTasks,
    toolSettings,
    narrowToolSettings,
    statusWidget,
    {
      id: 'ComponentHierarchyPanel',
      classId: 'ComponentHierarchyPanel',
      position: 'topRight',
      label: 'Model Browser',
      toolTip: 'Model browser',
      iconPath: 'tree.png',
    },
    {
      id: 'CategoriesAndModelsWidget',
      classId: 'CategoriesAndModelsWidget',
      position: 'topRight',
      label: 'Categories and Models',
      toolTip: 'Categories and models',
      iconPath: 'levels_models.png',
    },
    {
      id: 'SectionsWidget',
      classId: 'SectionsWidget',
      position: 'topRight',
      label: 'Sections',
      toolTip: 'Sections',
      iconPath: 'section_view.png',
    },
    {
      id: 'OrganizerWidget',
      classId: 'OrganizerWidget',
      position: 'topRight',
      label: 'Groups',
      toolTip: 'Groups',
      iconPath: 'group_organizer.png',
    },
    {
      id: 'SearchResultsWidget',
      classId: 'SearchResultsWidget',
      position: 'topRight',
      defaultState: 'off',
      label: 'Search Results',
      toolTip: 'Search results',
      iconPath: 'search_list.png',
    },
    {
      id: 'MeasureInfoWidget',
      classId: 'MeasureInfoWidget',
      position: 'bottomRight',
      defaultState: 'off',
      label: 'Measurements',
      toolTip: 'Measurements',
      iconPath: 'tool_measure.png',
    },
    {
      id: 'PropertiesWidget',
      classId: 'PropertiesWidget',
      position: 'bottomRight',
      defaultState: 'off',
      label: 'Properties',
      toolTip: 'Properties',
      iconPath: 'info.png',
    },
    {
      id: '3dModel_CustomGroupWidget',
      classId: 'CustomGroupWidget',
      position: 'bottomRight',
      defaultState: 'off',
      label: 'Group Content',
      toolTip: 'Group content',
      iconPath: 'group_content.png',
    },
    notificationsPane,
  ],
  // A drawer without panes stays hidden.
  panels: [
    {
      id: 'bottomDrawerControl',
      classId: 'DrawerControl',
      position: 'bottom',
      initiallyHidden: true,
      initiallyClosed: true,
      initialDrawers: [{ classId: 'SavedViews' }],
    },
    {
      id: 'rightDrawerControl',
      classId: 'DrawerControl',
      position: 'right',
      initiallyHidden: true,
      alignWithDrawerId: 'bottomDrawerControl',
    },
  ],
};
