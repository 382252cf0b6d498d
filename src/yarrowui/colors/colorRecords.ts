import { type PackedColor, packColor } from '../../pyxclientfx/core/colors';

/** A colour as channels from 0 to 255. Without `alpha` it is opaque. */
export interface ColorRecord {
  red: number;
  green: number;
  blue: number;
  alpha?: number;
}

/** Turns 0xRRGGBB into 0xRRGGBBFF. */
export function withOpaqueAlpha(rgb: number): PackedColor {
  return ((rgb << 8) | 0xff) >>> 0;
}

export function fromColorRecord({ red, green, blue, alpha }: ColorRecord): PackedColor {
  return packColor(red, green, blue, alpha);
}

export function toColorRecord(color: PackedColor): Required<ColorRecord> {
  return { red: color >>> 24, green: (color >>> 16) & 0xff, blue: (color >>> 8) & 0xff, alpha: color & 0xff };
}
