import {
  type IconButtonArguments,
  IconButtonBase,
  type IconButtonLook,
} from '../../../yarrowui/buttons/IconButtonBase';
import { dimmingIconButtonLook } from '../../kit/buttons/appButtonStyle';
import { LayoutScheme } from './theme';

export const iconButtonLook: IconButtonLook = {
  ...dimmingIconButtonLook,
  iconSize: LayoutScheme.iconButtonIconSize,
};

/** An icon button that is dimmed while it is disabled. With null as its only argument it is a bare button. */
export class IconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(args.length === 1 && args[0] === null ? null : iconButtonLook, ...args);
  }
}
