import type { StageConfiguration, ZoneConfiguration, ZoneLocation } from '../../../ui/configuration';
import { modelPanels } from '../modelPanels';
import { narrowToolSettings, notificationsPane, toolSettings, viewport, zonesWithPanels } from '../parts';
import { statusWidget } from '../statusWidget';
import { screenTexts } from '../strings';
import { modelTasks } from '../tasks/modelTasks';

/**
 * How the hub shows the zones. Users can merge those at the right, whose panels are tabs. The one in the middle holds
 * no panels, but joins the other two.
 */
const ZONE_FEATURES: Partial<Record<ZoneLocation, Partial<ZoneConfiguration>>> = {
  topLeft: { label: screenTexts.tools, iconPath: 'tools.png' },
  topCenter: { label: screenTexts.toolSettings, iconPath: 'tool_settings.png' },
  bottomCenter: { label: screenTexts.toolSettings, iconPath: 'tool_settings.png' },
  topRight: { label: screenTexts.model, iconPath: 'tree.png', allowsMerging: true },
  centerRight: { allowsMerging: true },
  bottomRight: { label: screenTexts.details, iconPath: 'info.png', allowsMerging: true },
};

/** The model in 3D, with the tools around it. */
export const model: StageConfiguration = {
  id: '3dModel',
  type: 'primary',
  defaultLayout: 'SingleContent',
  activeContent: 'PyxViewport',
  hubEnabled: true,
  rightPressToolbarEnabled: true,
  contents: [viewport('PyxViewport', 0), viewport('SecondViewport', 1)],
  zones: zonesWithPanels.map((zone) => ({ ...zone, ...ZONE_FEATURES[zone.location] })),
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
