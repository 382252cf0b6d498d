import {
  type TextToolButtonArguments,
  TextToolButtonBase,
  type TextToolButtonLook,
} from '../../../yarrowui/buttons/TextToolButtonBase';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';
import { appPalette } from './appButtonStyle';

const look: TextToolButtonLook = {
  background: Theme.toolbarBackgroundColor,
  height: LayoutScheme.buttonHeight,
  labelSize: LayoutScheme.buttonFontSize,
  palette: appPalette,
};

/** The app's text button for toolbar rows. */
export class TessivaneTextToolButton extends TextToolButtonBase {
  constructor(...args: TextToolButtonArguments) {
    super(look, ...args);
  }
}
