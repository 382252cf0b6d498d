import type { TessivaneDialog } from '../../../app/kit/dialogs/TessivaneDialog';
import { followScreenSize } from '../../../app/kit/followScreenSize';
import { ALMOST_TRANSPARENT } from '../../../pyxclientfx/theming/almostTransparent';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { screenContainer } from '../../../yarrowui/core/uiContext';
import { LayoutScheme } from '../LayoutScheme';

const CASCADE_INSET = 40;
/** How far below the top of the screen the clash dialogs open. */
export const DIALOG_TOP = 160;

/** Returns the width of a dialog, reduced where the screen is too narrow for it. */
export function fitToScreenWidth(width: number): number {
  const room = screenContainer().GetWidth() - 2 * LayoutScheme.smallMargin;
  return room > 0 ? Math.min(width, room) : width;
}

/** Calls `place` now, and again whenever the device is turned. */
export function keepFitting(view: View, place: () => void): void {
  place();
  followScreenSize(view, place);
}

/**
 * Presents a dialog cascaded and modal over another. On a small screen it is moved back to where all of it shows. After
 * a turn of the device it takes the size of its content, which has to follow the turn by itself.
 */
export function cascadeOver(dialog: TessivaneDialog, parent: ContainerView): void {
  coverScreen(dialog);
  // Otherwise the dialog would keep the width of the narrowest window that it has been in.
  dialog._FitToWindow = () => dialog.FitToContent();
  dialog.PresentCascaded(parent, CASCADE_INSET, true);
  keepFitting(dialog, () => {
    dialog.FitToContent();
    placeOver(dialog, parent);
  });
}

function placeOver(dialog: View, parent: View): void {
  const screen = screenContainer();
  const lastLeft = Math.max(0, screen.GetWidth() - dialog.GetWidth());
  const lastTop = Math.max(0, screen.GetHeight() - dialog.GetHeight());
  if (parent.GetLeftPositionRelativeToScreen() + CASCADE_INSET > lastLeft) dialog.AlignLeftToLeft(screen, lastLeft);
  else dialog.AlignLeftToLeft(parent, CASCADE_INSET);
  if (parent.GetTopPositionRelativeToScreen() + CASCADE_INSET > lastTop) dialog.AlignTopToTop(screen, lastTop);
  else dialog.AlignTopToTop(parent, CASCADE_INSET);
}

/** The cascade's own layer covers only the parent, so the keyboard would still reach the dialogs beneath. */
function coverScreen(dialog: View): void {
  const cover = dialog.Lifetime.Own(new View());
  cover.SetBackgroundColor(ALMOST_TRANSPARENT);
  cover.FitInView(screenContainer());
  cover.BringToFront();
}
