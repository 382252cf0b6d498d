import { Borders, Corners } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ContainerView } from '../../views/ContainerView';
import { noteClosableView } from '../../views/helpers/closableViews';
import type { View } from '../../views/View';
import { InWidgetNavigationHeader } from './InWidgetNavigationHeader';

/** A page that covers the content of a widget until the user goes back. */
export interface InWidgetPage extends View {
  /** Called before the page is shown, with a function that closes it. */
  OnOpen(close: () => void): void;
  OnClose(): void;
}

/** Covers a widget with a page under a header that leads back. Returns both views, which leave the widget together. */
export function coverWithPage(
  widget: ContainerView,
  title: string | undefined,
  page: InWidgetPage,
  onClosed: () => void,
): View[] {
  const header = new InWidgetNavigationHeader(title);
  header.LeftTopCorner().Align(widget.LeftTopCorner());
  header.RightEdge().Align(widget.RightEdge());
  frame(header, Borders.All & ~Borders.Bottom, Corners.Top);
  page.LeftTopCorner().Align(header.LeftBottomCorner());
  page.RightBottomCorner().Align(widget.RightBottomCorner());
  frame(page, Borders.All & ~Borders.Top, Corners.Bottom);

  page.OnOpen(() => header.Close());
  noteClosableView(page, () => header.Close());
  header.OnClose(() => {
    page.OnClose();
    onClosed();
    widget.RemoveView(header);
    widget.RemoveView(page);
  });
  return [header, page];
}

function frame(view: View, borders: Borders, corners: Corners): void {
  const { WidgetBorderSize, WidgetCornerRadius } = LayoutScheme.Current;
  view.SetBorderWidth(WidgetBorderSize, borders);
  view.SetBorderColor(ColorScheme.Current.WidgetBorder);
  view.SetCornerRadius(WidgetCornerRadius, corners);
}
