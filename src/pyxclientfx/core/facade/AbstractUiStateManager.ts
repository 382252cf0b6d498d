import type { UiStateRequest } from '../bridge/messages';
import { type PluginResponse, PluginResponseType, requestPluginAction } from '../bridge/pluginActions';
import type { Promise } from '../Promise';
import type { _PyxClientFx } from './PyxClientFx';

/** Named values that the host and the scripts share while the app runs. The host reads and writes synchronously. */
export class AbstractUiStateManager {
  public m_pyxclientfx: _PyxClientFx;

  constructor(pyxclientfx: _PyxClientFx) {
    this.m_pyxclientfx = pyxclientfx;
  }

  /** Resolves with the response's value. If the host refuses the request, rejects with the reason that it gives. */
  Request<Value = unknown>(requestId: UiStateRequest['requestId'], arg: UiStateRequest['arg']): Promise<Value> {
    return requestPluginAction('handleAbstractUiStateRequest', { requestId, arg }).Then(
      ({ value }) => value as Value,
      (reason?: Partial<PluginResponse>) => {
        throw reason?.responseType === PluginResponseType.Failed ? reason.value : reason;
      },
    );
  }

  SetValue(key: string, value: unknown): Promise<unknown> {
    return this.Request('SetValue', { key, value });
  }

  /** Stores a 64-bit integer. Pass values beyond 2^53 as a string to keep every digit. */
  SetValueInt64(key: string, value: number | string): Promise<unknown> {
    return this.Request('SetValueInt64', { key, value });
  }

  ToggleValue(key: string): Promise<unknown> {
    return this.Request('ToggleValue', { key });
  }

  GetValue<Value = unknown>(key: string, defaultValue?: Value): Promise<Value> {
    return this.Request('GetValue', { key, defaultValue });
  }

  GetValueInt64(key: string, defaultValue?: number | string): Promise<number | string> {
    return this.Request('GetValueInt64', { key, defaultValue });
  }
}
