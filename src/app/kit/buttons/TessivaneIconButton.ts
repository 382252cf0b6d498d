import { type IconButtonArguments, IconButtonBase } from '../../../yarrowui/buttons/IconButtonBase';
import { appIconButtonLook } from './appButtonStyle';

/** An icon button whose icon takes the theme's disabled colour while it is disabled. */
export class TessivaneIconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(appIconButtonLook, ...args);
  }
}
