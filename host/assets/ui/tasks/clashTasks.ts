import type { GroupItem, MessageItem, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { fit, navigation, standardViews, tool } from './tools';

/** Leads from the model to the clash review. */
export const startClashReview: MessageItem = {
  id: 'Tool.ClashReview',
  message: 'ClashDetection.Message.StartReview',
  iconPath: 'tool_clash.png',
  label: 'Clashes',
  tooltip: 'Find and review clashes',
};

function command(name: string, icon: string, label: string, tooltip: string): MessageItem {
  return { id: `Clash.${name}`, message: `ClashDetection.Message.${name}`, iconPath: `${icon}.png`, label, tooltip };
}

/** The jobs list offers to create a job on the desktop host only. */
const newJob = command('StartEditFrontstageWithNewJob', 'new', 'New Job', 'Create a clash job');

const sync: MessageItem = {
  ...command('Sync', 'sync', 'Sync', 'Synchronize the clashes with the project'),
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
      commonItems: [newJob, sync, standardViews, fit],
      // On a phone held sideways a second item would cover the buttons of the results.
      items: [{ ...navigation, collapsible: false }],
    },
  ],
};

const jobCommands: GroupItem = {
  id: 'Group.ClashJob',
  label: 'Job',
  tooltip: 'Rename or delete the job',
  iconPath: 'edit.png',
  items: [
    command('Rename', 'edit', 'Rename', 'Rename the job'),
    command('DeleteJob', 'delete', 'Delete', 'Delete the job'),
    tool('ClashJobDefaults', 'settings', 'Defaults', 'Name and description of new jobs', 'TessivaneTools'),
  ],
};

const rules = command('EditSuppressionRules', 'clash_rules', 'Rules', 'Edit the rules that suppress clashes');

/** The commands of the job editor. The main button leads back to the review. */
export const clashEditTasks: TaskManagerConfiguration = {
  ...clashReviewTasks,
  id: 'clashEditTaskManager',
  tasks: [
    {
      id: 'Task.ClashEdit',
      label: 'Clash Job',
      tooltip: 'Edit the clash job',
      iconPath: 'tool_clash.png',
      commonItems: [jobCommands, rules, standardViews, fit],
      // On an upright phone the panel of a set would cover a fourth item.
      items: [
        command('AddCategories', 'levels_models', 'Categories', 'Add categories to a set'),
        command('AddModels', 'model', 'Models', 'Add models to a set'),
        command('AddAdvancedCriteria', 'magnifier', 'Criteria', 'Add a search to a set'),
      ],
    },
  ],
};
