import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../../yarrowui/core/LayoutScheme';
import { GetDeviceScreenWidth } from '../../yarrowui/helpers/device';

export const PAGE_BACKGROUND = 0xeef0f3ff;
export const WHITE = 0xffffffff;
export const BLACK = 0x000000ff;
export const TRANSPARENT = 0x00000000;
export const ICON_COLOR = 0x292f34ff;
export const BUSY_BACKING_COLOR = 0x00000080;
/** The height of a row of search and sort controls. */
export const STRIP_HEIGHT = 48;

const DIALOG_TOP = 140;
const NARROWEST_LANDSCAPE = 568;

export function smallMargin(): number {
  return LayoutScheme.current.SmallMargin;
}

/** True on a phone that is held upright, where panes lie above each other instead of side by side. */
export function isNarrowScreen(): boolean {
  return GetDeviceScreenWidth() < NARROWEST_LANDSCAPE;
}

/** Returns a dialog's distance from the top of a page: the usual one, or less if the dialog would not fit. */
export function getDialogTop(page: View, dialog: View): number {
  return Math.max(0, Math.min(DIALOG_TOP, page.GetHeight() - dialog.GetHeight()));
}

/** Adds a pane that reaches from a view's bottom left corner to the container's bottom right corner. */
export function addPaneBelow(container: ContainerView, above: View): ContainerView {
  const pane = new ContainerView();
  pane.SetBackgroundColor(PAGE_BACKGROUND);
  pane.LeftTopCorner().Align(above.LeftBottomCorner());
  pane.RightBottomCorner().Align(container.RightBottomCorner());
  container.AddView(pane);
  return pane;
}

/** Adds a strip for search and sort controls across a container, at a distance from its top. */
export function addStrip(container: ContainerView, top = 0): ContainerView {
  const strip = new ContainerView();
  strip.SetHeight(STRIP_HEIGHT);
  strip.AlignLeftToLeft(container);
  strip.AlignRightToRight(container);
  strip.AlignTopToTop(container, top);
  container.AddView(strip);
  return strip;
}

/** Adds views from right to left, vertically centred, the first one a small margin inside the strip. */
export function addFromRight(strip: ContainerView, views: View[]): void {
  for (const [index, view] of views.entries()) {
    if (index === 0) view.RightEdgeMidpoint().Align(strip.RightEdgeMidpoint(), smallMargin());
    else view.RightEdgeMidpoint().Align(views[index - 1].LeftEdgeMidpoint());
    strip.AddView(view);
  }
}

export function addAtLeft(strip: ContainerView, view: View): void {
  view.LeftEdgeMidpoint().Align(strip.LeftEdgeMidpoint(), smallMargin());
  strip.AddView(view);
}
