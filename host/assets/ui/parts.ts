import type { ContentConfiguration, StageConfiguration, ZoneConfiguration } from '../../ui/configuration';
import type { ToolSettingsConfiguration } from '../../ui/serveToolSettings';

const VIEWPORT_BACKGROUND = { Red: 222, Green: 229, Blue: 236, Alpha: 255 };
/** The width that the task manager and the tool settings need side by side. */
const FULL_TOP_ROW_WIDTH = 720;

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

/** The settings of the active tool. They show only while that tool has any. */
export const toolSettings: ToolSettingsConfiguration = {
  id: 'toolSettings',
  classId: 'ToolSettings',
  position: 'topRight',
  screenWidths: { from: FULL_TOP_ROW_WIDTH },
  label: 'Tool Settings',
  toolTip: 'Tool settings',
  iconPath: 'tool_settings.png',
  isFreeform: true,
  ShowTitleBar: true,
};

/** Takes over from `toolSettings` while the top row is too short for them. */
export const narrowToolSettings: ToolSettingsConfiguration = {
  ...toolSettings,
  id: 'narrowToolSettings',
  position: 'bottomCenter',
  screenWidths: { below: FULL_TOP_ROW_WIDTH },
};

/** The zones of a stage that has a task manager and tool settings. */
export const toolZones: ZoneConfiguration[] = [
  { location: 'topLeft', defaultState: 'open' },
  // On a phone held sideways the tool settings would cover the model, so they wait behind a tab.
  { location: 'topRight', defaultState: 'open', minimizedBelow: 480 },
  // On a narrow screen they wait behind a tab here.
  { location: 'bottomCenter', defaultState: 'minimized' },
  // These lend their room to the task manager and the tool settings.
  { location: 'topCenter', defaultState: 'off' },
  { location: 'centerLeft', defaultState: 'off' },
  { location: 'bottomLeft', defaultState: 'off' },
  { location: 'bottomRight', defaultState: 'off' },
];
