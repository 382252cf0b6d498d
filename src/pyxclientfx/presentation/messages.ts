import type { ConnectionEvent } from './ConnectionManager';
import type { SelectionChangeEvent } from './selection/SelectionChangeEvent';

declare module '../core/bridge/messageTypes' {
  interface Requests {
    'Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged': { request: SelectionChangeEvent; reply: unknown };
  }

  interface Events {
    'Message.PyxClientFx.Presentation.ConnectionEvent': ConnectionEvent;
    'Message.PyxClientFx.Presentation.SelectionChanged': SelectionChangeEvent;
  }
}
