/*
 * Collects an e-mail address and a password, sends them with `requestSignIn`, and keeps a spinner
 * up until the host answers with one of two events. `OnSignIn` is the way in for both the button
 * and the Return key of the password field. `m_signInRequested` blocks a second request until
 * `_EndRequest` clears it, which both outcome handlers call before anything else. They then run a
 * hook that a subclass or owner can replace. Apart from that, focus and blur handlers move the
 * whole form up and back on low screens.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { ButtonState } from '../../../pyxclientfx/core/enums';
import { LOGI } from '../../../pyxclientfx/core/log';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { LoadingView } from '../../busy/LoadingView';
import { ColorScheme } from '../../core/ColorScheme';
import { uiContext } from '../../core/uiContext';
import { DeviceIsPhone, GetDeviceScreenHeight } from '../../helpers/device';
import { Alert } from '../../helpers/dialogs';
import { CONTENT_MARGIN, LARGE_BUTTON, SignInFields } from '../form/SignInFields';
import { DismissSpinner, ShowSpinner } from '../spinner';
import { requestSignIn } from './signOnRequests';
import { signOnStrings } from './strings';

type FailureMessage = Message<'Yarrow.Message.Weftline.SignIn_Failed'>;

const BUTTON_GAP = 8;
const LONE_BUTTON_INSET = 32;
/** On screens lower than the limit, the dialog moves up while the field has the focus. */
const EMAIL_SHIFT = { screenLimit: 650, top: 0 };
/**
 * On a screen 700 high this shift applies and the e-mail shift does not, because 700 is below 750
 * but not below 650.
 */
const PASSWORD_SHIFT = { screenLimit: 750, top: -30 };
/**
 * Used when a field loses the focus before any shift has recorded a position.
 */
const DEFAULT_TOP = 56;
const texts = signOnStrings.Texts;

/**
 * A form that sends the credentials to the host as a message, and waits for the host's success or failure message.
 * @deprecated Use `OlvikSignInDialog`.
 */
export class WeftlineSignOnDialog extends VerticalScrollView {
  /**
   * Must stay the first field: the initializers below read their controls from it, and they run in
   * this order.
   */
  private readonly m_fields = new SignInFields(this, texts);
  readonly m_email = this.m_fields.email;
  readonly m_password = this.m_fields.password;
  private readonly m_showPasswordButton = this.m_fields.showPasswordButton;
  private readonly m_signInButton = this.m_fields.signInButton;
  /**
   * True from the moment a request is sent until its success or failure event arrives.
   */
  private m_signInRequested = false;
  m_spinner?: LoadingView;
  /** The top position before the first shift for the keyboard. */
  private m_origTopPosition?: number;

  constructor(showDemo = true) {
    super();
    this.m_email.OnReturnKeyPress = () => this.OnEmailReturnKeyPress();
    this.m_password.OnReturnKeyPress = () => this.OnPasswordReturnKeyPress();
    this.m_showPasswordButton.OnPressed(() => this.OnToggleShowPassword());
    this.m_signInButton.OnPressed(() => this.OnSignIn());
    this._PlaceButtons(showDemo);
    // Without these handlers the form keeps its position on WPF, whatever the screen height.
    if (!uiContext().IsWpfPlatform()) this._ShiftForKeyboard();
    // The handler is read here, once. To react to a success, replace `OnSignInSucceeded`, which is
    // looked up when the event arrives.
    this.AddBoundEventListener('Yarrow.Message.Weftline.SignIn_Succeeded', this._OnSignInSucceeded);
    this.AddBoundEventListener('Yarrow.Message.Weftline.SignIn_Failed', this._OnSignInFailed);
    this.FlashScrollIndicators();
  }

  // Hooks

  public OnProductDemo(): void {}
  OnSignInSucceeded(): void {}
  /** Return true to suppress the alert. */
  protected OnSignInFailed(_message: FailureMessage): boolean {
    return false;
  }
  /**
   * Does nothing but log by default, as does `OnSignUp`; override them to open something.
   */
  public OnForgotPassword(): void {
    LOGI('OnForgotPassword');
  }
  public OnSignUp(): void {
    LOGI('OnSignUp');
  }

  // Signing in

  OnSignIn(): void {
    // Counted before the checks, so presses during a pending request and attempts with empty
    // fields are tracked too.
    Analytics.trackFeature('SIGN_IN');
    if (this.m_signInRequested) return;
    const username = this.m_email.GetText();
    const password = this.m_fields.GetPassword();
    // An empty password must not get through, because the host would take the request as a
    // sign-out.
    if (username && password) {
      this.m_signInRequested = true;
      ShowSpinner.call(this, texts.YARROW_SigningInDotDotDot);
      requestSignIn(username, password);
    } else {
      Alert(texts.YARROW_EmailAndPasswordRequired, null, texts.YARROW_Error);
      if (!DeviceIsPhone()) this.SetFocus();
      this.m_signInButton.SetActive(false);
    }
  }

  public _OnSignInSucceeded(): void {
    this._EndRequest();
    this.m_password.RequestKeyboardClose();
    this.OnSignInSucceeded();
  }

  private _OnSignInFailed(message: FailureMessage): void {
    this._EndRequest();
    LOGI('WEFTLINE sign in FAILED!');
    // The host's text may repeat what the user typed, so only the type is logged.
    LOGI(`event: ${JSON.stringify({ type: message.GetType() })}`);
    // The hook runs first and decides about the alert. Null data, a missing text and an empty text
    // all lead to the unknown-error text.
    if (!this.OnSignInFailed(message))
      Alert(message.GetData()?.message || texts.YARROW_UnknownError, null, texts.YARROW_SignInFailed);
    this.SetFocus();
    this.m_signInButton.SetActive(false);
  }

  private _OnProductDemo(): void {
    this.OnProductDemo();
  }

  override OnDestroy(): void {
    this.m_password.RequestKeyboardClose();
    super.OnDestroy();
  }

  // The fields

  /** Focuses the first field that needs input, after the current work. */
  override SetFocus(): boolean {
    // Returns before the focus has moved; the delay belongs to the view's `Lifetime`.
    this.Lifetime.Delay(0, () => {
      const email = this.m_email.GetText();
      // An e-mail text equal to the field's own label counts as empty. With a real address in
      // place, the password field gets the focus.
      (email === '' || email === texts.YARROW_Email ? this.m_email : this.m_password).SetFocus();
    });
    return true;
  }

  private OnToggleShowPassword(): void {
    this.m_fields.ToggleShowPassword();
  }

  private OnEmailReturnKeyPress(): boolean {
    this.m_password.SetFocus();
    return true;
  }

  private OnPasswordReturnKeyPress(): boolean {
    this.m_password.RequestKeyboardClose();
    this.OnSignIn();
    return true;
  }

  private OnEmailFocus(): boolean {
    this._Shift(EMAIL_SHIFT);
    return false;
  }

  private OnPasswordFocus(): boolean {
    this._Shift(PASSWORD_SHIFT);
    return false;
  }

  private OnTextFieldBlur(): boolean {
    this.SetTopPosition(this.m_origTopPosition ?? DEFAULT_TOP);
    return false;
  }

  private _EndRequest(): void {
    this.m_signInRequested = false;
    DismissSpinner.call(this);
  }

  /**
   * The height at construction decides which fields get handlers: both at 600, the password field
   * alone at 700, neither at 750 or more.
   */
  private _ShiftForKeyboard(): void {
    if (GetDeviceScreenHeight() < EMAIL_SHIFT.screenLimit) {
      this.m_email.OnFocus = () => this.OnEmailFocus();
      this.m_email.OnBlur = () => this.OnTextFieldBlur();
    }
    if (GetDeviceScreenHeight() < PASSWORD_SHIFT.screenLimit) {
      this.m_password.OnFocus = () => this.OnPasswordFocus();
      this.m_password.OnBlur = () => this.OnTextFieldBlur();
    }
  }

  private _Shift({ screenLimit, top }: typeof EMAIL_SHIFT): void {
    // The height is read again, since it may have changed after the handlers were attached.
    if (GetDeviceScreenHeight() > screenLimit) return;
    // Kept from the first shift on. If the form starts at 24, the e-mail field moves it to 0 and
    // the password field then to -30, the stored value is still 24, not 0.
    this.m_origTopPosition ??= this.GetTopPosition();
    this.SetTopPosition(top);
    // `WeftlineSignOnScreen` replaces this method on its dialog, so there the call moves the
    // picture back instead.
    this.SendToBack();
  }

  private _PlaceButtons(showDemo: boolean): void {
    const { buttonRow, signInButton } = this.m_fields;
    if (showDemo) {
      // Half of the row after margins and gap: with 288 between the margins, (288 - 8) / 2 = 140,
      // which leaves 140 for the sign-in button.
      const demoButton = createDemoButton((this.GetWidth() - 2 * CONTENT_MARGIN - BUTTON_GAP) / 2);
      demoButton.OnPressed(() => this._OnProductDemo());
      buttonRow.FillH([demoButton, BUTTON_GAP, signInButton], 0, 0, 0, null);
    } else {
      buttonRow.FillH([signInButton], LONE_BUTTON_INSET, 0, LONE_BUTTON_INSET, null);
    }
  }
}

function createDemoButton(width: number): Button {
  // Read once per button, so assigning another scheme to `ColorScheme.current` later does not
  // recolour it.
  const colors = ColorScheme.current;
  const button = new Button();
  button.Configure({ ...LARGE_BUTTON, width, border: { width: 1 }, title: { title: texts.YARROW_ProductDemo } });
  button.OnApplyStyle((state) => {
    // The name is a prefix of two colour keys: a pressed button takes
    // `HollowButtonPressedBorderColor` and `HollowButtonPressedTextColor`.
    const look = state === ButtonState.Pressed ? 'HollowButtonPressed' : 'HollowButton';
    button.Configure({ border: { color: colors[`${look}BorderColor`] }, title: { color: colors[`${look}TextColor`] } });
    return false;
  });
  return button;
}
