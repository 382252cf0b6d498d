/*
 * Registers the default texts of the colour coding feature in two string tables under one
 * namespace, one for the widget and one for the legend. Other modules read them through the
 * exported `Texts` objects, and `loadColorCodingStrings` starts the loading of both tables.
 */
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { sharedTexts } from '../kit/sharedTexts';
import { APP_STRINGS_NAMESPACE } from '../kit/strings';

const widgetStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  LABEL_RetrievingVisualization: 'Retrieving DataViz...',
  ...sharedTexts(
    'LABEL_SelectProperty',
    'LABEL_Delete',
    'LABEL_Share',
    'LABEL_Unshare',
    'Text_Cancel',
    'TEXT_True',
    'TEXT_False',
    'TOOLTIP_Search',
  ),
  ALERT_Property_ManyValues_Title: 'Many Values',
  ALERT_Property_ManyValues_Message: 'This property has %d different values. Give each of them a colour?',
  ALERT_Property_NoValues_Title: 'No Values',
  ALERT_Property_NoValues_Message: 'No element has a value for this property.',
  LABEL_VisualizeSearchResultsTitle: 'Colour the Search Results',
  LABEL_CreateVisualization: 'Create Visualization',
  LABEL_Visualize: 'Visualize',
  LABEL_ApplyingVisualization: 'Applying the visualization...',
  TEXT_Cancel: 'Cancel',
  TEXT_NoDataViz: 'No visualizations',
  TOOLTIP_CreateVisualization: 'Create a visualization',
});

const legendStrings = new StringTable(APP_STRINGS_NAMESPACE, {
  ...sharedTexts('TOOLTIP_ShowAll', 'TOOLTIP_HideAll', 'TOOLTIP_InvertSelection', 'TEXT_True', 'TEXT_False'),
  TOOLTIP_Isolate: 'Isolate',
  TOOLTIP_UndoIsolate: 'Undo isolate',
  TOOLTIP_ShowDataVizLegend: 'Colour legend',
});

export const DataVizL10n = widgetStrings.Texts;
export const DataVizLegendUi = legendStrings.Texts;

export function loadColorCodingStrings(): void {
  legendStrings.Load();
  // The copy has to wait until the table is loaded. The two keys differ only in their case:
  // `Text_Cancel` comes from the shared texts and `TEXT_Cancel` has a default of its own above,
  // which this replaces.
  widgetStrings.Load().Then(() => {
    DataVizL10n.TEXT_Cancel = DataVizL10n.Text_Cancel;
  });
}
