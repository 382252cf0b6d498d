import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { LOGI } from '../../../pyxclientfx/core/log';

/** The host reports the outcome with a message of its own. */
export function requestSignIn(username: string, password: string): void {
  sendWithoutReply('Yarrow.Message.Weftline.SignIn', { Data: { username, password }, username, password });
}

/** The host takes a sign-in with an empty password as a sign-out. */
export function requestSignOut(username: string): void {
  requestSignIn(username, '');
  LOGI('OnSignOut');
}
