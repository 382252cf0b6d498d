/** How long a piece of long work may run before it awaits `nextTurn`, so that the page can draw. */
export const SLICE_MS = 12;

interface Task {
  due: number;
  run(): void;
}

/** Distinguishes an endless chain of tasks, each starting the next, from a long but finite one. */
const MOST_TASKS_IN_ONE_RUN = 1_000_000;

/**
 * The host's clock and task queue. A task never runs inside the call that queued it. Tests advance the time manually;
 * after `followRealTime` it advances by itself.
 */
export class Clock {
  #now = 0;
  #tasks: Task[] = [];
  #realStart: number | null = null;
  #channel: MessageChannel | null = null;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isWoken = false;
  #outsideWork = new Set<Promise<unknown>>();

  /** Milliseconds since the host was created. */
  get now(): number {
    return this.#realStart === null ? this.#now : performance.now() - this.#realStart;
  }

  /** Whether no task is due, which means that the scripts have handled everything so far. */
  get isIdle(): boolean {
    return this.#tasks.length === 0 || this.#tasks[0].due > this.now;
  }

  /** The number of queued tasks, due or not. */
  get taskCount(): number {
    return this.#tasks.length;
  }

  /** Queues a task. Tasks that are due at the same time run in the order in which they were queued. */
  schedule(delay: number, run: () => void): void {
    const due = this.now + Math.max(0, delay);
    let index = this.#tasks.length;
    while (index > 0 && this.#tasks[index - 1].due > due) index--;
    this.#tasks.splice(index, 0, { due, run });
    if (this.#realStart !== null && index === 0) this.#wakeForNext();
  }

  /** Resolves after the tasks that are due now. Long work awaits this between its slices. */
  nextTurn(): Promise<void> {
    return new Promise((resolve) => this.schedule(0, resolve));
  }

  /** Removes the queued tasks that would call this function. */
  cancel(run: () => void): void {
    this.#tasks = this.#tasks.filter((task) => task.run !== run);
  }

  /** Makes `settle` wait for work that takes real time, such as loading a library. The work must not wait for this clock. */
  waitFor<T>(work: Promise<T>): Promise<T> {
    const forget = () => this.#outsideWork.delete(done);
    const done: Promise<unknown> = work.then(forget, forget);
    this.#outsideWork.add(done);
    return work;
  }

  /** Runs all due tasks, including those that they queue, and returns how many ran. */
  run(): number {
    let count = 0;
    while (this.#runNext()) {
      if (++count > MOST_TASKS_IN_ONE_RUN) throw new Error('The scripts keep queuing tasks without end');
    }
    return count;
  }

  /** Advances the time, running each task when it is due. */
  advance(milliseconds: number): void {
    const end = this.#now + milliseconds;
    this.run();
    while (this.#tasks.length > 0 && this.#tasks[0].due <= end) {
      this.#now = this.#tasks[0].due;
      this.run();
    }
    this.#now = end;
  }

  /**
   * Like `advance`, but also runs promise handlers after each task, as the script engine does. Resolves when nothing is
   * left to do.
   */
  async settle(milliseconds = 0): Promise<void> {
    const end = this.#now + milliseconds;
    await this.#pendingWork();
    while (this.#tasks.length > 0 && this.#tasks[0].due <= end) {
      this.#now = Math.max(this.#now, this.#tasks[0].due);
      this.#runNext();
      await this.#pendingWork();
    }
    this.#now = end;
  }

  /** From now on the clock follows real time, and each task runs in its own turn of the event loop. */
  followRealTime(): void {
    this.#realStart = performance.now() - this.#now;
    this.#channel = new MessageChannel();
    this.#channel.port1.onmessage = () => this.#turn();
    this.#wakeForNext();
  }

  async #pendingWork(): Promise<void> {
    await promiseHandlers();
    while (this.#outsideWork.size > 0) {
      await Promise.all(this.#outsideWork);
      await promiseHandlers();
    }
  }

  #runNext(): boolean {
    if (this.isIdle) return false;
    this.#tasks.shift()!.run();
    return true;
  }

  #turn(): void {
    this.#isWoken = false;
    try {
      this.#runNext();
    } finally {
      this.#wakeForNext();
    }
  }

  /** Uses a message, which fires at once; browsers delay each timer in a chain by four milliseconds. */
  #wakeForNext(): void {
    if (this.#isWoken || this.#tasks.length === 0) return;
    clearTimeout(this.#timer);
    const delay = this.#tasks[0].due - this.now;
    if (delay > 0) {
      this.#timer = setTimeout(() => this.#turn(), delay);
      return;
    }
    this.#isWoken = true;
    this.#channel!.port2.postMessage(null);
  }
}

/** Resolves once every promise handler that can run has run. */
function promiseHandlers(): Promise<void> {
  return new Promise((resolve) => {
    if (typeof setImmediate === 'function') setImmediate(resolve);
    else setTimeout(resolve);
  });
}
