import type { ViewContext } from '../core/contexts/ViewContext';
import {
  Cursor,
  type FontStyle,
  type FontWeight,
  type HorizontalAlignment,
  type VerticalAlignment,
} from '../core/enums';
import type { ThemeListName } from '../theming/themes/themeState';
import { ContainerView } from '../views/ContainerView';
import { Control } from '../views/Control';
import type { View } from '../views/View';
import { TextField } from './TextField';

/** A password input. It wraps a text field that is masked from the start. */
export class PasswordField extends Control {
  static override readonly ViewType: number = 30;
  static override readonly PlatformViewClass: string = ContainerView.PlatformViewClass;
  static override readonly PlatformViewProxyClass: string = ContainerView.PlatformViewProxyClass;
  static override readonly ThemeList: ThemeListName = 's_passwordFieldThemes';
  static override readonly PortableUiAdapter: string = 'PasswordField';

  /** Null before the field is created and after it is destroyed. */
  m_textField: TextField | null;
  m_secureMode: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_textField = null;
    this.m_secureMode = true;
  }

  constructor(
    viewType: number | null = PasswordField.ViewType,
    platformTarget: View | null = null,
    platformViewClass = PasswordField.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetCursor(Cursor.Default);
    this._SetUpEntry();
  }

  _SetUpEntry(): void {
    this.m_textField = this._CreateTextField();
    this._AddView(this.m_textField);
    this.m_textField.SetSecureTextEntry(this.m_secureMode);
  }

  private _CreateTextField(): TextField {
    const textField = new TextField();
    textField.OnChange = () => this.OnChange();
    textField.OnFocus = () => this.OnFocus();
    textField.OnBlur = () => this.OnBlur();
    textField.OnReturnKeyPress = () => this.OnReturnKeyPress();
    return textField;
  }

  // Hooks: replace them on an instance

  /** Called for each change of the text, typed or set. Return true if the hook has handled the event. */
  OnChange(): boolean {
    return false;
  }

  /** Return true if the hook has handled the event. */
  OnFocus(): boolean {
    return false;
  }

  /** Return true if the hook has handled the event. */
  OnBlur(): boolean {
    return false;
  }

  /** Return true if the hook has handled the event. */
  OnReturnKeyPress(): boolean {
    return false;
  }

  SetText(text?: string | null): void {
    this.m_textField?.SetText(text);
  }

  /** Returns the real password, even while it is masked. */
  GetText(): string {
    return this.m_textField?.GetText() ?? '';
  }

  SetSecureTextEntry(isSecure: boolean): void {
    this.m_textField?.SetSecureTextEntry(isSecure);
  }

  IsSecureTextEntrySet(): boolean {
    return this.m_textField?.IsSecureTextEntrySet() ?? this.m_secureMode;
  }

  SetTextSize(size: number): void {
    this.m_textField?.SetTextSize(size);
  }

  SetTextColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_textField?.SetTextColor(redOrPacked, green, blue, alpha);
  }

  override SetBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_textField?.SetBackgroundColor(redOrPacked, green, blue, alpha);
  }

  SetDisabledBackground(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_textField?.SetDisabledBackground(redOrPacked, green, blue, alpha);
  }

  SetTextAlignment(alignment: HorizontalAlignment): void {
    this.m_textField?.SetTextAlignment(alignment);
  }

  SetTextVerticalAlignment(alignment: VerticalAlignment): void {
    this.m_textField?.SetTextVerticalAlignment(alignment);
  }

  SetTextWeight(weight: FontWeight): void {
    this.m_textField?.SetTextWeight(weight);
  }

  SetTextStyle(style: FontStyle): void {
    this.m_textField?.SetTextStyle(style);
  }

  SetEditable(isEditable: boolean): void {
    this.m_textField?.SetEditable(isEditable);
  }

  SetUserInputCharacterLimit(limit: number): void {
    this.m_textField?.SetUserInputCharacterLimit(limit);
  }

  override SetFocus(): boolean {
    this.m_textField?.SetFocus();
    return true;
  }

  RequestKeyboardOpen(): void {
    this.m_textField?.RequestKeyboardOpen();
  }

  RequestKeyboardClose(): void {
    this.m_textField?.RequestKeyboardClose();
  }

  SetTextSelectionIndices(startIndex: number, endIndex: number): void {
    this.m_textField?.SetTextSelectionIndices(startIndex, endIndex);
  }

  GetTextSelectionStart(): number {
    return this.m_textField?.GetTextSelectionStart() ?? -1;
  }

  GetTextSelectionEnd(): number {
    return this.m_textField?.GetTextSelectionEnd() ?? -1;
  }

  /** This host's password fields have no placeholder and no padding. */
  SetPlaceholderText(_text: string): void {}

  SetTextPadding(_left: number, _top: number, _right: number, _bottom: number): void {}

  override _OnDestroy(): void {
    this.m_textField = null;
    super._OnDestroy();
  }
}
