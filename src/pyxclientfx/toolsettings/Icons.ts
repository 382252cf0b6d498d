/*
 * Builds the paths of the widget's button images, all below `toolsettings/`, and holds the size at
 * which callers draw them.
 */
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';

export const ICON_SIZE = 16;

const icon = (fileName: string) => new PlatformResourcePath(`toolsettings/${fileName}`);

/** The icons of the tool settings widget. */
export const Icons = {
  Minimize: icon('minimize_16x16.png'),
  Pin: icon('pin_16x16.png'),
  Pinned: icon('pinned_16x16.png'),
  Up: icon('chevron_up_16x16.png'),
  Down: icon('chevron_down_16x16.png'),
};
