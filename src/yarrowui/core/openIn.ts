import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { ViewGroupBrowser } from '../../pyxclientfx/viewport/content/ViewGroupBrowser';
import { libraryState } from './libraryState';

export function SetReadyForOpenIn(value?: unknown): void {
  libraryState.readyForOpenIn = Boolean(value);
}

/** Loads a frontstage afresh whenever the message arrives while the app is ready for files opened from other apps. */
export function ListenForOpenIn(messageName: string, frontstageId = 'open'): void {
  PyxClientFx.Messages.AddHandlerFunction(untypedMessageType(messageName), () => {
    if (!libraryState.readyForOpenIn) return;
    const frontstage = getManager().Frontstage(frontstageId);
    if (frontstage?.IsOpen()) frontstage.Close();
    ViewGroupBrowser.StartAgain(frontstageId);
    frontstage?.Open(null, true);
  });
}
