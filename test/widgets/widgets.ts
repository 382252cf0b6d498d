import { ZonesContainer } from '../../src/pyxclientfx/configurableui/grid/ZonesContainer';
import { IConfigurableCreateInfo } from '../../src/pyxclientfx/configurableui/items/IConfigurable';
import type { WidgetOptions } from '../../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { ConfigurableUiZone } from '../../src/pyxclientfx/configurableui/zones/ConfigurableUiZone';
import type { ViewContext } from '../../src/pyxclientfx/core/contexts/ViewContext';
import { shared } from '../../src/pyxclientfx/core/shared';
import { rootView } from '../screen';
import { SizedWidget } from './zonedStage';

/** A widget of the top left zone that belongs to no stage yet. */
export function makeWidget(id: string, options: Partial<WidgetOptions> = {}): SizedWidget {
  const createInfo = new IConfigurableCreateInfo('SizedWidget', `unique-${id}`, id, null);
  return new SizedWidget(createInfo, { position: 'topLeft', ...options });
}

/** The screen of a stage whose zones are never laid out: a test gives each widget stack its size. */
export class BareStage {
  private readonly grid = new ZonesContainer();

  constructor() {
    rootView().RemoveAllViews();
    rootView().AddView(this.grid);
  }

  GetZones(): ZonesContainer {
    return this.grid;
  }
  GetViewContext(): ViewContext {
    return shared.s_context!.GetDefaultViewContext();
  }
  UpdateZonesLayout(): void {}

  addZone(location: string): ConfigurableUiZone {
    const zone = new ConfigurableUiZone(new IConfigurableCreateInfo('Zone', location, location, null), { location });
    this.take(zone);
    this.grid.AddZone(zone);
    zone.OnStageChanged(this as never);
    return zone;
  }

  /** Makes this the control's stage. */
  take(control: { CurrentStage: unknown }): void {
    control.CurrentStage = this;
  }
}
