/*
 * Hands plug-in actions and outgoing messages straight to the bridge, which does the work. The
 * other direction is a field: the scripts set a handler there, and `Reports` calls it for incoming
 * messages.
 */
import type { ScriptHost as ScriptHostModel } from '../../src/pyxclientfx/portableui/objectModel';
import type { Bridge } from '../bridge/Bridge';

/** Carries messages and plug-in actions between the scripts and the host. */
export class ScriptHost implements ScriptHostModel {
  HandleMessageToUiThread: ScriptHostModel['HandleMessageToUiThread'] = null;

  constructor(private readonly bridge: Bridge) {}

  ExecutePyxClientFxPluginAction(action: string, args: string, callbackId: string | null): string {
    return this.bridge.runAction(action, args, callbackId);
  }

  SendMessageToWorkThread(type: string, text: string): void {
    this.bridge.receiveWork(type, text);
  }

  SendMessageToUiThread(type: string, text: string): void {
    this.bridge.receiveUi(type, text);
  }

  Dispose(): void {
    // `Reports` checks for null, so messages that arrive afterwards are ignored.
    this.HandleMessageToUiThread = null;
  }
}
