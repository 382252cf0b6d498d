import type { NativeView } from './NativeView';

export interface Size {
  width: number;
  height: number;
}

export interface TextStyle {
  size: number;
  isBold?: boolean;
  isItalic?: boolean;
  family?: string;
}

/** What the host needs of whatever shows its views: a page in a browser, or nothing at all. */
export interface Face {
  /** The size of a text that breaks into lines where it would get wider than `maxWidth`. */
  measureText(text: string, style: TextStyle, maxWidth?: number): Size;
  /** The size of the picture at an address; fails when there is none. */
  measurePicture(url: string): Promise<Size>;
  /** What the view looks like, its frame, its content or its children have changed. Called often: gather the calls. */
  changed(view: NativeView): void;
  /** The keys go to another view from now on, the very next one too. */
  focusMoved(from: NativeView | null, to: NativeView | null): void;
}

const LINE_HEIGHT = 1.2;
const AVERAGE_GLYPH_WIDTH = 0.5;
const BOLD_GLYPH_WIDTH = 0.55;

/** Shows nothing, and measures texts by the width of an average letter. */
export class NoFace implements Face {
  measureText(text: string, style: TextStyle, maxWidth = Number.POSITIVE_INFINITY): Size {
    const glyph = style.size * (style.isBold ? BOLD_GLYPH_WIDTH : AVERAGE_GLYPH_WIDTH);
    const lines = text.split('\n').flatMap((line) => breakLine(line, Math.max(1, Math.floor(maxWidth / glyph))));
    const longest = Math.max(...lines.map((line) => line.length));
    return { width: longest * glyph, height: lines.length * style.size * LINE_HEIGHT };
  }

  /** Nothing here reads pictures. */
  async measurePicture(): Promise<Size> {
    return { width: 0, height: 0 };
  }

  changed(): void {}
  focusMoved(): void {}
}

/** Breaks at blanks, and within a word only when it fills more than a line. */
function breakLine(line: string, maxLength: number): string[] {
  if (line.length <= maxLength) return [line];
  const blank = line.lastIndexOf(' ', maxLength);
  const end = blank > 0 ? blank : maxLength;
  return [line.slice(0, end), ...breakLine(line.slice(end).trimStart(), maxLength)];
}
