import type { Promise } from '../pyxclientfx/core/Promise';
import type { _Messenger } from './_Messenger';
import type { OnCompleted, OnError, OnSuccess } from './envelope';
import type { ServiceName, ServiceReply, ServiceRequest } from './messages';

/** The last arguments of a handler's operation. */
export type Callbacks<Reply> = [onSuccess?: OnSuccess<Reply>, onError?: OnError];
export type CallbacksWithCompletion<Reply> = [
  onSuccess?: OnSuccess<Reply>,
  onError?: OnError,
  onCompleted?: OnCompleted,
];

/**
 * The base of the service handlers. A screen creates its own handlers with `Messenger.global` and detaches them when it
 * is unloaded, so that late replies don't reach it.
 */
export class BaseHandler {
  m_messenger: _Messenger;
  private m_isAttached = true;

  constructor(messenger: _Messenger) {
    this.m_messenger = messenger;
  }

  /** From now on a reply calls only `onCompleted`, and its promise never settles. This cannot be undone. */
  Detach(): void {
    this.m_isAttached = false;
  }

  IsAttached(): boolean {
    return this.m_isAttached;
  }

  protected _Request<Name extends ServiceName>(
    name: Name,
    request: ServiceRequest<Name>,
    [onSuccess, onError]: Callbacks<ServiceReply<Name>>,
  ): Promise<ServiceReply<Name>> {
    return this.m_messenger.SendMessage(name, request, onSuccess, onError, this);
  }

  protected _RequestWithCompletion<Name extends ServiceName>(
    name: Name,
    request: ServiceRequest<Name>,
    [onSuccess, onError, onCompleted]: CallbacksWithCompletion<ServiceReply<Name>>,
  ): Promise<ServiceReply<Name>> {
    return this.m_messenger.SendMessage(name, request, onSuccess, onError, this, onCompleted);
  }
}
