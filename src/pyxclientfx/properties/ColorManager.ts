import * as conversions from '../theming/colorConversions';
import { TypeConverterManager } from './converters/TypeConverterManager';

const OPAQUE_BLACK = { r: 0, g: 0, b: 0, a: 255 };

/** One colour as four channels from 0 to 255 together with its hexadecimal text, and the conversions of colours. */
export class ColorManager {
  static readonly RGBToHSVPercent = conversions.RGBToHSVPercent;
  static readonly HSVPercentToRGB = conversions.HSVPercentToRGB;
  static readonly RGBToHLSPercent = conversions.RGBToHLSPercent;
  static readonly HLSPercentToRGB = conversions.HLSPercentToRGB;
  static readonly RGBToCMYKPercent = conversions.RGBToCMYKPercent;
  static readonly CMYKPercentToRGB = conversions.CMYKPercentToRGB;
  static readonly RGBAToHex = conversions.RGBAToHex;
  static readonly RGBAToHexARGB = conversions.RGBAToHexARGB;
  static readonly HexToRGBA = conversions.HexToRGBA;
  public static readonly ARGBHexToRGBA = conversions.ARGBHexToRGBA;
  static readonly ARGBHexToRGBAHex = conversions.ARGBHexToRGBAHex;
  static readonly RGBAHexToARGBHex = conversions.RGBAHexToARGBHex;

  Red: number;
  Green: number;
  Blue: number;
  Alpha: number;
  /** Updated by `SetRGBA` and `UpdateHex`, but not by the setters of single channels. */
  public Hex: string;

  /** Takes four channels, or with `hex` a whole colour: a packed number or a hexadecimal text. */
  constructor(hex: boolean, redOrHex: number | string, green = 0, blue = 0, alpha = 255) {
    if (hex) {
      this._ReadHex(redOrHex);
      return;
    }
    this.Red = redOrHex as number;
    this.Green = green;
    this.Blue = blue;
    this.Alpha = alpha;
    this.UpdateHex();
  }

  GetRed(): number {
    return this.Red;
  }

  GetGreen(): number {
    return this.Green;
  }

  GetBlue(): number {
    return this.Blue;
  }

  GetAlpha(): number {
    return this.Alpha;
  }

  GetHex(): string {
    return this.Hex;
  }

  SetRed(value: number): void {
    this.Red = toChannel(value);
  }

  public SetGreen(value: number): void {
    this.Green = toChannel(value);
  }

  public SetBlue(value: number): void {
    this.Blue = toChannel(value);
  }

  public SetAlpha(value: number): void {
    this.Alpha = toChannel(value);
  }

  SetRGBA(red: number, green: number, blue: number, alpha = this.Alpha): void {
    this.SetRed(red);
    this.SetGreen(green);
    this.SetBlue(blue);
    this.SetAlpha(alpha);
    this.UpdateHex();
  }

  public UpdateHex(): void {
    this.Hex = ColorManager.RGBAToHex(this.Red, this.Green, this.Blue, this.Alpha);
  }

  /** An invalid text gives opaque black, because a new object has no previous colour to keep. */
  private _ReadHex(color: number | string): void {
    const hex = toHexText(color);
    const channels = ColorManager.HexToRGBA(hex);
    const { r, g, b, a } = channels ?? OPAQUE_BLACK;
    [this.Red, this.Green, this.Blue, this.Alpha] = [r, g, b, a];
    if (channels) this.Hex = hex;
    else this.UpdateHex();
  }
}

/** Returns the digits of a colour that is given as a packed number or as text. They may not be a valid colour. */
export function toHexText(color: unknown): string {
  const converter = TypeConverterManager.GetConverter('hexadecimal');
  if (typeof color !== 'number') return converter.ConvertToString(color);
  return converter.ConvertToString(color >>> 0).padStart(8, '0');
}

function toChannel(value: number): number {
  if (value > 255) return 255;
  return value < 1 ? 0 : value;
}
