import type { Promise } from '../Promise';
import { Message } from './Message';
import type { _PyxClientFx } from './PyxClientFx';

/** Values that the host keeps between runs, each under a namespace and a key. */
export class LocalState {
  m_pyxclientfx: _PyxClientFx;

  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  GetValue<Reply = unknown>(namespace: string, key: string): Promise<Reply> {
    return this._Send('GetValue', { namespace, key });
  }

  /** Reads a stored value whose member `pathProp` holds file paths. */
  GetValueAsFilePathArray<Reply = unknown>(namespace: string, key: string, pathProp: string): Promise<Reply> {
    return this._Send('GetValueAsFilePathArray', { namespace, key, pathProp });
  }

  SaveValue<Reply = unknown>(namespace: string, key: string, value: unknown): Promise<Reply> {
    return this._Send('SaveValue', { namespace, key, value });
  }

  _Send<Reply>(operation: string, data: object): Promise<Reply> {
    return this.m_pyxclientfx.Messages.Send(new Message(`PyxClientFx.Message.LocalState.${operation}`, data));
  }
}
