import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';

const widgetStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  ALERT_Property_ManyValues_Title: 'Many Values',
  ALERT_Property_ManyValues_Message: 'This property has %d different values. Give each of them a colour?',
  ALERT_Property_NoValues_Title: 'No Values',
  ALERT_Property_NoValues_Message: 'No element has a value for this property.',
  LABEL_SelectProperty: 'Select Property',
  LABEL_VisualizeSearchResultsTitle: 'Colour the Search Results',
  LABEL_CreateVisualization: 'Create Visualization',
  LABEL_Visualize: 'Visualize',
  LABEL_ApplyingVisualization: 'Applying the visualization...',
  LABEL_Delete: 'Delete',
  LABEL_Share: 'Share',
  LABEL_Unshare: 'Unshare',
  TEXT_Cancel: 'Cancel',
  Text_Cancel: 'Cancel',
  TEXT_True: 'True',
  TEXT_False: 'False',
  TEXT_NoDataViz: 'No visualizations',
  TOOLTIP_CreateVisualization: 'Create a visualization',
  TOOLTIP_Search: 'Search',
});

const legendStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  TOOLTIP_ShowAll: 'Show all',
  TOOLTIP_HideAll: 'Hide all',
  TOOLTIP_InvertSelection: 'Invert',
  TOOLTIP_Isolate: 'Isolate',
  TOOLTIP_UndoIsolate: 'Undo isolate',
  TOOLTIP_ShowDataVizLegend: 'Colour legend',
  TEXT_True: 'True',
  TEXT_False: 'False',
});

export const DataVizL10n = widgetStrings.Texts;
export const DataVizLegendUi = legendStrings.Texts;

export function loadColorCodingStrings(): void {
  legendStrings.Load();
  widgetStrings.Load().Then(() => {
    DataVizL10n.TEXT_Cancel = DataVizL10n.Text_Cancel;
  });
}
