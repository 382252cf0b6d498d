import type { PackedColor } from '../core/colors';

/** Invisible, but lets a view receive pointer events on hosts that skip fully transparent views. */
export const ALMOST_TRANSPARENT: PackedColor = 0x00000001;
