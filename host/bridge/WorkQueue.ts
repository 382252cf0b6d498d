/** Runs asynchronous work one piece at a time, in the order of the calls. A failure doesn't stop the later pieces. */
export class WorkQueue {
  #last: Promise<unknown> = Promise.resolve();

  /** The work must not wait for a later piece of the same queue. */
  run<T>(work: () => T | Promise<T>): Promise<T> {
    const result = this.#last.then(work);
    this.#last = result.catch(() => {});
    return result;
  }
}
