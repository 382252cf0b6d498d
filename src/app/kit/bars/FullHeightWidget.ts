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
}
