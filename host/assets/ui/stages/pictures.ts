import type { StageConfiguration } from '../../../ui/configuration';
import type { ItemConfiguration, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { notificationsPane, temporaryViewStage, zonesWithPane } from '../parts';
import { fit, navigation, tool } from '../tasks/tools';

const undoStroke = tool('UndoStroke', 'undo_stroke', 'Undo', 'Remove the last stroke', 'TessivaneTools');

/** The main button leads back. */
function tasks(stageId: string, label: string, items: ItemConfiguration[]): TaskManagerConfiguration {
  const iconPath = 'screenshot.png';
  return {
    id: `${stageId}TaskManager`,
    classId: 'TaskManager',
    position: 'topLeft',
    label: 'Tools',
    iconPath,
    isFreeform: true,
    cornerItem: 'ApplicationButton',
    tasks: [{ id: `Task.${stageId}`, label, tooltip: label, iconPath, commonItems: [], items }],
  };
}

function pictureStage(id: string, label: string, items: ItemConfiguration[]): StageConfiguration {
  const pane = `${id}ControlPane`;
  return {
    ...temporaryViewStage(id),
    zones: zonesWithPane,
    widgets: [
      tasks(id, label, items),
      notificationsPane,
      { id: pane, classId: pane, position: 'centerRight', isFreeform: true },
    ],
  };
}

/** The stages that bring a picture into an issue: the user takes or picks it, and then marks it up. */
export const pictureStages = [
  pictureStage('screenshot', 'Take a screenshot', [fit, navigation]),
  pictureStage('imagePicker', 'Choose a photo', []),
  pictureStage('redline', 'Mark up the picture', [undoStroke]),
];
