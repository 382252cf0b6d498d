import { Button, type PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { paintState, twoStateColors } from './stateColors';
import type { ToolButtonPalette } from './toolButtonStyle';

/** What tells the icon buttons of the widget kits apart. */
export interface IconButtonLook {
  width: number;
  /** Without it the row that holds the button sets the height. */
  height?: number;
  iconSize: number;
  palette: ToolButtonPalette;
  /** Whether the framework's own state look applies too, which dims a disabled button. */
  dimsWhenDisabled?: boolean;
}

export type IconButtonArguments = [
  onPressedFunction?: PressedHandler | null,
  iconName?: string | null,
  tooltip?: string | null,
  /** The colour of the icon in every state, unless `iconAltColor` is given. */
  iconColor?: PackedColor | null,
  /** The colour of the icon while the button is active, pressed or under the mouse. */
  iconAltColor?: PackedColor | null,
];

/** A button that shows an icon in the colour of its state. */
export class IconButtonBase extends Button {
  m_iconName: string | null | undefined;
  private m_iconSize: number;

  constructor(look: IconButtonLook, ...[onPressed, iconName, tooltip, iconColor, iconAltColor]: IconButtonArguments) {
    super();
    this.m_iconName = iconName;
    this.m_iconSize = look.iconSize;
    this.SetTooltip(tooltip);
    this.SetWidth(look.width);
    if (look.height !== undefined) this.SetHeight(look.height);
    this.OnPressed(onPressed);

    const { foreground, activeForeground, disabledForeground } = look.palette;
    const normal = iconColor ?? foreground;
    const highlighted = iconAltColor ?? iconColor ?? activeForeground;
    const colors = { ...twoStateColors(normal, highlighted), disabled: disabledForeground };
    if (iconName) this.SetIcon(new ResourcePath(iconName), normal, look.iconSize);
    this.OnApplyStyle((state) => {
      paintState(colors, state, (color) => this.SetApplyStyleStateColor(color));
      return look.dimsWhenDisabled;
    });
  }

  SetApplyStyleStateColor(color: PackedColor): void {
    this.GetIconView()?.SetIconColor(color);
  }

  SetIconName(iconName: string): void {
    if (iconName === this.m_iconName) return;
    this.m_iconName = iconName;
    this.SetIcon(new ResourcePath(iconName), this.GetIconView()?.GetColor(), this.m_iconSize);
    this.UpdateStyle();
  }

  SetIconSize(iconSize: number): void {
    if (iconSize === this.m_iconSize) return;
    this.m_iconSize = iconSize;
    this.GetIconView()?.SetDimensions(iconSize, iconSize);
  }

  /** Leaves a bare button, without a size and a look of its own. */
  protected _RemoveLook(): void {
    this.UnsetWidth();
    this.UnsetHeight();
    this.OnApplyStyle(null);
  }
}
