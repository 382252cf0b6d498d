import { isMergedZone, isZone } from '../guards';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';

/** Removes a widget from a zone, or from whichever member of a merged zone has it. */
export function RemoveWidgetFromZone(
  widget: ConfigurableUiWidgetControl,
  zone: IConfigurableUiZone | null | undefined,
): void {
  if (isZone(zone)) zone.RemoveWidget(widget);
  else if (isMergedZone(zone)) for (const member of zone.GetChildZones()) member.RemoveWidget(widget);
}
