import { Message } from '../../core/bridge/Message';
import type { MessageManager } from '../../core/bridge/MessageManager';
import type { EventType } from '../../core/bridge/messageTypes';
import type { Promise } from '../../core/Promise';
import { callAll, removeFirst } from '../../core/registrations';
import { type ConnectionEvent, ConnectionEventType, type ConnectionManager } from '../ConnectionManager';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { NavNodeKeySet } from '../keys/NavNodeKeySet';
import { type SelectionChangeEvent, SelectionChangeType } from './SelectionChangeEvent';

export interface SelectionListener {
  _OnSelectionChanged(event: SelectionChangeEvent, manager: SelectionManager): void;
}

/**
 * The one selection that all views share with each other and with the host. Trees select on its main level, tables on
 * the sub-selection. A change that scripts make is handed to the host and applied here at once, whatever the host
 * replies; a change that the host announces is only applied.
 */
export class SelectionManager {
  private m_messageManager: MessageManager;
  m_listeners: SelectionListener[];
  private m_selection: NavNodeKeySet;
  private m_subSelection: NavNodeKeySet;

  constructor(messageManager: MessageManager, connectionManager: ConnectionManager) {
    this.m_messageManager = messageManager;
    this.m_listeners = [];
    this.m_selection = new NavNodeKeySet();
    this.m_subSelection = new NavNodeKeySet();
    messageManager.AddHandler(this);
    connectionManager.AddListener(this);
  }

  /** The main selection. Both sets stay the same objects for the whole run, so callers may keep them. */
  get Selection(): NavNodeKeySet {
    return this.m_selection;
  }

  get SubSelection(): NavNodeKeySet {
    return this.m_subSelection;
  }

  /** A listener that is registered twice is called twice. */
  AddListener(listener: SelectionListener): void {
    this.m_listeners.push(listener);
  }

  /** Removes one registration. */
  RemoveListener(listener: SelectionListener): void {
    removeFirst(this.m_listeners, listener);
  }

  /** Notifies all listeners in registration order. */
  private CallListeners(event: SelectionChangeEvent): void {
    callAll(this.m_listeners, (listener) => listener._OnSelectionChanged(event, this));
  }

  // Changes by scripts

  /** Resolves once the host has accepted the change. The listeners are notified at once. */
  AddToSelection(
    source: string,
    isSubSelection: boolean,
    keys: NavNodeKey[],
    extendedData?: object | null,
  ): Promise<unknown> {
    return this._Change(SelectionChangeType.Add, source, isSubSelection, keys, extendedData);
  }

  /** Resolves once the host has accepted the change. The listeners are notified at once. */
  RemoveFromSelection(
    source: string,
    isSubSelection: boolean,
    keys: NavNodeKey[],
    extendedData?: object | null,
  ): Promise<unknown> {
    return this._Change(SelectionChangeType.Remove, source, isSubSelection, keys, extendedData);
  }

  /** Resolves once the host has accepted the change. The listeners are notified at once. */
  ReplaceSelection(
    source: string,
    isSubSelection: boolean,
    keys: NavNodeKey[],
    extendedData?: object | null,
  ): Promise<unknown> {
    return this._Change(SelectionChangeType.Replace, source, isSubSelection, keys, extendedData);
  }

  /** Resolves once the host has accepted the change. The listeners are notified at once. */
  ClearSelection(source: string, isSubSelection: boolean, extendedData?: object | null): Promise<unknown> {
    return this._Change(SelectionChangeType.Clear, source, isSubSelection, [], extendedData);
  }

  private _Change(
    ChangeType: SelectionChangeType,
    Source: string,
    IsSubSelection: boolean,
    Keys: NavNodeKey[],
    ExtendedData?: object | null,
  ): Promise<unknown> {
    const event = { ConnectionId: '', Source, IsSubSelection, ChangeType, Keys, ExtendedData };
    const taken = this.m_messageManager.Send(
      new Message('Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged', event),
    );
    this.HandleEvent(event);
    return taken;
  }

  // Changes by the host

  _GetMessageTypes(): EventType[] {
    return ['Message.PyxClientFx.Presentation.SelectionChanged'];
  }

  _HandleMessage(message: Message<'Message.PyxClientFx.Presentation.SelectionChanged'>): void {
    this.HandleEvent(message.GetData());
  }

  /** Applies a change and notifies the listeners, but not the host. */
  public HandleEvent(event: SelectionChangeEvent): void {
    applyChange(event.IsSubSelection ? this.SubSelection : this.Selection, event);
    this.CallListeners(event);
  }

  /** Closing the model clears the main selection. Tables clear the sub-selection themselves when they reload. */
  _OnConnectionEvent(event: ConnectionEvent): void {
    if (event.EventType !== ConnectionEventType.Close) return;
    this.HandleEvent({
      ConnectionId: '',
      Source: 'Unknown',
      IsSubSelection: false,
      ChangeType: SelectionChangeType.Clear,
      Keys: [],
      ExtendedData: null,
    });
  }
}

function applyChange(selection: NavNodeKeySet, { ChangeType, Keys }: SelectionChangeEvent): void {
  switch (ChangeType) {
    case SelectionChangeType.Add:
      for (const key of Keys) selection.Add(key);
      break;
    case SelectionChangeType.Remove:
      for (const key of Keys) selection.Remove(key);
      break;
    case SelectionChangeType.Replace:
      selection.InitFromArray(Keys);
      break;
    case SelectionChangeType.Clear:
      selection.Clear();
  }
}
