import type { WidgetConfiguration, ZoneLocation } from '../../ui/configuration';

export function panel(position: ZoneLocation, classId: string, label: string, iconPath: string): WidgetConfiguration {
  const toolTip = label[0] + label.slice(1).toLowerCase();
  return { id: classId, classId, position, label, toolTip, iconPath };
}

/** Such a panel opens itself when it has something to show. */
const whenNeeded = { defaultState: 'off' } as const;

/** Without priorities, the tabs would stand in the order in which their panels last appeared. */
function inOrder(panels: WidgetConfiguration[]): WidgetConfiguration[] {
  return panels.map((widget, index) => ({ ...widget, priority: panels.length - index }));
}

/** The tabbed panels of the model's stage, in the order of their tabs. */
export const modelPanels = inOrder([
  panel('topRight', 'ComponentHierarchyPanel', 'Model Browser', 'tree.png'),
  panel('topRight', 'CategoriesAndModelsWidget', 'Categories and Models', 'levels_models.png'),
  panel('topRight', 'SectionsWidget', 'Sections', 'section_view.png'),
  panel('topRight', 'DataVizWidget', 'Colour Coding', 'data_viz.png'),
  // Not `bottomRight`: the properties would replace it at each selection, and it filters only while it is open.
  panel('topRight', 'IssuesWidget', 'Issues', 'punch_list.png'),
  // These tabs appear later than the others, so below them: a press must not hit a tab that has just moved.
  panel('topRight', 'OrganizerWidget', 'Groups', 'group_organizer.png'),
  { ...panel('topRight', 'SearchResultsWidget', 'Search Results', 'search_list.png'), ...whenNeeded },

  { ...panel('bottomRight', 'MeasureInfoWidget', 'Measurements', 'tool_measure.png'), ...whenNeeded },
  { ...panel('bottomRight', 'CollaborationChatWidget', 'Chat', 'chat.png'), ...whenNeeded },
  { ...panel('bottomRight', 'PropertiesWidget', 'Properties', 'info.png'), ...whenNeeded },
  {
    ...panel('bottomRight', 'CustomGroupWidget', 'Group Content', 'group_content.png'),
    ...whenNeeded,
    // The scripts find this one by its stage's id.
    id: '3dModel_CustomGroupWidget',
  },
]);
