import { colorsOfKind } from '../../../yarrowui/buttons/toolButtonStyle';
import { Theme } from '../theme/Theme';
import { appPalette, type IconToolButtonArguments } from './appButtonStyle';
import { IconButton } from './IconButton';

/** The primary or secondary `IconButton` of toolbar rows. */
export class IconToolButton extends IconButton {
  constructor(...[onPressed, iconName, tooltip, isSecondary]: IconToolButtonArguments) {
    super(onPressed, iconName, tooltip, ...colorsOfKind(appPalette, isSecondary));
    this.SetBackgroundColor(Theme.toolbarBackgroundColor);
  }
}
