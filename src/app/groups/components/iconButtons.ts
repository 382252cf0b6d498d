import type { PressedHandler } from '../../../pyxclientfx/controls/buttons/Button';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import {
  type IconButtonArguments,
  IconButtonBase,
  type IconButtonLook,
} from '../../../yarrowui/buttons/IconButtonBase';
import { colorsOfKind } from '../../../yarrowui/buttons/toolButtonStyle';

function currentLook(): IconButtonLook {
  const size = LayoutScheme.Current.ActionButtonIconSize;
  const { ForegroundColor: foreground, ActiveForegroundColor: activeForeground } = ColorScheme.Current;
  return {
    width: size,
    height: size,
    iconSize: size,
    palette: { foreground, activeForeground },
    dimsWhenDisabled: true,
  };
}

/** A button that is as large as its icon. Without any argument it is a bare button, which has no size. */
export class IconButton extends IconButtonBase {
  constructor(...args: IconButtonArguments) {
    super(currentLook(), ...args);
    if (args[0] || args.length > 1) return;
    this.UnsetWidth();
    this.UnsetHeight();
    this.OnApplyStyle(null);
  }
}

/** The primary or secondary icon button of a toolbar. */
export class IconToolButton extends IconButtonBase {
  constructor(onPressed: PressedHandler | null, iconName: string, tooltip?: string | null, isSecondary?: boolean) {
    const look = currentLook();
    super(look, onPressed, iconName, tooltip, ...colorsOfKind(look.palette, isSecondary));
    this.SetBackgroundColor(ColorScheme.Current.ToolbarBackgroundColor);
  }
}
