import { type IconButtonArguments, IconButtonBase } from '../../../yarrowui/buttons/IconButtonBase';
import { dimmingIconButtonLook } from './appButtonStyle';

/** An icon button that is dimmed while it is disabled. */
export class IconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(dimmingIconButtonLook, ...args);
  }
}
