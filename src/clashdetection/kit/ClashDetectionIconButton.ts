import { dimmingIconButtonLook } from '../../app/kit/buttons/appButtonStyle';
import { type IconButtonArguments, IconButtonBase, type IconButtonLook } from '../../yarrowui/buttons/IconButtonBase';
import { LayoutScheme } from './LayoutScheme';

export const iconButtonLook: IconButtonLook = {
  ...dimmingIconButtonLook,
  iconSize: LayoutScheme.iconButtonIconSize,
};

/** An icon button that is dimmed while it is disabled. */
export class ClashDetectionIconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(iconButtonLook, ...args);
  }
}
