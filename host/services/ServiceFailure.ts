import type { ServiceError } from '../../src/larkspur/envelope';

/** Thrown by a service to make its error reply. The user reads the title and the message. */
export class ServiceFailure extends Error {
  readonly reply: ServiceError;

  constructor(title: string, message: string, extras?: Partial<ServiceError>) {
    super(message);
    this.reply = { MessageTitle: title, Message: message, ...extras };
  }

  static cancelled(): ServiceFailure {
    return new ServiceFailure('Cancelled', 'The request was cancelled.', { WasCanceled: true });
  }

  static notFound(what: string): ServiceFailure {
    return new ServiceFailure('Not Found', `This ${what} does not exist.`, { NotFound: true });
  }

  /** The error reply for anything that a service throws, such as a failed write. */
  static replyFor(error: unknown): ServiceError {
    if (error instanceof ServiceFailure) return error.reply;
    return { MessageTitle: 'Error', Message: error instanceof Error ? error.message : 'The request failed.' };
  }
}
