import type { IconButtonArguments } from '../../../yarrowui/buttons/IconButtonBase';
import type { AppIconButtonLook } from '../../kit/buttons/appButtonStyle';
import { IconButton as AppIconButton } from '../../kit/buttons/IconButton';
import { LayoutScheme } from './theme';

/** The app's icon button with a larger icon. With null as its only argument it is a bare button. */
export class IconButton extends AppIconButton {
  constructor(...args: IconButtonArguments) {
    super(...args);
    if (args.length === 1 && args[0] === null) this._RemoveLook();
  }

  static override _GetLook(): AppIconButtonLook {
    return { ...AppIconButton._GetLook(), iconSize: LayoutScheme.iconButtonIconSize };
  }
}
