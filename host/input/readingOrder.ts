import { ItemsView } from '../views/lists/ItemsView';
import type { NativeView } from '../views/NativeView';
import { intersect, type Rectangle } from '../views/Rectangle';
import { PortableUiTextView } from '../views/text/PortableUiTextView';

/** How far neighbours may overlap, as the tabs of a panel do with its edge. */
const TOLERANCE = 3;

/**
 * Orders the children of a view as people read them: line by line, and what covers something else after it. Scripts add
 * views in any order, for instance the entries of a menu as their data arrives. Views without anything to read or press
 * come first. An instance measures each view once, so it serves a single search.
 */
export class ReadingOrder {
  #areas = new Map<NativeView, Rectangle | null>();

  sort(siblings: readonly NativeView[]): readonly NativeView[] {
    if (siblings.length < 2) return siblings;
    const layers: NativeView[][] = [[]];
    for (const child of siblings) {
      const depth = this.#findLayer(child, layers);
      layers[depth] ??= [];
      layers[depth].push(child);
    }
    return layers.flatMap((layer, depth) => (depth === 0 ? layer : this.#sortLayer(layer)));
  }

  /** Layer 0 has the views without content. */
  #findLayer(child: NativeView, layers: NativeView[][]): number {
    const area = this.#areaOf(child);
    if (!area) return 0;
    for (let depth = layers.length - 1; depth > 0; depth--) {
      if (layers[depth].some((other) => overlaps(area, this.#areaOf(other)!))) return depth + 1;
    }
    return 1;
  }

  #sortLayer(views: NativeView[]): NativeView[] {
    const rest = views.map((view) => ({ view, area: this.#areaOf(view)! }));
    rest.sort(({ area: a }, { area: b }) => a.top - b.top || a.left - b.left);
    const sorted: NativeView[] = [];
    while (rest.length > 0) {
      const { area: first } = rest[0];
      const line = rest.filter(({ area }) => isLevel(area, first));
      line.sort(({ area: a }, { area: b }) => a.left - b.left);
      sorted.push(...line.map(({ view }) => view));
      for (const item of line) rest.splice(rest.indexOf(item), 1);
    }
    return sorted;
  }

  /** Where the view shows something to read or to press, in the coordinates of its parent's children. */
  #areaOf(view: NativeView): Rectangle | null {
    const known = this.#areas.get(view);
    if (known !== undefined) return known;
    const area = this.#measure(view);
    this.#areas.set(view, area);
    return area;
  }

  #measure(view: NativeView): Rectangle | null {
    const { left, top, width, height } = view.frame;
    if (!view.isVisible || (view.clipsChildren && (width <= 0 || height <= 0))) return null;
    const frame = { left, top, right: left + width, bottom: top + height };
    const inner = view.children.map((child) => this.#areaOf(child)).filter((area) => area !== null);
    let area = inner.length > 0 ? move(join(inner), -view.scrollOffset.x, -view.scrollOffset.y) : null;
    if (area && (view.clipsChildren || view instanceof ItemsView)) area = clip(area, frame);
    if (!area && hasContent(view)) area = view instanceof PortableUiTextView ? withoutSides(view, frame) : frame;
    return area && move(area, view.xTranslation, view.yTranslation);
  }
}

function hasContent(view: NativeView): boolean {
  return view.isFocusable || (view instanceof PortableUiTextView && view.text !== '');
}

/** The empty sides of a centred title may reach under the buttons beside it. */
function withoutSides(text: PortableUiTextView, frame: Rectangle): Rectangle {
  if (text.horizontalAlignment !== 'center') return frame;
  const spare = frame.right - frame.left - text.measureContent(frame.right - frame.left).width;
  return spare > 0 ? { ...frame, left: frame.left + spare / 2, right: frame.right - spare / 2 } : frame;
}

function join(areas: Rectangle[]): Rectangle {
  return areas.reduce((a, b) => ({
    left: Math.min(a.left, b.left),
    top: Math.min(a.top, b.top),
    right: Math.max(a.right, b.right),
    bottom: Math.max(a.bottom, b.bottom),
  }));
}

function clip(area: Rectangle, frame: Rectangle): Rectangle | null {
  const inside = intersect(area, frame);
  return inside.left < inside.right && inside.top < inside.bottom ? inside : null;
}

function move({ left, top, right, bottom }: Rectangle, x: number, y: number): Rectangle {
  return { left: left + x, top: top + y, right: right + x, bottom: bottom + y };
}

function overlaps(a: Rectangle, b: Rectangle): boolean {
  const across = Math.min(a.right, b.right) - Math.max(a.left, b.left);
  const down = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
  return across > TOLERANCE && down > TOLERANCE;
}

/** Whether two areas are in one line: at least half of the lower one is beside the other. */
function isLevel(a: Rectangle, b: Rectangle): boolean {
  const shared = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
  return shared * 2 >= Math.min(a.bottom - a.top, b.bottom - b.top);
}
