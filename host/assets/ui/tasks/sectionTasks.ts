import type { ItemConfiguration, MessageItem, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';
import { standardViews } from './tools';

// The section panes and the app's hub respond to these items' messages.

function action(name: string, label: string, tooltip: string): MessageItem {
  return {
    id: `Section.${name}`,
    message: `Tessivane.Message.${name}Section`,
    iconPath: `section_${name.toLowerCase()}.png`,
    label,
    tooltip,
  };
}

function mode(name: string, label: string, tooltip: string): MessageItem {
  return { ...action(name, label, tooltip), activeWhen: { state: `SectionTools.Mode.${name.toLowerCase()}` } };
}

export const move = mode('Move', screenTexts.move, screenTexts.moveSection);
export const resize = mode('Resize', screenTexts.resize, screenTexts.resizeSection);
export const rotate = mode('Rotate', screenTexts.rotate, screenTexts.rotateSection);
export const flip = action('Flip', screenTexts.flip, screenTexts.flipSection);

/** The tools of a section's stage. The main button leads back to the model, where the section stays active. */
export function sectionTasks(stageId: string, tools: ItemConfiguration[]): TaskManagerConfiguration {
  return {
    id: `${stageId}TaskManager`,
    classId: 'TaskManager',
    position: 'topLeft',
    label: screenTexts.tools,
    iconPath: 'section_view.png',
    isFreeform: true,
    cornerItem: 'ApplicationButton',
    tasks: [
      {
        id: 'Task.Section',
        label: screenTexts.section,
        tooltip: screenTexts.editSection,
        iconPath: 'section_view.png',
        // Three items fit across beside the tool settings.
        commonItems: tools,
        items: [
          standardViews,
          action('Rename', screenTexts.rename, screenTexts.renameSection),
          {
            ...action('Delete', screenTexts.delete, screenTexts.deleteSection),
            question: screenTexts.deleteThisSection,
          },
        ],
      },
    ],
  };
}
