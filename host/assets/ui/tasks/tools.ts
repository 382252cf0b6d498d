import type { TaskManagerButtonData } from '../../../../src/pyxclientfx/taskmanager/messages';
import { ComparisonState } from '../../../engine/comparison/ComparisonTool';
import type { GroupItem, MessageItem, ToolItem } from '../../../ui/tasks/configuration';

// The tools and groups that tasks are put together from.

export function tool(id: string, icon: string, label: string, tooltip: string, ns = 'PyxTools'): ToolItem {
  return { id: `Tool.${id}`, tool: { ns, id }, iconPath: `tool_${icon}.png`, label, tooltip };
}

export const select = tool('Select', 'select', 'Select', 'Select elements');

export const clearSelection: ToolItem = {
  ...tool('ClearSelection', 'clear_selection', 'Deselect', 'Clear the selection', 'TessivaneTools'),
  enabledWhen: 'hasAnySelection',
};

export const zoomToSelection: ToolItem = {
  ...tool('VIEW_ZoomToSelection', 'zoom_to_selection', 'Focus', 'Zoom to the selection'),
  enabledWhen: 'hasAnySelection',
};

export const fit = tool('VIEW_Fit', 'fit', 'Fit', 'Fit the model to the view');

export const search = tool('Search', 'search', 'Search', 'Search for elements', 'TessivaneTools');

export const compare: ToolItem = {
  ...tool('Compare', 'compare', 'Compare', 'Start or end a comparison with another version', 'TessivaneTools'),
  visibleWhen: { state: ComparisonState.IsToolAdded },
  activeWhen: { state: ComparisonState.IsActive },
};

export const perspective: ToolItem = {
  ...tool('VIEW_TogglePerspective', 'perspective', 'Perspective', 'Turn perspective on or off'),
  activeWhen: 'isPerspective',
};

export const walk: MessageItem = {
  id: 'Tool.Walk',
  message: 'Tessivane.FrontStage.Message.StartWalkTool',
  iconPath: 'tool_walk.png',
  label: 'Walk',
  tooltip: 'Walk through the model',
};

export const collaborate: MessageItem = {
  id: 'Tool.Collaborate',
  message: 'Tessivane.Message.CollaborationTool',
  iconPath: 'tool_collaborate.png',
  label: 'Collaborate',
  tooltip: 'Work with a colleague (needs a sign-in)',
  enabledWhen: { state: 'Tessivane.State.IsCollaborationEnabled' },
};

/** Shows where north is, unless the view looks north. */
export const compass: TaskManagerButtonData = {
  id: 'Button.Compass',
  buttonClass: 'YarrowUiCompassItem',
  tooltip: 'Look north',
  options: { alwaysVisible: false, tapFeatureTrackingID: 'COMPASS' },
};

export const virtualMouse: ToolItem = {
  ...tool('ToggleVirtualMouse', 'virtual_mouse', 'Virtual Mouse', 'Show or hide the virtual mouse', 'TessivaneTools'),
  activeWhen: 'isVirtualMouseOn',
};

export const navigation: GroupItem = {
  id: 'Group.Navigation',
  label: 'Navigate',
  tooltip: 'Rotate, pan and zoom',
  iconPath: 'tool_navigate.png',
  collapsible: true,
  items: [
    tool('VIEW_Rotate', 'rotate', 'Rotate', 'Rotate the view'),
    tool('VIEW_Pan', 'pan', 'Pan', 'Pan the view'),
    tool('VIEW_Zoom', 'zoom', 'Zoom', 'Zoom in and out'),
    tool('VIEW_WindowArea', 'zoom_window', 'Zoom Area', 'Zoom to an area'),
  ],
};

/** The panel has two columns of four rows, in which opposite sides lie next to each other. */
export const standardViews: GroupItem = {
  id: 'Group.StandardViews',
  label: 'Standard Views',
  tooltip: 'Standard views',
  iconPath: 'tool_view_iso.png',
  items: [
    tool('VIEW_Top', 'view_top', 'Top', 'Look from the top'),
    tool('VIEW_Front', 'view_front', 'Front', 'Look from the front'),
    tool('VIEW_Left', 'view_left', 'Left', 'Look from the left'),
    tool('VIEW_Iso', 'view_iso', 'Isometric', 'Look from a corner'),
    tool('VIEW_Bottom', 'view_bottom', 'Bottom', 'Look from below'),
    tool('VIEW_Back', 'view_back', 'Back', 'Look from the back'),
    tool('VIEW_Right', 'view_right', 'Right', 'Look from the right'),
  ],
};

/** The scripts fill the group of this id with their layout picker. */
export const layoutPicker: GroupItem = {
  id: 'PyxClientFx.Group.Picklayout',
  label: 'Layout',
  tooltip: 'Split the view',
  iconPath: 'tool_layouts.png',
  items: [],
};
