import type { ServiceError } from '../../src/larkspur/envelope';
import { serviceTexts } from './strings';

/** Thrown by a service to make its error reply. The user reads the title and the message. */
export class ServiceFailure extends Error {
  readonly reply: ServiceError;

  constructor(title: string, message: string, extras?: Partial<ServiceError>) {
    super(message);
    this.reply = { MessageTitle: title, Message: message, ...extras };
  }

  static cancelled(): ServiceFailure {
    return new ServiceFailure(serviceTexts.cancelled, serviceTexts.requestWasCancelled, { WasCanceled: true });
  }

  /** Takes the key of the text that says what is missing. */
  static notFound(message: keyof typeof serviceTexts): ServiceFailure {
    return new ServiceFailure(serviceTexts.notFound, serviceTexts[message], { NotFound: true });
  }

  /** The error reply for anything that a service throws, such as a failed write. */
  static replyFor(error: unknown): ServiceError {
    if (error instanceof ServiceFailure) return error.reply;
    return {
      MessageTitle: serviceTexts.error,
      Message: error instanceof Error ? error.message : serviceTexts.requestFailed,
    };
  }
}
