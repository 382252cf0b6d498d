import type { StageConfiguration, ZoneConfiguration, ZoneLocation } from '../../../ui/configuration';
import type { StatusBarConfiguration } from '../../../ui/statusBars';
import { panel } from '../modelPanels';
import { viewport, zonesWithPanels } from '../parts';
import { statusWidget } from '../statusWidget';
import { screenTexts } from '../strings';
import { clashReviewTasks } from '../tasks/clashTasks';

/** The jobs show at once. The zone below them lends them no room, or they would cover the results. */
const ZONE_CHANGES: Partial<Record<ZoneLocation, Partial<ZoneConfiguration>>> = {
  topRight: { defaultState: 'open' },
  centerRight: { defaultState: 'minimized' },
};

const reviewStatus: StatusBarConfiguration = {
  ...statusWidget,
  id: 'clashReviewStatus',
  fields: ['ClashDetectionStatusCount'],
};

/** The model above the clash results, with the jobs and the clashing elements in panels beside it. */
export const clashReview: StageConfiguration = {
  id: 'clashReview',
  type: 'temporary',
  needsModel: true,
  defaultLayout: 'TwoHalvesHorizontal',
  activeContent: 'PyxViewport',
  contents: [
    viewport('PyxViewport', 0),
    { id: 'ClashResultsPane', classId: 'ClashResultsPane', defaultLayoutIndex: 1 },
  ],
  zones: zonesWithPanels.map((zone) => ({ ...zone, ...ZONE_CHANGES[zone.location] })),
  widgets: [
    clashReviewTasks,
    reviewStatus,
    panel('topRight', 'ClashJobsWidget', screenTexts.clashJobs, 'tool_clash.png'),
    // It opens itself for the first result that the user chooses.
    {
      ...panel('topRight', 'ClashResultsBrowserWidget', screenTexts.clashingElements, 'tree.png'),
      defaultState: 'off',
    },
  ],
};
