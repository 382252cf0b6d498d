import { ConfigurableUiWidgetControl } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';

/** The base of the widgets that run the screenshot, image picker and redline frontstages. */
export abstract class PicturePane extends ConfigurableUiWidgetControl {
  GetRequestedWidth(): number {
    return LayoutScheme.Current.WidgetAppDefaultWidth;
  }

  GetRequestedHeight(): number {
    return LayoutScheme.Current.WidgetSizeFillAvailable;
  }
}
