/*
 * Checks the colour conversions as plain functions, then single `ColorManager` objects, whose
 * channels and hexadecimal text are compared together. Colour models are converted both ways, and
 * hexadecimal texts are written, read and refused.
 */
import { describe, expect, it } from 'vitest';
import { ColorManager } from './ColorManager';
import { registerStandardConverters } from './converters/TypeConverterManager';

// Constructing a colour from a number or text looks up the 'hexadecimal' converter, so
// registration comes before the tests run.
registerStandardConverters();

describe('conversions', () => {
  const rgb = (r: number, g: number, b: number) => ({ r, g, b });

  it.each([
    [rgb(128, 128, 128), { h: 0, s: 0, v: 50.196 }, { h: 0, l: 50.196, s: 0 }, { c: 0, m: 0, y: 0, k: 49.804 }],
    [rgb(0, 0, 0), { h: 0, s: 0, v: 0 }, { h: 0, l: 0, s: 0 }, { c: 0, m: 0, y: 0, k: 100 }],
    [rgb(255, 255, 0), { h: 60, s: 100, v: 100 }, { h: 60, l: 50, s: 100 }, { c: 0, m: 0, y: 100, k: 0 }],
    [rgb(255, 0, 1), { h: 359.765, s: 100, v: 100 }, { h: 359.765, l: 50, s: 100 }, { c: 0, m: 100, y: 99.608, k: 0 }],
    [rgb(51, 102, 153), { h: 210, s: 66.667, v: 60 }, { h: 210, l: 40, s: 50 }, { c: 66.667, m: 33.333, y: 0, k: 40 }],
  ])('%j survives a round trip', ({ r, g, b }, hsv, hls, cmyk) => {
    // The table holds rounded values, so each number may differ by less than 0.005: 128 / 255
    // gives 50.19608, listed as 50.196.
    const close = (expected: object) =>
      Object.fromEntries(Object.entries(expected).map(([name, value]) => [name, expect.closeTo(value, 2)]));
    expect(ColorManager.RGBToHSVPercent(r, g, b)).toEqual(close(hsv));
    expect(ColorManager.RGBToHLSPercent(r, g, b)).toEqual(close(hls));
    expect(ColorManager.RGBToCMYKPercent(r, g, b)).toEqual(close(cmyk));
    // The way back starts from the rounded values and must still hit whole channels exactly:
    // 50.196 % of 255 is 127.9998, which rounds to 128.
    expect(ColorManager.HSVPercentToRGB(hsv.h, hsv.s, hsv.v)).toEqual(rgb(r, g, b));
    expect(ColorManager.HLSPercentToRGB(hls.h, hls.l, hls.s)).toEqual(rgb(r, g, b));
    expect(ColorManager.CMYKPercentToRGB(cmyk.c, cmyk.m, cmyk.y, cmyk.k)).toEqual(rgb(r, g, b));
  });

  it('round halves up and treat 360 degrees as red', () => {
    // Half of 255 is 127.5, hence 128.
    expect(ColorManager.HSVPercentToRGB(0, 0, 50)).toEqual(rgb(128, 128, 128));
    expect(ColorManager.HSVPercentToRGB(360, 100, 100)).toEqual(rgb(255, 0, 0));
    expect(ColorManager.HLSPercentToRGB(45, 50, 50)).toEqual(rgb(191, 159, 64));
  });

  it('write and read hexadecimal texts', () => {
    expect([ColorManager.RGBAToHex(10, 11, 12, 13), ColorManager.RGBAToHexARGB(255, 0, 128, 64)]).toEqual([
      '0A0B0C0D',
      '40FF0080',
    ]);
    // Bad digits do not give null when the length fits: of '12X45678' only the 12 before the X
    // counts, and it ends up in alpha as 0x12 = 18. Six digits imply alpha 255.
    const read = ['ff008040', 'FF0080', 'GGGGGG', '12X45678'].map((hex) => Object.values(ColorManager.HexToRGBA(hex)!));
    expect(read).toEqual([
      [255, 0, 128, 64],
      [255, 0, 128, 255],
      [0, 0, 0, 255],
      [0, 0, 0, 18],
    ]);
    expect(ColorManager.ARGBHexToRGBAHex('40FF0080')).toBe('FF008040');
    expect(['FF000080', '00FF00'].map(ColorManager.RGBAHexToARGBHex)).toEqual(['80FF0000', 'FF00FF00']);
    // A leading '#' and the three-digit short form are both refused with null.
    expect([ColorManager.HexToRGBA('#FF0080'), ColorManager.RGBAHexToARGBHex('F00')]).toEqual([null, null]);
  });
});

describe('one colour', () => {
  const channels = (color: ColorManager) => [color.GetRed(), color.GetGreen(), color.GetBlue(), color.GetAlpha()];

  // -1 becomes 0xffffffff as an unsigned number, and 0x00ff00ff needs padding to keep its leading
  // zeros. A valid six-digit text stays six digits long, whereas 'red' falls back to black with a
  // rebuilt text.
  it.each<[number | string, number[], string]>([
    [0xffffffff, [255, 255, 255, 255], 'FFFFFFFF'],
    [0x00ff00ff, [0, 255, 0, 255], '00FF00FF'],
    [-1, [255, 255, 255, 255], 'FFFFFFFF'],
    ['ff0000', [255, 0, 0, 255], 'FF0000'],
    ['red', [0, 0, 0, 255], '000000FF'],
  ])('is made from %j', (hex, expected, text) => {
    const color = new ColorManager(true, hex);
    expect([channels(color), color.GetHex()]).toEqual([expected, text]);
  });

  it('keeps its channels in range, and updates its text when the whole colour is set', () => {
    const color = new ColorManager(false, 9, 9, 9, 128);
    const stored = [300, -5, 0.5, 1].map((value) => {
      color.SetRed(value);
      return color.GetRed();
    });
    // The text still shows the initial 9, 9, 9, 128, although red has changed four times.
    expect([stored, color.GetHex()]).toEqual([[255, 0, 0, 1], '09090980']);
    // Alpha is omitted and so stays 128, the 80 at the end of the text.
    color.SetRGBA(1, 2, 3);
    expect(color.GetHex()).toBe('01020380');
  });
});
