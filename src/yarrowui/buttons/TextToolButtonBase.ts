/*
 * Builds a label button from a kit's look and recolours its text as the state changes. The
 * constructor picks a colour pair from the palette and registers a style handler, which calls back
 * into `SetApplyStyleStateColor`.
 */
import { Button, type PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { colorsOfKind, setToolButtonStyle, type ToolButtonPalette } from './toolButtonStyle';

const SIDE_MARGIN = 12;

/** What tells the text tool buttons of the widget kits apart. */
export interface TextToolButtonLook {
  background: PackedColor;
  height: number;
  labelSize: number;
  palette: ToolButtonPalette;
}

export type TextToolButtonArguments = [
  onPressedFunction?: PressedHandler | null,
  label?: string | null,
  tooltip?: string | null,
  secondaryToolButton?: boolean | null,
];

/** A text button for the rows of a toolbar, as wide as its label. */
export class TextToolButtonBase extends Button {
  private readonly m_normalColor: PackedColor;
  private readonly m_activeColor: PackedColor;
  private readonly m_mouseOverColor: PackedColor;

  constructor(look: TextToolButtonLook, ...[onPressed, label, tooltip, isSecondary]: TextToolButtonArguments) {
    super();
    this.SetTooltip(tooltip);
    this.Configure({
      background: look.background,
      height: look.height,
      margin: [SIDE_MARGIN, 0, SIDE_MARGIN, 0],
      title: { title: label ?? '', size: look.labelSize },
    });
    // Leaving out `isSecondary` means primary: the label rests in `activeForeground` and turns to
    // `foreground` when active, pressed or under the mouse. A secondary button gets the same pair
    // swapped.
    [this.m_normalColor, this.m_activeColor] = colorsOfKind(look.palette, isSecondary);
    this.m_mouseOverColor = this.m_activeColor;
    this.GetWidthFromPlatformTarget();
    this.OnPressed(onPressed);
    // The colours are captured by the handler here, so the fields must be filled first. A disabled
    // button is repainted only if the palette has a `disabledForeground`.
    setToolButtonStyle(look.palette, this, this.m_normalColor, this.m_activeColor, this.m_mouseOverColor);
  }

  SetApplyStyleStateColor(color: PackedColor): void {
    this.GetLabelView()?.SetTextColor(color);
  }
}
