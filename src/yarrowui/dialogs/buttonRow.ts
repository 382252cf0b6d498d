import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';

const BUTTON_HEIGHT = 44;
const BOTTOM_INSET = 10;

/**
 * Adds equally wide buttons along the bottom of a dialog, `gap` apart and `sideInset` from both of its edges. Returns a
 * function that resizes them after the dialog's width has changed.
 */
export function addButtonRow(
  dialog: ContainerView,
  buttons: readonly View[],
  gap: number,
  sideInset = gap,
): () => void {
  const resize = () => {
    const width = (dialog.GetWidth() - 2 * sideInset - (buttons.length - 1) * gap) / buttons.length;
    for (const button of buttons) button.SetDimensions(width, BUTTON_HEIGHT);
  };
  resize();
  for (const [index, button] of buttons.entries()) {
    button.AlignBottomToBottom(dialog, BOTTOM_INSET);
    if (index === 0) button.AlignLeftToLeft(dialog, sideInset);
    else button.AlignLeftToRight(buttons[index - 1], gap);
    dialog.AddView(button);
  }
  return resize;
}

/** A dialog without a close title shows no buttons. It still destroys the ones that it was given. */
export function ownUnshownButtons(dialog: ContainerView, buttons: readonly View[] | null | undefined): void {
  for (const button of buttons ?? []) dialog.Lifetime.Own(button);
}
