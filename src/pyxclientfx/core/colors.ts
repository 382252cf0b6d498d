/**
 * Colours are unsigned 0xRRGGBBAA numbers throughout the scripts. They are converted only when passed to the host: with
 * `toSigned` for its signed integers, and with `toArgb` where it expects alpha first.
 */
export type PackedColor = number;

/** Returns a packed colour, given either already packed or as red, green, blue and an optional alpha. */
export function packColor(redOrPacked: number, green?: number, blue?: number, alpha = 255): PackedColor {
  if (green === undefined || blue === undefined) return redOrPacked >>> 0;
  return ((redOrPacked << 24) | (green << 16) | (blue << 8) | alpha) >>> 0;
}

/** Returns the same 32 bits as a signed integer, which is what the host's methods take. */
export function toSigned(color: PackedColor): number {
  return color | 0;
}

/** Returns the colour as a signed 0xAARRGGBB integer, the format of the host's text and icon colours. */
export function toArgb(color: PackedColor): number {
  return (color << 24) | (color >>> 8);
}

/** Packs a colour into the signed form that external scripts rely on. A single argument is returned unchanged. */
export function getPackedColorInt(redOrPacked = 0, green?: number, blue?: number, alpha?: number): number {
  return green === undefined ? redOrPacked : toSigned(packColor(redOrPacked, green, blue, alpha));
}

/** The name under which external scripts call `toArgb`. */
export const rgbaToArgb = toArgb;
