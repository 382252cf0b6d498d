import { Button } from '../../../controls/buttons/Button';
import type { PackedColor } from '../../../core/colors';
import { ButtonState, HorizontalAlignment, VerticalAlignment } from '../../../core/enums';
import { ResourcePath } from '../../../images/paths/ResourcePath';
import type { ContainerView } from '../../../views/ContainerView';
import type { View } from '../../../views/View';

const TextSize = 16;

const Properties = {
  ButtonBorderWidth: 1,
  ButtonCornerRadius: 6,
  ButtonBorderColor: 0xffffffff,
  ButtonForegroundColor: 0xffffffff,
  ButtonFillColor: 0x808080ff,
  ButtonFillColor_Pressed: 0x404040ff,
  TextSize,
  /** The height of a line of text: the unit of offsets and heights. */
  TH: 2 * TextSize,
  /** The width of a character. */
  TW: TextSize,
};

/** A grey button with a white border, around a text or an icon. */
export class OkCancelButton extends Button {
  /** Adds itself to the container. */
  constructor(container: ContainerView) {
    super();
    this.OnApplyStyle((state) => this._Fill(state));
    container.AddView(this);
  }

  /** Replaces the style of other buttons: a disabled one is not dimmed. */
  private _Fill(state: ButtonState): false {
    if (state === ButtonState.Pressed) this.SetBackgroundColor(Properties.ButtonFillColor_Pressed);
    else if (state !== ButtonState.Active && state !== ButtonState.Focused) {
      this.SetBackgroundColor(Properties.ButtonFillColor);
    }
    return false;
  }

  /** Places the button at a selected corner of a view, at a distance in lines of text. */
  SetTopLeftCorner(handle: View, horizontalOffset: number, verticalOffset: number): void {
    this.LeftTopCorner().Align(handle, horizontalOffset * Properties.TH, false, verticalOffset * Properties.TH);
  }

  /** Shows an app icon; a name without an extension refers to a PNG file. */
  SetIconButton(
    iconPath: string,
    iconWidth: number,
    iconHeight: number,
    iconColor: PackedColor = Properties.ButtonForegroundColor,
  ): void {
    const fileName = iconPath.includes('.') ? iconPath : `${iconPath}.png`;
    const side = (iconWidth * 11) / 10;
    this._SetBorder();
    this.SetDimensions(side, side);
    this.SetIcon(new ResourcePath(fileName), iconColor, iconWidth, iconHeight);
  }

  /** Shows a text. The width is in characters and defaults to the text's length plus two. */
  SetTextButtonLabel(text: string, width = text.length + 2): void {
    this.SetLabel(text);
    const label = this.GetLabelView()!;
    label.SetTextColor(Properties.ButtonForegroundColor);
    label.SetTextAlignment(HorizontalAlignment.Center);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetTextSize(Properties.TextSize);
    this._SetBorder();
    this.SetCornerRadius(Properties.ButtonCornerRadius);
    this.SetDimensions(width * Properties.TW, 1.5 * Properties.TH);
  }

  private _SetBorder(): void {
    this.SetBorderColor(Properties.ButtonBorderColor);
    this.SetBorderWidth(Properties.ButtonBorderWidth);
  }
}
