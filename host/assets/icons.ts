import {
  Ban,
  Box,
  Check,
  ChevronDown,
  ChevronLeft,
  ChevronRight,
  ChevronUp,
  CircleQuestionMark,
  CircleX,
  Clock,
  Crosshair,
  FileText,
  GripHorizontal,
  GripVertical,
  House,
  type IconNode,
  Info,
  LayoutGrid,
  ListChecks,
  ListTree,
  LoaderCircle,
  Minimize2,
  MoveDiagonal2,
  MoveDown,
  NotebookPen,
  Pin,
  PinOff,
  Search,
  Settings,
  SlidersHorizontal,
  Square,
  SquareCheck,
  SquareDashed,
  SquareMinus,
  SquarePlus,
  X,
} from 'lucide';
import { type Drawing, drawings } from './drawings';

const ICON_SIZE = 24;
const ICON_ATTRIBUTES = 'fill="none" stroke="#3c4650" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"';

/**
 * The one table from resource names to icons. A name stands here without its folder, the size at its end and the
 * suffix: "widget/widget_pin_16.png" is `widget_pin`. Icons come from the package; only what is a shape of the user
 * interface itself, such as a segment of a ring, stands in `drawings`.
 */
const icons: Record<string, IconNode> = {
  // States and answers
  ok: Check,
  cancel: X,
  rejected: CircleX,
  info: Info,
  help: CircleQuestionMark,
  pending: Clock,
  spinnerstrip_light: LoaderCircle,

  // Controls
  checkbox_off: Square,
  checkbox_on: SquareCheck,
  checkbox_partial: SquareMinus,
  chevron_down: ChevronDown,
  chevron_left: ChevronLeft,
  chevron_right: ChevronRight,
  chevron_up: ChevronUp,
  dropdownarrow_light: ChevronDown,
  expand_box_minus: SquareMinus,
  expand_box_plus: SquarePlus,
  resize: MoveDiagonal2,
  splitter_horizontal: GripHorizontal,
  splitter_vertical: GripVertical,

  // Frontstages, zones and widgets
  back: ChevronLeft,
  model_spatial: Box,
  widget_back: ChevronLeft,
  widget_pin: Pin,
  widget_unpin: PinOff,
  widget_zoneadd: SquarePlus,
  widget_zonearrow: MoveDown,
  widget_zoneremove: Ban,
  zone_icon_browser: ListTree,
  gadgetmouse_minimize: Minimize2,
  gadgetmouse_settings: Settings,
  gadgettouch_minimize: Minimize2,
  gadgettouch_settings: Settings,
  hub_crosshairs: Crosshair,

  // The sample
  hub: Crosshair,
  notes: NotebookPen,
  parts: ListTree,
  report: FileText,
  reviewed: ListChecks,
  search: Search,
  start: House,
  view: SlidersHorizontal,
  widgets: LayoutGrid,
};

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
  const drawing = Object.hasOwn(drawings, name) ? drawings[name] : null;
  const icon = Object.hasOwn(icons, name) ? icons[name] : null;
  if (!drawing && !icon) return null;
  const file = drawing ? toFile(drawing) : toIconFile(icon!, size);
  files.set(resourceName, file);
  return file;
}

/** Stands for an icon that the table lacks. */
export const neutralIcon: IconFile = toIconFile(SquareDashed, ICON_SIZE);

/** Takes "pyxclientfx__toolbar__back_24.png" apart into the bare name "back" and the size 24. */
function parse(resourceName: string): { name: string; size: number } {
  const fileName = resourceName.slice(resourceName.lastIndexOf('__') + 1).replace(/^_/, '');
  const [, name, size] = /^(.*?)(?:_(?:\d+x)?(\d+))?(?:\.[a-z]+)?$/.exec(fileName.toLowerCase())!;
  return { name, size: Number(size ?? ICON_SIZE) };
}

function toIconFile(icon: IconNode, size: number): IconFile {
  const content = icon.map(([tag, attributes]) => `<${tag} ${toText(attributes)}/>`).join('');
  const scaled = `<svg viewBox="0 0 ${ICON_SIZE} ${ICON_SIZE}" ${ICON_ATTRIBUTES}>${content}</svg>`;
  return toFile({ width: size, height: size, content: scaled });
}

function toText(attributes: IconNode[number][1]): string {
  return Object.entries(attributes)
    .map(([name, value]) => `${name}="${value}"`)
    .join(' ');
}

function toFile({ width, height, content }: Drawing): IconFile {
  const box = `width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="none"`;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" ${box}>${content}</svg>`;
  return { width, height, url: `data:image/svg+xml,${encodeURIComponent(svg)}` };
}
