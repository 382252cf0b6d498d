import type { PackedColor } from '../core/colors';
import { StandardUIColors } from '../core/enums';
import { ColorScheme } from './ColorScheme';
import { PlatformColors } from './PlatformColors';

type ColorTable = { readonly [name: string]: PackedColor | ColorTable };

const OPAQUE_BLACK = 0x000000ff;

const namesById = new Map<number, string>(Object.entries(StandardUIColors).map(([name, id]) => [id, name]));

/** Returns the colour for one of the host's colour numbers, from the palette or the current colour scheme. */
export function GetStandardColor(id: number): PackedColor {
  const name = namesById.get(id);
  if (name === undefined) return OPAQUE_BLACK;
  return findPaletteColor(name) ?? asColor(Reflect.get(ColorScheme.Current, name)) ?? OPAQUE_BLACK;
}

/** Looks up a name such as "Text_Dark_88" as `PlatformColors.Text.Dark._88`. */
function findPaletteColor(name: string): PackedColor | undefined {
  let entry: PackedColor | ColorTable | undefined = PlatformColors as ColorTable;
  for (const part of name.split('_')) {
    if (typeof entry !== 'object') return undefined;
    entry = entry[/^\d/.test(part) ? `_${part}` : part];
  }
  return asColor(entry);
}

function asColor(entry: PackedColor | ColorTable | undefined): PackedColor | undefined {
  return typeof entry === 'number' ? entry : undefined;
}

// The installer adds the function to `Utils`.
declare module '../core/Utils' {
  namespace Utils {
    let GetStandardColor: (id: number) => PackedColor;
  }
}
