import { type PackedColor, packColor } from '../core/colors';
import type { ViewContext } from '../core/contexts/ViewContext';
import type { KeyEvent } from '../core/input/KeyEvent';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared, uiContext } from '../core/shared';
import { ColorScheme } from '../theming/ColorScheme';
import type { ThemeListName } from '../theming/themes/themeState';
import type { View } from '../views/View';
import { followMaskedEdit, maskText } from './maskedText';
import * as native from './nativeText';
import { TextView } from './TextView';

export interface TextInputViewMethods {
  RequestKeyboardOpen(): void;
  RequestKeyboardClose(): void;
  TextInputViewDisableAutoCorrection(): void;
  TextInputViewSetSecureTextEntry(isSecure: boolean): void;
  TextInputViewSetKeyboardType(type: number): void;
  TextInputViewSetReturnKeyType(type: number): void;
  SetUserInputCharacterLimit(limit: number): void;
  SetEditable(isEditable: boolean): void;
  SetTextSelectionIndices(start: number, end: number): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends TextInputViewMethods {}
}

/** An editable text, stored in the native field. While it is masked, this view stores the real text instead. */
export class TextInputView extends TextView {
  static override readonly ViewType: number = 5;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiEditTextView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiEditTextView$PortableUiEditTextViewProxy';
  static override readonly ThemeList: ThemeListName = 's_textInputViewThemes';
  static override readonly PortableUiAdapter: string = 'TextInputView';

  m_isEditable: boolean;
  private m_activeBackground: PackedColor;
  private m_disabledBackground: PackedColor;
  m_maskInput: boolean;
  /** Whether the native field holds mask characters instead of the text. */
  m_showsMasks: boolean;
  /** What the user typed, never masked. May be a password: keep it out of every log. */
  m_currentText: string;
  m_inChangeHandler: boolean;
  /** Whether the placeholder is showing, as the host last reported it; null before its first report. */
  public m_placeholderActive: boolean | null;

  override _InitFields(): void {
    super._InitFields();
    this._ResetInputFields();
  }

  constructor(
    viewType: number | null = TextInputView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = TextInputView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this._ResetInputFields();
    this.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    this.SetBorderWidth(1);
  }

  private _ResetInputFields(): void {
    this.m_isEditable = true;
    this.m_activeBackground = this.m_backgroundColor;
    this.m_disabledBackground = 0;
    this.m_maskInput = false;
    this.m_showsMasks = false;
    this.m_currentText = '';
    this.m_inChangeHandler = false;
    this.m_placeholderActive = null;
  }

  // Hooks: replace them on an instance

  /** Return true if the hook has handled the event. */
  OnFocus(): boolean {
    return false;
  }

  /** Return true if the hook has handled the event. */
  OnBlur(): boolean {
    return false;
  }

  /** Called for each change of the text, typed or set. Return true if the hook has handled the event. */
  OnChange(): boolean {
    return false;
  }

  /** Return true to keep the line feed out of the text. */
  OnReturnKeyPress(): boolean {
    return false;
  }

  /** Returns what the native field shows, which is mask characters while the entry is secure. */
  override GetText(): string {
    return native.readEditText(this);
  }

  /** Replaces the text; the caret stays where it was, or goes to the end of a shorter text. */
  override SetText(text?: string | null): void {
    const start = this.GetTextSelectionStart();
    const end = this.GetTextSelectionEnd();
    super.SetText(text);
    const { length } = this.GetText();
    if (length > 0) this.SetTextSelectionIndices(Math.min(start, length), Math.min(end, length));
  }

  /** Returns the typed text, even while the field is masked. */
  GetUserInputText(): string {
    return this.m_currentText;
  }

  /** Whether the field holds a text that the user has typed, and not the one that a script has set. */
  IsEdited(): boolean {
    const text = this.GetText();
    return text !== '' && text !== this.m_text;
  }

  SetSecureTextEntry(isSecure: boolean): void {
    this.m_maskInput = isSecure;
    if (!this.m_inChangeHandler) this._UpdateCurrentText();
  }

  IsSecureTextEntrySet(): boolean {
    return this.m_maskInput;
  }

  SetPlaceholderText(text: string): void {
    native.setHint(this, text);
  }

  override SetFocus(): boolean {
    PlatformViewProxy.RequestKeyboardOpen(this);
    return true;
  }

  /** Also focuses the field. */
  RequestKeyboardOpen(): void {
    PlatformViewProxy.RequestKeyboardOpen(this);
  }

  /** Also takes the focus from the field. */
  RequestKeyboardClose(): void {
    PlatformViewProxy.RequestKeyboardClose(this);
  }

  /** The caret, or where the selection starts; -1 when the field has neither. */
  GetTextSelectionStart(): number {
    return native.getSelectionStart(this) ?? -1;
  }

  GetTextSelectionEnd(): number {
    return native.getSelectionEnd(this) ?? -1;
  }

  /** Two equal indices place the caret. */
  SetTextSelectionIndices(startIndex: number, endIndex: number): void {
    PlatformViewProxy.SetTextSelectionIndices(this, startIndex, endIndex);
  }

  /** Lets the user edit or only read the text; each state has its own background. */
  SetEditable(isEditable: boolean): void {
    this.m_isEditable = isEditable;
    PlatformViewProxy.SetEditable(this, isEditable);
    const background = isEditable ? this.m_activeBackground : this.m_disabledBackground;
    if (background !== this.GetBackgroundColor()) super.SetBackgroundColor(background);
  }

  /** For an iOS host, whose fields have an `editable` property instead of a method. */
  _IOSPlatformSetEditable(isEditable: boolean): void {
    if (this.m_platformTarget) Object.assign(this.m_platformTarget, { editable: isEditable });
  }

  /** The background while the field can be edited. */
  override SetBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_activeBackground = packColor(redOrPacked, green, blue, alpha);
    if (this.m_isEditable) super.SetBackgroundColor(this.m_activeBackground);
  }

  /** The background while the field is read-only. */
  SetDisabledBackground(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_disabledBackground = packColor(redOrPacked, green, blue, alpha);
    if (!this.m_isEditable) super.SetBackgroundColor(this.m_disabledBackground);
  }

  /** Limits what the user can type, not what scripts set. */
  SetUserInputCharacterLimit(limit: number): void {
    PlatformViewProxy.SetUserInputCharacterLimit(this, limit);
  }

  DisableSystemViewAutoCorrection(): void {
    PlatformViewProxy.TextInputViewDisableAutoCorrection(this);
  }

  // Callbacks from the native field. They may arrive after the view has been destroyed.

  override _OnFocus(): boolean {
    if (this.__destroyed) return false;
    super._OnFocusGained();
    return this.OnFocus();
  }

  override _OnFocusGained(): boolean {
    const isHandled = super._OnFocusGained();
    return this._OnFocus() || isHandled;
  }

  override _OnBlur(): boolean {
    if (this.__destroyed) return false;
    super._OnFocusLost();
    return this.OnBlur();
  }

  /** Runs for each change of the field's text, typed or set. The edits that it makes itself are not reported again. */
  override _OnChange(): boolean {
    if (this.__destroyed) return false;
    if (this.m_inChangeHandler) return true;
    this.m_inChangeHandler = true;
    try {
      if (this._ConsumeLineFeeds()) return true;
      this._UpdateCurrentText();
    } finally {
      this.m_inChangeHandler = false;
    }
    return this.OnChange();
  }

  /** Treats a line feed in the text as a press of the return key, and removes it if the hook handles the press. */
  private _ConsumeLineFeeds(): boolean {
    if (!this.GetText().includes('\n') || !this.OnReturnKeyPress()) return false;
    const text = this.GetText();
    const caret = withoutLineFeeds(text.slice(0, Math.max(this.GetTextSelectionStart(), 0))).length;
    this.SetText(withoutLineFeeds(text));
    this.SetTextSelectionIndices(caret, caret);
    this._UpdateCurrentText();
    return true;
  }

  /** Updates the real text from the field, then masks or unmasks the field to match the secure setting. */
  _UpdateCurrentText(): void {
    const shown = this.GetText();
    this.m_currentText = this.m_showsMasks ? this._FollowMaskedEdit(shown) : shown;
    this.m_showsMasks = this.m_maskInput;
    const wanted = this.m_maskInput ? this._MaskText(this.m_currentText) : this.m_currentText;
    if (wanted !== shown) this.SetText(wanted);
  }

  _MaskText(text: string): string {
    return maskText(text);
  }

  /** Returns the real text after the user has edited the masks. */
  _FollowMaskedEdit(shown: string): string {
    return followMaskedEdit(this.m_currentText, shown, this.GetTextSelectionStart());
  }

  override _onPlaceholderStateChanged(isActive: boolean): void {
    this.m_placeholderActive = isActive;
  }

  override _OnReturnKeyPress(): boolean {
    return this.OnReturnKeyPress();
  }

  override _OnKeyDown(event: KeyEvent): boolean {
    const { Return, Enter } = uiContext().Keyboard.KeyCodes;
    const isReturn = event.Code === Return || event.Code === Enter;
    return (isReturn && this._OnReturnKeyPress()) || super._OnKeyDown(event);
  }

  /** The user closed the soft keyboard of this field. */
  public _OnExplicitKeyboardCloseAndroid(): void {
    shared.s_context?.OnExplicitKeyboardCloseAndroid(this);
  }

  /** The text of a disabled field cannot be selected, but the field stays editable. */
  override _RefreshStyle(): void {
    super._RefreshStyle();
    if (this.IsEnabled()) this.EnableTextSelection();
    else this.DisableTextSelection();
  }
}

function withoutLineFeeds(text: string): string {
  return text.replaceAll('\n', '');
}

export function declareTextInputViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(TextInputView, 'RequestKeyboardOpen');
  PlatformViewProxy.DeclareFunction(TextInputView, 'RequestKeyboardClose');
  PlatformViewProxy.DeclareFunction(TextInputView, 'TextInputViewDisableAutoCorrection');
  PlatformViewProxy.DeclareFunction(TextInputView, 'TextInputViewSetSecureTextEntry', 'boolean');
  PlatformViewProxy.DeclareFunction(TextInputView, 'TextInputViewSetKeyboardType', 'int');
  PlatformViewProxy.DeclareFunction(TextInputView, 'TextInputViewSetReturnKeyType', 'int');
  PlatformViewProxy.DeclareFunction(TextInputView, 'SetUserInputCharacterLimit', 'int');
  PlatformViewProxy.DeclareFunction(TextInputView, 'SetEditable', 'boolean');
  PlatformViewProxy.DeclareFunction(TextInputView, 'SetTextSelectionIndices', 'int,int');
}
