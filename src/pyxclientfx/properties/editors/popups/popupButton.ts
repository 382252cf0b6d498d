/*
 * Lays out a text and its popup button side by side at the full height of their holder. It only
 * aligns them: the caller adds both views to the holder.
 */
import { Button } from '../../../controls/buttons/Button';
import { HorizontalAlignment } from '../../../core/enums';
import { ColorScheme } from '../../../theming/ColorScheme';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import type { View } from '../../../views/View';

const BUTTON_WIDTH = 40;

/** Places a text at the left of its holder, and returns a " ..." button for the room at the right. */
export function createPopupButton(holder: View, text: View, gap: number, onPressed: () => void): Button {
  text.AlignLeftToLeft(holder);
  // The text ends 40 before the holder's right edge. The gap comes out of that room, so a gap of 4
  // leaves a button 36 wide.
  text.AlignRightToRight(holder, BUTTON_WIDTH);
  const button = new Button();
  button.SetLabel(' ...');
  button.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Center);
  button.SetBackgroundColor(ColorScheme.Current.PropertyPaneButtonBackground);
  button.SetBorderWidth(LayoutScheme.Current.PropertyEditorBorderWidth);
  button.SetBorderColor(ColorScheme.Current.PropertyPaneButtonBorder);
  button.AlignLeftToRight(text, gap);
  button.AlignRightToRight(holder);
  for (const view of [text, button]) {
    view.AlignTopToTop(holder);
    view.AlignBottomToBottom(holder);
  }
  button.OnPressed(onPressed);
  return button;
}
