import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

export type NotificationsPaneState = 'open' | 'hidden';

export interface NotificationsPaneStateReply {
  state: NotificationsPaneState;
}

declare module '../../pyxclientfx/configurableui/messages' {
  interface ControlRequests {
    /** The reply is a `NotificationsPaneStateReply`. */
    getState: NoData;
    setState: { state: NotificationsPaneState };
  }

  interface Notifications {
    stateChanged: NotificationsPaneState;
    /** The text to show; an empty one hides the pane. */
    notificationAdded: string;
  }
}
