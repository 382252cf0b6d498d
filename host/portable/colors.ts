/** The object model's colours are 0xRRGGBBAA numbers. The native views take those of texts and icons as 0xAARRGGBB. */
export function toArgb(color: number): number {
  return ((color << 24) | (color >>> 8)) >>> 0;
}
