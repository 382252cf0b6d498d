import type { StageConfiguration } from '../../../ui/configuration';
import { modelPanels } from '../modelPanels';
import { narrowToolSettings, notificationsPane, toolSettings, viewport, zonesWithPanels } from '../parts';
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
  zones: zonesWithPanels,
  widgets: [modelTasks, toolSettings, narrowToolSettings, statusWidget, ...modelPanels, notificationsPane],
  // A drawer without panes stays hidden.
  panels: [
    {
      id: 'bottomDrawerControl',
      classId: 'DrawerControl',
      position: 'bottom',
      initiallyHidden: true,
      initiallyClosed: true,
      initialDrawers: [{ classId: 'SavedViews' }],
    },
    {
      id: 'rightDrawerControl',
      classId: 'DrawerControl',
      position: 'right',
      // Wide enough for the longest row of the comparison's legend.
      minSize: 330,
      initiallyHidden: true,
      alignWithDrawerId: 'bottomDrawerControl',
    },
  ],
};
