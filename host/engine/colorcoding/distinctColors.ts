/** Easy to tell apart, also in the shade, and none is near the grey of the elements that no rule colours. */
const FIRST_COLORS = [
  0x2c7bd6, 0xf28e1c, 0x2fa84f, 0xd9352c, 0x9559c9, 0xf0d01e, 0x17bccf, 0xee6fb8, 0x8c5630, 0xa5d629, 0x233f96,
  0x0f7a6b,
];
/** With this step, each new hue falls into the widest gap between the earlier ones. */
const GOLDEN_ANGLE = 137.508;
const LIGHTNESSES = [0.68, 0.36, 0.52];
const SATURATION = 0.72;

/** Returns colours as 0xRRGGBB. A longer list begins with the shorter one. */
export function distinctColors(count: number): number[] {
  return Array.from(
    { length: count },
    (_, index) => FIRST_COLORS[index] ?? fromHue(index * GOLDEN_ANGLE, LIGHTNESSES[index % LIGHTNESSES.length]),
  );
}

/** The usual conversion from hue in degrees, saturation and lightness. */
function fromHue(hue: number, lightness: number): number {
  const amplitude = SATURATION * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    const sector = (offset + hue / 30) % 12;
    return Math.round(0xff * (lightness - amplitude * Math.max(-1, Math.min(sector - 3, 9 - sector, 1))));
  };
  return (channel(0) << 16) | (channel(8) << 8) | channel(4);
}
