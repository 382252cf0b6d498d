import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { EventType } from '../../pyxclientfx/core/bridge/messageTypes';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { View } from '../../pyxclientfx/views/View';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { extend } from './extend';

/** Subscriptions to bridge messages, at most one for each message type. They end with their owner at the latest. */
interface BoundListeners {
  /** The function that ends each subscription, by message type. */
  m_boundEventListeners?: Map<EventType, Release>;

  /** Subscribes a callback that runs with this object as its receiver, in place of the earlier one of that type. */
  AddBoundEventListener<Type extends EventType>(
    messageName: Type,
    callback: (this: this, message: Message<Type>) => void,
  ): void;
  /** Like `AddBoundEventListener`, but the function is registered as it is. */
  AddPreBoundEventListener<Type extends EventType>(messageName: Type, callback: (message: Message<Type>) => void): void;
  RemoveBoundEventListener(messageName: EventType): void;
  RemoveAllBoundEventListeners(): void;
}

declare module '../../pyxclientfx/views/View' {
  interface View extends BoundListeners {}
}
declare module '../../pyxclientfx/views/ViewGroup' {
  interface ViewGroup extends BoundListeners {}
}

type Owner = BoundListeners & Pick<View, 'Lifetime'>;

export function installBoundListeners(): void {
  for (const ownerClass of [View, ViewGroup]) {
    extend<Owner>(ownerClass, {
      AddBoundEventListener(messageName, callback) {
        this.AddPreBoundEventListener(messageName, callback.bind(this));
      },

      AddPreBoundEventListener(messageName, callback) {
        this.RemoveBoundEventListener(messageName);
        PyxClientFx.Messages.AddHandlerFunction(messageName, callback);
        const release = this.Lifetime.Add(() => PyxClientFx.Messages.RemoveHandlerFunction(messageName, callback));
        this.m_boundEventListeners ??= new Map();
        this.m_boundEventListeners.set(messageName, release);
      },

      RemoveBoundEventListener(messageName) {
        this.m_boundEventListeners?.get(messageName)?.();
        this.m_boundEventListeners?.delete(messageName);
      },

      RemoveAllBoundEventListeners() {
        for (const messageName of this.m_boundEventListeners?.keys() ?? []) this.RemoveBoundEventListener(messageName);
      },
    });
  }
}
