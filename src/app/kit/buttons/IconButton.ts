import {
  type IconButtonArguments,
  IconButtonBase,
  type IconButtonLook,
} from '../../../yarrowui/buttons/IconButtonBase';
import { appIconButtonLook, appPalette } from './appButtonStyle';

const look: IconButtonLook = {
  ...appIconButtonLook,
  palette: { ...appPalette, disabledForeground: undefined },
  dimsWhenDisabled: true,
};

/** An icon button that is dimmed while it is disabled. */
export class IconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(look, ...args);
  }
}
