import { type PackedColor, packColor, toSigned } from '../core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import { getClass } from '../core/platform/PlatformInterface';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { ColorScheme } from '../theming/ColorScheme';
import { View } from '../views/View';
import type { PasswordField } from './PasswordField';

interface PasswordBoxMethods {
  SetPasswordTextColor(color: number): void;
  SetPasswordBoxEnabled(isEnabled: boolean): void;
  SetPasswordBackgroundColor(color: number): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends PasswordBoxMethods {}
}

const PASSWORD_BOX = 'PresentationFramework.System.Windows.Controls.PasswordBox';
const CONTENT_CONTROL = 'PresentationFramework.System.Windows.Controls.ContentControl';
const HORIZONTAL_ALIGNMENT = 'PresentationFramework.System.Windows.HorizontalAlignment';
const VERTICAL_ALIGNMENT = 'PresentationFramework.System.Windows.VerticalAlignment';

const HORIZONTAL_NAMES: Record<number, string> = {
  [HorizontalAlignment.Left]: 'Left',
  [HorizontalAlignment.Center]: 'Center',
  [HorizontalAlignment.Right]: 'Right',
};
const VERTICAL_NAMES: Record<number, string> = {
  [VerticalAlignment.Top]: 'Top',
  [VerticalAlignment.Middle]: 'Center',
  [VerticalAlignment.Bottom]: 'Bottom',
};

/** The desktop host's password box, which reports to the password field that owns it. */
export class WpfPasswordControl extends View {
  static override readonly PlatformViewClass: string =
    'PyxClientFxNet.VantrelG0601.PyxClientFx.Net.Controls.PortableUi.PortableUiPasswordControl';
  static override readonly PlatformViewProxyClass: string = '';

  /** Set by the owner before the control receives events. */
  PasswordField: PasswordField | null;
  private m_editable: boolean;
  private m_background: PackedColor;
  private m_disabledBackground: PackedColor;

  override _InitFields(): void {
    super._InitFields();
    this.PasswordField = null;
    this.m_editable = true;
    this.m_background = ColorScheme.Current.BackgroundColor;
    this.m_disabledBackground = 0x00000000;
  }

  constructor() {
    super(View.ViewType, null, WpfPasswordControl.PlatformViewClass);
  }

  get Password(): string {
    return this._GetPasswordBoxProperty('Password', 'string');
  }

  set Password(password: string) {
    this._SetPasswordBoxProperty('Password', 'string', password);
  }

  SetTextSize(size: number): void {
    this._SetPasswordBoxProperty('FontSize', 'double', size);
  }

  SetTextAlignment(alignment: HorizontalAlignment): void {
    const name = HORIZONTAL_NAMES[alignment];
    if (name) this._SetPasswordBoxProperty('HorizontalContentAlignment', HORIZONTAL_ALIGNMENT, name);
  }

  SetTextVerticalAlignment(alignment: VerticalAlignment): void {
    const name = VERTICAL_NAMES[alignment];
    if (name) this._SetPasswordBoxProperty('VerticalContentAlignment', VERTICAL_ALIGNMENT, name);
  }

  SetUserInputCharacterLimit(limit: number): void {
    this._SetPasswordBoxProperty('MaxLength', 'int', limit);
  }

  SetTextColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    PlatformViewProxy.SetPasswordTextColor(this, toSigned(packColor(redOrPacked, green, blue, alpha)));
  }

  /** The background while the password can be edited. */
  override SetBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_background = packColor(redOrPacked, green, blue, alpha);
    this._RefreshBackground();
  }

  SetEditable(isEditable: boolean): void {
    this.m_editable = isEditable;
    PlatformViewProxy.SetPasswordBoxEnabled(this, isEditable);
    this._RefreshBackground();
  }

  /** The background while the password is read-only. */
  SetDisabledBackground(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_disabledBackground = packColor(redOrPacked, green, blue, alpha);
    this._RefreshBackground();
  }

  private _RefreshBackground(): void {
    const color = this.m_editable ? this.m_background : this.m_disabledBackground;
    PlatformViewProxy.SetPasswordBackgroundColor(this, toSigned(color));
  }

  // Callbacks from the password box.

  public _OnPasswordChanged(): boolean {
    return this.PasswordField?.OnChange() ?? false;
  }

  public _OnReturnKey(): boolean {
    return this.PasswordField?.OnReturnKeyPress() ?? false;
  }

  private _OnGotFocus(): boolean {
    return this.PasswordField?.OnFocus() ?? false;
  }

  private _OnLostFocus(): boolean {
    return this.PasswordField?.OnBlur() ?? false;
  }

  override _OnFocusGained(): boolean {
    const isHandled = super._OnFocusGained();
    return this._OnGotFocus() || isHandled;
  }

  override _OnFocusLost(): boolean {
    const isHandled = super._OnFocusLost();
    return this._OnLostFocus() || isHandled;
  }

  private _GetPasswordBoxProperty(name: string, type: string): string {
    return getClass(PASSWORD_BOX).GetFunction(`get_${name}`, '', type).Call(this._GetPasswordBox());
  }

  private _SetPasswordBoxProperty(name: string, type: string, value: string | number): void {
    getClass(PASSWORD_BOX).GetFunction(`set_${name}`, type, 'void').Call(this._GetPasswordBox(), value);
  }

  private _GetPasswordBox(): HostObject {
    return getClass(CONTENT_CONTROL).GetFunction('get_Content', '', PASSWORD_BOX).Call(this.m_platformTarget);
  }
}

export function declarePasswordBoxFunctions(): void {
  PlatformViewProxy.DeclareFunction(WpfPasswordControl, 'SetPasswordTextColor', 'int');
  PlatformViewProxy.DeclareFunction(WpfPasswordControl, 'SetPasswordBoxEnabled', 'boolean');
  PlatformViewProxy.DeclareFunction(WpfPasswordControl, 'SetPasswordBackgroundColor', 'int');
}
