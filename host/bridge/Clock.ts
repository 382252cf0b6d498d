interface Task {
  due: number;
  run(): void;
}

/** Tells a runaway chain of tasks, each of which starts the next, from a long but ending one. */
const MOST_TASKS_IN_ONE_RUN = 1_000_000;

/**
 * The host's time and its queue of work. Nothing on it runs inside the call that queued it. Tests move the time by
 * hand; after `followRealTime` it passes by itself.
 */
export class Clock {
  #now = 0;
  #tasks: Task[] = [];
  #realStart: number | null = null;
  #channel: MessageChannel | null = null;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #isWoken = false;
  #outsideWork = new Set<Promise<unknown>>();

  /** Milliseconds since the host was made. */
  get now(): number {
    return this.#realStart === null ? this.#now : performance.now() - this.#realStart;
  }

  /** Whether nothing is due: the scripts have answered all that has happened so far. */
  get isAtRest(): boolean {
    return this.#tasks.length === 0 || this.#tasks[0].due > this.now;
  }

  /** Queues work. What falls due together runs in the order in which it was queued. */
  schedule(delay: number, run: () => void): void {
    const due = this.now + Math.max(0, delay);
    let index = this.#tasks.length;
    while (index > 0 && this.#tasks[index - 1].due > due) index--;
    this.#tasks.splice(index, 0, { due, run });
    if (this.#realStart !== null && index === 0) this.#wakeForNext();
  }

  /** Makes `settle` wait for work that takes real time, such as loading a library. The work must not wait for this clock. */
  waitFor<T>(work: Promise<T>): Promise<T> {
    const forget = () => this.#outsideWork.delete(done);
    const done: Promise<unknown> = work.then(forget, forget);
    this.#outsideWork.add(done);
    return work;
  }

  /** Runs what is due, and what that makes due, and answers how many tasks ran. */
  run(): number {
    let count = 0;
    while (this.#runNext()) {
      if (++count > MOST_TASKS_IN_ONE_RUN) throw new Error('The scripts never come to rest');
    }
    return count;
  }

  /** Lets the time pass, and runs each task when its moment comes. */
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
   * Like `advance`, and lets settled promises call their handlers after each task, as the script engine does. Ends
   * when nothing is left to do.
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

  /** From now on the time passes by itself, and each task runs in a turn of its own. */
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
    if (this.isAtRest) return false;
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

  /** A message wakes at once; a timer would wait for four milliseconds in a chain of short tasks. */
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
