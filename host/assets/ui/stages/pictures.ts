/*
 * Builds three temporary stages from one pattern: a viewport, a task manager at the top left and a
 * free-form pane at the right. The names of the parts derive from the stage's id, so "redline"
 * yields redlineTaskManager, Task.redline and redlineControlPane.
 */
import type { StageConfiguration } from '../../../ui/configuration';
import type { ItemConfiguration, TaskManagerConfiguration } from '../../../ui/tasks/configuration';
import { notificationsPane, temporaryViewStage, zonesWithPane } from '../parts';
import { screenTexts } from '../strings';
import { fit, navigation, tool } from '../tasks/tools';

const undoStroke = tool('UndoStroke', 'undo_stroke', screenTexts.undo, screenTexts.undoTooltip, 'TessivaneTools');

/** The main button leads back. */
function tasks(stageId: string, label: string, items: ItemConfiguration[]): TaskManagerConfiguration {
  const iconPath = 'screenshot.png';
  // The single task exists even when a stage has no tools, as with "imagePicker", so the corner
  // button still has its task manager.
  return {
    id: `${stageId}TaskManager`,
    classId: 'TaskManager',
    position: 'topLeft',
    label: screenTexts.tools,
    iconPath,
    isFreeform: true,
    cornerItem: 'ApplicationButton',
    tasks: [{ id: `Task.${stageId}`, label, tooltip: label, iconPath, commonItems: [], items }],
  };
}

function pictureStage(id: string, label: string, items: ItemConfiguration[]): StageConfiguration {
  // This name is also the class id, so renaming a stage changes which pane class it asks for.
  const pane = `${id}ControlPane`;
  // The pane goes to centerRight because zonesWithPane opens that zone and turns off the ones
  // above and below it.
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
  pictureStage('screenshot', screenTexts.takeScreenshot, [fit, navigation]),
  pictureStage('imagePicker', screenTexts.choosePhoto, []),
  pictureStage('redline', screenTexts.markUpPicture, [undoStroke]),
];
