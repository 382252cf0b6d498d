import type { MessageEntry } from '../../../src/pyxclientfx/statusbar/messages';
import type { Bridge } from '../../bridge/Bridge';

export const Priority = { Error: 10, Warning: 11, Information: 12 } as const;

const MAX_KEPT_MESSAGES = 100;

/** The messages that the message centre lists: those of the scripts and the host's own, until the page is closed. */
export class MessageLog {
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

  /** For a brief text with outside names in it, in which a closing tag would turn the line into markup. */
  addPlain(priority: number, briefMsg: string, detailedMsg?: string): void {
    this.add(priority, briefMsg.replaceAll('</', '< /'), detailedMsg);
  }

  /** The scripts show the details as tag markup, and the brief text too if it contains a closing tag. */
  add(priority: number, briefMsg: string, detailedMsg?: string): void {
    this.#entries = [...this.#entries, { priority, briefMsg, detailedMsg }].slice(-MAX_KEPT_MESSAGES);
    this.#bridge.send('ClientNotificationsManager.Messages.SyncMessages', {});
  }
}
