/**
 * Colours are unsigned 0xRRGGBBAA numbers throughout the scripts. They take another form only where they cross to
 * the host: `toSigned` for its whole numbers, `toArgb` where it wants alpha first.
 */
export type PackedColor = number;

/** One packed colour: given whole, or as red, green and blue with an optional alpha (255 when left out). */
export function packColor(redOrPacked: number, green?: number, blue?: number, alpha = 255): PackedColor {
  if (green === undefined || blue === undefined) return redOrPacked >>> 0;
  return ((redOrPacked << 24) | (green << 16) | (blue << 8) | alpha) >>> 0;
}

/** The same 32 bits as the signed whole number that the host's methods take. */
export function toSigned(color: PackedColor): number {
  return color | 0;
}

/** The colour with alpha in front, as a signed whole number: the order of the host's text and icon colours. */
export function toArgb(color: PackedColor): number {
  return (color << 24) | (color >>> 8);
}

/** One packed colour in the signed form that scripts outside the framework rely on; a single value stays as it is. */
export function getPackedColorInt(redOrPacked = 0, green?: number, blue?: number, alpha?: number): number {
  return green === undefined ? redOrPacked : toSigned(packColor(redOrPacked, green, blue, alpha));
}

/** `toArgb` under the name that scripts outside the framework know. */
export const rgbaToArgb = toArgb;
