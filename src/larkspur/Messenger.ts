import type { _Messenger } from './_Messenger';
import type { ServiceError } from './envelope';

/** Holds the one messenger. Instances are an older facade that forwards to it. */
export class Messenger {
  /** The messenger that every handler is constructed with. The installer creates it. */
  static global: _Messenger;

  /** Unlike the messenger's own method, this one returns no promise. */
  SendMessage(...request: Parameters<_Messenger['SendMessage']>): void {
    Messenger.global.SendMessage(...request);
  }

  public DefaultErrorHandler(error: ServiceError): void {
    Messenger.global.DefaultErrorHandler(error);
  }
}
