import { Message } from '../bridge/Message';
import type { Promise } from '../Promise';
import type { _PyxClientFx } from './PyxClientFx';

/** Values that the host keeps between runs, each under a namespace and a key. */
export class LocalState {
  private m_pyxclientfx: _PyxClientFx;

  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  /** Rejects if nothing is stored under the key. */
  GetValue(namespace: string, key: string): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(new Message('PyxClientFx.Message.LocalState.GetValue', { namespace, key }));
  }

  /** Reads a stored value whose member `pathProp` holds file paths. */
  GetValueAsFilePathArray(namespace: string, key: string, pathProp: string): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(
      new Message('PyxClientFx.Message.LocalState.GetValueAsFilePathArray', { namespace, key, pathProp }),
    );
  }

  SaveValue(namespace: string, key: string, value: unknown): Promise<unknown> {
    return this.m_pyxclientfx.Messages.Send(
      new Message('PyxClientFx.Message.LocalState.SaveValue', { namespace, key, value }),
    );
  }
}
