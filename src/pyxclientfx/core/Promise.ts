import { host } from './hostFunctions';
import { LOGW } from './log';

const EnginePromise = globalThis.Promise;
type EnginePromise<T> = globalThis.Promise<T>;

/** A value, or a promise of either kind whose outcome is taken over. */
export type Outcome<T> = T | Promise<T> | PromiseLike<T>;

// biome-ignore lint/suspicious/noExplicitAny: whatever a host or a callback fails with
type Reason = any;

type Executor<T> = (resolve: (value: Outcome<T>) => void, reject: (reason?: unknown) => void) => void;

/**
 * The result of asynchronous work, in which every public operation of the framework answers. It wraps a promise of
 * the script engine. A rejection that nobody handles is logged and goes no further.
 */
export class Promise<T = void> {
  static readonly Void = undefined;

  readonly m_impl: EnginePromise<T>;
  m_isFollowed: boolean;

  /** Runs an executor at once, or wraps a promise of the engine. */
  constructor(executorOrPromise: Executor<T> | EnginePromise<T>) {
    this.m_impl =
      typeof executorOrPromise === 'function'
        ? new EnginePromise(executorOrPromise as ConstructorParameters<typeof EnginePromise<T>>[0])
        : executorOrPromise;
    this.m_isFollowed = false;
    this.m_impl.then(undefined, (reason) => this._LogUnlessFollowed(reason));
  }

  /** Registers what follows on the outcome; the new promise settles as the callback that ran answers. */
  Then<R = T, F = never>(
    onFulfilled?: ((value: T) => Outcome<R>) | null,
    onRejected?: ((reason: Reason) => Outcome<F>) | null,
  ): Promise<R | F> {
    this.m_isFollowed = true;
    return new Promise(this.m_impl.then(onFulfilled as (value: T) => R, onRejected as (reason: Reason) => F));
  }

  /** Registers what follows on a rejection; the new promise is fulfilled with what the callback answers. */
  Catch<F = never>(onRejected?: ((reason: Reason) => Outcome<F>) | null): Promise<T | F> {
    return this.Then<T, F>(null, onRejected);
  }

  /** Lets the engine take over the outcome wherever it accepts a promise, `await` included. */
  // biome-ignore lint/suspicious/noThenProperty: being adopted by the engine is its purpose
  then(onFulfilled?: ((value: T) => unknown) | null, onRejected?: ((reason: Reason) => unknown) | null): void {
    this.m_isFollowed = true;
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

  /** All outcomes in the order of the list, or the first rejection. */
  static All<T extends readonly unknown[] | []>(members: T): Promise<{ -readonly [K in keyof T]: Awaited<T[K]> }> {
    return new Promise(EnginePromise.all(members));
  }

  /** Settles as the first member to settle. */
  static Race<T>(members: readonly Outcome<T>[]): Promise<T> {
    return new Promise(EnginePromise.race(members as readonly T[]) as EnginePromise<T>);
  }

  /** The first fulfilment; only when every member has rejected, their reasons in the order of arrival. */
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

  /** Waits until whoever received this promise in the same turn has had the chance to follow it. */
  _LogUnlessFollowed(reason: unknown): void {
    EnginePromise.resolve().then(() => {
      if (!this.m_isFollowed && '__logw' in host) LOGW(`Unhandled rejection: ${describe(reason)}`);
    });
  }
}

/** Where a failure arose. Its message and data may quote what was sent, so they stay out of the log. */
function describe(reason: unknown): string {
  if (!(reason instanceof Error)) return typeof reason;
  const frames = reason.stack?.split('\n').filter((line) => /^\s+at /.test(line)) ?? [];
  return [reason.name, ...frames.slice(0, 5)].join('\n');
}
