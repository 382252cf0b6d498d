import type { MessageItem, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
import { select, walk } from './tools';

// The walk pane starts the tools itself, so these items only ask it to switch.

const walkMode: MessageItem = {
  ...walk,
  id: 'Walk.WalkMode',
  message: 'Yarrow.Message.WalkMode',
  activeWhen: { state: 'WalkStage.State.WalkMode' },
};

const selectMode: MessageItem = {
  id: 'Walk.SelectMode',
  message: 'Yarrow.Message.SelectMode',
  iconPath: select.iconPath,
  label: select.label,
  tooltip: select.tooltip,
  activeWhen: { toolId: 'Select' },
};

/** The tools of a walk. The main button leads back to the model. */
export const walkTasks: TaskManagerConfiguration = {
  id: 'walkTaskManager',
  classId: 'TaskManager',
  position: 'topLeft',
  label: screenTexts.tools,
  iconPath: 'tool_walk.png',
  isFreeform: true,
  cornerItem: 'ApplicationButton',
  tasks: [
    {
      id: 'Task.Walk',
      label: screenTexts.walk,
      tooltip: screenTexts.walkTooltip,
      iconPath: 'tool_walk.png',
      commonItems: [],
      // Two items fit on a phone that is held sideways.
      items: [walkMode, selectMode],
    },
  ],
};
