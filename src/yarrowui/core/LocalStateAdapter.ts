import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../pyxclientfx/core/Promise';

type Handler = ((replyOrError: unknown) => void) | null;

/** Stored settings of one namespace. The failure handler also runs when the success handler throws. */
export interface LocalStateAdapter {
  SaveValue(key: string, value: unknown, onSuccess?: Handler, onFailure?: Handler): void;
  /** Fails when nothing is stored under the key. */
  GetValue(key: string, onSuccess?: Handler, onFailure?: Handler): void;
}

export function LocalStateAdapter(namespace: string): LocalStateAdapter {
  return {
    SaveValue(key, value, onSuccess, onFailure) {
      report(PyxClientFx.LocalState.SaveValue(namespace, key, value), onSuccess, onFailure);
    },
    GetValue(key, onSuccess, onFailure) {
      report(PyxClientFx.LocalState.GetValue(namespace, key), onSuccess, onFailure);
    },
  };
}

function report(request: Promise<unknown>, onSuccess?: Handler, onFailure?: Handler): void {
  request.Then(onSuccess).Catch((error) => onFailure?.(error));
}
