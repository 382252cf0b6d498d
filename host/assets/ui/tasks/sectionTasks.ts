import type { ItemConfiguration, MessageItem, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { standardViews } from './tools';

// The section panes and the app's hub respond to these items' messages.

function action(label: string): MessageItem {
  return {
    id: `Section.${label}`,
    message: `Tessivane.Message.${label}Section`,
    iconPath: `section_${label.toLowerCase()}.png`,
    label,
    tooltip: `${label} the section`,
  };
}

function mode(label: string): MessageItem {
  return { ...action(label), activeWhen: { state: `SectionTools.Mode.${label.toLowerCase()}` } };
}

export const move = mode('Move');
export const resize = mode('Resize');
export const rotate = mode('Rotate');
export const flip = action('Flip');

/** The tools of a section's stage. The main button leads back to the model, where the section stays active. */
export function sectionTasks(stageId: string, tools: ItemConfiguration[]): TaskManagerConfiguration {
  return {
    id: `${stageId}TaskManager`,
    classId: 'TaskManager',
    position: 'topLeft',
    label: 'Tools',
    iconPath: 'section_view.png',
    isFreeform: true,
    cornerItem: 'ApplicationButton',
    tasks: [
      {
        id: 'Task.Section',
        label: 'Section',
        tooltip: 'Edit the section',
        iconPath: 'section_view.png',
        // Three items fit across beside the tool settings.
        commonItems: tools,
        items: [standardViews, action('Rename'), { ...action('Delete'), question: 'Delete this section?' }],
      },
    ],
  };
}
