import type { Notifications } from '../../src/pyxclientfx/configurableui/messages';

/** The data of a notification as an argument list: it is left out where there is none. */
export type NotificationData<Name extends keyof Notifications> = undefined extends Notifications[Name]
  ? [data?: Notifications[Name]]
  : [data: Notifications[Name]];

/** The host's messages to the scripts about configured items. Each arrives separately, in order. */
export interface UiMessages {
  /** Announces an item that doesn't belong to a stage. */
  announce(uniqueId: string, classId: string, options: object): void;
  /** Announces a control of the stage that is opening, or open. */
  openControl(control: OpenedControl): void;
  notify<Name extends keyof Notifications>(uniqueId: string, notification: Name, ...data: NotificationData<Name>): void;
}

export interface OpenedControl {
  uniqueId: string;
  classId: string;
  id: string;
  type: 'Content' | 'Widget' | 'ExternalPanel' | 'ControlHost';
  options: object;
}
