import { sprintf } from 'sprintf-js';
import { type AnswerHandler, Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { connectionStrings } from '../strings';

const CONNECT = 'CONNECT';

/** Warns that a server's certificate is not valid. The answer is true if the user wants to connect without the check. */
export function confirmUntrustedServer(serverUrl: string, onAnswer: AnswerHandler): void {
  const texts = connectionStrings.Texts;
  const options = {
    title: texts.LABEL_UntrustedServer,
    message: sprintf(texts.FORMAT_UntrustedServer, serverUrl),
    // The last button gets the focus, so a second press of the return key declines.
    buttons: [
      { key: CONNECT, text: texts.LABEL_ConnectAnyway },
      { key: 'CANCEL', text: texts.Text_Cancel, isCancel: true },
    ],
  };
  Dialog.CustomDialog(JSON.stringify(options), (key) => onAnswer(key === CONNECT));
}
