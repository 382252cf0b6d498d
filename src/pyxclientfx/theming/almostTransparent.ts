import type { PackedColor } from '../core/colors';

/** Unseen, yet painted: a view of this colour takes pointers, also on hosts that give none to fully transparent ones. */
export const ALMOST_TRANSPARENT: PackedColor = 0x00000001;
