import {
  type TextToolButtonArguments,
  TextToolButtonBase,
  type TextToolButtonLook,
} from '../../../yarrowui/buttons/TextToolButtonBase';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';
import { appPalette } from './appButtonStyle';

const ANDROID_WIDTH = 120;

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

  /** For the title bar, which the button would cover on an Android host that can't measure its label. */
  FixWidthOnAndroid(): void {
    if (!uiContext().IsAndroidPlatform()) return;
    this.UnsetGetWidthFromPlatformTarget();
    this.SetWidth(ANDROID_WIDTH);
  }
}
