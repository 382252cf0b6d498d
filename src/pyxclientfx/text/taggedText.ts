import { LOGE } from '../core/log';
import { RGBAHexToARGBHex } from '../theming/colorConversions';

/** One opened tag; `end` is null until its closing tag. */
export interface FormatEntry {
  name: string;
  value: string;
  start: number;
  end: number | null;
}

export type Transform =
  | { type: 'italic' | 'bold' }
  | { type: 'color' | 'bgcolor'; value: string }
  | { type: 'hyperlink'; uri: string }
  | Record<string, never>;

/** A range of the text and its formatting; `endpos` is exclusive. */
interface FormatRun {
  startpos: number;
  endpos: number;
  transforms: Transform[];
}

/** A text and its formatting runs, the latter as the JSON string that the host takes. */
export interface FormattedText {
  displayString: string;
  displayFormat: string;
}

/** Escapes untrusted text so that it is shown literally in markup, whatever tags it contains. */
export function escapeTaggedText(text: string): string {
  return text.replaceAll('<', '<</>');
}

/**
 * Reads markup with the tags `<b>`, `<i>`, `<fg=#RRGGBB>`, `<bg=#RRGGBBAA>` and `<uri="…">`, each closed by its name
 * after a slash. Tags may overlap.
 */
export function parseTaggedText(markup: string, toTransform: (entry: FormatEntry) => Transform | null): FormattedText {
  const { text, entries } = readTags(markup);
  const indices: FormatRun[] = [];
  for (const entry of entries) {
    if (entry.end === null) {
      LOGE(`Bad formatting tag ${entry.name} starting at position=${entry.start}`);
      continue;
    }
    const transform = toTransform(entry);
    indices.push({ startpos: entry.start, endpos: entry.end, transforms: transform ? [transform] : [] });
  }
  return { displayString: text, displayFormat: JSON.stringify({ indices }) };
}

function readTags(markup: string): { text: string; entries: FormatEntry[] } {
  const entries: FormatEntry[] = [];
  let text = '';
  let index = 0;
  while (index < markup.length) {
    const tagEnd = markup[index] === '<' ? findTagEnd(markup, index + 1) : -1;
    if (tagEnd < 0) {
      text += markup[index];
      index++;
      continue;
    }
    readTag(markup.slice(index + 1, tagEnd), text.length, entries);
    index = tagEnd + 1;
  }
  return { text, entries };
}

function readTag(body: string, position: number, entries: FormatEntry[]): void {
  if (body.startsWith('/')) {
    closeLatest(entries, body.slice(1).toLowerCase(), position);
    return;
  }
  const equals = body.indexOf('=');
  const [name, value] = equals > 0 ? [body.slice(0, equals), body.slice(equals + 1)] : [body.toLowerCase(), ''];
  entries.push({ name, value, start: position, end: null });
}

function closeLatest(entries: FormatEntry[], name: string, position: number): void {
  for (let i = entries.length - 1; i >= 0; i--) {
    if (entries[i].name !== name || entries[i].end !== null) continue;
    entries[i].end = position;
    return;
  }
}

/** Returns the index of the ">" that closes the tag; -1 if there is none or another tag opens first. */
export function findTagEnd(text: string, startIndex: number): number {
  for (let i = startIndex; i < text.length; i++) {
    if (text[i] === '>') return i;
    if (text[i] === '<') return -1;
  }
  return -1;
}

/** Returns the formatting for a tag: an empty object if the tag is unknown, null if its colour is invalid. */
export function toTransform({ name, value }: FormatEntry): Transform | null {
  switch (name) {
    case 'i':
      return { type: 'italic' };
    case 'b':
      return { type: 'bold' };
    case 'fg':
      return toColorTransform('color', value);
    case 'bg':
      return toColorTransform('bgcolor', value);
    case 'uri':
      return { type: 'hyperlink', uri: withoutQuotes(value) };
    default:
      return {};
  }
}

function toColorTransform(type: 'color' | 'bgcolor', value: string): Transform | null {
  const color = toArgbText(value);
  if (color) return { type, value: color };
  LOGE(`Bad ${type} in a formatting tag`);
  return null;
}

/** Converts RRGGBB or RRGGBBAA, optionally quoted or with a leading "#", to "#AARRGGBB". Null for anything else. */
export function toArgbText(value: string): string | null {
  const digits = withoutQuotes(value).replace(/^#/, '');
  return /^([0-9a-f]{6}|[0-9a-f]{8})$/i.test(digits) ? `#${RGBAHexToARGBHex(digits)}` : null;
}

function withoutQuotes(value: string): string {
  return value.length > 1 && value.startsWith('"') && value.endsWith('"') ? value.slice(1, -1) : value;
}
