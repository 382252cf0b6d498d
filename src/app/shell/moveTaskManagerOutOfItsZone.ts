import { WidgetState } from '../../pyxclientfx/configurableui/enums';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { ZoneHelper } from '../../pyxclientfx/configurableui/zones/ZoneHelper';

/**
 * Lets the task manager in the top left zone reach to the bottom right corner of the zones area, so both its toolbars
 * have room. A zone borrows room along one axis only, and only from the next cell.
 */
export function moveTaskManagerOutOfItsZone(stage: FrontstageImpl, controlId: string): void {
  const zones = stage.GetZones();
  const taskManager = [...stage.GetWidgets().values()].find((widget) => {
    if (widget.GetConfigurableUiControlId() !== controlId) return false;
    const zone = widget.GetZone();
    return widget.GetCurrentState() === WidgetState.Open && zone !== null && ZoneHelper.IsLeftTopZone(zone);
  });
  if (!zones || !taskManager) return;
  taskManager.ChangeParent(zones);
  taskManager.RightBottomCorner().Align(zones.RightBottomCorner());
}
