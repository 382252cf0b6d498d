import type { GroupItem } from '../../../ui/tasks/configuration';
import { tool } from './tools';

export const measure: GroupItem = {
  id: 'Group.Measure',
  label: 'Measure',
  tooltip: 'Measure',
  iconPath: 'tool_measure.png',
  items: [
    tool('MeasureDistanceTool', 'measure_distance', 'Distance', 'Measure distances', 'Tools'),
    tool('MeasureLocationTool', 'measure_location', 'Location', 'Measure locations', 'Tools'),
  ],
};
