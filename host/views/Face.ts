import type { Picture } from '../platform/Picture';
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
  /** Returns the size of a text, wrapped at `maxWidth`. */
  measureText(text: string, style: TextStyle, maxWidth?: number): Size;
  /** Returns a picture with its size, ready to be shown for as long as that object exists. Fails if there is none. */
  openPicture(picture: Picture): Promise<Picture>;
  /**
   * Called when the view's appearance, frame, content or children have changed. It is called often, so batch the work.
   */
  changed(view: NativeView): void;
  /** The focus has moved, and the very next key must go to the new view. */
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

  /** Pictures are not read without a page. */
  async openPicture(picture: Picture): Promise<Picture> {
    return picture;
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
