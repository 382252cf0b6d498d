import { language } from '../../language/language';
import type { WidgetConfiguration, ZoneLocation } from '../../ui/configuration';
import { screenTexts } from './strings';

/** Only English titles have capitals that a sentence lacks. */
function inSentenceCase(title: string): string {
  return language.textCode === 'en' ? title[0] + title.slice(1).toLowerCase() : title;
}

export function panel(position: ZoneLocation, classId: string, label: string, iconPath: string): WidgetConfiguration {
  return { id: classId, classId, position, label, toolTip: inSentenceCase(label), iconPath };
}

/** Such a panel opens itself when it has something to show. */
const whenNeeded = { defaultState: 'off' } as const;

/** Without priorities, the tabs would stand in the order in which their panels last appeared. */
function inOrder(panels: WidgetConfiguration[]): WidgetConfiguration[] {
  return panels.map((widget, index) => ({ ...widget, priority: panels.length - index }));
}

/** The button with which users merge the panel's zone with its neighbours. */
const withZoneSettings = (widget: WidgetConfiguration) => ({ ...widget, settingsCorner: 'topLeft' });

/** The tabbed panels of the model's stage, in the order of their tabs. */
export const modelPanels = inOrder([
  panel('topRight', 'ComponentHierarchyPanel', screenTexts.modelBrowser, 'tree.png'),
  panel('topRight', 'CategoriesAndModelsWidget', screenTexts.categoriesAndModels, 'categories.png'),
  panel('topRight', 'SectionsWidget', screenTexts.sections, 'section_view.png'),
  panel('topRight', 'DataVizWidget', screenTexts.colourCoding, 'data_viz.png'),
  // Not `bottomRight`: the properties would replace it at each selection, and it filters only while it is open.
  panel('topRight', 'IssuesWidget', screenTexts.issues, 'punch_list.png'),
  // These tabs appear later than the others, so below them: a press must not hit a tab that has just moved.
  panel('topRight', 'OrganizerWidget', screenTexts.groups, 'group_organizer.png'),
  { ...panel('topRight', 'SearchResultsWidget', screenTexts.searchResults, 'search_list.png'), ...whenNeeded },

  { ...panel('bottomRight', 'MeasureInfoWidget', screenTexts.measurements, 'tool_measure.png'), ...whenNeeded },
  {
    ...panel('bottomRight', 'CollaborationChatWidget', screenTexts.chat, 'chat.png'),
    ...whenNeeded,
    minimizesZone: true,
  },
  { ...panel('bottomRight', 'PropertiesWidget', screenTexts.properties, 'info.png'), ...whenNeeded },
  {
    ...panel('bottomRight', 'CustomGroupWidget', screenTexts.groupContent, 'group_content.png'),
    ...whenNeeded,
    // The scripts find this one by its stage's id.
    id: '3dModel_CustomGroupWidget',
  },
]).map(withZoneSettings);
