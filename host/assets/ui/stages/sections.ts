import type { StageConfiguration } from '../../../ui/configuration';
import type { ItemConfiguration } from '../../../ui/tasks/configuration';
import { narrowToolSettings, notificationsPane, temporaryViewStage, zonesWithPane } from '../parts';
import { statusWidget } from '../statusWidget';
import { flip, move, resize, rotate, sectionTasks } from '../tasks/sectionTasks';

/** They stay at the bottom on every screen: at the top they would cover the upper handle of a box. */
const elevationSettings = { ...narrowToolSettings, id: 'elevationSettings', zoneWidths: {} };

/** The editing of one type of section, in the first viewport of the model's stage. */
function sectionStage(id: string, paneClass: string, tools: ItemConfiguration[]): StageConfiguration {
  return {
    ...temporaryViewStage(id),
    zones: zonesWithPane,
    widgets: [
      sectionTasks(id, tools),
      elevationSettings,
      statusWidget,
      notificationsPane,
      { id: paneClass, classId: paneClass, position: 'centerRight', isFreeform: true },
    ],
  };
}

export const sectionStages = [
  sectionStage('horizontalSection', 'HorizontalSectionControlPane', [flip]),
  sectionStage('verticalSection', 'VerticalSectionControlPane', [move, rotate, flip]),
  sectionStage('cubeSection', 'CubeSectionControlPane', [move, resize, rotate]),
];
