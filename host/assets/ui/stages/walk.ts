import type { StageConfiguration } from '../../../ui/configuration';
import { narrowToolSettings, temporaryViewStage, toolSettings, zonesWithPane } from '../parts';
import { statusWidget } from '../statusWidget';
import { walkTasks } from '../tasks/walkTasks';

/** A walk through the model, in the first viewport of the model's stage. */
export const walk: StageConfiguration = {
  ...temporaryViewStage('walk'),
  zones: zonesWithPane,
  widgets: [
    walkTasks,
    toolSettings,
    narrowToolSettings,
    statusWidget,
    { id: 'walkControlPane', classId: 'YarrowUiWalkControlPane', position: 'centerRight', isFreeform: true },
  ],
};
