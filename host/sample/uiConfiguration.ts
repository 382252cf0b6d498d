/*
 * Describes the stages of the sample as data and picks the plant stage that suits a window. The
 * three plant stages share their contents and their panel and differ in default layout and in the
 * arrangement of zones and widgets. Small helpers expand short calls into full entries; they are
 * function declarations, so the constants above them can call them while the module loads. A
 * `classId` must be one of the names under which `registerSample` registers its classes.
 */
import type {
  StageConfiguration,
  UiConfiguration,
  WidgetConfiguration,
  ZoneConfiguration,
  ZoneLocation,
} from '../ui/configuration';

/** The stages of the plant: the same widgets and drawings, arranged for windows of different shapes. */
export const PLANT_STAGES = {
  wide: 'Plant',
  narrow: 'Plant in a narrow window',
  low: 'Plant in a low window',
} as const;

/**
 * Both limits must be met for widgets along the sides; a window of exactly 900 by 600 still
 * qualifies.
 */
const LEAST_WIDTH_FOR_SIDES = 900;
const LEAST_HEIGHT_FOR_SIDES = 600;

/** The stage of the plant whose widgets find room in a window. */
export function findPlantStage(width: number, height: number): string {
  // 1280 by 720 gives the wide stage. 1000 by 500 lacks the height and gives the low one, as does
  // 800 by 600, which lacks the width. 500 by 900 gives the narrow one, and so does a square of
  // 800, because `width > height` is false there.
  if (width >= LEAST_WIDTH_FOR_SIDES && height >= LEAST_HEIGHT_FOR_SIDES) return PLANT_STAGES.wide;
  return width > height ? PLANT_STAGES.low : PLANT_STAGES.narrow;
}

/**
 * What a plant stage brings along besides its id and default layout; `plant` spreads it into the
 * settings that all three share.
 */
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

/**
 * Three neighbouring zones in order along one edge. The order matters, since only the middle one
 * receives widgets.
 */
type Side = [before: ZoneLocation, middle: ZoneLocation, after: ZoneLocation];

/** Two stacks, each in the middle of a side, behind their tabs until the user wants them. */
function behindTabs([beforeParts, parts, afterParts]: Side, [beforeDetails, details, afterDetails]: Side): Arrangement {
  // The two middle zones start minimized and hold three widgets each; the outer four start off and
  // have no widget. For `sheets` the stacks are in `topCenter` and `bottomCenter`, for `drawers`
  // in `centerLeft` and `centerRight`. A widget's position must name a zone of the same
  // arrangement, which is why both are taken from the same parameters.
  return {
    zones: [
      zone(beforeParts, 'Parts', 'parts', 'off'),
      zone(parts, 'Parts', 'parts', 'minimized'),
      zone(afterParts, 'Screens', 'start', 'off'),
      zone(beforeDetails, 'Properties', 'info', 'off'),
      zone(details, 'Properties', 'info', 'minimized'),
      zone(afterDetails, 'View', 'view', 'off'),
    ],
    widgets: [
      widget('parts', parts, 'Parts', 'PartsWidget'),
      widget('reviewed', parts, 'Reviewed', 'ReviewedWidget'),
      widget('screens', parts, 'Screens', 'ScreensWidget', 'start'),
      widget('properties', details, 'Properties', 'PropertiesWidget', 'info'),
      widget('notes', details, 'Notes', 'NotesWidget'),
      widget('view', details, 'View', 'ViewWidget'),
    ],
  };
}

/** Above and below the drawings, as wide as the screen. */
const sheets = behindTabs(['topLeft', 'topCenter', 'topRight'], ['bottomLeft', 'bottomCenter', 'bottomRight']);

/** At the left and the right, as high as each needs. */
const drawers = behindTabs(['topLeft', 'centerLeft', 'bottomLeft'], ['topRight', 'centerRight', 'bottomRight']);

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

/**
 * Makes a primary stage with both drawings and the progress panel at the bottom. The layout
 * indexes 0 and 1 match `topIndex` and `bottomIndex` of 'Plan and section', which puts the plan
 * above the section. `activeContent` refers to the id of a content, not to a layout.
 */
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
  // The icon is given by its bare name: 'start' becomes 'sample/start_24.png'. Merging is allowed
  // for all zones, so just the place, label, icon and first state vary.
  return { location, label, iconPath: `sample/${icon}_24.png`, allowsMerging: true, defaultState };
}

/**
 * The icon falls back to the id, so 'parts' leads to 'sample/parts_24.png'. 'screens' and
 * 'properties' name another icon, 'start' and 'info'. The ids are the same in the different
 * arrangements, so a widget such as 'notes' goes by one id in all plant stages.
 */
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
