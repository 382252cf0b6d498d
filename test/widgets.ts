import { ZoneState } from '../src/pyxclientfx/configurableui/enums';
import { IConfigurableCreateInfo } from '../src/pyxclientfx/configurableui/IConfigurable';
import {
  ConfigurableUiWidgetControl,
  type WidgetOptions,
} from '../src/pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { TabbedWidgetStack } from '../src/pyxclientfx/configurableui/widgets/TabbedWidgetStack';
import { TabLayoutControllers } from '../src/pyxclientfx/configurableui/widgets/tabs/TabLayoutControllers';
import type { ZonesContainer } from '../src/pyxclientfx/configurableui/zones/ZonesContainer';
import { rootView } from './startApp';
import { PlainZone, type Size } from './zones';

/** A widget without content that asks for a size. */
export class PlainWidget extends ConfigurableUiWidgetControl {
  wanted: Size = [200, 100];

  constructor(id: string, options: Partial<WidgetOptions> = {}) {
    // `options` is spread last, so a caller can replace the `topLeft` default.
    super(new IConfigurableCreateInfo('PlainWidget', `unique-${id}`, id, null), { position: 'topLeft', ...options });
  }

  override GetRequestedWidth(): number {
    return this.wanted[0];
  }
  override GetRequestedHeight(): number {
    return this.wanted[1];
  }
}

const TAB_SIDES: Record<string, keyof typeof TabLayoutControllers> = { topCenter: 'Bottom', bottomCenter: 'Top' };

/** A zone with tabs, on the screen beside the grid; it notes which states were asked for. */
export class StackedZone extends PlainZone {
  override stack = null;
  asked: ZoneState[] = [];
  tabs: TabbedWidgetStack;
  private previous = ZoneState.Off;

  constructor(container: ZonesContainer, location: string) {
    super(container, location);
    // Locations outside the table go by their ending: `topLeft` gives `Right`, while `topRight`
    // gives `Left`, as does any other name.
    const side = TAB_SIDES[location] ?? (location.endsWith('Left') ? 'Right' : 'Left');
    this.tabs = new TabbedWidgetStack(this, TabLayoutControllers[side] as never);
    rootView().AddView(this.tabs);
    container.AddZone(this);
  }

  GetWidgetStack(): TabbedWidgetStack {
    return this.tabs;
  }
  GetPreviousState(): ZoneState {
    return this.previous;
  }
  ChangeZoneState(state: ZoneState): void {
    // `state` stays as it was until the test calls `enter`.
    this.asked.push(state);
  }
  _OnWidgetStateChanged(): void {}

  /** What the host announces after it was asked. */
  enter(state: ZoneState, x: number | null = null, y: number | null = null): void {
    // The old state must be saved before it is overwritten, and both fields set before the tabs
    // are told, so that `GetPreviousState` and `state` already describe the change if the tabs
    // read them.
    this.previous = this.state;
    this.state = state;
    this.tabs._OnZoneStateChanged(this, x, y);
  }
}
