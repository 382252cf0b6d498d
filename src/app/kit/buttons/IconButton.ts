import { type IconButtonArguments, IconButtonBase } from '../../../yarrowui/buttons/IconButtonBase';
import { type AppIconButtonLook, dimmingIconButtonLook } from './appButtonStyle';

/** An icon button that is dimmed while it is disabled. */
export class IconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(new.target._GetLook(), ...args);
  }

  /** Features whose buttons have another size or other colours override it in a subclass. */
  static _GetLook(): AppIconButtonLook {
    return dimmingIconButtonLook;
  }
}
