import type {
  StageConfiguration,
  UiConfiguration,
  WidgetConfiguration,
  ZoneConfiguration,
  ZoneLocation,
} from '../../ui/configuration';

/** Of a window that has room for widgets on both sides of its content. */
export const LEAST_WIDTH_FOR_SIDES = 900;

/** The screens of the sample, for a window of some width. */
export function describeUi(width: number): UiConfiguration {
  const isNarrow = width < LEAST_WIDTH_FOR_SIDES;
  return {
    layouts: [
      { id: 'Plan', priority: 2 },
      {
        id: 'Plan and section',
        priority: 1,
        rootSplit: { splitType: 'Horizontal', defaultPercentage: 0.5, topIndex: 0, bottomIndex: 1 },
      },
    ],
    stages: [
      {
        id: 'Start',
        type: 'primary',
        defaultLayout: 'Plan',
        contents: [{ id: 'start', classId: 'StartScreen', defaultLayoutIndex: 0 }],
      },
      {
        id: 'Plant',
        type: 'primary',
        hubEnabled: true,
        rightPressToolbarEnabled: true,
        defaultLayout: isNarrow ? 'Plan and section' : 'Plan',
        activeContent: 'plan',
        ...(isNarrow ? sheets : sides),
        contents: [
          { id: 'plan', classId: 'PlantPane', drawing: 'plan', defaultLayoutIndex: 0 },
          { id: 'section', classId: 'PlantPane', drawing: 'section', defaultLayoutIndex: 1 },
        ],
        panels: [{ id: 'progress', classId: 'ProgressPanel', position: 'bottom' }],
      },
      {
        id: 'Find',
        type: 'temporary',
        defaultLayout: 'Plan',
        contents: [{ id: 'find', classId: 'FindScreen', defaultLayoutIndex: 0 }],
      },
      {
        id: 'Report',
        type: 'modal',
        defaultLayout: 'Plan',
        contents: [{ id: 'report', classId: 'ReportScreen', defaultLayoutIndex: 0 }],
      },
    ],
  };
}

/** Along both sides, beside the drawings. Zones that are off lend their room to their neighbours. */
const sides: Pick<StageConfiguration, 'zones' | 'widgets'> = {
  zones: [
    zone('topLeft', 'Parts', 'parts', 'open'),
    zone('centerLeft', 'Reviewed', 'reviewed', 'off'),
    zone('bottomLeft', 'Screens', 'start', 'open'),
    zone('topCenter', 'Overview', 'start', 'off'),
    zone('topRight', 'Properties', 'info', 'open'),
    zone('centerRight', 'Notes', 'notes', 'open'),
    zone('bottomRight', 'View', 'view', 'open'),
    zone('bottomCenter', 'Messages', 'info', 'off'),
  ],
  widgets: [
    widget('parts', 'topLeft', 'Parts', 'PartsWidget'),
    widget('reviewed', 'topLeft', 'Reviewed', 'ReviewedWidget'),
    widget('screens', 'bottomLeft', 'Screens', 'ScreensWidget', 'start'),
    widget('properties', 'topRight', 'Properties', 'PropertiesWidget', 'info'),
    widget('notes', 'centerRight', 'Notes', 'NotesWidget'),
    widget('view', 'bottomRight', 'View', 'ViewWidget'),
    widget('widgets', 'bottomRight', 'Widgets', 'WidgetsWidget'),
  ],
};

/** Above and below, as wide as the screen, and behind their tabs until the user wants them. */
const sheets: Pick<StageConfiguration, 'zones' | 'widgets'> = {
  zones: [
    zone('topLeft', 'Parts', 'parts', 'off'),
    zone('topCenter', 'Parts', 'parts', 'minimized'),
    zone('topRight', 'Screens', 'start', 'off'),
    zone('bottomLeft', 'Properties', 'info', 'off'),
    zone('bottomCenter', 'Properties', 'info', 'minimized'),
    zone('bottomRight', 'View', 'view', 'off'),
  ],
  widgets: [
    widget('parts', 'topCenter', 'Parts', 'PartsWidget'),
    widget('reviewed', 'topCenter', 'Reviewed', 'ReviewedWidget'),
    widget('screens', 'topCenter', 'Screens', 'ScreensWidget', 'start'),
    widget('properties', 'bottomCenter', 'Properties', 'PropertiesWidget', 'info'),
    widget('notes', 'bottomCenter', 'Notes', 'NotesWidget'),
    widget('view', 'bottomCenter', 'View', 'ViewWidget'),
  ],
};

function zone(
  location: ZoneLocation,
  label: string,
  icon: string,
  defaultState: ZoneConfiguration['defaultState'],
): ZoneConfiguration {
  return { location, label, iconPath: `sample/${icon}_24.png`, allowsMerging: true, defaultState };
}

function widget(id: string, position: ZoneLocation, label: string, classId: string, icon = id): WidgetConfiguration {
  return {
    id,
    position,
    label,
    classId,
    toolTip: label,
    iconPath: `sample/${icon}_24.png`,
    settingsCorner: 'topRight',
    defaultState: 'open',
  };
}
