import { Button } from '../../controls/buttons/Button';
import { untypedMessageType } from '../../core/bridge/messageTypes';
import { sendWithoutReply } from '../../core/bridge/send';
import type { PackedColor } from '../../core/colors';
import { ButtonState } from '../../core/enums';
import type { Path } from '../../images/paths/Path';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { bindProperty, type PropertyBinding, type PropertyControl } from '../propertyBinding';

/** The constructor arguments of every kind of property button. */
export type QxButtonArguments = [
  instanceName: string,
  propertyName: string,
  iconPath: Path,
  iconSize: number,
  onChangeMsg: string,
  label?: string | null,
  tooltip?: string | null,
  iconColor?: PackedColor | null,
  mouseOverStateIconColor?: PackedColor | null,
  activeStateIconColor?: PackedColor | null,
];

/**
 * An icon button whose active state is a boolean property of the host. A press flips the state at once and sends a
 * message; a value from the host sends none. A subclass's constructor ends with `_StartStyling`.
 */
export abstract class QxIconButton extends Button implements PropertyControl {
  protected readonly m_binding: PropertyBinding;
  protected readonly m_colors: { normal: PackedColor; mouseOver: PackedColor; active: PackedColor };
  private readonly m_onChangeMsg: string;

  constructor(...args: QxButtonArguments) {
    super();
    const [instanceName, propertyName, iconPath, iconSize, onChangeMsg, label, tooltip, ...colors] = args;
    const scheme = ColorScheme.Current;
    this.m_binding = bindProperty(this, instanceName, propertyName);
    this.m_onChangeMsg = onChangeMsg;
    this.m_colors = {
      normal: colors[0] ?? scheme.ActionButtonNormalStateIconColor,
      mouseOver: colors[1] ?? scheme.ActionButtonMouseOverStateIconColor,
      active: colors[2] ?? scheme.ActionButtonActiveStateIconColor,
    };
    if (label != null) this.SetLabel(label);
    this.SetBackgroundColor(scheme.ToolbarBackgroundColor);
    this.SetWidth(iconSize);
    this.SetTooltip(tooltip ?? '');
    this.SetIcon(iconPath, this.m_colors.normal, iconSize, iconSize);
    this.OnPressed(() => {
      this.SetActive(!this.IsActive());
      this._ReportPress();
    });
  }

  SetInternalValue(value: unknown): boolean {
    if (value == null) return false;
    this.SetActive(!!value);
    return true;
  }

  override _AlignContentAndLabel(...[content, label]: Parameters<Button['_AlignContentAndLabel']>): void {
    const { MediumMargin } = LayoutScheme.Current;
    content.SetLeftOffset(0);
    content.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), MediumMargin);
    label.LeftEdgeMidpoint().Align(content.RightEdgeMidpoint(), 2 * MediumMargin);
    label.AlignRightToRight(this);
  }

  protected abstract _ReportPress(): void;

  /** Sends the binding and the active state, with the members that a kind of button adds. */
  protected _Report(buttonType?: string, members?: object): void {
    const data = { buttonType, ...this.m_binding, propertyValue: this.IsActive(), ...members };
    sendWithoutReply(untypedMessageType(this.m_onChangeMsg), data);
  }

  protected _StartStyling(): void {
    this.OnApplyStyle((state) => {
      this._ApplyColors(state);
      return true;
    });
  }

  protected _ApplyColors(state: ButtonState): void {
    const color = this._GetColor(state);
    if (color === null) return;
    this.GetIconView()?.SetIconColor(color);
    this.GetLabelView()?.SetTextColor(color);
  }

  /** Returns null for a state that keeps the colours of the state before. */
  protected _GetColor(state: ButtonState): PackedColor | null {
    if (state === ButtonState.Disabled) return null;
    if (state === ButtonState.Pressed || state === ButtonState.MouseOver) return this.m_colors.mouseOver;
    // A button keeps the focus after a press, and must show its new value meanwhile.
    return this.IsActive() ? this.m_colors.active : this.m_colors.normal;
  }
}
