import { type PackedColor, packColor } from '../../core/colors';
import type { ViewContext } from '../../core/contexts/ViewContext';
import { VaAssert } from '../../core/log';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { Control } from '../../views/Control';
import type { View } from '../../views/View';
import { IsSetFlag } from '../../views/view/flags';

export interface SwitchMethods {
  SetTextOff(text: string | null): void;
  SetTextOn(text: string | null): void;
  SetFontFamily(family: string | null): void;
  SetChecked(isChecked: boolean): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends SwitchMethods {}
}

const OFF = 0;
const ON = 1;

type ColorArguments = [redOrPacked: number, green?: number, blue?: number, alpha?: number];

/**
 * The host's on/off switch. `SetState` only asks the native switch to change; the state recorded here and the hooks
 * follow its reports.
 */
export class SwitchControl extends Control {
  static override readonly ViewType: number = 16;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiSwitchView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiSwitchView$PortableUiSwitchViewProxy';
  static override readonly ThemeList: ThemeListName = 's_switchControlThemes';
  static override readonly PortableUiAdapter: string = 'SwitchControl';

  private m_switchState: number;
  private m_onStateText: string | null;
  private m_offStateText: string | null;
  private m_fontFamily: string | null;
  private m_fontSize: number | null;

  // These colours are only stored: the native switch uses its own.
  private m_onStateBackgroundColor: PackedColor | null;
  private m_offStateBackgroundColor: PackedColor | null;
  private m_onStateTextColor: PackedColor | null;
  private m_offStateTextColor: PackedColor | null;
  private m_thumbColor: PackedColor | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_switchState = OFF;
    this.m_onStateText = null;
    this.m_offStateText = null;
    this.m_fontFamily = null;
    this.m_fontSize = null;
    this.m_onStateBackgroundColor = null;
    this.m_offStateBackgroundColor = null;
    this.m_onStateTextColor = null;
    this.m_offStateTextColor = null;
    this.m_thumbColor = null;
  }

  constructor(
    viewType: number | null = SwitchControl.ViewType,
    platformTarget: View | null = null,
    platformViewClass = SwitchControl.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /** Called when the switch was turned on, by the user or by a script. */
  OnChecked(): void {}

  /** Called when the switch was turned off, by the user or by a script. */
  OnUnchecked(): void {}

  /** `GetState` changes, and the hooks are called, once the host has reported the change. */
  SetState(isOn: boolean): void {
    PlatformViewProxy.SetChecked(this, isOn);
  }

  GetState(): boolean {
    return this.m_switchState === ON;
  }

  SetOnStateText(text: string): void {
    this.m_onStateText = text;
    PlatformViewProxy.SetTextOn(this, text);
  }

  GetOnStateText(): string | null {
    return this.m_onStateText;
  }

  SetOffStateText(text: string): void {
    this.m_offStateText = text;
    PlatformViewProxy.SetTextOff(this, text);
  }

  GetOffStateText(): string | null {
    return this.m_offStateText;
  }

  SetFontFamily(family: string): void {
    this.m_fontFamily = family;
    PlatformViewProxy.SetFontFamily(this, family);
  }

  GetFontFamily(): string | null {
    return this.m_fontFamily;
  }

  SetFontSize(size: number): void {
    this.m_fontSize = size;
    PlatformViewProxy.SetTextSize(this, size);
  }

  GetFontSize(): number | null {
    return this.m_fontSize;
  }

  // Colours

  /** Only stores the colour: native switches have colours of their own. */
  SetOnStateBackgroundColor(...color: ColorArguments): void {
    VaAssert(false, 'SetOnStateBackgroundColor: Not implemented');
    this.m_onStateBackgroundColor = packColor(...color);
    this._MarkSet(IsSetFlag.BackgroundColor);
  }

  GetOnStateBackgroundColor(): PackedColor | null {
    return this.m_onStateBackgroundColor;
  }

  /** Only stores the colour: native switches have colours of their own. */
  SetOffStateBackgroundColor(...color: ColorArguments): void {
    VaAssert(false, 'SetOffStateBackgroundColor: Not implemented');
    this.m_offStateBackgroundColor = packColor(...color);
    this._MarkSet(IsSetFlag.BackgroundColor);
  }

  GetOffStateBackgroundColor(): PackedColor | null {
    return this.m_offStateBackgroundColor;
  }

  /** Only stores the colour: native switches have colours of their own. */
  SetOnStateTextColor(...color: ColorArguments): void {
    VaAssert(false, 'SetOnStateTextColor: Not implemented');
    this.m_onStateTextColor = packColor(...color);
  }

  GetOnStateTextColor(): PackedColor | null {
    return this.m_onStateTextColor;
  }

  /** Only stores the colour: native switches have colours of their own. */
  SetOffStateTextColor(...color: ColorArguments): void {
    VaAssert(false, 'SetOffStateTextColor: Not implemented');
    this.m_offStateTextColor = packColor(...color);
  }

  GetOffStateTextColor(): PackedColor | null {
    return this.m_offStateTextColor;
  }

  /** Only stores the colour: native switches have colours of their own. */
  SetThumbColor(...color: ColorArguments): void {
    VaAssert(false, 'SetThumbColor: Not implemented');
    this.m_thumbColor = packColor(...color);
  }

  GetThumbColor(): PackedColor | null {
    return this.m_thumbColor;
  }

  /** The native switch has no disabled state, so disabling it turns off its pointer events. */
  override _RefreshStyle(): void {
    if (this.IsEnabled()) this.UnsetDisablePointerEvents();
    else this.SetDisablePointerEvents();
  }

  _OnChecked(): void {
    this.m_switchState = ON;
    this.OnChecked();
  }

  _OnUnchecked(): void {
    this.m_switchState = OFF;
    this.OnUnchecked();
  }
}

export function declareSwitchFunctions(): void {
  PlatformViewProxy.DeclareFunction(SwitchControl, 'SetTextOff', 'java.lang.CharSequence');
  PlatformViewProxy.DeclareFunction(SwitchControl, 'SetTextOn', 'java.lang.CharSequence');
  PlatformViewProxy.DeclareFunction(SwitchControl, 'SetFontFamily', 'java.lang.String');
  PlatformViewProxy.DeclareFunction(SwitchControl, 'SetChecked', 'boolean');
}
