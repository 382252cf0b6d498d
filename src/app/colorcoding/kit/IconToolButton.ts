import { colorsOfKind } from '../../../yarrowui/buttons/toolButtonStyle';
import type { IconToolButtonArguments } from '../../kit/buttons/appButtonStyle';
import { IconButton, iconButtonLook } from './IconButton';
import { Theme } from './theme';

/** The primary or secondary `IconButton` of toolbar rows. */
export class IconToolButton extends IconButton {
  constructor(...[onPressed, iconName, tooltip, isSecondary]: IconToolButtonArguments) {
    super(onPressed, iconName, tooltip, ...colorsOfKind(iconButtonLook.palette, isSecondary));
    this.SetBackgroundColor(Theme.toolbarBackgroundColor);
  }
}
