import type { UiConfiguration, WidgetConfiguration, ZoneConfiguration, ZoneLocation } from '../../ui/configuration';

/** The screens that the browser host offers until the app brings its own. */
export const uiConfiguration: UiConfiguration = {
  layouts: [
    { id: 'SingleContent', priority: 2 },
    {
      id: 'TwoHalvesVertical',
      priority: 1,
      rootSplit: { splitType: 'Vertical', defaultPercentage: 0.5, leftIndex: 0, rightIndex: 1 },
    },
  ],
  stages: [
    {
      id: 'Parts',
      type: 'primary',
      defaultLayout: 'SingleContent',
      contents: [{ id: 'partsList', classId: 'SamplePartsList', defaultLayoutIndex: 0 }],
    },
    {
      id: 'Plant',
      type: 'primary',
      hubEnabled: true,
      rightPressToolbarEnabled: true,
      defaultLayout: 'SingleContent',
      activeContent: 'plan',
      zones: [
        zone('topLeft', 'Screens', 'model_spatial'),
        zone('centerLeft', 'Parts', 'zone_icon_browser'),
        zone('bottomLeft', 'Notes', 'help'),
        { ...zone('topCenter', 'Overview', 'home'), defaultState: 'off' },
        zone('topRight', 'Layouts', 'splitter_vertical'),
        zone('centerRight', 'Properties', 'info'),
        zone('bottomRight', 'Measures', 'resize'),
        { ...zone('bottomCenter', 'Messages', 'pending'), defaultState: 'off' },
      ],
      widgets: [
        { ...widget('screens', 'topLeft', 'Screens', 'model_spatial'), classId: 'SampleScreens' },
        widget('tree', 'centerLeft', 'Tree', 'zone_icon_browser'),
        widget('filters', 'centerLeft', 'Filters', 'checkbox_on'),
        widget('notes', 'bottomLeft', 'Notes', 'help'),
        { ...widget('layouts', 'topRight', 'Layouts', 'splitter_vertical'), classId: 'SampleLayouts' },
        widget('properties', 'centerRight', 'Properties', 'info'),
        widget('history', 'centerRight', 'History', 'pending'),
        widget('measures', 'bottomRight', 'Measures', 'resize'),
      ],
      contents: [
        { id: 'plan', classId: 'SamplePane', label: 'Plan', defaultLayoutIndex: 0 },
        { id: 'section', classId: 'SamplePane', label: 'Section', defaultLayoutIndex: 1 },
      ],
      panels: [{ id: 'strip', classId: 'SamplePanel', position: 'bottom' }],
    },
    {
      id: 'Search',
      type: 'temporary',
      defaultLayout: 'SingleContent',
      zones: [zone('topLeft', 'Screens', 'model_spatial')],
      widgets: [{ ...widget('screens', 'topLeft', 'Screens', 'model_spatial'), classId: 'SampleScreens' }],
      contents: [{ id: 'results', classId: 'SamplePane', label: 'Search results', defaultLayoutIndex: 0 }],
    },
    {
      id: 'Report',
      type: 'modal',
      defaultLayout: 'SingleContent',
      zones: [zone('topLeft', 'Screens', 'model_spatial')],
      widgets: [{ ...widget('reportScreens', 'topLeft', 'Screens', 'model_spatial'), classId: 'SampleScreens' }],
      contents: [{ id: 'report', classId: 'SamplePane', label: 'Report', defaultLayoutIndex: 0 }],
    },
  ],
};

function zone(location: ZoneLocation, label: string, icon: string): ZoneConfiguration {
  return { location, label, iconPath: `sample/${icon}_24.png`, allowsMerging: true, defaultState: 'open' };
}

function widget(id: string, position: ZoneLocation, label: string, icon: string): WidgetConfiguration {
  return {
    id,
    position,
    label,
    classId: 'SampleWidget',
    toolTip: label,
    iconPath: `sample/${icon}_24.png`,
    settingsCorner: position.endsWith('Left') ? 'topLeft' : 'topRight',
    defaultState: 'open',
  };
}
