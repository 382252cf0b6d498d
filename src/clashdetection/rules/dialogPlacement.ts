import { ALMOST_TRANSPARENT } from '../../pyxclientfx/theming/almostTransparent';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../../yarrowui/core/uiContext';

const CASCADE_INSET = 40;
/** The title bar and the button row of a dialog. */
const DIALOG_FRAME_HEIGHT = 112;

/** Returns the wanted size of a dialog's content, reduced so that the whole dialog fits on the screen. */
export function fitContentSize(width: number, height: number, frameHeight = DIALOG_FRAME_HEIGHT): [number, number] {
  const screen = screenContainer();
  return [
    Math.min(width, screen.GetWidth() || width),
    Math.min(height, (screen.GetHeight() || Infinity) - frameHeight),
  ];
}

/** Presents a dialog cascaded and modal over another. On a small screen it is moved back to where all of it shows. */
export function cascadeOver(dialog: View, parent: ContainerView): void {
  const screen = screenContainer();
  const right = parent.GetLeftPositionRelativeToScreen() + CASCADE_INSET + dialog.GetWidth();
  const bottom = parent.GetTopPositionRelativeToScreen() + CASCADE_INSET + dialog.GetHeight();
  claimClosingKey(dialog);
  coverScreen(dialog);
  dialog.PresentCascaded(parent, CASCADE_INSET, true);
  if (right > screen.GetWidth()) dialog.AlignLeftToLeft(screen, Math.max(0, screen.GetWidth() - dialog.GetWidth()));
  if (bottom > screen.GetHeight()) dialog.AlignTopToTop(screen, Math.max(0, screen.GetHeight() - dialog.GetHeight()));
}

/** The cascade's own layer covers only the parent, so the keyboard would still reach the dialogs beneath. */
function coverScreen(dialog: View): void {
  const cover = dialog.Lifetime.Own(new View());
  cover.SetBackgroundColor(ALMOST_TRANSPARENT);
  cover.FitInView(screenContainer());
  cover.BringToFront();
}

/** Otherwise the Escape that has closed a dialog would travel on, and close the one beneath it too. */
function claimClosingKey(dialog: View): void {
  const onKeyDown = dialog.OnKeyDown.bind(dialog);
  dialog.OnKeyDown = (event) => onKeyDown(event) || dialog.Lifetime.IsEnded;
}
