import type { Host } from '../../host/createHost';
import { ConfiguredUi } from '../../host/ui/ConfiguredUi';
import type { StageConfiguration, WidgetConfiguration, ZoneLocation } from '../../host/ui/configuration';
import { getManager } from '../../src/pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../src/pyxclientfx/configurableui/stages/FrontstageImpl';
import { ConfigurableUiWidgetControl } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { ZoneStateChangeEventArgs } from '../../src/pyxclientfx/configurableui/widgets/ZoneStateChangeEventArgs';

/** A widget that requests a size and records its zone's notifications. */
export class SizedWidget extends ConfigurableUiWidgetControl {
  wanted: [width: number, height: number];
  heard: ZoneStateChangeEventArgs[];

  override _InitFields(): void {
    super._InitFields();
    this.wanted = [200, 100];
    this.heard = [];
  }
  override GetRequestedWidth(): number {
    return this.wanted[0];
  }
  override GetRequestedHeight(): number {
    return this.wanted[1];
  }
  override OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    this.heard.push(args);
  }
}

/** Zones that allow merging and are open, each with widgets named after it: "topLeft 1", "topLeft 2" and so on. */
export function configureZones(
  id: string,
  widgetCounts: Partial<Record<ZoneLocation, number>>,
  type: StageConfiguration['type'] = 'primary',
): StageConfiguration {
  const locations = Object.keys(widgetCounts) as ZoneLocation[];
  const widgets = locations.flatMap((position) =>
    Array.from({ length: widgetCounts[position]! }, (_, i): WidgetConfiguration => {
      return { id: `${position} ${i + 1}`, classId: 'SizedWidget', position, defaultState: 'open' };
    }),
  );
  const zones = locations.map((location) => ({
    location,
    allowsMerging: true,
    defaultState: 'open' as const,
  }));
  return { id, type, zones, widgets };
}

/** Configures the host with these stages; none is open yet. */
export function configureStages(host: Host, ...stages: StageConfiguration[]): ConfiguredUi {
  getManager().RegisterControl('SizedWidget', SizedWidget);
  const ui = new ConfiguredUi(host, { layouts: [{ id: 'Single' }], stages });
  ui.start();
  return ui;
}

export async function openStageOf(host: Host, ui: ConfiguredUi, id: string): Promise<FrontstageImpl> {
  ui.openStage(id);
  await host.settle();
  return getManager().Frontstage(id) as FrontstageImpl;
}
