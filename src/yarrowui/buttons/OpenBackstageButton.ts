/*
 * A fixed-size icon button whose press opens the manager's backstage. The style handler registered
 * in the constructor paints the icon through `SetApplyStyleStateColor`.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { _ToolButtonSetApplyStyle } from './toolButtonStyle';

export const BackstageButtonImageFilename = 'tessivane_back.png';

const SIZE = { width: 56, height: 48 };
const ICON_SIZE = { width: 40, height: 32 };

/** The toolbar button that opens the backstage. The library's keeps one colour in every state. */
export class OpenBackstageButton extends Button {
  constructor() {
    super();
    const color = ColorScheme.Current.ForegroundColor;
    this.Configure({ ...SIZE, icon: { icon: BackstageButtonImageFilename, color, ...ICON_SIZE } });
    // The manager is looked up at each press, not when the button is built.
    this.OnPressed(() => getManager().Backstage().Open());
    // The third colour covers the mouse-over state, and pressed takes the second. The library
    // palette has no disabled colour, so disabling repaints nothing.
    _ToolButtonSetApplyStyle(this, color, color, color);
  }

  SetApplyStyleStateColor(color: PackedColor): void {
    this.GetIconView()?.SetIconColor(color);
  }
}
