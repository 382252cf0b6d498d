import type { StageConfiguration } from '../../../ui/configuration';
import { narrowToolSettings, toolSettings, viewport, zonesWithPane } from '../parts';
import { statusWidget } from '../statusWidget';
import { walkTasks } from '../tasks/walkTasks';

/** A walk through the model, in the first viewport of the model's stage. */
export const walk: StageConfiguration = {
  id: 'walk',
  type: 'temporary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  contents: [viewport('PyxViewport', 0)],
  zones: zonesWithPane,
  widgets: [
    walkTasks,
    toolSettings,
    narrowToolSettings,
    statusWidget,
    { id: 'walkControlPane', classId: 'YarrowUiWalkControlPane', position: 'centerRight', isFreeform: true },
  ],
};
