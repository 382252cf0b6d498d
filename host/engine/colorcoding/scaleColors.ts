/** From low to high. Like the distinct colours, they are easy to tell apart in the shade, and none is near grey. */
const SCALE = [0x30309c, 0x2c7bd6, 0x17bccf, 0x2fa84f, 0xa5d629, 0xf0d01e, 0xf28e1c, 0xd9352c, 0x8a1430];
const CHANNELS = [16, 8, 0];

/** Returns colours as 0xRRGGBB that show the order of what they stand for. */
export function scaleColors(count: number): number[] {
  return Array.from({ length: count }, (_, index) => {
    const position = (index / Math.max(count - 1, 1)) * (SCALE.length - 1);
    const below = Math.min(Math.floor(position), SCALE.length - 2);
    return mix(SCALE[below], SCALE[below + 1], position - below);
  });
}

function mix(first: number, second: number, share: number): number {
  const channelOf = (color: number, shift: number) => (color >> shift) & 0xff;
  return CHANNELS.reduce((mixed, shift) => {
    const [from, to] = [channelOf(first, shift), channelOf(second, shift)];
    return mixed | (Math.round(from + (to - from) * share) << shift);
  }, 0);
}
