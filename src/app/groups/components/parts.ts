/*
 * Supplies the sizes and small text and button views that the dialogs share. Heights derive from
 * the platform's body text size, which is read anew at each call, so controls built from the same
 * size line up.
 */
import { ActionButton } from '../../../pyxclientfx/controls/buttons/ActionButton';
import type { PressedHandler } from '../../../pyxclientfx/controls/buttons/Button';
import { FontWeight, HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformTextSizes } from '../../../pyxclientfx/theming/platformStyles';

/**
 * With a body size of 16, a row is 28 high.
 */
const ROW_HEIGHT_FACTOR = 1.75;

export function bodySize(): number {
  return PlatformTextSizes.Current.Body;
}

/** The height of a list row, a drop-down or a search bar in a dialog. */
export function rowHeight(): number {
  return ROW_HEIGHT_FACTOR * bodySize();
}

export function createBodyText(text: string, alignment: HorizontalAlignment): TextView {
  const view = new TextView();
  view.SetText(text);
  view.SetTextSize(bodySize());
  view.SetTextAlignment(alignment);
  return view;
}

/** A bold text of its natural size, which names the control beside it. */
export function createLabel(text: string): TextView {
  const label = createBodyText(text, HorizontalAlignment.Left);
  label.SetTextWeight(FontWeight.Bold);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  // Both results are dropped; the calls serve to size the label. They come last because the text,
  // its size and the bold weight all affect how much room it needs.
  label.GetWidthFromPlatformTarget();
  label.GetHeightFromPlatformTarget();
  return label;
}

export function createActionButton(onPressed: PressedHandler | null, icon: string, tooltip: string): ActionButton {
  const { ActionButtonNormalStateIconColor, ActionButtonActiveStateIconColor } = ColorScheme.Current;
  const button = new ActionButton(
    onPressed,
    icon,
    tooltip,
    ActionButtonNormalStateIconColor,
    ActionButtonActiveStateIconColor,
  );
  // Lets whatever lies behind the button show around the icon.
  button.SetBackgroundColor(ColorScheme.Transparent);
  return button;
}
