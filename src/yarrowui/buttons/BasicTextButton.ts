/*
 * Gives the shared text button the platform's Body1 text style; with no height or backgrounds in
 * its look, the base's 44 and scheme colours apply.
 */
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { type BasicTextButtonArguments, BasicTextButtonBase, type BasicTextButtonLook } from './BasicTextButtonBase';

const look: BasicTextButtonLook = { styleLabel: (label) => label.SetStyle(PlatformTextStyles.Current.Body1) };

/** The library's text button for use outside toolbars. */
export class BasicTextButton extends BasicTextButtonBase {
  constructor(...args: BasicTextButtonArguments) {
    super(look, ...args);
  }
}
