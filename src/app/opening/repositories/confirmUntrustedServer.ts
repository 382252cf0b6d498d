import { sprintf } from 'sprintf-js';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { connectionStrings } from '../strings';

const CONNECT = 'CONNECT';

/** Warns that a server's certificate is not valid. Calls back only if the user chooses to connect without the check. */
export function confirmUntrustedServer(serverUrl: string, onAgreed: () => void): void {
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
  Dialog.CustomDialog(JSON.stringify(options), (key) => key === CONNECT && onAgreed());
}
