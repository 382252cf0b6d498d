import type {
  StageConfiguration,
  UiConfiguration,
  WidgetConfiguration,
  ZoneConfiguration,
  ZoneLocation,
} from '../../ui/configuration';

/** The stages of the plant: the same widgets and drawings, arranged for windows of different shapes. */
export const PLANT_STAGES = {
  wide: 'Plant',
  narrow: 'Plant in a narrow window',
  low: 'Plant in a low window',
} as const;

const LEAST_WIDTH_FOR_SIDES = 900;
const LEAST_HEIGHT_FOR_SIDES = 600;

/** The stage of the plant whose widgets find room in a window. */
export function findPlantStage(width: number, height: number): string {
  if (width >= LEAST_WIDTH_FOR_SIDES && height >= LEAST_HEIGHT_FOR_SIDES) return PLANT_STAGES.wide;
  return width > height ? PLANT_STAGES.low : PLANT_STAGES.narrow;
}

type Arrangement = Pick<StageConfiguration, 'zones' | 'widgets'>;

/** Along both sides, beside the drawings. Zones that are off lend their room to their neighbours. */
const sides: Arrangement = {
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
const sheets: Arrangement = {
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

/** One at each side, as high as it needs, behind its tabs until the user wants it. */
const drawers: Arrangement = {
  zones: [
    zone('topLeft', 'Parts', 'parts', 'off'),
    zone('centerLeft', 'Parts', 'parts', 'minimized'),
    zone('bottomLeft', 'Screens', 'start', 'off'),
    zone('topRight', 'Properties', 'info', 'off'),
    zone('centerRight', 'Properties', 'info', 'minimized'),
    zone('bottomRight', 'View', 'view', 'off'),
  ],
  widgets: [
    widget('parts', 'centerLeft', 'Parts', 'PartsWidget'),
    widget('reviewed', 'centerLeft', 'Reviewed', 'ReviewedWidget'),
    widget('screens', 'centerLeft', 'Screens', 'ScreensWidget', 'start'),
    widget('properties', 'centerRight', 'Properties', 'PropertiesWidget', 'info'),
    widget('notes', 'centerRight', 'Notes', 'NotesWidget'),
    widget('view', 'centerRight', 'View', 'ViewWidget'),
  ],
};

/** The screens of the sample. */
export const uiConfiguration: UiConfiguration = {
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
    plant(PLANT_STAGES.wide, 'Plan', sides),
    plant(PLANT_STAGES.narrow, 'Plan and section', sheets),
    plant(PLANT_STAGES.low, 'Plan', drawers),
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

function plant(id: string, defaultLayout: string, arrangement: Arrangement): StageConfiguration {
  return {
    id,
    type: 'primary',
    hubEnabled: true,
    rightPressToolbarEnabled: true,
    defaultLayout,
    activeContent: 'plan',
    ...arrangement,
    contents: [
      { id: 'plan', classId: 'PlantPane', drawing: 'plan', defaultLayoutIndex: 0 },
      { id: 'section', classId: 'PlantPane', drawing: 'section', defaultLayoutIndex: 1 },
    ],
    panels: [{ id: 'progress', classId: 'ProgressPanel', position: 'bottom' }],
  };
}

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
