import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import {
  ButtonState,
  FontWeight,
  TextFieldKeyboardType,
  TextFieldReturnKeyType,
  TextTransform,
  VerticalAlignment,
} from '../../../pyxclientfx/core/enums';
import type { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme as FrameworkColors } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { _ToolButtonSetApplyStyle } from '../../buttons/toolButtonStyle';
import { ColorScheme } from '../../core/ColorScheme';
import { uiContext } from '../../core/uiContext';
import { LabeledTextField } from '../../fields/LabeledTextField';
import { UrlLinkButton } from '../../fields/UrlLinkButton';
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from '../../helpers/device';
import { readUserName } from '../account';
import { type SignOnTexts, YarrowUiOlvikSignIn } from '../strings';

const FORM = { width: 360, height: 334, heightWithoutLinks: 254, reservedScreenHeight: 64 };
export const CONTENT_MARGIN = 24;
const MARGIN = 16;
const FIELD_TEXT = { size: 16, padding: [8, 0, 8, 0] } as const;
const LINK = { height: 24, textSize: 14, gap: 8 };
const SHOW_BUTTON = { size: 48, inset: -2 };
export const LARGE_BUTTON = { height: 48, corner: { radius: 4 } };
const PASSWORD_RESET_PATH = '/OLVIK/Account/PasswordReset';
const REGISTRATION_PATH = '/OLVIK/Registration';

/**
 * Sizes a sign-in form and fills it with its fields, links and buttons. The owner connects the buttons and return keys,
 * and places the sign-in button within its row. On iOS the form has no links.
 */
export class SignInFields {
  readonly email: TextField;
  readonly password: TextField;
  readonly showPasswordButton = new Button();
  readonly buttonRow = new ContainerView();
  readonly signInButton = new Button();

  constructor(
    private readonly m_form: ContainerView,
    private readonly m_texts: SignOnTexts,
  ) {
    const hasLinks = !uiContext().IsIosPlatform();
    this._SizeForm(hasLinks ? FORM.height : FORM.heightWithoutLinks);

    const emailRow = this._AddRow(m_texts.YARROW_Email, TextFieldReturnKeyType.Next);
    emailRow.AlignTopToTop(m_form, CONTENT_MARGIN);
    this.email = emailRow.GetTextField();
    this._PrepareEmailField();

    const passwordRow = this._AddRow(m_texts.YARROW_Password, TextFieldReturnKeyType.Go);
    passwordRow.AlignTopToBottom(emailRow, MARGIN);
    this.password = passwordRow.GetTextField();
    this.password.SetSecureTextEntry(true);
    this._AddShowPasswordButton();

    this._AddButtonRow(hasLinks ? this._AddPasswordResetLink(passwordRow) : passwordRow);
    if (hasLinks) this._AddSignUpRow();
  }

  /** A masked field may display dots on the desktop, and may track no input on iOS. */
  GetPassword(): string {
    return this.password.GetUserInputText() || this.password.GetText();
  }

  ToggleShowPassword(): void {
    this.password.SetSecureTextEntry(!this.password.IsSecureTextEntrySet());
    this._UpdateShowPasswordIcon();
  }

  private _SizeForm(height: number): void {
    const isPhone = DeviceIsPhone();
    this.m_form.Configure({
      width: isPhone ? Math.min(FORM.width, GetDeviceScreenWidth()) : FORM.width,
      height: isPhone ? Math.min(height, GetDeviceScreenHeight() - FORM.reservedScreenHeight) : height,
      background: ColorScheme.current.SignOnBackground,
    });
  }

  private _AddRow(label: string, returnKey: TextFieldReturnKeyType): LabeledTextField {
    const colors = ColorScheme.current;
    const row = new LabeledTextField();
    row.Configure({
      label: { text: { text: label, color: colors.SignOnForeground, weight: FontWeight.Bold } },
      input: {
        border: { color: colors.SignOnInputBorder },
        text: { color: colors.SignOnInputForeground, ...FIELD_TEXT },
      },
    });
    row.GetTextField().SetPlaceholderText(label);
    row.GetTextField().SetReturnKeyType(returnKey);
    this._AddAcross(row);
    return row;
  }

  private _AddAcross(row: View): void {
    row.AlignLeftToLeft(this.m_form, CONTENT_MARGIN);
    row.AlignRightToRight(this.m_form, CONTENT_MARGIN);
    this.m_form.AddView(row);
  }

  private _PrepareEmailField(): void {
    const field = this.email;
    if (uiContext().IsIosPlatform()) {
      field.SetKeyboardType(TextFieldKeyboardType.Email);
      field.SetTextTransform(TextTransform.NoAutoCapitalization);
      field.DisableSystemViewAutoCorrection();
    }
    readUserName(field.Lifetime, (name) => {
      if (field.GetText()) return;
      field.SetText(name);
      field.SetTextSelectionIndices(name.length, name.length);
    });
  }

  private _AddShowPasswordButton(): void {
    const button = this.showPasswordButton;
    button.SetTooltip(this.m_texts.YARROW_Password);
    button.SetDimensions(SHOW_BUTTON.size, SHOW_BUTTON.size);
    button.RightEdgeMidpoint().Align(this.password.RightEdgeMidpoint(), SHOW_BUTTON.inset);
    this._UpdateShowPasswordIcon();
    this.m_form.AddView(button);
    if (!uiContext().IsWpfPlatform()) return;
    const SetApplyStyleStateColor = (color: PackedColor) => button.GetIconView()?.SetIconColor(color);
    _ToolButtonSetApplyStyle(
      Object.assign(button, { SetApplyStyleStateColor }),
      ColorScheme.current.SignOnInputForeground,
      FrameworkColors.Current.ActiveForegroundColor,
    );
  }

  private _UpdateShowPasswordIcon(): void {
    const icon = this.password.IsSecureTextEntrySet() ? 'show.png' : 'hide.png';
    this.showPasswordButton.Configure({ icon: { icon, color: ColorScheme.current.SignOnInputForeground } });
  }

  private _AddPasswordResetLink(passwordRow: View): View {
    const link = createLink(this.m_texts.YARROW_ForgotPassword, PASSWORD_RESET_PATH);
    link.LeftTopCorner().Align(passwordRow.LeftBottomCorner());
    this.m_form.AddView(link);
    return link;
  }

  private _AddButtonRow(above: View): void {
    const colors = ColorScheme.current;
    this.buttonRow.SetHeight(LARGE_BUTTON.height);
    this.buttonRow.AlignTopToBottom(above, MARGIN);
    this._AddAcross(this.buttonRow);
    const button = this.signInButton;
    this.buttonRow.AddView(button);
    button.Configure({
      ...LARGE_BUTTON,
      title: { title: this.m_texts.YARROW_SignIn, color: colors.SignInButtonForeround },
    });
    button.OnApplyStyle((state) => {
      const isPressed = state === ButtonState.Pressed;
      button.SetBackgroundColor(
        isPressed ? colors.PrimaryButtonPressedBackgroundColor : colors.PrimaryButtonBackgroundColor,
      );
      return false;
    });
  }

  private _AddSignUpRow(): void {
    const row = new ContainerView();
    this.m_form.AddView(row);
    row.SetHeight(LINK.height);
    row.AlignTopToBottom(this.buttonRow, 2 * MARGIN);
    row.HorizontalAxisCenterline().Align(this.buttonRow.HorizontalAxisCenterline());
    const prompt = createPrompt(this.m_texts.YARROW_SignUpSuggestion);
    const link = createLink(this.m_texts.YARROW_SignUpSuggestionLink, REGISTRATION_PATH);
    link.AlignLeftToRight(prompt, LINK.gap);
    for (const view of [prompt, link]) {
      view.OnLayoutChanged = () => row.SetWidth(prompt.GetWidth() + LINK.gap + link.GetWidth());
      view.RequestLayoutChangedCallback();
      row.AddView(view);
    }
    // The form scrolls as far as its lowest view.
    const bottomMargin = new View();
    this.m_form.AddView(bottomMargin);
    bottomMargin.SetDimensions(MARGIN, MARGIN);
    bottomMargin.LeftTopCorner().Align(link.LeftBottomCorner());
  }
}

function createPrompt(text: string): TextView {
  const prompt = new TextView();
  const color = ColorScheme.current.SignOnInfoForeground;
  prompt.Configure({
    height: LINK.height,
    text: { text, color, size: LINK.textSize, verticalAlignment: VerticalAlignment.Middle },
  });
  prompt.GetWidthFromPlatformTarget();
  return prompt;
}

function createLink(text: string, path: string): UrlLinkButton {
  const link = new UrlLinkButton();
  link.Configure({ height: LINK.height, text: { text, color: ColorScheme.current.SignOnLink, size: LINK.textSize } });
  link.GetWidthFromPlatformTarget();
  link.SetUrl(YarrowUiOlvikSignIn.siteAddress + path);
  return link;
}
