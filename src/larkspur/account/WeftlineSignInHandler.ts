import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import { VANTREL_WEFTLINE_SIGNED_IN } from '../vocabulary/account';
import {
  QM_MSG_WeftlineSignInHandler_AcceptEula,
  QM_MSG_WeftlineSignInHandler_CheckIfTokenExpired,
  QM_MSG_WeftlineSignInHandler_GetFederatedSignInUrl,
  QM_MSG_WeftlineSignInHandler_ResetEula,
  QM_MSG_WeftlineSignInHandler_SignInWithCredentials,
  QM_MSG_WeftlineSignInHandler_SignInWithToken,
  QM_MSG_WeftlineSignInHandler_SignOut,
  QM_MSG_WeftlineSignInHandler_TokenExpired,
  QM_MSG_WeftlineSignInHandler_TokenRenewFailed,
} from '../vocabulary/messageNames';
import type { SignInReply } from './records';

/** Signs users in to the cloud and out again, and relays the host's warnings about the sign-in token. */
export class WeftlineSignInHandler extends BaseHandler {
  /** Passes the host's signed-in flag to the callback, or "" when the host never set it. */
  static IsSignedIn(callback: (isSignedIn: boolean | '') => void): void {
    PyxClientFx.AbstractUiState.GetValue<boolean | ''>(VANTREL_WEFTLINE_SIGNED_IN, '').Then(callback);
  }

  /** Fails with `AnotherUser` set when somebody else signed in last, unless `ignoreLastUser` is true. */
  SignInWithToken(
    token: string,
    ignoreLastUser: boolean | undefined,
    ...callbacks: Callbacks<SignInReply>
  ): Promise<SignInReply> {
    const request = { Token: token, IgnoreLastUser: ignoreLastUser || false };
    return this._Request(QM_MSG_WeftlineSignInHandler_SignInWithToken, request, callbacks);
  }

  SignInWithCredentials(
    username: string,
    password: string,
    ...callbacks: Callbacks<SignInReply>
  ): Promise<SignInReply> {
    return this._Request(
      QM_MSG_WeftlineSignInHandler_SignInWithCredentials,
      { Username: username, Password: password },
      callbacks,
    );
  }

  SignOut(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_WeftlineSignInHandler_SignOut, {}, callbacks);
  }

  /** Returns the address of the sign-in page. The domain is empty when there is no single sign-on. */
  GetFederatedSignInUrl(windowsDomainName: string, ...callbacks: Callbacks<string>): Promise<string> {
    return this._Request(
      QM_MSG_WeftlineSignInHandler_GetFederatedSignInUrl,
      { WindowsDomainName: windowsDomainName },
      callbacks,
    );
  }

  ResetEula(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_WeftlineSignInHandler_ResetEula, {}, callbacks);
  }

  AcceptEula(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_WeftlineSignInHandler_AcceptEula, {}, callbacks);
  }

  /** Subscribes for the rest of the run, then asks the host whether the token has expired already. */
  SetTokenExpiredHandler(callback: () => void): void {
    PyxClientFx.Messages.AddHandlerFunction(QM_MSG_WeftlineSignInHandler_TokenExpired, () => callback());
    this.m_messenger.SendMessage(QM_MSG_WeftlineSignInHandler_CheckIfTokenExpired, {});
  }

  /** Subscribes for the rest of the run. `Hours` is the number of whole hours until the token expires. */
  SetTokenRenewFailedHandler(
    callback: (message: Message<typeof QM_MSG_WeftlineSignInHandler_TokenRenewFailed>) => void,
  ): void {
    PyxClientFx.Messages.AddHandlerFunction(QM_MSG_WeftlineSignInHandler_TokenRenewFailed, callback);
  }
}
