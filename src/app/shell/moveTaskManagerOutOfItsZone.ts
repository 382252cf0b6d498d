import { ConfigurableUiEvent, WidgetState, ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { ZoneHelper } from '../../pyxclientfx/configurableui/grid/ZoneHelper';
import type { ZonesContainer } from '../../pyxclientfx/configurableui/grid/ZonesContainer';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { ConfigurableUiWidgetControl } from '../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { ToolSettingsWidget } from '../../pyxclientfx/toolsettings/ToolSettingsWidget';
import { uiContext } from '../../yarrowui/core/uiContext';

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
  keepAboveSettings(taskManager, settings, stage, zones);
}

/** On a phone, open tool settings reach below the column of tools. Those without room fold into its last button. */
function keepAboveSettings(
  taskManager: ConfigurableUiWidgetControl,
  settings: ToolSettingsWidget[],
  stage: FrontstageImpl,
  zones: ZonesContainer,
): void {
  const visit = taskManager.Lifetime.CreateChild();
  const update = () => {
    const below = settings.find((widget) => isBelowTools(widget, taskManager));
    if (below) taskManager.AlignBottomToTop(below, LayoutScheme.Current.SmallMargin);
    else taskManager.AlignBottomToBottom(zones);
  };
  // The same events lay out the zones.
  const updateLater = () => {
    visit.Delay(0, update);
  };
  visit.Listen(getManager(), ConfigurableUiEvent.ZoneStateChanged, updateLater);
  visit.Listen(getManager(), ConfigurableUiEvent.StackActiveWidgetChanged, updateLater);
  visit.Listen(uiContext(), 'CSC', updateLater);
  visit.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, (closed) => {
    if (closed === stage) visit.End();
  });
  updateLater();
}

function isBelowTools(settings: ToolSettingsWidget, taskManager: ConfigurableUiWidgetControl): boolean {
  const zone = settings.GetZone();
  if (!settings.IsVisible() || zone?.GetCurrentState() !== ZoneState.Open || !ZoneHelper.IsInBottomRow(zone)) {
    return false;
  }
  return settings.GetLeftPosition() < taskManager.GetLeftPosition() + LayoutScheme.Current.Toolbar.ButtonSize;
}
