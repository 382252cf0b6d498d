import { ColorScheme } from '../core/ColorScheme';
import { LayoutScheme } from '../core/LayoutScheme';
import { type IconButtonArguments, IconButtonBase } from './IconButtonBase';
import { libraryPalette } from './toolButtonStyle';

/** The library's icon button for toolbar rows. The row sets its height. */
export class IconToolButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    const { IconButtonSize, IconButtonIconSize } = LayoutScheme.current;
    super({ width: IconButtonSize, iconSize: IconButtonIconSize, palette: libraryPalette() }, ...args);
    this.SetBackgroundColor(ColorScheme.current.ToolbarBackgroundColor);
  }
}
