import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { Presence } from '../constants';

// These screens show fixed English texts.

export enum CollabrationMode {
  SyncView,
  Chat,
  FileTransfer,
}

export const DeviceContext = { Windows: 'Windows', IOS: 'Ios', Android: 'Android' } as const;
export type DeviceContext = (typeof DeviceContext)[keyof typeof DeviceContext];

/** The group that holds all users. */
export const DEFAULT_GROUP = 'Default-G';

export const INSET = 10;
export const ROW_HEIGHT = 48;
export const QUESTION_BACKGROUND = 0x808080c0;

/** The signed-in user, for all panes. The status is "Do not Disturb" during a session that this user asked for. */
export const loggedIn: { m_loggedInUser?: string; m_loggedInUserStatus: string } = {
  m_loggedInUserStatus: Presence.Available,
};

/** Never rejects: a failed read counts as disabled. */
export function isCollaborationEnabled(): Promise<boolean> {
  return PyxClientFx.AbstractUiState.GetValue<unknown>('Tessivane.State.IsCollaborationEnabled', '').Then(
    (value) => value === true,
    () => false,
  );
}
