import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import type { IconButtonArguments } from '../../../yarrowui/buttons/IconButtonBase';
import type { AppIconButtonLook } from '../../kit/buttons/appButtonStyle';
import { IconButton as AppIconButton } from '../../kit/buttons/IconButton';
import { IconToolButton as AppIconToolButton } from '../../kit/buttons/IconToolButton';

/** These buttons follow the framework's current colour scheme, and are as large as their icons. */
function getLook(): AppIconButtonLook {
  const size = LayoutScheme.Current.ActionButtonIconSize;
  const { ForegroundColor: foreground, ActiveForegroundColor: activeForeground } = ColorScheme.Current;
  return {
    width: size,
    height: size,
    iconSize: size,
    palette: { foreground, activeForeground },
    dimsWhenDisabled: true,
    toolbarColor: ColorScheme.Current.ToolbarBackgroundColor,
  };
}

/** Without any argument it is a bare button. */
export class IconButton extends AppIconButton {
  static override readonly _GetLook = getLook;

  constructor(...args: IconButtonArguments) {
    super(...args);
    if (!args[0] && args.length <= 1) this._RemoveLook();
  }
}

/** The primary or secondary icon button of a toolbar. */
export class IconToolButton extends AppIconToolButton {
  static override readonly _GetLook = getLook;
}
