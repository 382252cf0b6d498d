import type { StageConfiguration } from '../../../ui/configuration';
import { narrowToolSettings, temporaryViewStage, toolSettings, zonesWithPane } from '../parts';
import { statusWidget } from '../statusWidget';
import { walkTasks } from '../tasks/walkTasks';

/** Without a row of tools at the top, the settings have room there. At the bottom they would lie under the compass. */
const LEAST_WIDTH_AT_TOP = 600;
const settingsAtTop = { ...toolSettings, id: 'walkToolSettings', zoneWidths: { from: LEAST_WIDTH_AT_TOP } };
const settingsAtBottom = {
  ...narrowToolSettings,
  id: 'narrowWalkToolSettings',
  zoneWidths: { below: LEAST_WIDTH_AT_TOP },
};

/** A walk through the model, in the first viewport of the model's stage. */
export const walk: StageConfiguration = {
  ...temporaryViewStage('walk'),
  zones: zonesWithPane,
  widgets: [
    walkTasks,
    settingsAtTop,
    settingsAtBottom,
    statusWidget,
    { id: 'walkControlPane', classId: 'YarrowUiWalkControlPane', position: 'centerRight', isFreeform: true },
  ],
};
