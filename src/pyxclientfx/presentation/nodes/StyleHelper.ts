import { type PackedColor, packColor } from '../../core/colors';
import { VaAssert } from '../../core/log';
import type { INavNode } from './INavNode';
import { NAMED_COLORS } from './namedColors';

const HEX_COLOR_LENGTH = '#rrggbb'.length;
const OPAQUE = 0xff;

type NodeStyle = Pick<INavNode, 'ForeColor' | 'BackColor' | 'FontStyle'>;

/** Reads the colours and font styles that rule sets give to nodes. */
export class StyleHelper {
  /** Reads "#rrggbb", "rgb(r, g, b)" or a colour name. Returns null for any other text. */
  static GetColor(text: string): PackedColor | null {
    const color = text.trim();
    if (color.startsWith('#') && color.length === HEX_COLOR_LENGTH) return StyleHelper.GetColorFromHex(color);
    if (color.toUpperCase().startsWith('RGB(')) return StyleHelper.GetColorFromRGB(color);
    return StyleHelper.GetColorFromColorName(color);
  }

  /** Stops reading at the first character that is not a hexadecimal digit. */
  public static GetColorFromHex(text: string): PackedColor {
    const digits = /^[0-9a-f]+/i.exec(text.slice(1, HEX_COLOR_LENGTH))?.[0] ?? '0';
    return packColor((Number.parseInt(digits, 16) << 8) | OPAQUE);
  }

  /** A channel that is missing or not a number counts as 0. */
  public static GetColorFromRGB(text: string): PackedColor {
    const pieces = /\(([^)]*)/.exec(text)?.[1].split(',') ?? [];
    const channel = (index: number) => Math.min(255, Math.max(0, Number(pieces[index]) || 0));
    return packColor(channel(0), channel(1), channel(2));
  }

  /** Names are case-sensitive. */
  public static GetColorFromColorName(name: string): PackedColor | null {
    VaAssert(NAMED_COLORS.has(name), `Invalid color name: ${name}`);
    return NAMED_COLORS.get(name) ?? null;
  }

  static IsBold(node: NodeStyle): boolean {
    return node.FontStyle?.includes('Bold') ?? false;
  }

  static IsItalic(node: NodeStyle): boolean {
    return node.FontStyle?.includes('Italic') ?? false;
  }

  static GetForeColor(node: NodeStyle): PackedColor | null {
    return node.ForeColor ? StyleHelper.GetColor(node.ForeColor) : null;
  }

  static GetBackColor(node: NodeStyle): PackedColor | null {
    return node.BackColor ? StyleHelper.GetColor(node.BackColor) : null;
  }
}
