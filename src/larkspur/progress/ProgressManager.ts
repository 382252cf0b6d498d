import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { host } from '../../pyxclientfx/core/hostFunctions';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { callAll, removeFirst } from '../../pyxclientfx/core/registrations';
import {
  QM_ProgressAction_Favorite,
  QM_ProgressAction_Retrieve,
  QM_ProgressAction_Sync,
  QM_ProgressValue_Finalize,
  QM_SIGNAL_ProgressHandler_Progress,
} from '../vocabulary/progress';

/** The kind of transfer, and how much of it is done, from 0 to 1. */
export type ProgressPair = [action: string, progress: number];

type Listener<Args extends unknown[]> = (...args: Args) => unknown;
type ListenerTable<Args extends unknown[]> = Map<string | number, Listener<Args>[]>;
type ProgressMessage = Message<typeof QM_SIGNAL_ProgressHandler_Progress>;

/** When an item has several transfers, its callbacks follow the first of these. */
const ACTIONS_BY_PRIORITY = [QM_ProgressAction_Favorite, QM_ProgressAction_Retrieve, QM_ProgressAction_Sync];
const TASK_COUNT_KEY = 0;

/** The one progress manager. It exists once the app's start-up has called `createProgressManager`. */
export let g_progressManager: ProgressManager;

export function createProgressManager(): ProgressManager {
  g_progressManager = new ProgressManager();
  publish(host.__global__, { g_progressManager });
  return g_progressManager;
}

/** Relays the host's progress signals to callbacks by item, and counts running background tasks. */
export class ProgressManager {
  /** The last progress by item and action. */
  private _progressMap = new Map<string, Map<string, { progress: number }>>();
  private _onProgressListeners: ListenerTable<[ProgressPair]> = new Map();
  private _onFinishedListeners: ListenerTable<[]> = new Map();
  private _onTaskCountChangedListeners: ListenerTable<[number]> = new Map();
  private _tasksCount = 0;
  private progressCallback = (message: ProgressMessage): void => this.HandleProgress(message);

  constructor() {
    PyxClientFx.Messages.AddHandlerFunction(QM_SIGNAL_ProgressHandler_Progress, this.progressCallback);
  }

  /** Returns the progress value of a pair or of a bare value. The callback is called for a pair only. */
  public static ParseCallbackData(data: ProgressPair | number, callback?: Listener<[ProgressPair]> | null): number {
    if (!Array.isArray(data)) return data;
    callback?.(data);
    return data[1];
  }

  private HandleProgress(message: ProgressMessage): void {
    const signal = message.GetData()?.Data;
    if (!signal) return;
    const { Id: itemId, Action: action } = signal;
    const progress = signal.Progress ?? 0;
    if (progress === QM_ProgressValue_Finalize) {
      if (action === this.GetPrioritizedAction(itemId)) this.BroadcastMessage(this._onFinishedListeners, itemId);
      this.DeleteItemProgress(itemId, action);
      return;
    }
    this.UpdateItemProgress(itemId, action, progress);
    if (action === this.GetPrioritizedAction(itemId)) this._BroadcastProgress(itemId);
  }

  public GetPrioritizedAction(itemId: string): string | null {
    const actions = this._progressMap.get(itemId);
    return ACTIONS_BY_PRIORITY.find((action) => actions?.has(action)) ?? null;
  }

  /** The progress of the item's prioritized action, or null when the item has none. */
  public GetItemProgress(itemId: string): number | null {
    const action = this.GetPrioritizedAction(itemId);
    return action === null ? null : (this._progressMap.get(itemId)?.get(action)?.progress ?? null);
  }

  public UpdateItemProgress(itemId: string, action: string, progress: number): void {
    const entry = this._progressMap.get(itemId)?.get(action);
    if (entry) entry.progress = progress;
    else this.AddItemProgress(itemId, action, progress);
  }

  public AddItemProgress(itemId: string, action: string, progress: number): void {
    const actions = this._progressMap.get(itemId) ?? new Map();
    this._progressMap.set(itemId, actions.set(action, { progress }));
  }

  public DeleteItemProgress(itemId: string, action: string): void {
    const actions = this._progressMap.get(itemId);
    actions?.delete(action);
    if (actions?.size === 0) this._progressMap.delete(itemId);
  }

  /** Subscribes until `UnregisterCallbacks`. A running transfer is reported at once, to all of the item's callbacks. */
  RegisterCallbacks(
    itemId: string,
    onProgress?: Listener<[ProgressPair]> | null,
    onFinished?: Listener<[]> | null,
  ): void {
    this.RegisterMessageListener(this._onProgressListeners, itemId, onProgress);
    this.RegisterMessageListener(this._onFinishedListeners, itemId, onFinished);
    this._BroadcastProgress(itemId);
  }

  UnregisterCallbacks(
    itemId: string,
    onProgress?: Listener<[ProgressPair]> | null,
    onFinished?: Listener<[]> | null,
  ): void {
    this.UnregisterMessageListener(this._onProgressListeners, itemId, onProgress);
    this.UnregisterMessageListener(this._onFinishedListeners, itemId, onFinished);
  }

  /** Counts a running task and returns the function that ends it. Only its first call counts. */
  StartTask(): () => void {
    let isRunning = true;
    this._ChangeTasksCount(1);
    return () => {
      if (!isRunning) return;
      isRunning = false;
      this._ChangeTasksCount(-1);
    };
  }

  /** The callback is also called at once, with the current count. */
  AddTasksCountListener(callback: Listener<[count: number]>): void {
    this.RegisterMessageListener(this._onTaskCountChangedListeners, TASK_COUNT_KEY, callback);
    callback(this._tasksCount);
  }

  RemoveTasksCountListener(callback: Listener<[count: number]>): void {
    this.UnregisterMessageListener(this._onTaskCountChangedListeners, TASK_COUNT_KEY, callback);
  }

  RegisterMessageListener<Args extends unknown[]>(
    table: ListenerTable<Args>,
    key: string | number,
    callback?: Listener<Args> | null,
  ): void {
    if (!callback) return;
    const listeners = table.get(key);
    if (listeners) listeners.push(callback);
    else table.set(key, [callback]);
  }

  UnregisterMessageListener<Args extends unknown[]>(
    table: ListenerTable<Args>,
    key: string | number,
    callback?: Listener<Args> | null,
  ): void {
    if (callback) removeFirst(table.get(key), callback);
  }

  BroadcastMessage<Args extends unknown[]>(table: ListenerTable<Args>, key: string | number, ...data: Args): void {
    callAll(table.get(key) ?? [], (listener) => listener(...data));
  }

  private _BroadcastProgress(itemId: string): void {
    const action = this.GetPrioritizedAction(itemId);
    const progress = this.GetItemProgress(itemId);
    if (action !== null && progress !== null)
      this.BroadcastMessage(this._onProgressListeners, itemId, [action, progress]);
  }

  private _ChangeTasksCount(change: number): void {
    this._tasksCount += change;
    this.BroadcastMessage(this._onTaskCountChangedListeners, TASK_COUNT_KEY, this._tasksCount);
  }
}
