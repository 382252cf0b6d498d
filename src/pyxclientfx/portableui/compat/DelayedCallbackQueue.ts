import { LOGE } from '../../core/log';
import { activeContext } from '../objectModel';

interface Item {
  callback: () => void;
  /** In milliseconds. */
  delay: number;
  /** The wall-clock time from which the delay counts. */
  time: number;
  id: number;
}

/**
 * Delayed callbacks with ids and cancellation, over the host's only timer. That timer runs one dispatch for each
 * request, and doesn't say which request it answers.
 */
export class DelayedCallbackQueue {
  static readonly Queue: DelayedCallbackQueue = new DelayedCallbackQueue();

  /** By id, in posting order; null once the queue is disposed. */
  private m_items: Map<number, Item> | null = new Map();
  private m_nextId = 0;
  /** The unanswered requests, in the order in which the host will answer them. */
  private m_requests: { id: number; due: number }[] = [];

  static Terminate(): void {
    DelayedCallbackQueue.Queue.Dispose();
  }

  /** Returns the id for `Cancel`. A disposed queue drops the callback. */
  Post({ callback, delay }: Pick<Item, 'callback' | 'delay'>): number {
    const item = { callback, delay, time: Date.now(), id: this.m_nextId++ };
    if (this.m_items) {
      this.m_items.set(item.id, item);
      this._RequestDispatch(item, delay);
    }
    return item.id;
  }

  Cancel(id: number): void {
    this.m_items?.delete(id);
  }

  /** Runs the items that are due, in posting order. Callbacks may post and cancel. */
  HandleDispatchQueueCallback(): void {
    const answered = this.m_requests.shift();
    const now = Date.now();
    for (const item of this.m_items?.values() ?? []) {
      if (dueTime(item) <= now) this._Run(item);
    }
    const leftBehind = answered && this.m_items?.get(answered.id);
    if (!leftBehind) return;
    // The timer was early, or the clock was set back. The item waits for its delay once more at most.
    leftBehind.time = Math.min(leftBehind.time, now);
    this._RequestDispatch(leftBehind, dueTime(leftBehind) - now);
  }

  /** Drops all items without running them. */
  Dispose(): void {
    // Clearing also ends a dispatch that is under way.
    this.m_items?.clear();
    this.m_items = null;
    this.m_requests = [];
  }

  private _RequestDispatch(item: Item, delay: number): void {
    const due = dueTime(item);
    let position = this.m_requests.length;
    while (position > 0 && this.m_requests[position - 1].due > due) position--;
    this.m_requests.splice(position, 0, { id: item.id, due });
    activeContext().RequestDispatchQueueCallback(delay);
  }

  private _Run({ id, callback }: Item): void {
    this.Cancel(id);
    try {
      callback();
    } catch (error) {
      LOGE(`A delayed callback failed: ${error instanceof Error ? error.stack : error}`);
    }
  }
}

/** The clock counts whole milliseconds, so it may not show that a fraction has passed. */
function dueTime({ time, delay }: Item): number {
  return time + Math.floor(delay);
}
