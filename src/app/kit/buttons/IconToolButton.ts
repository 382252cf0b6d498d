/*
 * Combines the look of `IconButton` with the colours of a toolbar button. The look comes from
 * `new.target`, so a subclass that overrides `_GetLook` changes the palette and the background
 * too.
 */
import { colorsOfKind } from '../../../yarrowui/buttons/toolButtonStyle';
import type { IconToolButtonArguments } from './appButtonStyle';
import { IconButton } from './IconButton';

/** The primary or secondary `IconButton` of toolbar rows. */
export class IconToolButton extends IconButton {
  constructor(...[onPressed, iconName, tooltip, isSecondary]: IconToolButtonArguments) {
    const { palette, toolbarColor } = new.target._GetLook();
    super(onPressed, iconName, tooltip, ...colorsOfKind(palette, isSecondary));
    this.SetBackgroundColor(toolbarColor);
  }
}
