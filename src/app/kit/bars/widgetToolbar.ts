/*
 * Builds a widget's bar from a title label and a row of buttons, and makes such labels. The title
 * is the bar's single left item and the buttons are its right items. Unlike `arrangeWidget`, this
 * doesn't fit the title into the room before the buttons or create a content container, so the
 * caller arranges the rest of the widget below the returned bar.
 */
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { AdjustViewForZoneSettingsButton } from '../../../yarrowui/helpers/views';
import { LayoutScheme as AppLayout } from '../theme/LayoutScheme';
import { Toolbar } from './Toolbar';

/** Adds a bar along the top of a widget, beside the zone's settings button. */
export function addWidgetToolbar(widget: ContainerView, title: TextView, buttons: View[]): Toolbar {
  // One more than the border, so that the bar's top and right edges stay clear of it.
  const inset = LayoutScheme.Current.WidgetBorderSize + 1;
  // The centred title stays unset, because the widget's title stands in the left row.
  const toolbar = new Toolbar(null, [title], buttons);
  toolbar.SetBackgroundColor(ColorScheme.Current.ToolbarBackgroundColor);
  toolbar.AlignLeftToLeft(widget, AppLayout.smallMargin);
  toolbar.AlignRightToRight(widget, inset);
  toolbar.AlignTopToTop(widget, inset);
  AdjustViewForZoneSettingsButton(toolbar, true);
  widget.AddView(toolbar);
  return toolbar;
}

export function createWidgetTitle(text?: string): TextView {
  const title = new TextView();
  title.SetText(text);
  title.SetStyle(PlatformTextStyles.Current.Title);
  title.SetTextColor(ColorScheme.Current.ToolbarForegroundColor);
  title.SetTextAlignment(HorizontalAlignment.Left);
  title.SetTextVerticalAlignment(VerticalAlignment.Middle);
  title.GetWidthFromPlatformTarget();
  title.GetHeightFromPlatformTarget();
  return title;
}
