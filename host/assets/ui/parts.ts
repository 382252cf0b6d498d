import type {
  ContentConfiguration,
  StageConfiguration,
  WidgetConfiguration,
  ZoneConfiguration,
} from '../../ui/configuration';
import type { ToolSettingsConfiguration } from '../../ui/serveToolSettings';
import { screenTexts } from './strings';

const VIEWPORT_BACKGROUND = { Red: 222, Green: 229, Blue: 236, Alpha: 255 };
/** From this width on, a third of the zones' room holds the task manager, the tool settings or a panel. */
const THREE_COLUMN_WIDTH = 960;

/**
 * A frontstage that shows pages, starting with the given view group. A stage takes over the previous stage's control of
 * the same id, with the page that it shows, so each stage needs a browser id of its own.
 */
export function pageStage(id: string, viewGroupName: string, browserId = `${id}Browser`): StageConfiguration {
  return {
    id,
    type: 'primary',
    defaultLayout: 'SingleContent',
    contents: [
      { id: browserId, classId: 'ViewGroupBrowser', defaultLayoutIndex: 0, initialViewGroupName: viewGroupName },
    ],
  };
}

/** A 3D view at a position of the content layout. */
export function viewport(id: string, defaultLayoutIndex: number): ContentConfiguration {
  return { id, classId: 'PyxViewport', defaultLayoutIndex, backgroundColor: VIEWPORT_BACKGROUND };
}

/** A stage that shows the first viewport of the stage before it, and leads back to that stage. */
export function temporaryViewStage(id: string): StageConfiguration {
  return {
    id,
    type: 'temporary',
    defaultLayout: 'SingleContent',
    activeContent: 'PyxViewport',
    contents: [viewport('PyxViewport', 0)],
  };
}

/** The settings of the active tool. They show only while that tool has any. */
export const toolSettings: ToolSettingsConfiguration = {
  id: 'toolSettings',
  classId: 'ToolSettings',
  position: 'topCenter',
  zoneWidths: { from: THREE_COLUMN_WIDTH },
  label: screenTexts.toolSettings,
  toolTip: screenTexts.toolSettingsTooltip,
  iconPath: 'tool_settings.png',
  isFreeform: true,
  ShowTitleBar: true,
};

/** Takes over from `toolSettings` while the top row is too short for them. */
export const narrowToolSettings: ToolSettingsConfiguration = {
  ...toolSettings,
  id: 'narrowToolSettings',
  position: 'bottomCenter',
  zoneWidths: { below: THREE_COLUMN_WIDTH },
};

/** Short messages of the host, above the status bar. */
export const notificationsPane: WidgetConfiguration = {
  id: 'NotificationsPane',
  classId: 'NotificationsPane',
  position: 'bottomCenter',
  bottomOffset: 80,
};

/** Two panels of a lower column would show hardly a row each. */
const LOW_COLUMN = 390;

/** The zones of the task manager and the tool settings. Those that are off lend their room to their neighbours. */
const toolZones: ZoneConfiguration[] = [
  { location: 'topLeft', defaultState: 'open' },
  // The tool settings wait behind a tab, unless the tool cannot do without them.
  { location: 'topCenter', defaultState: 'minimized' },
  { location: 'bottomCenter', defaultState: 'minimized' },
  { location: 'centerLeft', defaultState: 'off' },
  { location: 'bottomLeft', defaultState: 'off' },
];

/** For a stage with tabbed panels: those that browse the model at the top right, those with details below them. */
export const zonesWithPanels: ZoneConfiguration[] = [
  ...toolZones,
  { location: 'topRight', defaultState: 'minimized', popsUpBelow: THREE_COLUMN_WIDTH, opensAloneBelow: LOW_COLUMN },
  { location: 'centerRight', defaultState: 'off' },
  { location: 'bottomRight', defaultState: 'open', popsUpBelow: THREE_COLUMN_WIDTH, opensAloneBelow: LOW_COLUMN },
];

/** For a stage with one free-form pane, which may use all of the right-hand column. */
export const zonesWithPane: ZoneConfiguration[] = [
  ...toolZones,
  { location: 'topRight', defaultState: 'off' },
  { location: 'centerRight', defaultState: 'open' },
  { location: 'bottomRight', defaultState: 'off' },
];
