/*
 * Gives the shared icon button base a fixed size and palette, and makes it claim pointer moves.
 */
import { type IconButtonArguments, IconButtonBase } from '../../buttons/IconButtonBase';

const DefaultColorScheme = {
  foregroundColor: 0xffffffff,
  activeForegroundColor: 0x008be1ff,
  disabledForegroundColor: 0x677480ff,
};
const DefaultLayoutScheme = { iconButtonSize: 48, iconButtonIconSize: 24 };

const LOOK = {
  width: DefaultLayoutScheme.iconButtonSize,
  height: DefaultLayoutScheme.iconButtonSize,
  iconSize: DefaultLayoutScheme.iconButtonIconSize,
  palette: {
    foreground: DefaultColorScheme.foregroundColor,
    activeForeground: DefaultColorScheme.activeForegroundColor,
    disabledForeground: DefaultColorScheme.disabledForegroundColor,
  },
};

/** An icon button that can lie on a joystick. */
export class IconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    // The look goes first, and the caller's own arguments, such as a press handler and an icon
    // name, follow unchanged.
    super(LOOK, ...args);
  }

  /** Keeps every move from the joystick beneath. */
  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    // The base still handles the move, but its result is dropped, because even a move it doesn't
    // use must count as handled.
    super.OnPointerMove(x, y, pointerId, isTouch);
    return true;
  }
}
