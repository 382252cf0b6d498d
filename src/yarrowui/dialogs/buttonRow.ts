import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';

const BUTTON_HEIGHT = 44;
const BOTTOM_INSET = 10;
/** What a button needs beside its text. */
const LABEL_MARGINS = 8;

/**
 * Adds buttons along the bottom of a dialog, `gap` apart and `sideInset` from both of its edges. They are equally wide if
 * all texts fit then. Returns a function that resizes them after the dialog's width has changed.
 */
export function addButtonRow(
  dialog: ContainerView,
  buttons: readonly View[],
  gap: number,
  sideInset = gap,
): () => void {
  const resize = () => {
    const widths = shareWidth(buttons, dialog.GetWidth() - 2 * sideInset - (buttons.length - 1) * gap);
    for (const [index, button] of buttons.entries()) button.SetDimensions(widths[index], BUTTON_HEIGHT);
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

/** In a narrow dialog a long text gets more of the room, or it would shrink until nobody could read it. */
function shareWidth(buttons: readonly View[], room: number): number[] {
  const equalShare = room / buttons.length;
  const needs = buttons.map(measureNeed);
  if (needs.every((need) => need <= equalShare) || needs.includes(0)) return buttons.map(() => equalShare);
  const total = needs.reduce((sum, need) => sum + need, 0);
  return needs.map((need) => (need / total) * room);
}

/** Returns 0 for a button whose text is still unknown. */
function measureNeed(button: View): number {
  const label = button instanceof Button ? button.GetLabelView() : null;
  const text = label?.GetText();
  return label && text ? label.MeasureText(text, label.GetTextSize()) + LABEL_MARGINS : 0;
}

/** A dialog without a close title shows no buttons. It still destroys the ones that it was given. */
export function ownUnshownButtons(dialog: ContainerView, buttons: readonly View[] | null | undefined): void {
  for (const button of buttons ?? []) dialog.Lifetime.Own(button);
}
