/*
 * Groups the distance and location tools, both in the namespace 'Tools' rather than the default of
 * `tool`, for the model's three task sets to share.
 */
import type { GroupItem } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
import { tool } from './tools';

export const measure: GroupItem = {
  id: 'Group.Measure',
  label: screenTexts.measure,
  tooltip: screenTexts.measure,
  iconPath: 'tool_measure.png',
  items: [
    tool('MeasureDistanceTool', 'measure_distance', screenTexts.distance, screenTexts.measureDistances, 'Tools'),
    tool('MeasureLocationTool', 'measure_location', screenTexts.location, screenTexts.measureLocations, 'Tools'),
  ],
};
