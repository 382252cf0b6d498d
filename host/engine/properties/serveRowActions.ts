import type { Bridge } from '../../bridge/Bridge';

/** Addresses come out of model files, so none may run a script or open a local file. */
const SAFE_PROTOCOLS = ['http:', 'https:', 'mailto:'];

interface Device {
  readonly bridge: Bridge;
  openUrl(url: string): void;
  copyText(text: string): void;
  writeLog(line: { level: 'warning'; namespace: string; message: string }): void;
}

/** Copies values and opens links for the scripts. */
export function serveRowActions(device: Device): void {
  device.bridge.onUi('Tessivane.FrontStage.Message.CopyText', ({ text }) => device.copyText(text));
  device.bridge.onUi('Tessivane.Method.OpenURLLink', ({ pyxLink: { Url = '' } }) => {
    const address = Url.startsWith('www') ? `https://${Url}` : Url;
    if (URL.canParse(address) && SAFE_PROTOCOLS.includes(new URL(address).protocol)) device.openUrl(address);
    else device.writeLog({ level: 'warning', namespace: 'Host', message: 'A link is not a web or mail address' });
  });
}
