/*
 * Turns starting and ending a toolbar command into a call to the host followed by an update of the
 * item's buttons. _Start and _End each wrap an overridable step, _OnItemStart or _OnItemEnd, and
 * pass its success flag on once the buttons have been told. The item id alone decides what is
 * started.
 */
import { untypedMessageType } from '../../core/bridge/messageTypes';
import { sendWithoutReply } from '../../core/bridge/send';
import { startTool } from '../../core/facade/startTool';
import { LOGW } from '../../core/log';
import { Promise } from '../../core/Promise';
import { ToolbarFunctionalItem } from './ToolbarFunctionalItem';

/** Starts the host's tool that its id names as "namespace:tool", or sends the message whose type is its id. */
export class ToolbarCommandItem extends ToolbarFunctionalItem {
  private m_isMessageId = false;

  constructor(itemId?: string | null, isMessageId?: boolean | null) {
    super();
    // Without an id the item can still be started: nothing is sent, and the start reports success.
    if (itemId == null) return;
    this.SetItemId(itemId);
    this.m_isMessageId = isMessageId ?? false;
  }

  override _Start(): Promise<boolean> {
    return this._OnItemStart().Then((success) => {
      this.BroadcastMessage('Refresh');
      return success;
    });
  }

  /** Succeeds without waiting for the host's reply. */
  protected _OnItemStart(): Promise<boolean> {
    const itemId = this.GetItemId();
    if (itemId && this.m_isMessageId) sendWithoutReply(untypedMessageType(itemId), {});
    else if (itemId) startToolOfItem(itemId);
    return Promise.Resolve(true);
  }

  override _End(): Promise<boolean> {
    return this._OnItemEnd().Then((success) => {
      // A successful end makes the item inactive, while a failed one leaves it marked active.
      // SetActive broadcasts "Refresh" itself, so no separate broadcast is needed as in _Start.
      this.SetActive(!success);
      return success;
    });
  }

  protected _OnItemEnd(): Promise<boolean> {
    return Promise.Resolve(true);
  }
}

function startToolOfItem(itemId: string): void {
  const parts = itemId.split(':');
  // Exactly one colon is required: 'a:b' starts tool 'b' of namespace 'a', whereas 'a' or 'a:b:c'
  // only logs the warning, and the item's start still succeeds.
  if (parts.length === 2) startTool(parts[0], parts[1]);
  else LOGW(`Toolbar command '${itemId}' starts no tool: its id is not of the form 'namespace:tool'`);
}
