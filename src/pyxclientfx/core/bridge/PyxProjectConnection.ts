import type { Promise } from '../Promise';
import { Message } from './Message';
import type { _PyxClientFx } from './PyxClientFx';

/** Requests about the open project. */
export class PyxProjectConnection {
  m_pyxclientfx: _PyxClientFx;

  /** Sends any request to the project's engine. The app gives the connection this operation as it starts. */
  RequestApplicationQuery: <Reply = unknown>(type: string, data?: unknown) => Promise<Reply>;

  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  OpenMarkup<Reply = unknown>(options: unknown): Promise<Reply> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.ProjectConnection.OpenMarkup', options));
  }

  IsOpen<Reply = unknown>(): Promise<Reply> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.ProjectConnection.IsOpen', {}));
  }
}
