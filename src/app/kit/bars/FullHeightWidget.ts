import { ZoneState } from '../../../pyxclientfx/configurableui/enums';
import { ConfigurableUiWidgetControl } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';

/** A widget that asks its zone for the usual width and for all the height that is available. */
export abstract class FullHeightWidget extends ConfigurableUiWidgetControl {
  GetRequestedWidth(): number {
    return LayoutScheme.Current.WidgetAppDefaultWidth;
  }

  GetRequestedHeight(): number {
    return LayoutScheme.Current.WidgetSizeFillAvailable;
  }

  /** On a small screen the widget pops up over the stage's content, and would hide what the user has chosen in it. */
  UncoverContent(): void {
    const zone = this.GetZone();
    if (zone?.GetCurrentState() === ZoneState.Popup) zone.ChangeZoneState(ZoneState.Minimized);
  }
}
