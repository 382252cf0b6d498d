/**
 * Conversions between RGBA (0 to 255), the HSV, HLS and CMYK models (percentages, with hues in degrees), and
 * hexadecimal strings with alpha last (RGBA) or first (ARGB).
 */

export interface RGB {
  r: number;
  g: number;
  b: number;
}

export interface RGBA extends RGB {
  a: number;
}

export interface HSV {
  h: number;
  s: number;
  v: number;
}

export interface HLS {
  h: number;
  l: number;
  s: number;
}

export interface CMYK {
  c: number;
  m: number;
  y: number;
  k: number;
}

export function RGBToHSVPercent(r: number, g: number, b: number): HSV {
  const { h, max, chroma } = analyse(r, g, b);
  return { h, s: max === 0 ? 0 : (100 * chroma) / max, v: 100 * max };
}

export function HSVPercentToRGB(h: number, s: number, v: number): RGB {
  const chroma = (v / 100) * (s / 100);
  return fromHue(h, chroma, v / 100 - chroma);
}

export function RGBToHLSPercent(r: number, g: number, b: number): HLS {
  const { h, max, chroma } = analyse(r, g, b);
  const lightness = max - chroma / 2;
  return { h, l: 100 * lightness, s: chroma === 0 ? 0 : (100 * chroma) / (1 - Math.abs(2 * lightness - 1)) };
}

export function HLSPercentToRGB(h: number, l: number, s: number): RGB {
  const chroma = ((1 - Math.abs((2 * l) / 100 - 1)) * s) / 100;
  return fromHue(h, chroma, l / 100 - chroma / 2);
}

export function RGBToCMYKPercent(r: number, g: number, b: number): CMYK {
  const brightest = Math.max(r, g, b) / 255;
  if (brightest === 0) return { c: 0, m: 0, y: 0, k: 100 };
  const ink = (channel: number) => (100 * (brightest - channel / 255)) / brightest;
  return { c: ink(r), m: ink(g), y: ink(b), k: 100 * (1 - brightest) };
}

export function CMYKPercentToRGB(c: number, m: number, y: number, k: number): RGB {
  const channel = (ink: number) => Math.round(255 * (1 - ink / 100) * (1 - k / 100));
  return { r: channel(c), g: channel(m), b: channel(y) };
}

export function RGBAToHex(r: number, g: number, b: number, a = 255): string {
  return [r, g, b, a].map(toHexDigits).join('');
}

export function RGBAToHexARGB(r: number, g: number, b: number, a = 255): string {
  return RGBAToHex(a, r, g, b);
}

/** Parses RRGGBBAA, or RRGGBB as an opaque colour. Returns null for any other length. */
export function HexToRGBA(hex: string): RGBA | null {
  const [first, second, third, fourth] = readBytes(hex);
  if (hex.length === 8) return { r: first, g: second, b: third, a: fourth };
  return hex.length === 6 ? { r: second, g: third, b: fourth, a: 255 } : null;
}

/** Parses AARRGGBB, or RRGGBB as an opaque colour. Returns null for any other length. */
export function ARGBHexToRGBA(hex: string): RGBA | null {
  const [first, second, third, fourth] = readBytes(hex);
  if (hex.length !== 8 && hex.length !== 6) return null;
  return { r: second, g: third, b: fourth, a: hex.length === 8 ? first : 255 };
}

export function ARGBHexToRGBAHex(hex: string): string | null {
  const color = ARGBHexToRGBA(hex);
  return color && RGBAToHex(color.r, color.g, color.b, color.a);
}

export function RGBAHexToARGBHex(hex: string): string | null {
  const color = HexToRGBA(hex);
  return color && RGBAToHexARGB(color.r, color.g, color.b, color.a);
}

/** Returns the hue in degrees, the largest channel and the chroma (largest minus smallest), both from 0 to 1. */
function analyse(r: number, g: number, b: number): { h: number; max: number; chroma: number } {
  const [red, green, blue] = [r / 255, g / 255, b / 255];
  const max = Math.max(red, green, blue);
  const chroma = max - Math.min(red, green, blue);
  return { h: hueOf(red, green, blue, max, chroma), max, chroma };
}

function hueOf(red: number, green: number, blue: number, max: number, chroma: number): number {
  if (chroma === 0) return 0;
  if (max === red) return 60 * ((green - blue) / chroma + (green < blue ? 6 : 0));
  if (max === green) return 60 * ((blue - red) / chroma + 2);
  return 60 * ((red - green) / chroma + 4);
}

/** Returns the colour for a hue and a chroma, with `offset` added to every channel. */
function fromHue(h: number, chroma: number, offset: number): RGB {
  const middle = chroma * (1 - Math.abs(((h / 60) % 2) - 1));
  const [r, g, b] = sector(h, chroma, middle).map((channel) => Math.round((channel + offset) * 255));
  return { r, g, b };
}

function sector(h: number, most: number, middle: number): [red: number, green: number, blue: number] {
  if (h >= 0 && h < 60) return [most, middle, 0];
  if (h >= 60 && h < 120) return [middle, most, 0];
  if (h >= 120 && h < 180) return [0, most, middle];
  if (h >= 180 && h < 240) return [0, middle, most];
  if (h >= 240 && h < 300) return [middle, 0, most];
  return [most, 0, middle];
}

/** The four bytes of the hexadecimal number at the start of a text, highest first. */
function readBytes(hex: string): [number, number, number, number] {
  const value = Number.parseInt(hex, 16);
  return [(value >>> 24) & 255, (value >>> 16) & 255, (value >>> 8) & 255, value & 255];
}

function toHexDigits(channel: number): string {
  return channel.toString(16).padStart(2, '0').toUpperCase();
}
