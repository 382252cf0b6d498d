/*
 * These type guards tell the kinds of control apart by the value that GetType returns, so that
 * callers can use the members of the narrower type. The object's class is not checked, so a
 * control has to report the type that matches its class.
 */
import { ConfigurableUiControlType } from '../enums';
import type { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';
import type { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import type { ConfigurableUiExternalPanelControl } from '../items/ConfigurableUiExternalPanelControl';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';

export function isContent(control: ConfigurableUiControl): control is ConfigurableUiContentControl {
  return control.GetType() === ConfigurableUiControlType.Content;
}

export function isWidget(control: ConfigurableUiControl): control is ConfigurableUiWidgetControl {
  return control.GetType() === ConfigurableUiControlType.Widget;
}

export function isPanel(control: ConfigurableUiControl): control is ConfigurableUiExternalPanelControl {
  return control.GetType() === ConfigurableUiControlType.ExternalPanel;
}
