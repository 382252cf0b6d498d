import type { IconToolButtonArguments } from '../../app/kit/buttons/appButtonStyle';
import { colorsOfKind } from '../../yarrowui/buttons/toolButtonStyle';
import { ClashDetectionIconButton, iconButtonLook } from './ClashDetectionIconButton';
import { Theme } from './Theme';

/** The primary or secondary icon button of the clash toolbars. */
export class ClashDetectionIconToolButton extends ClashDetectionIconButton {
  constructor(...[onPressed, iconName, tooltip, isSecondary]: IconToolButtonArguments) {
    super(onPressed, iconName, tooltip, ...colorsOfKind(iconButtonLook.palette, isSecondary));
    this.SetBackgroundColor(Theme.toolbarBackgroundColor);
  }
}
