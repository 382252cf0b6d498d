import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { shrinkWhereCut } from '../../../pyxclientfx/text/shrinkWhereCut';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { isView } from '../../../pyxclientfx/views/helpers/stackViews';
import type { CentredTitleToolbar } from '../../../yarrowui/bars/CentredTitleToolbar';
import { AdjustViewForZoneSettingsButton } from '../../../yarrowui/helpers/views';
import { APP_STRINGS_NAMESPACE } from '../strings';
import { LayoutScheme as AppLayout } from '../theme/LayoutScheme';
import type { Toolbar } from './Toolbar';

/** Returns the label that stands at the left of a widget's toolbar. */
export function createWidgetTitle(stringKey: string, namespace = APP_STRINGS_NAMESPACE): TextView {
  const title = new TextView();
  title.SetLocalizedText(stringKey, namespace);
  title.SetStyle(PlatformTextStyles.Current.Title);
  title.SetTextColor(ColorScheme.Current.ToolbarForegroundColor);
  title.SetTextAlignment(HorizontalAlignment.Left);
  title.SetTextVerticalAlignment(VerticalAlignment.Middle);
  title.GetWidthFromPlatformTarget();
  title.GetHeightFromPlatformTarget();
  return title;
}

/**
 * Puts the toolbar at the top of a widget, and returns a container that fills the rest. The toolbar's left item is its
 * title, which in a narrow widget is shortened.
 */
export function arrangeWidget(widget: ContainerView, toolbar: Toolbar): ContainerView {
  const inset = LayoutScheme.Current.WidgetBorderSize + 1;
  widget.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
  toolbar.SetBackgroundColor(ColorScheme.Current.ToolbarBackgroundColor);
  toolbar.AlignLeftToLeft(widget, AppLayout.smallMargin);
  toolbar.AlignRightToRight(widget, inset);
  toolbar.AlignTopToTop(widget, inset);
  AdjustViewForZoneSettingsButton(toolbar, true);
  fitWidgetTitle(toolbar);
  widget.AddView(toolbar);
  const content = new ContainerView();
  content.FitInView(widget, inset, 0, inset, inset);
  // No lower: a search panel lays the list out from here, and the container would clip its first row.
  content.AlignTopToBottom(toolbar);
  return content;
}

/** Shows a search in place of the widget's toolbar. Keys must not reach the buttons beneath it. */
export function showSearch(panel: ContainerView, widget: ContainerView, toolbar: Toolbar): void {
  panel.FitInView(widget);
  AdjustViewForZoneSettingsButton(panel, true);
  // The search box has the focus by then, and gives it back to the button that has opened the search.
  panel.Lifetime.Delay(0, () => toolbar.Hide());
  panel.Lifetime.Add(() => toolbar.Lifetime.IsEnded || toolbar.Show());
}

/**
 * Gives the title, which is the last of the left items, the room up to the first visible button or the end of the
 * toolbar. To be called after a button was shown or hidden.
 */
export function fitWidgetTitle(toolbar: CentredTitleToolbar): void {
  const title = toolbar.lItems?.filter(isView).at(-1);
  const buttons = toolbar.rItems?.filter(isView) ?? [];
  // The widget itself may be hidden.
  const firstButton = buttons.find((button) => button.m_visible) ?? buttons[0];
  if (!title) return;
  title.UnsetGetWidthFromPlatformTarget();
  // A title as wide as its text would shrink again each time that it is measured.
  if (title instanceof TextView) shrinkWhereCut(title);
  for (const view of [title, toolbar.leftItemsPane]) {
    if (firstButton) view?.AlignRightToLeft(firstButton);
    else view?.AlignRightToRight(toolbar);
  }
}
