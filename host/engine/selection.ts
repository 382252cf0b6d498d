import type { Bridge } from '../bridge/Bridge';

/** The engine takes every change that the scripts make to the selection. */
export function serveSelection(bridge: Bridge): void {
  bridge.onWork('Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged', () => null);
}
