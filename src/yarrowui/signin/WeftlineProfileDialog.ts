import { WeftlineSignInHandler } from '../../larkspur/account/WeftlineSignInHandler';
import { Messenger } from '../../larkspur/Messenger';
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { ButtonState, HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { LOGI } from '../../pyxclientfx/core/log';
import { TextView } from '../../pyxclientfx/text/TextView';
import type { LoadingView } from '../busy/LoadingView';
import { ColorScheme } from '../core/ColorScheme';
import { Alert } from '../helpers/dialogs';
import { returnToSignIn, type SignOutParams } from './account';
import { ProfileDialogBase } from './ProfileDialogBase';
import { createPaddedButton } from './paddedButton';
import { DismissSpinner, ShowSpinner } from './spinner';
import { signInStrings } from './strings';

const LABEL_SPACING = 8;
const BUTTON_SPACING = 12;
const BUTTON_TITLE_SIZE = 16;

/** Shows who is signed in, above a button that signs out and leads back to the sign-in page. */
export class WeftlineProfileDialog extends ProfileDialogBase {
  readonly params: SignOutParams;
  private readonly m_username = new TextView();
  private readonly m_signOutButton: Button;
  m_spinner?: LoadingView;

  constructor(params?: SignOutParams | null) {
    super(signInStrings.Texts);
    LOGI('YarrowUi.WeftlineProfileDialog');
    this.params = params ?? {};
    this.m_signOutButton = this._CreateSignOutButton();
    this._AddUserName();
    this.m_label.AlignBottomToTop(this.m_username, LABEL_SPACING);
    this.m_signOutButton.AlignTopToBottom(this.m_username, BUTTON_SPACING);
    for (const view of [this.m_label, this.m_signOutButton]) {
      view.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
      this.AddView(view);
    }
  }

  /** Loads the texts of the sign-in, terms and profile dialogs. */
  static LoadLocalizedText(): void {
    signInStrings.Load();
  }

  /** Hook, called last after a successful sign-out. */
  OnSignOutSucceeded(): void {}

  /** The steps after the sign-out run even if the dialog is gone by then. */
  override _DoSignOut(): void {
    if (this.m_spinner) return;
    ShowSpinner.call(this, signInStrings.Texts.YARROW_SigningOut);
    new WeftlineSignInHandler(Messenger.global).SignOut(
      () => {
        DismissSpinner.call(this);
        this._OnSignOutSucceeded();
      },
      (error) => {
        DismissSpinner.call(this);
        Messenger.global.DefaultErrorHandler(error);
      },
    );
    LOGI('OnSignOut');
  }

  public _OnSignOutSucceeded(): void {
    sendWithoutReply('Tessivane.Message.Weftline_SignOut_Succeeded', {});
    returnToSignIn(this.params);
    this.OnSignOutSucceeded();
  }

  public _OnResetEula(message: Message<'WeftlineSpaces.Message.ResetEula'>): void {
    Alert(message.GetData()?.data ?? '', null, 'Reset EULA Status');
  }

  protected override _ShowUserName(name: string): void {
    this.m_username.SetText(name);
  }

  protected override _ResizeUserName(): void {
    this.m_username.SetTextSize(this.m_textSize);
  }

  private _AddUserName(): void {
    const name = this.m_username;
    name.SetIsMultiline(true);
    name.Configure({ text: { size: this.m_textSize, alignment: HorizontalAlignment.Center } });
    name.GetHeightFromPlatformTarget();
    name.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    name.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.AddView(name);
  }

  private _CreateSignOutButton(): Button {
    const colors = ColorScheme.current;
    const title = {
      title: signInStrings.Texts.YARROW_SignOut,
      color: colors.SignOutButtonForeround,
      size: BUTTON_TITLE_SIZE,
    };
    const button = createPaddedButton({ title }, () => this.OnSignOut());
    button.OnApplyStyle((state) => {
      const isHovered = state !== ButtonState.Pressed && button._HasState(ButtonState.MouseOver);
      button.SetBackgroundColor(isHovered ? colors.SignOutButtonMouseOverBackground : colors.SignOutButtonBackground);
      return false;
    });
    return button;
  }
}
