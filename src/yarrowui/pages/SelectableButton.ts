/*
 * Supplies the library's colours and a label indent by device to the selectable button base, which
 * does the drawing and state handling.
 */
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { ColorScheme } from '../core/ColorScheme';
import { DeviceIsPhone } from '../helpers/device';
import { DEFAULT_LABEL_INDENT, SelectableButtonBase, type SelectionStyle } from './SelectableButtonBase';

const PHONE_LABEL_INDENT = 12;

/** The library's selectable button. */
export class SelectableButton extends SelectableButtonBase {
  /**
   * Read once, when the class is defined: a colour scheme made current later does not change these
   * values.
   */
  public static readonly DefaultStyle: SelectionStyle = {
    selectedIndicatorColor: ColorScheme.current.HighlightBackgroundColor,
    unselectedIndicatorColor: FrameworkColors.Transparent,
    selectedBackgroundColor: ColorScheme.current.HighlightBackgroundColor,
    unselectedBackgroundColor: ColorScheme.current.ItemBackgroundColor,
    selectedTextColor: ColorScheme.current.HighlightForegroundColor,
    unselectedTextColor: FrameworkColors.Current.ForegroundColor,
    selectionIndicator: true,
  };

  constructor(style?: SelectionStyle | null) {
    // With the default style's indicator, the label starts at 8 + 12 = 20 on phones and 8 + 44 =
    // 52 elsewhere.
    super(style ?? SelectableButton.DefaultStyle, DeviceIsPhone() ? PHONE_LABEL_INDENT : DEFAULT_LABEL_INDENT);
  }
}
