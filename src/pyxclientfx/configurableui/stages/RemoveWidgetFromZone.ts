import type { ZoneCell } from '../grid/ZoneCell';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import { isMergedZone, isZone } from '../zones/guards';

/** Removes a widget from a zone, or from whichever member of a merged zone has it. */
export function RemoveWidgetFromZone(widget: ConfigurableUiWidgetControl, zone: ZoneCell | null | undefined): void {
  if (isZone(zone)) zone.RemoveWidget(widget);
  else if (isMergedZone(zone)) for (const member of zone.GetChildZones()) member.RemoveWidget(widget);
}
