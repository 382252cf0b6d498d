import type { PackedColor } from '../../pyxclientfx/core/colors';
import { l10n } from './strings';

/** What the service calls a user's presence, in any language. */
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

/** Returns the words for a status in the user's language. */
export function presenceTextOf(status: string): string {
  const name = Object.entries(Presence).find(([, value]) => value === status)?.[0] as keyof typeof Presence | undefined;
  return name ? l10n[`LABEL_Presence${name}`] : status;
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
