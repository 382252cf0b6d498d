import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { LayoutScheme } from '../../yarrowui/core/LayoutScheme';
import type { TitledDialog } from '../../yarrowui/dialogs/TitledDialog';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../../yarrowui/helpers/device';

export const PAGE_BACKGROUND = 0xeef0f3ff;
export const WHITE = 0xffffffff;
export const BLACK = 0x000000ff;
export const TRANSPARENT = 0x00000000;
export const ICON_COLOR = 0x292f34ff;
export const BUSY_BACKING_COLOR = 0x00000080;
/** The height of a row of search and sort controls. */
export const STRIP_HEIGHT = 48;

const DIALOG_TOP = 140;
const LOW_PAGE_HEIGHT = 768;
/** In a lower window, a pane above a list would leave it less than a row of tiles. */
const LEAST_HEIGHT_FOR_BAND = 500;
/** The least widths for panes side by side. Phones use smaller panes and controls. */
const SIDE_BY_SIDE_WIDTH = { phone: 568, other: 760 };

export function smallMargin(): number {
  return LayoutScheme.current.SmallMargin;
}

/** True on an upright phone and in a narrow window, where panes lie above each other instead of side by side. */
export function isNarrowScreen(): boolean {
  return GetDeviceScreenWidth() < (DeviceIsPhone() ? SIDE_BY_SIDE_WIDTH.phone : SIDE_BY_SIDE_WIDTH.other);
}

/** True on a phone that lies on its side, and in a window as low as that. */
function isLowScreen(): boolean {
  return GetDeviceScreenHeight() < LEAST_HEIGHT_FOR_BAND;
}

/** Runs `arrange` now, and again whenever the container changes its size, until the owner is destroyed. */
export function followSize(owner: View, container: ContainerView, arrange: () => void): void {
  owner.Lifetime.Listen(container, 'VLC', arrange);
  container.RequestLayoutChangedCallback();
  arrange();
}

/** Runs `arrange` now, and again whenever a rotation or a resize makes the screen narrow or low, or no longer so. */
export function followNarrowness(
  owner: View,
  container: ContainerView,
  arrange: (isNarrow: boolean, isLow: boolean) => void,
): void {
  let arrangedFor = '';
  followSize(owner, container, () => {
    const shape: [isNarrow: boolean, isLow: boolean] = [isNarrowScreen(), isLowScreen()];
    if (arrangedFor === `${shape}`) return;
    arrangedFor = `${shape}`;
    arrange(...shape);
  });
}

/**
 * Presents a modal dialog over a page. Where room is short, the dialog moves up and then its content shrinks. On a low
 * page, one that has to fill it reaches down to its bottom.
 */
export function presentOverPage(dialog: TitledDialog, page: ContainerView, fillsLowPage = false): void {
  const [fullWidth, fullHeight] = [dialog.GetWidth(), dialog.GetHeight()];
  dialog.PresentCentered(page, DIALOG_TOP, true);
  followSize(dialog, page, () => {
    const width = Math.min(fullWidth, page.GetWidth());
    const room = page.GetHeight();
    const wantedHeight = fillsLowPage && room < LOW_PAGE_HEIGHT ? Math.max(fullHeight, room - DIALOG_TOP) : fullHeight;
    const height = Math.min(wantedHeight, room);
    dialog.SetDimensions(width, height);
    dialog.contentView.SetDimensions(width, height - dialog.toolbar.GetHeight());
    dialog.SetTopInset(Math.min(DIALOG_TOP, room - height));
  });
}

/** Places a pane below a view, as a band across the container or as a column down to its bottom. */
export function placeBandOrColumn(pane: View, above: View, container: View, isBand: boolean): void {
  pane.LeftTopCorner().Align(above.LeftBottomCorner());
  if (isBand) {
    pane._UnsetBottomDependency();
    pane.AlignRightToRight(container);
  } else {
    pane._UnsetRightDependency();
    pane.AlignBottomToBottom(container);
  }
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
