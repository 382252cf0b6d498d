import type { Message } from '../bridge/Message';
import type { DataArgument, EventData, EventType, ReplyData, RequestData, RequestType } from '../bridge/messageTypes';
import { sendRequest } from '../bridge/send';
import { PyxClientFx } from '../facade/PyxClientFx';
import { Promise } from '../Promise';
import { callAll } from '../registrations';
import { shared } from '../shared';
import type { ListenerCode, ListenerOf, UiObject } from '../UiObject';

/** Releases one thing before its owner does. Calling it again does nothing. */
export type Release = () => void;

/** The part of a view that its owner needs. */
interface OwnedView {
  readonly Lifetime: Lifetime;
  _RemoveFromParent(): void;
  _OnDestroy(): void;
}

/** Holds what an owner has acquired, and releases all of it when the owner is destroyed. */
export class Lifetime {
  private readonly m_releases = new Set<Release>();
  private m_isEnded = false;

  get IsEnded(): boolean {
    return this.m_isEnded;
  }

  /** Calls the function once when the lifetime ends, or at once if it has ended. */
  Add(release: () => void): Release {
    const releaseOnce = () => {
      if (this.m_releases.delete(releaseOnce)) release();
    };
    this.m_releases.add(releaseOnce);
    if (this.m_isEnded) releaseOnce();
    return releaseOnce;
  }

  /** Subscribes to the data of a bridge message. */
  OnMessage<Type extends EventType>(type: Type, handler: (data: EventData<Type>) => void): Release {
    return this.OnWholeMessage(type, (message) => handler(message.GetData() as EventData<Type>));
  }

  /** Subscribes a handler that takes the message with its type. */
  OnWholeMessage<Type extends EventType>(type: Type, handle: (message: Message<Type>) => void): Release {
    PyxClientFx.Messages.AddHandlerFunction(type, handle);
    return this.Add(() => PyxClientFx.Messages.RemoveHandlerFunction(type, handle));
  }

  /**
   * Subscribes to a broadcast of another object. A listener that returns true stops the broadcast. It is never called
   * after its release, not even by a broadcast in progress.
   */
  Listen<Code extends ListenerCode>(source: UiObject, code: Code, listener: ListenerOf<Code>): Release {
    let isReleased = false;
    const callUntilReleased = ((...args: unknown[]) =>
      !isReleased && Reflect.apply(listener, source, args)) as ListenerOf<Code>;
    source._Subscribe(code, callUntilReleased);
    return this.Add(() => {
      isReleased = true;
      source.UnregisterMessageListener(code, callUntilReleased);
    });
  }

  /** Runs a callback after a delay, unless it is released first. A delay of 0 runs it after the current work. */
  Delay(milliseconds: number, callback: () => void): Release {
    const context = shared.s_context;
    if (!context) return () => {};
    const id = context.RequestDelayedCallback(() => {
      release();
      callback();
    }, milliseconds);
    const release = this.Add(() => context.CancelDelayedCallback(id));
    return release;
  }

  /** Sends a request. A reply that arrives after the lifetime has ended is dropped. */
  Send<Type extends RequestType>(type: Type, ...data: DataArgument<RequestData<Type>>): Promise<ReplyData<Type>> {
    return this.Guard(sendRequest(type, ...data));
  }

  /** Returns a promise that settles like the given one, or never if the lifetime has ended by then. */
  Guard<T>(promise: Promise<T>): Promise<T> {
    return new Promise<T>((resolve, reject) => {
      promise.Then(this.Bind(resolve), this.Bind(reject));
    });
  }

  /** Wraps a callback so that it does nothing once the lifetime has ended. */
  Bind<Args extends unknown[]>(callback: (...args: Args) => unknown): (...args: Args) => void {
    return (...args) => {
      if (!this.m_isEnded) callback(...args);
    };
  }

  /** Destroys a view together with the owner, for views that are placed outside the owner's subtree. */
  Own<View extends OwnedView>(view: View): View {
    const destroy = this.Add(() => {
      if (view.Lifetime.IsEnded) return;
      view._RemoveFromParent();
      view._OnDestroy();
    });
    view.Lifetime.Add(destroy);
    return view;
  }

  /** Returns a shorter lifetime, which ends with this one at the latest. */
  CreateChild(): Lifetime {
    const child = new Lifetime();
    child.Add(this.Add(() => child.End()));
    return child;
  }

  /** Releases everything, newest first, even if a release fails; the first failure is rethrown. */
  End(): void {
    this.m_isEnded = true;
    callAll([...this.m_releases].reverse(), (release) => release());
  }
}
