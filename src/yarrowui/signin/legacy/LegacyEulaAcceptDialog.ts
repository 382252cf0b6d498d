import { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import type { Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGI } from '../../../pyxclientfx/core/log';
import type { ButtonConfiguration } from '../../extensions/configure';
import { Alert } from '../../helpers/dialogs';
import { readUserName, type SignOutParams } from '../account';
import { EulaDialogBase } from '../EulaDialogBase';
import type { EulaStatusCode } from '../messages';
import { DismissSpinner, ShowSpinner } from '../spinner';
import { requestSignOut } from './signOnRequests';
import { signOnStrings } from './strings';

const BUTTON = { height: 40, corner: { radius: 5 } };
const SUCCESS = 0;
const UNKNOWN_ERROR = 1;
const FAILURE_NAMES = new Map<EulaStatusCode, string>([
  [UNKNOWN_ERROR, 'UnknownError'],
  [2, 'NetworkError'],
  [3, 'UnexpectedResponseError'],
  [4, 'CredentialsError'],
]);

/**
 * The older terms dialog, which talks to the host by messages. Its owner starts the exchange with `OnCheckEula`.
 * @deprecated Use `EulaAcceptDialog`.
 */
export class LegacyEulaAcceptDialog extends EulaDialogBase {
  private m_stopAwaitingSignOut?: Release;

  constructor(params?: SignOutParams | null) {
    super({ texts: signOnStrings.Texts, createButton }, params);
    this.AddBoundEventListener('WeftlineSpaces.Message.StatusReport', this._OnStatusReport);
    this.AddBoundEventListener('WeftlineSpaces.Message.EulaStatus', this._OnEulaStatus);
    this.AddBoundEventListener('WeftlineSpaces.Message.EulaTokenUpdate', this._OnEulaTokenUpdate);
    this.AddBoundEventListener('WeftlineSpaces.Message.ResetEula', this._OnResetEula);
  }

  // Hooks

  OnStatusReport(_statusAction: string, _statusCode: EulaStatusCode): void {}
  OnEulaStatus(_isAccepted: boolean): void {}

  // Requests

  OnCheckEula(): void {
    ShowSpinner.call(this, signOnStrings.Texts.YARROW_EulaChecking);
    sendWithoutReply('WeftlineSpaces.Message.CheckEula', '{}');
  }

  override OnAcceptEula(): void {
    ShowSpinner.call(this, signOnStrings.Texts.YARROW_EulaAccepting);
    sendWithoutReply('WeftlineSpaces.Message.AcceptEula', '{}');
  }

  /** Does nothing when the host knows no user name. */
  override AbortEula(): void {
    readUserName(this.Lifetime, (name) => {
      this.m_stopAwaitingSignOut?.();
      this.m_stopAwaitingSignOut = this.Lifetime.OnMessage('Yarrow.Message.Weftline.SignOut_Succeeded', () =>
        this.OnSignOutSucceeded(),
      );
      requestSignOut(name);
    });
  }

  private OnSetEulaToken(token: { token: string }): void {
    sendWithoutReply('WeftlineSpaces.Message.SetEulaToken', token);
  }

  // The host's messages

  private OnSignOutSucceeded(): void {
    this.m_stopAwaitingSignOut?.();
    this._OnSignOutSucceeded();
  }

  private _OnEulaStatus(message: Message<'WeftlineSpaces.Message.EulaStatus'>): void {
    LOGI('EulaStatus');
    const { accepted = false, EULA = '' } = message.GetData()?.data ?? {};
    DismissSpinner.call(this);
    if (accepted) this.RemoveAllBoundEventListeners();
    else this._ShowTerms(EULA);
    this.OnEulaStatus(accepted);
  }

  /** Any failure signs the user out. */
  private _OnStatusReport(message: Message<'WeftlineSpaces.Message.StatusReport'>): void {
    LOGI('_OnStatusReport');
    const { statusAction = '', statusCode = UNKNOWN_ERROR } = message.GetData()?.data ?? {};
    DismissSpinner.call(this);
    this.RemoveAllBoundEventListeners();
    this.OnStatusReport(statusAction, statusCode);
    if (statusCode === SUCCESS) return;
    this.AbortEula();
    const name = FAILURE_NAMES.get(statusCode);
    if (name) Alert(name, null, '');
  }

  private _OnEulaTokenUpdate(message: Message<'WeftlineSpaces.Message.EulaTokenUpdate'>): void {
    LOGI('_OnEulaTokenUpdate');
    this.OnSetEulaToken({ token: message.GetData()?.data ?? '' });
  }

  private _OnResetEula(message: Message<'WeftlineSpaces.Message.ResetEula'>): void {
    Alert(message.GetData()?.data ?? '', null, 'Eula on reset responce');
  }
}

function createButton(look: ButtonConfiguration, onPressed: () => void): Button {
  const button = new Button();
  button.Configure({ ...BUTTON, ...look });
  button.GetWidthFromPlatformTarget();
  button.OnPressed(onPressed);
  return button;
}
