import type { Host } from '../../host/createHost';
import type { DataArgument, ReplyData, RequestData, RequestType } from '../../src/pyxclientfx/core/bridge/messageTypes';
import { sendRequest } from '../../src/pyxclientfx/core/bridge/send';

/** Returns a function that sends a request as the scripts do, and returns the reply or throws the refusal. */
export function askerOf(host: Host) {
  return async <Type extends RequestType>(
    type: Type,
    ...data: DataArgument<RequestData<Type>>
  ): Promise<ReplyData<Type>> => {
    const outcome = sendRequest(type, ...data).Then(
      (reply) => ({ reply }),
      ({ message }) => new Error(message),
    );
    await host.settle();
    const result = await outcome;
    if (result instanceof Error) throw result;
    return result.reply;
  };
}
