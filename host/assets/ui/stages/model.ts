import type { StageConfiguration } from '../../../ui/configuration';
import { narrowToolSettings, toolSettings, toolSettingsZone, viewport } from '../parts';
import { statusWidget } from '../statusWidget';
import { modelTasks } from '../tasks/modelTasks';

/** The model in 3D, with the tools around it. */
export const model: StageConfiguration = {
  id: '3dModel',
  type: 'primary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  rightPressToolbarEnabled: true,
  contents: [viewport('PyxViewport', 0), viewport('SecondViewport', 1)],
  zones: [
    { location: 'topLeft', defaultState: 'open' },
    toolSettingsZone,
    // On a narrow screen the tool settings wait here behind a tab, and leave the model in view.
    { location: 'bottomCenter', defaultState: 'minimized' },
    // These lend their room to the task manager and the tool settings.
    { location: 'topCenter', defaultState: 'off' },
    { location: 'centerLeft', defaultState: 'off' },
    { location: 'bottomLeft', defaultState: 'off' },
    { location: 'bottomRight', defaultState: 'off' },
  ],
  widgets: [
    modelTasks,
    toolSettings,
    narrowToolSettings,
    statusWidget,
    { id: 'NotificationsPane', classId: 'NotificationsPane', position: 'bottomCenter', bottomOffset: 72 },
  ],
  // The drawers show once a feature has put a pane into them.
  panels: [
    { id: 'bottomDrawerControl', classId: 'DrawerControl', position: 'bottom', initiallyHidden: true },
    {
      id: 'rightDrawerControl',
      classId: 'DrawerControl',
      position: 'right',
      initiallyHidden: true,
      alignWithDrawerId: 'bottomDrawerControl',
    },
  ],
};
