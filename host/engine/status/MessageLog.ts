import type { MessageEntry } from '../../../src/pyxclientfx/statusbar/messages';
import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../Signal';

export const Priority = { Error: 10, Warning: 11, Information: 12 } as const;

const MAX_KEPT_MESSAGES = 100;

/** The messages that the message centre lists: those of the scripts and the host's own, until the page is closed. */
export class MessageLog {
  /** The user should read a text at once. */
  readonly told = new Signal<[text: string]>();
  readonly #bridge: Bridge;
  #entries: MessageEntry[] = [];

  constructor(bridge: Bridge) {
    this.#bridge = bridge;
    bridge.onWork('ClientNotificationsManager.Messages.OutputMessage', ({ priority, briefMsg, detailedMsg }) =>
      this.add(priority, briefMsg, detailedMsg),
    );
    bridge.onWork('ClientNotificationsManager.Messages.QueryMessageDetails', ({ maxMessages }) =>
      this.#entries.slice(Math.max(0, this.#entries.length - maxMessages)),
    );
  }

  /** Adds some information, and shows it for a few seconds too. */
  tell(text: string): void {
    this.addPlain(Priority.Information, text);
    this.told.emit(text);
  }

  /** For texts with outside names in them. A closing tag would turn the brief one into markup. */
  addPlain(priority: number, briefMsg: string, detailedMsg?: string): void {
    this.add(priority, briefMsg.replaceAll('</', '< /'), detailedMsg?.replaceAll('<', '<</>'));
  }

  /** The scripts show the details as tag markup, and the brief text too if it contains a closing tag. */
  add(priority: number, briefMsg: string, detailedMsg?: string): void {
    this.#entries = [...this.#entries, { priority, briefMsg, detailedMsg }].slice(-MAX_KEPT_MESSAGES);
    this.#bridge.send('ClientNotificationsManager.Messages.SyncMessages', {});
  }
}
