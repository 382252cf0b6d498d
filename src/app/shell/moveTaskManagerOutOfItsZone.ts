import { ConfigurableUiEvent, WidgetState, ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { ZoneHelper } from '../../pyxclientfx/configurableui/grid/ZoneHelper';
import type { ZonesContainer } from '../../pyxclientfx/configurableui/grid/ZonesContainer';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { ConfigurableUiWidgetControl } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { isMergedZone, isZone } from '../../pyxclientfx/configurableui/zones/guards';
import { cornerSize } from '../../pyxclientfx/taskmanager/layoutHandlers';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ToolSettingsWidget } from '../../pyxclientfx/toolsettings/ToolSettingsWidget';
import { doOverlap } from '../../pyxclientfx/views/helpers/doOverlap';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import { PyxClientFxUiDrawerControl } from '../../yarrowui/drawers/PyxClientFxUiDrawerControl';

/**
 * Lets the task manager in the top left zone reach to the bottom right corner of the zones area, so both its toolbars
 * have room. A zone borrows room along one axis only, and only from the next cell.
 */
export function moveTaskManagerOutOfItsZone(stage: FrontstageImpl, controlId: string): void {
  const zones = stage.GetZones();
  const widgets = [...stage.GetWidgets().values()];
  const taskManager = widgets.find((widget) => {
    if (widget.GetConfigurableUiControlId() !== controlId) return false;
    const zone = widget.GetZone();
    return widget.GetCurrentState() === WidgetState.Open && zone !== null && ZoneHelper.IsLeftTopZone(zone);
  });
  if (!zones || !taskManager) return;
  taskManager.ChangeParent(zones);
  // The tabs of the panels lie along the right edge.
  taskManager.RightBottomCorner().Align(zones.RightBottomCorner(), LayoutScheme.Current.WidgetTabMinimizedWidth);
  const settings = widgets.filter((widget) => widget instanceof ToolSettingsWidget);
  keepInReach(taskManager, settings, stage, zones);
}

/**
 * On a phone, open tool settings reach below the column of tools, and a panel that pops up may lie beside the row at
 * the top too. Tools without room fold into the last button of their row or column.
 */
function keepInReach(
  taskManager: ConfigurableUiWidgetControl,
  settings: ToolSettingsWidget[],
  stage: FrontstageImpl,
  zones: ZonesContainer,
): void {
  const visit = taskManager.Lifetime.CreateChild();
  const { ButtonSize } = LayoutScheme.Current.Toolbar;
  const { SmallMargin, WidgetTabMinimizedWidth } = LayoutScheme.Current;
  const update = () => {
    const popup = findPopup(zones);
    hideBehind(popup, settings);
    const column = taskManager.GetLeftPosition() + ButtonSize;
    const [below] = [popup, ...findOpenDrawers(zones), ...settings.filter((widget) => widget.IsOpenAtBottom())]
      .filter((view) => view !== null && view.GetLeftPosition() < column)
      .sort((a, b) => a!.GetTopPosition() - b!.GetTopPosition());
    // In the smallest windows a panel or a drawer needs all the room, and parts of the tools would look out from under it.
    const corner = taskManager.GetTopPosition() + cornerSize();
    const isCovered = !!below && !(below instanceof ToolSettingsWidget) && below.GetTopPosition() < corner;
    setShown(taskManager, !isCovered);
    if (isCovered) return;
    if (below) taskManager.AlignBottomToTop(below, SmallMargin - below.GetYTranslation());
    else taskManager.AlignBottomToBottom(zones);
    const isBeside = popup && popup !== below && popup.GetTopPosition() < taskManager.GetTopPosition() + ButtonSize;
    if (isBeside) taskManager.AlignRightToLeft(popup, SmallMargin);
    else taskManager.AlignRightToRight(zones, WidgetTabMinimizedWidth);
  };
  // The same events lay out the zones.
  const updateLater = () => {
    raisePopup(taskManager, zones);
    visit.Delay(0, update);
  };
  visit.Listen(getManager(), ConfigurableUiEvent.ZoneStateChanged, updateLater);
  visit.Listen(getManager(), ConfigurableUiEvent.StackActiveWidgetChanged, updateLater);
  visit.Listen(getManager(), 'tool_settings_moved', updateLater);
  // The zones are laid out once they have their new size.
  visit.Listen(uiContext(), 'CSC', () => visit.Delay(0, updateLater));
  for (const control of getDrawerControls(zones)) visit.Listen(control, 'drawer_moved', updateLater);
  visit.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, (closed) => {
    if (closed === stage) visit.End();
  });
  updateLater();
}

/** Settings that a popup covers in part, and their tab, would look out from under it. */
function hideBehind(popup: View | null, settings: ToolSettingsWidget[]): void {
  for (const stack of settings.map((widget) => widget.GetZone()?.GetWidgetStack())) {
    if (stack && stack !== popup) setShown(stack, !popup || !doOverlap(stack, popup));
  }
}

/** The hub covers the zones until the user has pressed a tool that it has popped up. */
function raisePopup(taskManager: ConfigurableUiWidgetControl, zones: ZonesContainer): void {
  const screen = zones.GetViewContext()?.GetContainerView();
  const isPopup = taskManager.GetZone()?.GetCurrentState() === ZoneState.Popup;
  const parent = isPopup && screen ? screen : zones;
  if (taskManager.GetParent() === parent) return;
  taskManager.ChangeParent(parent);
  if (isPopup) taskManager.BringToFront();
}

function getDrawerControls(zones: ZonesContainer): PyxClientFxUiDrawerControl[] {
  const panels = [zones.GetRightExternalPanel(), zones.GetBottomExternalPanel()];
  return panels.filter((panel) => panel instanceof PyxClientFxUiDrawerControl);
}

function findOpenDrawers(zones: ZonesContainer): View[] {
  return getDrawerControls(zones).flatMap(({ drawer }) => (drawer?.IsDrawerOpen() ? [drawer] : []));
}

/** Returns the widget stack of the zone whose panel shows as a popup. */
function findPopup(zones: ZonesContainer): View | null {
  for (let row = 0; row < zones.GetRowCount(); row++) {
    for (let column = 0; column < zones.GetColumnCount(); column++) {
      const zone = zones.GetZone(column, row);
      if (!isZone(zone) && !isMergedZone(zone)) continue;
      const stack = zone.GetWidgetStack();
      if (zone.GetCurrentState() === ZoneState.Popup && stack?.IsActiveWidgetFreeform() === false) return stack;
    }
  }
  return null;
}
