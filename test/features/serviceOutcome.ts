import type { Host } from '../../host/createHost';
import type { ServiceError } from '../../src/larkspur/envelope';

type Request<Reply> = (onSuccess: (data: Reply) => void, onError: (error: ServiceError) => void) => unknown;

/** Returns a function that sends a service request, lets the host run for a while, and returns the reply. */
export function serviceOutcome(host: Host, milliseconds = 0) {
  return async <Reply = unknown>(send: Request<Reply>): Promise<{ data?: Reply; error?: ServiceError }> => {
    const outcome: { data?: Reply; error?: ServiceError } = {};
    send(
      (data) => Object.assign(outcome, { data }),
      (error) => Object.assign(outcome, { error }),
    );
    await host.settle(milliseconds);
    return outcome;
  };
}
