import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { LayoutScheme } from '../core/LayoutScheme';
import { type TextToolButtonArguments, TextToolButtonBase } from './TextToolButtonBase';
import { libraryPalette } from './toolButtonStyle';

/** The library's text button for toolbar rows. */
export class TextToolButton extends TextToolButtonBase {
  private static s_appParams = { titleFontSize: LayoutScheme.current.ButtonFontSize as number };

  constructor(...args: TextToolButtonArguments) {
    const look = {
      background: ColorScheme.Transparent,
      height: LayoutScheme.current.ButtonHeight,
      labelSize: TextToolButton.s_appParams.titleFontSize,
      palette: { ...libraryPalette(), activeForeground: PlatformColors.Primary.Base },
    };
    super(look, ...args);
  }

  /** Sets the label size of all such buttons that are built from now on. */
  Initialize({ titleFontSize }: { titleFontSize: number }): void {
    TextToolButton.s_appParams = { titleFontSize };
  }
}
