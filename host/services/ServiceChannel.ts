import type { ReplyEnvelope, RequestEnvelope } from '../../src/larkspur/envelope';
import type { ServiceName, ServiceReply, ServiceRequest } from '../../src/larkspur/messages';
import type { UntypedMessageType } from '../../src/pyxclientfx/core/bridge/messageTypes';
import type { Bridge } from '../bridge/Bridge';
import { ServiceFailure } from './ServiceFailure';

/** An operation without a result may return nothing. */
type Result<Name extends ServiceName> = null extends ServiceReply<Name> ? unknown : ServiceReply<Name>;

/** Returns the reply's data, or a promise of it. What it throws becomes the error reply. */
export type Service<Name extends ServiceName> = (request: ServiceRequest<Name>) => Result<Name> | Promise<Result<Name>>;

/** The host's end of the service messenger: each reply is a message with the type and the id of its request. */
export class ServiceChannel {
  /** No request is served before `ready` is fulfilled. */
  constructor(
    readonly bridge: Bridge,
    readonly ready: Promise<void>,
  ) {}

  serve<Name extends ServiceName>(name: Name, service: Service<Name>): void {
    this.bridge.onWork(messageType(name), (request) =>
      this.answer(name, request as RequestEnvelope<ServiceRequest<Name>>, service),
    );
  }

  async answer<Name extends ServiceName>(
    name: Name,
    { Id, Data }: RequestEnvelope<ServiceRequest<Name>>,
    service: Service<Name>,
  ): Promise<null> {
    await this.ready;
    const reply: ReplyEnvelope<unknown> = { Id };
    try {
      reply.Data = (await service(Data)) ?? null;
    } catch (error) {
      reply.Error = ServiceFailure.replyFor(error);
    }
    this.bridge.send(messageType(name), reply);
    return null;
  }
}

/** `ServiceOperations` types these messages, not the bridge's own maps. */
function messageType(name: string): UntypedMessageType {
  return name as UntypedMessageType;
}
