/*
 * Turns each call into one host message and returns the promise from the facade's message manager
 * as it is, so a rejection is left to the caller.
 */
import { Message } from '../bridge/Message';
import type { Promise } from '../Promise';
import type { _PyxClientFx } from './PyxClientFx';

/** Requests about the open markup and the redlines in it. */
export class MarkupConnection {
  private m_pyxclientfx: _PyxClientFx;

  /**
   * Only keeps the facade. `Messages` is read on each call, so creating this object does not yet
   * create the message manager.
   */
  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  /**
   * Sends no data argument, which arrives as null rather than as an empty object.
   */
  Close(): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.MarkupConnection.CloseMarkup'));
  }

  CreateRedline(options: unknown): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.MarkupConnection.CreateRedline', options));
  }

  OpenRedline(options: unknown): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.MarkupConnection.OpenRedline', options));
  }

  CloseRedline(options: unknown): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.MarkupConnection.CloseRedline', options));
  }
}
