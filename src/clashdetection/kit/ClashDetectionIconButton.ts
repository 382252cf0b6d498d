import { type IconButtonArguments, IconButtonBase, type IconButtonLook } from '../../yarrowui/buttons/IconButtonBase';
import { LayoutScheme } from './LayoutScheme';
import { Theme } from './Theme';

export const iconButtonLook: IconButtonLook = {
  width: LayoutScheme.iconButtonSize,
  height: LayoutScheme.iconButtonSize,
  iconSize: LayoutScheme.iconButtonIconSize,
  palette: { foreground: Theme.foregroundColor, activeForeground: Theme.activeForegroundColor },
  dimsWhenDisabled: true,
};

/** An icon button that is dimmed while it is disabled. */
export class ClashDetectionIconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(iconButtonLook, ...args);
  }
}
