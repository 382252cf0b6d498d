import { describeRejection } from './describeFailure';
import { host } from './hostFunctions';
import { LOGW } from './log';

const EnginePromise = globalThis.Promise;
type EnginePromise<T> = globalThis.Promise<T>;

/** A value, or a framework or built-in promise whose result is adopted. */
export type Outcome<T> = T | Promise<T> | PromiseLike<T>;

// biome-ignore lint/suspicious/noExplicitAny: whatever a host or a callback fails with
type Reason = any;

type Executor<T> = (resolve: (value: Outcome<T>) => void, reject: (reason?: unknown) => void) => void;

/**
 * The promise that all asynchronous methods of the framework return. It wraps the script engine's built-in promise. An
 * unhandled rejection is only logged.
 */
export class Promise<T = void> {
  public static readonly Void = undefined;

  readonly m_impl: EnginePromise<T>;
  private m_hasHandler: boolean;

  /** Runs an executor immediately, or wraps a built-in promise. */
  constructor(executorOrPromise: Executor<T> | EnginePromise<T>) {
    this.m_impl =
      typeof executorOrPromise === 'function'
        ? new EnginePromise(executorOrPromise as ConstructorParameters<typeof EnginePromise<T>>[0])
        : executorOrPromise;
    this.m_hasHandler = false;
    this.m_impl.then(undefined, (reason) => this._LogIfUnhandled(reason));
  }

  /** Attaches handlers. The returned promise settles with the result of the handler that ran. */
  Then<R = T, F = never>(
    onFulfilled?: ((value: T) => Outcome<R>) | null,
    onRejected?: ((reason: Reason) => Outcome<F>) | null,
  ): Promise<R | F> {
    this.m_hasHandler = true;
    return new Promise(this.m_impl.then(onFulfilled as (value: T) => R, onRejected as (reason: Reason) => F));
  }

  /** Attaches a rejection handler. The returned promise is fulfilled with the handler's result. */
  Catch<F = never>(onRejected?: ((reason: Reason) => Outcome<F>) | null): Promise<T | F> {
    return this.Then<T, F>(null, onRejected);
  }

  /** Makes this a thenable, so that it works with `await` and wherever a built-in promise is accepted. */
  // biome-ignore lint/suspicious/noThenProperty: being adopted by the engine is its purpose
  then(onFulfilled?: ((value: T) => unknown) | null, onRejected?: ((reason: Reason) => unknown) | null): void {
    this.m_hasHandler = true;
    this.m_impl.then(onFulfilled, onRejected);
  }

  static Resolve(): Promise<void>;
  static Resolve<T>(value: Outcome<T>): Promise<T>;
  static Resolve<T>(value?: Outcome<T>): Promise<T | undefined> {
    return new Promise(EnginePromise.resolve(value as T));
  }

  static Reject<T = never>(reason?: unknown): Promise<T> {
    return new Promise<T>(EnginePromise.reject(reason));
  }

  /** Resolves with all results in list order, or rejects with the first rejection. */
  static All<T extends readonly unknown[] | []>(members: T): Promise<{ -readonly [K in keyof T]: Awaited<T[K]> }> {
    return new Promise(EnginePromise.all(members));
  }

  /** Settles like the first member that settles. */
  public static Race<T>(members: readonly Outcome<T>[]): Promise<T> {
    return new Promise(EnginePromise.race(members as readonly T[]) as EnginePromise<T>);
  }

  /** Resolves with the first fulfilment. If every member rejects, rejects with their reasons in order of arrival. */
  static Any<T>(members: readonly Promise<T>[]): Promise<T> {
    const reasons: unknown[] = [];
    const survivors = members.map((member) =>
      member.Catch((reason) => {
        reasons.push(reason);
        if (reasons.length === members.length) throw reasons;
        return new Promise<never>(() => {});
      }),
    );
    return Promise.Race(survivors);
  }

  /** Waits one microtask first, so that the code that received this promise can still attach a handler. */
  private _LogIfUnhandled(reason: unknown): void {
    EnginePromise.resolve().then(() => {
      if (!this.m_hasHandler && '__logw' in host) LOGW(`Unhandled rejection: ${describeRejection(reason)}`);
    });
  }
}
