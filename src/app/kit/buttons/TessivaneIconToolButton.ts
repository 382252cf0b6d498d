/*
 * Gives toolbar rows an icon button coloured straight from the app's palette and theme. Unlike
 * `IconToolButton`, it asks no `_GetLook`, so subclasses can't swap the colours that way.
 */
import { colorsOfKind } from '../../../yarrowui/buttons/toolButtonStyle';
import { Theme } from '../theme/Theme';
import { appPalette, type IconToolButtonArguments } from './appButtonStyle';
import { TessivaneIconButton } from './TessivaneIconButton';

/** The primary or secondary `TessivaneIconButton` of toolbar rows. */
export class TessivaneIconToolButton extends TessivaneIconButton {
  constructor(...[onPressed, iconName, tooltip, isSecondary]: IconToolButtonArguments) {
    super(onPressed, iconName, tooltip, ...colorsOfKind(appPalette, isSecondary));
    this.SetBackgroundColor(Theme.toolbarBackgroundColor);
  }
}
