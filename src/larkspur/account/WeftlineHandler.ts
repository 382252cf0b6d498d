import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import { QM_MSG_WeftlineHandler_Setup, QM_MSG_WeftlineHandler_SignIn } from '../vocabulary/messageNames';
import { WeftlineSignInHandler } from './WeftlineSignInHandler';

/** The older account handler. Current screens use `WeftlineSignInHandler`. */
export class WeftlineHandler extends BaseHandler {
  /** Passes the host's signed-in flag to the callback, or "" when the host never set it. */
  public static IsSignedIn(callback: (isSignedIn: boolean | '') => void): void {
    WeftlineSignInHandler.IsSignedIn(callback);
  }

  Login(username: string, password: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_WeftlineHandler_SignIn, { username, password }, callbacks);
  }

  Setup(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_WeftlineHandler_Setup, {}, callbacks);
  }
}
