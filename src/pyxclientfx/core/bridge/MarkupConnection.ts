/*
 * Turns each call into one message, whose type is a fixed prefix plus the operation's name, and
 * sends it through the message manager of the client object. The options are passed on as given,
 * and the promise settles with the host's reply.
 */
import type { Promise } from '../Promise';
import { Message } from './Message';
import type { _PyxClientFx } from './PyxClientFx';

/** Requests about the open markup and the redlines in it. */
export class MarkupConnection {
  m_pyxclientfx: _PyxClientFx;

  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  Close<Reply = unknown>(): Promise<Reply> {
    return this._Send('CloseMarkup');
  }

  CreateRedline<Reply = unknown>(options: unknown): Promise<Reply> {
    return this._Send('CreateRedline', options);
  }

  OpenRedline<Reply = unknown>(options: unknown): Promise<Reply> {
    return this._Send('OpenRedline', options);
  }

  CloseRedline<Reply = unknown>(options: unknown): Promise<Reply> {
    return this._Send('CloseRedline', options);
  }

  /**
   * Without options, as in `Close`, the message's data is null.
   */
  _Send<Reply>(operation: string, options?: unknown): Promise<Reply> {
    return this.m_pyxclientfx.Messages.Send(new Message(`PyxClientFx.Message.MarkupConnection.${operation}`, options));
  }
}
