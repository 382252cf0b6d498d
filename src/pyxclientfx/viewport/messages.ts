import type { NoData } from '../core/bridge/messageTypes';

/** Names the viewport that a message is about. Every viewport receives the messages of all viewports. */
export interface ViewportReport {
  viewportHandle: number;
}

interface ViewportPointerReport {
  viewHandle: number;
  xPosition: number;
  yPosition: number;
}

interface ViewportButtonReport extends ViewportPointerReport {
  pointerId: number;
}

/** Mouse reports are in layout units, touch reports in physical pixels. */
export interface ViewportPointerEvents {
  'PyxClientFx.Messages.Hub.OnViewportDown': ViewportButtonReport;
  'PyxClientFx.Messages.Hub.OnViewportUp': ViewportButtonReport;
  'PyxClientFx.Messages.Hub.OnViewportMove': ViewportPointerReport;
  'PyxClientFx.Messages.Hub.OnTouchDown': ViewportPointerReport;
  'PyxClientFx.Messages.Hub.OnTouchHold': { viewHandle: number };
  'PyxClientFx.Messages.Hub.OnTouchMove': ViewportPointerReport;
  'PyxClientFx.Messages.Hub.OnTouchEnd': ViewportPointerReport;
}

export interface ViewportStateEvents {
  'PyxClientFx.Message.ViewOpened': ViewportReport;
  'PyxClientFx.Message.ViewClosed': ViewportReport;
  'PyxClientFx.Message.ViewportOpenError': ViewportReport & { PyxDbStatus: unknown };
}

declare module '../core/bridge/messageTypes' {
  interface Events extends ViewportStateEvents, ViewportPointerEvents {
    'PyxClientFx.Message.SelectedViewportChanged': { current: number };
  }

  interface Requests {
    /** The press that is under way became a long press: its release must not reach the active tool. */
    'PyxClientFx.Messages.BlockViewportPointerUp': { request: NoData | null; reply: unknown };
  }
}

declare module '../configurableui/messages' {
  interface ControlRequests {
    viewportCreated: { handle: number };
  }
}
