/*
 * Defines the shared buttons and groups as plain data, which the task sets list as they are or
 * spread into variants with another id or condition. Some items name a tool by namespace and id,
 * built by `tool`, and others name only a message. Sets that list a constant hold the same object,
 * so a change here reaches all of them.
 */
import type { TaskManagerButtonData } from '../../../../src/pyxclientfx/taskmanager/messages';
import { ComparisonState } from '../../../engine/comparison/ComparisonTool';
import type { GroupItem, MessageItem, ToolItem } from '../../../ui/tasks/configuration';
import { screenTexts } from '../strings';

// The tools and groups that tasks are put together from.

export function tool(id: string, icon: string, label: string, tooltip: string, ns = 'PyxTools'): ToolItem {
  // The id serves twice: 'VIEW_Fit' becomes the item id 'Tool.VIEW_Fit' and stays bare beside the
  // namespace. The icon comes without prefix or extension, so 'fit' becomes 'tool_fit.png'.
  return { id: `Tool.${id}`, tool: { ns, id }, iconPath: `tool_${icon}.png`, label, tooltip };
}

/**
 * The walk's select item copies this icon, label and tooltip, and its `activeWhen` names the tool
 * id 'Select', so a new id here must be repeated there.
 */
export const select = tool('Select', 'select', screenTexts.select, screenTexts.selectElements);

export const clearSelection: ToolItem = {
  ...tool('ClearSelection', 'clear_selection', screenTexts.deselect, screenTexts.clearSelection, 'TessivaneTools'),
  enabledWhen: 'hasAnySelection',
};

export const zoomToSelection: ToolItem = {
  ...tool('VIEW_ZoomToSelection', 'zoom_to_selection', screenTexts.focus, screenTexts.zoomToSelection),
  enabledWhen: 'hasAnySelection',
};

export const fit = tool('VIEW_Fit', 'fit', screenTexts.fitView, screenTexts.fitTooltip);

export const search = tool('Search', 'search', screenTexts.search, screenTexts.searchTooltip, 'TessivaneTools');

/**
 * One state decides whether the button appears, the other whether it shows as active.
 * `endComparison` replaces `visibleWhen` with the active state and inherits the rest.
 */
export const compare: ToolItem = {
  ...tool('Compare', 'compare', screenTexts.compare, screenTexts.compareTooltip, 'TessivaneTools'),
  visibleWhen: { state: ComparisonState.IsToolAdded },
  activeWhen: { state: ComparisonState.IsActive },
};

export const perspective: ToolItem = {
  ...tool('VIEW_TogglePerspective', 'perspective', screenTexts.perspective, screenTexts.perspectiveTooltip),
  activeWhen: 'isPerspective',
};

/**
 * `walkMode` spreads this item for its icon and texts but replaces the id and message, so a new
 * label shows in both places.
 */
export const walk: MessageItem = {
  id: 'Tool.Walk',
  message: 'Tessivane.FrontStage.Message.StartWalkTool',
  iconPath: 'tool_walk.png',
  label: screenTexts.walk,
  tooltip: screenTexts.walkTooltip,
};

/**
 * Without a `visibleWhen`, the button stays in place when collaboration is off, and
 * `disabledTooltip` has the text for that case.
 */
export const collaborate: MessageItem = {
  id: 'Tool.Collaborate',
  message: 'Tessivane.Message.CollaborationTool',
  iconPath: 'tool_collaborate.png',
  label: screenTexts.collaborate,
  tooltip: screenTexts.workWithColleague,
  disabledTooltip: screenTexts.collaborateTooltip,
  enabledWhen: { state: 'Tessivane.State.IsCollaborationEnabled' },
};

/** Shows where north is, unless the view looks north. */
export const compass: TaskManagerButtonData = {
  id: 'Button.Compass',
  buttonClass: 'YarrowUiCompassItem',
  tooltip: screenTexts.lookNorth,
  options: { alwaysVisible: false, tapFeatureTrackingID: 'COMPASS' },
};

/**
 * `endVirtualMouse` reuses this condition as its `visibleWhen`, so that copy appears only while
 * the mouse is on.
 */
export const virtualMouse: ToolItem = {
  ...tool(
    'ToggleVirtualMouse',
    'virtual_mouse',
    screenTexts.virtualMouse,
    screenTexts.virtualMouseTooltip,
    'TessivaneTools',
  ),
  activeWhen: 'isVirtualMouseOn',
};

/**
 * The clash review lists a copy with `collapsible: false`, which leaves this object unchanged for
 * the model's tasks.
 */
export const navigation: GroupItem = {
  id: 'Group.Navigation',
  label: screenTexts.navigate,
  tooltip: screenTexts.navigateTooltip,
  iconPath: 'tool_navigate.png',
  collapsible: true,
  items: [
    tool('VIEW_Rotate', 'rotate', screenTexts.rotate, screenTexts.rotateView),
    tool('VIEW_Pan', 'pan', screenTexts.pan, screenTexts.panView),
    tool('VIEW_Zoom', 'zoom', screenTexts.zoom, screenTexts.zoomTooltip),
    tool('VIEW_WindowArea', 'zoom_window', screenTexts.zoomArea, screenTexts.zoomAreaTooltip),
  ],
};

/** The panel has two columns of four rows, in which opposite sides lie next to each other. */
export const standardViews: GroupItem = {
  id: 'Group.StandardViews',
  label: screenTexts.standardViews,
  tooltip: screenTexts.standardViewsTooltip,
  iconPath: 'tool_view_iso.png',
  items: [
    tool('VIEW_Top', 'view_top', screenTexts.viewTop, screenTexts.lookFromTop),
    tool('VIEW_Front', 'view_front', screenTexts.viewFront, screenTexts.lookFromFront),
    tool('VIEW_Left', 'view_left', screenTexts.viewLeft, screenTexts.lookFromLeft),
    tool('VIEW_Iso', 'view_iso', screenTexts.viewIsometric, screenTexts.lookFromCorner),
    tool('VIEW_Bottom', 'view_bottom', screenTexts.viewBottom, screenTexts.lookFromBelow),
    tool('VIEW_Back', 'view_back', screenTexts.viewBack, screenTexts.lookFromBack),
    tool('VIEW_Right', 'view_right', screenTexts.viewRight, screenTexts.lookFromRight),
  ],
};

/** The scripts fill the group of this id with their layout picker. */
export const layoutPicker: GroupItem = {
  id: 'PyxClientFx.Group.Picklayout',
  label: screenTexts.layout,
  tooltip: screenTexts.splitView,
  iconPath: 'tool_layouts.png',
  items: [],
};
