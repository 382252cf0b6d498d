/*
 * Supplies theme colours to the library's selectable button when the caller gives no style.
 */
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { SelectableButtonBase, type SelectionStyle } from '../../../yarrowui/pages/SelectableButtonBase';
import { Theme } from '../theme/Theme';

/** The app's selectable button. */
export class SelectableButton extends SelectableButtonBase {
  /**
   * Built once, when the class is evaluated, and shared by the buttons without a style of their
   * own.
   */
  static readonly DefaultStyle: SelectionStyle = {
    selectedIndicatorColor: Theme.highlightBackgroundColor,
    unselectedIndicatorColor: ColorScheme.Transparent,
    selectedBackgroundColor: Theme.highlightBackgroundColor,
    unselectedBackgroundColor: Theme.itemBackgroundColor,
    selectedTextColor: Theme.highlightForegroundColor,
    unselectedTextColor: Theme.foregroundColor,
    selectionIndicator: true,
  };

  /**
   * A given style replaces the default as a whole; the two are not merged.
   */
  constructor(style?: SelectionStyle | null) {
    super(style ?? SelectableButton.DefaultStyle);
  }
}
