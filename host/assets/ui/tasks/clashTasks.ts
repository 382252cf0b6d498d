import type { MessageItem, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { fit, navigation, standardViews } from './tools';

/** Leads from the model to the clash review. */
export const startClashReview: MessageItem = {
  id: 'Tool.ClashReview',
  message: 'ClashDetection.Message.StartReview',
  iconPath: 'tool_clash.png',
  label: 'Clashes',
  tooltip: 'Find and review clashes',
};

const sync: MessageItem = {
  id: 'Clash.Sync',
  message: 'ClashDetection.Message.Sync',
  iconPath: 'sync.png',
  label: 'Sync',
  tooltip: 'Synchronize the clashes with the project',
  visibleWhen: { state: 'ClashDetection.State.IsProjectConnected' },
  enabledWhen: { not: { state: 'ClashDetection.State.IsSyncActive' } },
};

/** The tools of the clash review. The main button leads back to the model. */
export const clashReviewTasks: TaskManagerConfiguration = {
  id: 'clashReviewTaskManager',
  classId: 'TaskManager',
  position: 'topLeft',
  label: 'Tools',
  iconPath: 'tool_clash.png',
  isFreeform: true,
  cornerItem: 'ApplicationButton',
  tasks: [
    {
      id: 'Task.ClashReview',
      label: 'Clashes',
      tooltip: 'Review clashes',
      iconPath: 'tool_clash.png',
      commonItems: [sync, standardViews, fit],
      // On a phone held sideways a second item would cover the buttons of the results.
      items: [{ ...navigation, collapsible: false }],
    },
  ],
};
