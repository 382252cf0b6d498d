import type { StageConfiguration } from '../../../ui/configuration';
import { narrowToolSettings, toolSettings, toolSettingsZone, viewport } from '../parts';
import { statusWidget } from '../statusWidget';
import { walkTasks } from '../tasks/walkTasks';

/** A walk through the model, in the first viewport of the model's stage. */
export const walk: StageConfiguration = {
  id: 'walk',
  type: 'temporary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  contents: [viewport('PyxViewport', 0)],
  zones: [
    { location: 'topLeft', defaultState: 'open' },
    toolSettingsZone,
    { location: 'centerRight', defaultState: 'open' },
    // On a narrow screen the tool settings wait here behind a tab.
    { location: 'bottomCenter', defaultState: 'minimized' },
    // These lend their room to the task manager and the tool settings.
    { location: 'topCenter', defaultState: 'off' },
    { location: 'centerLeft', defaultState: 'off' },
    { location: 'bottomLeft', defaultState: 'off' },
    { location: 'bottomRight', defaultState: 'off' },
  ],
  widgets: [
    walkTasks,
    toolSettings,
    narrowToolSettings,
    statusWidget,
    { id: 'walkControlPane', classId: 'YarrowUiWalkControlPane', position: 'centerRight', isFreeform: true },
  ],
};
