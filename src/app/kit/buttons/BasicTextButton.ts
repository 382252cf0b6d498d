import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import {
  type BasicTextButtonArguments,
  BasicTextButtonBase,
  type BasicTextButtonLook,
} from '../../../yarrowui/buttons/BasicTextButtonBase';

const look: BasicTextButtonLook = {
  styleLabel: (label) => label.SetStyle(PlatformTextStyles.Current.Body1),
  backgrounds: () => ({ disabled: ColorScheme.Current.DialogButtonDisabled }),
};

/** The app's text button for dialogs and forms. It turns grey while it is disabled. */
export class BasicTextButton extends BasicTextButtonBase {
  constructor(...args: BasicTextButtonArguments) {
    super(look, ...args);
  }
}
