import type { PackedColor } from '../../core/colors';
import { ButtonState } from '../../core/enums';
import { ResourcePath } from '../../images/paths/ResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { Button, type PressedHandler } from './Button';

/** An icon button of a toolbar. Its icon changes colour while it is hovered, pressed or active. */
export class ActionButton extends Button {
  /** If only the normal colour is given, the icon has that colour in every state. */
  constructor(
    onPressed: PressedHandler | null | undefined,
    iconName: string,
    tooltip?: string | null,
    normalColor?: PackedColor | null,
    activeColor?: PackedColor | null,
  ) {
    super();
    const { ToolbarBackgroundColor, ActionButtonNormalStateIconColor, ActionButtonActiveStateIconColor } =
      ColorScheme.Current;
    const { ActionButtonSize, ActionButtonIconSize } = LayoutScheme.Current;
    const normal = normalColor ?? ActionButtonNormalStateIconColor;
    const active = activeColor ?? normalColor ?? ActionButtonActiveStateIconColor;

    this.SetBackgroundColor(ToolbarBackgroundColor);
    this.SetWidth(ActionButtonSize);
    this.OnPressed(onPressed);
    this.SetTooltip(tooltip ?? '');
    this.SetIcon(new ResourcePath(iconName), normal, ActionButtonIconSize, ActionButtonIconSize);
    this.OnApplyStyle((state) => {
      const { Normal, MouseOver, Pressed, Active } = ButtonState;
      if (state === Normal) this.GetIconView()?.SetIconColor(normal);
      else if (state === MouseOver || state === Pressed || state === Active) this.GetIconView()?.SetIconColor(active);
      return true;
    });
  }
}
