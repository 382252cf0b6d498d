import type { GroupItem, MessageItem, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
import { fit, navigation, standardViews, tool } from './tools';

/** Leads from the model to the clash review. */
export const startClashReview: MessageItem = {
  id: 'Tool.ClashReview',
  message: 'ClashDetection.Message.StartReview',
  iconPath: 'tool_clash.png',
  label: screenTexts.clashes,
  tooltip: screenTexts.findAndReviewClashes,
};

function command(name: string, icon: string, label: string, tooltip: string): MessageItem {
  return { id: `Clash.${name}`, message: `ClashDetection.Message.${name}`, iconPath: `${icon}.png`, label, tooltip };
}

/** The jobs list offers to create a job on the desktop host only. */
const newJob = command('StartEditFrontstageWithNewJob', 'new', screenTexts.newJob, screenTexts.createAClashJob);

const sync: MessageItem = {
  ...command('Sync', 'sync', screenTexts.sync, screenTexts.syncClashes),
  visibleWhen: { state: 'ClashDetection.State.IsProjectConnected' },
  enabledWhen: { not: { state: 'ClashDetection.State.IsSyncActive' } },
};

/** The tools of the clash review. The main button leads back to the model. */
export const clashReviewTasks: TaskManagerConfiguration = {
  id: 'clashReviewTaskManager',
  classId: 'TaskManager',
  position: 'topLeft',
  label: screenTexts.tools,
  iconPath: 'tool_clash.png',
  isFreeform: true,
  cornerItem: 'ApplicationButton',
  tasks: [
    {
      id: 'Task.ClashReview',
      label: screenTexts.clashes,
      tooltip: screenTexts.reviewClashes,
      iconPath: 'tool_clash.png',
      // All in one row: on a phone held sideways, a column would cover the buttons of the results.
      commonItems: [newJob, sync, fit, standardViews, { ...navigation, collapsible: false }],
      items: [],
    },
  ],
};

const jobCommands: GroupItem = {
  id: 'Group.ClashJob',
  label: screenTexts.job,
  tooltip: screenTexts.jobTooltip,
  iconPath: 'edit.png',
  items: [
    command('Rename', 'edit', screenTexts.rename, screenTexts.renameJob),
    command('DeleteJob', 'delete', screenTexts.delete, screenTexts.deleteJob),
    tool('ClashJobDefaults', 'settings', screenTexts.defaults, screenTexts.defaultsTooltip, 'TessivaneTools'),
  ],
};

const rules = command('EditSuppressionRules', 'clash_rules', screenTexts.rules, screenTexts.editRules);

/** The commands of the job editor. The main button leads back to the review. */
export const clashEditTasks: TaskManagerConfiguration = {
  ...clashReviewTasks,
  id: 'clashEditTaskManager',
  tasks: [
    {
      id: 'Task.ClashEdit',
      label: screenTexts.clashJob,
      tooltip: screenTexts.editClashJob,
      iconPath: 'tool_clash.png',
      commonItems: [jobCommands, rules, standardViews, fit],
      // On an upright phone the panel of a set would cover a fourth item.
      items: [
        command('AddCategories', 'categories', screenTexts.categories, screenTexts.addCategories),
        command('AddModels', 'models', screenTexts.models, screenTexts.addModels),
        command('AddAdvancedCriteria', 'magnifier', screenTexts.criteria, screenTexts.addSearch),
      ],
    },
  ],
};
