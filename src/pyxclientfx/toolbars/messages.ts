/** Tells a viewport that the press it saw is over, because a menu has taken the pointer. */
export interface ViewportPointerUp {
  isTouch: boolean;
  x: number;
  y: number;
  pointerId: number;
  viewHandle: number;
}

declare module '../core/bridge/messageTypes' {
  interface Requests {
    'PyxClientFx.Message.ViewportPointerUp': { request: ViewportPointerUp; reply: unknown };
  }
}

declare module '../core/UiObject' {
  interface ListenerCodes {
    /** A toolbar item's flags have changed. The task manager passes the item; listeners ignore it. */
    Refresh: [item?: object];
  }
}
