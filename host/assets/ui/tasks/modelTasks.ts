import type { TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { startClashReview } from './clashTasks';
import { display } from './displayTools';
import { measure } from './measureTools';
import {
  clearSelection,
  collaborate,
  compare,
  compass,
  fit,
  layoutPicker,
  navigation,
  perspective,
  search,
  select,
  standardViews,
  virtualMouse,
  walk,
  zoomToSelection,
} from './tools';

/** The tools around the 3D model. Four common items fit across a phone, beside the tabs of the panels. */
export const modelTasks: TaskManagerConfiguration = {
  id: 'taskManager',
  classId: 'TaskManager',
  position: 'topLeft',
  label: 'Tools',
  iconPath: 'task_review.png',
  isFreeform: true,
  cornerItem: 'ApplicationButton',
  buttons: [compass],
  tasks: [
    {
      id: 'Task.Review',
      label: 'Review',
      tooltip: 'Look at the model and its elements',
      iconPath: 'task_review.png',
      commonItems: [select, clearSelection, zoomToSelection, fit],
      items: [
        navigation,
        standardViews,
        display,
        measure,
        search,
        startClashReview,
        collaborate,
        compare,
        walk,
        perspective,
        virtualMouse,
        layoutPicker,
      ],
    },
  ],
};
