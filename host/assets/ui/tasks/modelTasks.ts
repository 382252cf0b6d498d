import type { TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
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
  label: screenTexts.tools,
  iconPath: 'task_review.png',
  isFreeform: true,
  cornerItem: 'ApplicationButton',
  buttons: [compass],
  tasks: [
    {
      id: 'Task.Review',
      label: screenTexts.review,
      tooltip: screenTexts.reviewTooltip,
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
