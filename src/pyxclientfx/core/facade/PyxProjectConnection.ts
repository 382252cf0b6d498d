import { Message } from '../bridge/Message';
import type { DataArgument, ReplyData, RequestData, RequestType } from '../bridge/messageTypes';
import type { Promise } from '../Promise';
import type { _PyxClientFx } from './PyxClientFx';

/** Requests about the open project. */
export class PyxProjectConnection {
  private m_pyxclientfx: _PyxClientFx;

  /** Sends any request to the project's engine. The app assigns this function at start-up. */
  RequestApplicationQuery: <Type extends RequestType>(
    type: Type,
    ...data: DataArgument<RequestData<Type>>
  ) => Promise<ReplyData<Type>>;

  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  OpenMarkup(options: unknown): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.ProjectConnection.OpenMarkup', options));
  }

  IsOpen(): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.ProjectConnection.IsOpen', {}));
  }
}
