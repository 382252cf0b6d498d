import { Button, type PressedHandler } from '../../pyxclientfx/controls/buttons/Button';
import { HorizontalAlignment, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { shrinkWhereCut } from '../../pyxclientfx/text/shrinkWhereCut';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { paintState, type StateColors } from './stateColors';

const CORNER_RADIUS = 5;
const DEFAULT_HEIGHT = 44;

/** What tells the text buttons of the widget kits apart. */
export interface BasicTextButtonLook {
  height?: number;
  styleLabel(label: TextView): void;
  /** Backgrounds that replace those of the framework's colour scheme. */
  backgrounds?(): StateColors;
}

/** With a namespace, `label` and `tooltip` are keys of the host's string table; without one they are the texts. */
export type BasicTextButtonArguments = [
  onPressedFunction?: PressedHandler | null,
  l10nNamespace?: string | null,
  label?: string | null,
  tooltip?: string | null,
];

/** A push button with a text on a rounded background whose colour follows the state. The caller sets its width. */
export class BasicTextButtonBase extends Button {
  constructor(look: BasicTextButtonLook, ...[onPressed, l10nNamespace, label, tooltip]: BasicTextButtonArguments) {
    super();
    this.SetCornerRadius(CORNER_RADIUS);
    this.SetHeight(look.height ?? DEFAULT_HEIGHT);
    this.SetLabel(l10nNamespace ? '' : label);
    if (l10nNamespace && label) this.SetLocalizedLabel(label, l10nNamespace);
    if (l10nNamespace && tooltip) this.SetLocalizedTooltip(tooltip, l10nNamespace);
    else this.SetTooltip(tooltip);
    this._StyleLabel(look);
    this.OnPressed(onPressed);
    this.OnApplyStyle((state) => {
      paintState(backgroundsOf(look), state, (color) => this.SetBackgroundColor(color));
      return false;
    });
  }

  private _StyleLabel(look: BasicTextButtonLook): void {
    const label = this.GetLabelView()!;
    look.styleLabel(label);
    label.SetTextAlignment(HorizontalAlignment.Center);
    label.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label.SetTextColor(ColorScheme.Current.BasicTextButtonText);
    shrinkWhereCut(label);
  }
}

function backgroundsOf(look: BasicTextButtonLook): StateColors {
  const scheme = ColorScheme.Current;
  return {
    normal: scheme.BasicTextButtonBackground,
    pressed: scheme.BasicTextButtonPressed,
    mouseOver: scheme.BasicTextButtonHover,
    disabled: scheme.BasicTextButtonBackground,
    ...look.backgrounds?.(),
  };
}
