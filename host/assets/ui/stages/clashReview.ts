import type { StageConfiguration } from '../../../ui/configuration';
import type { StatusBarConfiguration } from '../../../ui/statusBars';
import { panel } from '../modelPanels';
import { viewport, zonesWithPanels } from '../parts';
import { statusWidget } from '../statusWidget';
import { clashReviewTasks } from '../tasks/clashTasks';

const reviewStatus: StatusBarConfiguration = {
  ...statusWidget,
  id: 'clashReviewStatus',
  fields: ['ClashDetectionStatusCount'],
};

/** The model above the clash results, with the jobs and the clashing elements in panels beside it. */
export const clashReview: StageConfiguration = {
  id: 'clashReview',
  type: 'temporary',
  defaultLayout: 'TwoHalvesHorizontal',
  activeContent: 'PyxViewport',
  contents: [
    viewport('PyxViewport', 0),
    { id: 'ClashResultsPane', classId: 'ClashResultsPane', defaultLayoutIndex: 1 },
  ],
  zones: zonesWithPanels.map((zone) => (zone.location === 'topRight' ? { ...zone, defaultState: 'open' } : zone)),
  widgets: [
    clashReviewTasks,
    reviewStatus,
    panel('topRight', 'ClashJobsWidget', 'Clash Jobs', 'tool_clash.png'),
    panel('topRight', 'ClashResultsBrowserWidget', 'Clashing Elements', 'tree.png'),
  ],
};
