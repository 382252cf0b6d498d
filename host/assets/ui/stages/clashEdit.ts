/*
 * Extends the temporary view stage with tasks, tool settings, a status bar and two panels. Both
 * panels use the class JobSetWidget, so each replaces the id that panel() takes from the class.
 * They also restore the tooltip, because panel() lowers later capitals in English titles. The top
 * right zone is switched to open to match the bottom right one, so both sets show at once.
 */
import type { StageConfiguration } from '../../../ui/configuration';
import type { StatusBarConfiguration } from '../../../ui/statusBars';
import { panel } from '../modelPanels';
import { narrowToolSettings, temporaryViewStage, toolSettings, zonesWithPanels } from '../parts';
import { statusWidget } from '../statusWidget';
import { screenTexts } from '../strings';
import { clashEditTasks } from '../tasks/clashTasks';

/**
 * The id and fields follow the spread so that they override any values from statusWidget.
 */
const editStatus: StatusBarConfiguration = {
  ...statusWidget,
  id: 'clashEditStatus',
  fields: ['ClashDetectionJobState'],
};

/** The model in the colours of a job's two element sets, with a panel for each set beside it. */
export const clashEdit: StageConfiguration = {
  ...temporaryViewStage('clashEdit'),
  needsModel: true,
  zones: zonesWithPanels.map((zone) => (zone.location === 'topRight' ? { ...zone, defaultState: 'open' } : zone)),
  widgets: [
    clashEditTasks,
    toolSettings,
    narrowToolSettings,
    editStatus,
    {
      ...panel('topRight', 'JobSetWidget', screenTexts.setA, 'clash_set_a.png'),
      id: 'ElementSetA',
      toolTip: screenTexts.setA,
    },
    {
      ...panel('bottomRight', 'JobSetWidget', screenTexts.setB, 'clash_set_b.png'),
      id: 'ElementSetB',
      toolTip: screenTexts.setB,
    },
  ],
};
