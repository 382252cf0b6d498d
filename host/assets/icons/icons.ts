/*
 * Turns packaged resource names into SVG data URLs. Loading the module merges the icon sets into
 * one map. findIcon then parses a name, looks it up and builds the file, caching the result by
 * full resource name. Lucide nodes are scaled to the requested size, while drawings keep their
 * own.
 */
import { type IconNode, SquareDashed } from 'lucide';
import type { Drawing, IconSet } from './IconSet';
import { toContent } from './toContent';

const ICON_SIZE = 24;
/**
 * Shapes inherit these from the inner svg unless they set their own. Drawings skip that svg and so
 * get none of them.
 */
const ICON_ATTRIBUTES = 'fill="none" stroke="#3c4650" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"';

/**
 * The pattern takes modules one folder below sets, and eager loading has them evaluated before the
 * next line reads their entries.
 */
const sets = import.meta.glob<IconSet>('./sets/*/*.ts', { eager: true, import: 'icons' });
/**
 * When two sets share a name, the later entry replaces the earlier one.
 */
const icons = new Map(Object.values(sets).flatMap((set) => Object.entries(set)));

interface IconFile {
  width: number;
  height: number;
  /** The icon as an SVG image. */
  url: string;
}

const files = new Map<string, IconFile>();

/** The icon of a packaged resource, null when the table lacks it. */
export function findIcon(resourceName: string): IconFile | null {
  const known = files.get(resourceName);
  if (known) return known;
  const { name, size } = parse(resourceName);
  // The sized name goes first, so for "pin_16.png" an entry `pin_16` beats `pin`. A name without a
  // size tries `pin_24` first.
  const icon = icons.get(`${name}_${size}`) ?? icons.get(name);
  if (!icon) return null;
  // A lucide node is an array and a Drawing is not, which is how the two are told apart.
  const file = Array.isArray(icon) ? toIconFile(icon, size) : toFile(icon);
  files.set(resourceName, file);
  return file;
}

/** The fallback for an icon that the table lacks. */
export const neutralIcon: IconFile = toIconFile(SquareDashed, ICON_SIZE);

/** Splits "pyxclientfx__toolbar__back_24.png" into the bare name "back" and the size 24. */
function parse(resourceName: string): { name: string; size: number } {
  // Without a "__" lastIndexOf gives -1, so the slice starts at 0 and keeps the whole name.
  const fileName = resourceName.slice(resourceName.lastIndexOf('__') + 1).replace(/^_/, '');
  // The name group is lazy, so a trailing size and extension are split off when present. In
  // "pin_32x16.png" the number after the x, 16, becomes the size.
  const [, name, size] = /^(.*?)(?:_(?:\d+x)?(\d+))?(?:\.[a-z]+)?$/.exec(fileName.toLowerCase())!;
  return { name, size: Number(size ?? ICON_SIZE) };
}

function toIconFile(icon: IconNode, size: number): IconFile {
  const scaled = `<svg viewBox="0 0 ${ICON_SIZE} ${ICON_SIZE}" ${ICON_ATTRIBUTES}>${toContent(icon)}</svg>`;
  return toFile({ width: size, height: size, content: scaled });
}

function toFile({ width, height, content }: Drawing): IconFile {
  // Without a fixed aspect ratio the image stretches to fill whatever box it is shown in.
  const box = `width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="none"`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" ${box}>${content}</svg>`;
  // Encoding is needed because a raw # in a colour would end the data URL's content and start a
  // fragment.
  return { width, height, url: `data:image/svg+xml,${encodeURIComponent(svg)}` };
}
