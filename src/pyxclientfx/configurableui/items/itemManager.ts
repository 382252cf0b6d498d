import type { UiObject } from '../../core/UiObject';
import type { ControlRequest } from '../messages';
import type { Stage } from './Stage';

/** Receives the host's reply to a control request; most have none. */
export type RequestCallback = ((reply?: unknown) => void) | null;

/** What configured items use of the manager. They also broadcast and receive the `ConfigurableUiEvent`s on it. */
export interface ItemManager extends UiObject {
  /** The active stage. */
  Frontstage(): Stage | null;
  _SendControlRequest(request: ControlRequest, onSuccess: RequestCallback, onError: RequestCallback): void;
}

let manager: ItemManager;

/** For the folders below the manager. All others call `getManager`, which returns the same object with its own type. */
export function getItemManager(): ItemManager {
  return manager;
}

export function setItemManager(newManager: ItemManager): void {
  manager = newManager;
}
