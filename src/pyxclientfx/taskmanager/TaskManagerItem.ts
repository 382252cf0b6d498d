import type { Promise } from '../core/Promise';
import { ToolbarFunctionalItem } from '../toolbars/items/ToolbarFunctionalItem';
import { cloneItemData, requestForItem } from './itemData';
import type { ItemRequestId, ItemStartOptions, TaskManagerItemData } from './messages';
import type { TaskManager } from './TaskManager';

type ItemState = Pick<TaskManagerItemData, 'isActive' | 'isEnabled' | 'isVisible'>;

/** A command or a page. It asks the host to start or end it; the host then reports its new state. */
export class TaskManagerItem extends ToolbarFunctionalItem {
  // Copied from the item data
  id: string;
  type?: string;
  commandName?: string;
  pageSourceFile?: string;
  options?: Record<string, unknown>;

  /** The ids from the task down to this item, set by the first group that lists it. */
  path: string[] = [];

  constructor(
    private readonly m_taskManager: TaskManager,
    itemData: TaskManagerItemData,
  ) {
    super();
    if (m_taskManager && itemData) this._CloneProperties(itemData);
  }

  /** The id under which the host and the toolbars know the item. Notifications name it by `id` instead. */
  GetLookupId(): string {
    return this.commandName || this.id;
  }

  /** Passes a configured option to the callback, at once; undefined if there is no such option. */
  GetOption(name: string, callback: (value: unknown) => void): void {
    callback(this.options?.[name]);
  }

  /** Takes the item's flags from a table of states by id, if that has an entry for it. */
  Refresh(refreshParam?: { items?: Record<string, ItemState> } | null): void {
    const states = refreshParam?.items;
    if (!states || !Object.hasOwn(states, this.id)) return;
    const { isActive = false, isEnabled = false, isVisible = false } = states[this.id];
    this.SetActiveInternal(isActive);
    this.SetEnabledInternal(isEnabled);
    this.SetVisibleInternal(isVisible);
    this.BroadcastMessage('Refresh');
  }

  /** Asks the host to report the item's current state. */
  Update(): void {
    this._Request('update').Catch(() => {});
  }

  public _CloneProperties(other: TaskManagerItemData): void {
    cloneItemData(this, other);
  }

  override _GetItemId(): string {
    return this.GetLookupId();
  }

  public _Request(
    requestId: ItemRequestId,
    options?: ItemStartOptions | null,
    abortUpdate?: boolean,
  ): Promise<unknown> {
    const request = { ...options, itemId: this.GetLookupId(), itemRequestId: requestId };
    return requestForItem(this.m_taskManager, request, abortUpdate);
  }

  override _Start(byTouch: boolean): Promise<unknown> {
    return this._Request('start', { path: this.path, startedByTouch: byTouch }, true);
  }

  override _End(): Promise<unknown> {
    return this._Request('end', null, true);
  }
}
