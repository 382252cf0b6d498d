import type { PackedColor } from '../../pyxclientfx/core/colors';

export const Presence = {
  Available: 'Available',
  Away: 'Away',
  Offline: 'Unavailable',
  Busy: 'Do not Disturb',
} as const;

const PresenceStatusColor = new Map<string, PackedColor>([
  [Presence.Available, 0x008000ff],
  [Presence.Away, 0xffff00ff],
  [Presence.Offline, 0xc0c0c0ff],
  [Presence.Busy, 0xff0000ff],
]);
const TRANSPARENT = 0;

/** An unknown status has no colour, so that a reused row doesn't keep that of another user. */
export function presenceColorOf(status: string): PackedColor {
  return PresenceStatusColor.get(status) ?? TRANSPARENT;
}

/** The names of the service's groups of contacts. They are never translated. */
export const Roster = { Favourites: 'Favorites', Recents: 'Recents' } as const;

export enum SyncViewRequest {
  None,
  Sent,
  Accepted,
}

export function starIconOf(isFavorited: boolean): string {
  return isFavorited ? 'favorite_button_on.png' : 'favorite_button_off.png';
}
