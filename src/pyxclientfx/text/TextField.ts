import type { ViewContext } from '../core/contexts/ViewContext';
import type { TextFieldKeyboardType, TextFieldReturnKeyType } from '../core/enums';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../theming/themes/themeState';
import type { View } from '../views/View';
import { TextInputView } from './TextInputView';

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods {
    /** Declared only by the scripts of an iOS host. */
    SetUserInteractionEnabled(isEnabled: boolean): void;
  }
}

/**
 * The single-line input of forms and dialogs. It consumes the return key. The host masks a secure entry itself, so
 * `GetText` always returns the real text.
 */
export class TextField extends TextInputView {
  static override readonly ViewType: number = 28;
  static override readonly ThemeList: ThemeListName = 's_textFieldThemes';
  static override readonly PortableUiAdapter: string = 'TextField';

  m_secureEntry: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_secureEntry = false;
  }

  constructor(
    viewType: number | null = TextField.ViewType,
    platformTarget: View | null = null,
    platformViewClass = TextField.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  SetKeyboardType(type: TextFieldKeyboardType): void {
    PlatformViewProxy.TextInputViewSetKeyboardType(this, type);
  }

  SetReturnKeyType(type: TextFieldReturnKeyType): void {
    PlatformViewProxy.TextInputViewSetReturnKeyType(this, type);
  }

  override SetSecureTextEntry(isSecure: boolean): void {
    this.m_secureEntry = isSecure;
    PlatformViewProxy.TextInputViewSetSecureTextEntry(this, isSecure);
  }

  override IsSecureTextEntrySet(): boolean {
    return this.m_secureEntry;
  }

  override OnReturnKeyPress(): boolean {
    return true;
  }

  /** The user pressed the field's clear button. */
  protected OnClearButtonPress(): boolean {
    return true;
  }

  _OnClearButtonPress(): boolean {
    return this.OnClearButtonPress();
  }

  /** Android's fields have no clear button. */
  EnableSystemViewCloseButton(): void {}

  DisableSystemViewCloseButton(): void {}

  /** On an iOS host a text field has no editable property. */
  override _IOSPlatformSetEditable(isEditable: boolean): void {
    PlatformViewProxy.SetUserInteractionEnabled?.(this, isEditable);
  }
}
