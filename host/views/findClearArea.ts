import type { ViewArea } from '../engine/view/camera';
import type { NativeView } from './NativeView';
import { intersect, type Rectangle } from './Rectangle';

/** What covers at least this much in both directions is a panel; less is a button, or a bar of them. */
const SMALLEST_PANEL = 100;
/** Where panels leave less than this in one direction, the buttons matter too. */
const AMPLE = 300;
/** The least width at which the buttons at the sides leave enough room for something that fills the view. */
const AMPLE_TO_FILL = 500;
/** Nothing can be recognized in an area that is smaller than this in one direction. */
const SMALLEST_AREA = 80;
/** What is moved into an area that has less than this share of the view's width or height gets too small to be of use. */
const LEAST_SHARE = 1 / 6;
const OPACITY_MASK = 0xff;
/** The panel of a tool group closes as soon as one of its tools has started, and a message after a few seconds. */
const CLOSES_BY_ITSELF = /_GroupPanel$|^NotificationsPane$/;

/**
 * The largest part of a view that no panel covers, or null if that is all of it, or there is no room. What fills the part
 * to its edges keeps clear of a narrow screen's buttons too.
 */
export function findClearArea(view: NativeView, isToBeFilled = false): ViewArea | null {
  const whole = { left: 0, top: 0, right: view.frame.width, bottom: view.frame.height };
  const covers = withoutDialogs(
    coversOf(view).map((cover) => intersect(cover, whole)),
    whole,
  ).filter((cover) => shorterSide(cover) > 0);
  const panels = covers.filter((cover) => shorterSide(cover) >= SMALLEST_PANEL);
  if (panels.length === 0 && !isToBeFilled) return null;
  const beside = largestBeside(panels, whole);
  const isNarrow = shorterSide(beside) < AMPLE || (isToBeFilled && beside.right - beside.left < AMPLE_TO_FILL);
  if (panels.length === 0 && !isNarrow) return null;
  const area = isNarrow ? largestBeside(covers, whole) : beside;
  const [width, height] = [area.right - area.left, area.bottom - area.top];
  const share = Math.min(width / whole.right, height / whole.bottom);
  if (shorterSide(area) < SMALLEST_AREA || share < LEAST_SHARE) return null;
  return { left: area.left, top: area.top, width, height };
}

/** The opaque views above a view, as seen from its top-left corner. */
function coversOf(view: NativeView): Rectangle[] {
  const covers: Rectangle[] = [];
  const { left, top } = view.frame;
  for (let below = view; below.parent; below = below.parent) {
    const { children } = below.parent;
    for (const above of children.slice(children.indexOf(below) + 1)) collect(above, -left, -top, covers);
  }
  return covers;
}

/** What covers all of the view belongs to a dialog, as does all above it. Once that has closed, the view shows again. */
function withoutDialogs(covers: Rectangle[], whole: Rectangle): Rectangle[] {
  const first = covers.findIndex((cover) => sizeOf(cover) === sizeOf(whole));
  return first < 0 ? covers : covers.slice(0, first);
}

function collect(view: NativeView, x: number, y: number, covers: Rectangle[]): void {
  if (!view.isVisible || view.opacity === 0 || CLOSES_BY_ITSELF.test(view.nativeId)) return;
  const [movedX, movedY] = [x + view.xTranslation, y + view.yTranslation];
  const { left, top, width, height } = view.frame;
  if (hasFill(view))
    covers.push({
      left: left + movedX,
      top: top + movedY,
      right: left + movedX + width,
      bottom: top + movedY + height,
    });
  else for (const child of view.children) collect(child, movedX, movedY, covers);
}

function hasFill({ background }: NativeView): boolean {
  return typeof background === 'number' ? (background & OPACITY_MASK) > 0 : background !== null;
}

function largestBeside(covers: Rectangle[], whole: Rectangle): Rectangle {
  const fromLeft = [...covers].sort((a, b) => a.left - b.left);
  // The largest area begins below a cover or at the top, and ends above one or at the bottom.
  const tops = [whole.top, ...covers.map(({ bottom }) => bottom)];
  const bottoms = [whole.bottom, ...covers.map(({ top }) => top)];
  let largest = { left: 0, top: 0, right: 0, bottom: 0 };
  for (const top of tops) {
    for (const bottom of bottoms.filter((end) => end > top)) {
      const end = { left: whole.right, top, right: whole.right, bottom };
      let { left } = whole;
      for (const cover of [...fromLeft, end]) {
        if (cover.bottom <= top || cover.top >= bottom) continue;
        const gap = { left, top, right: cover.left, bottom };
        if (gap.right > gap.left && sizeOf(gap) > sizeOf(largest)) largest = gap;
        left = Math.max(left, cover.right);
      }
    }
  }
  return largest;
}

/** Zero or less if the rectangle is empty. */
function shorterSide({ left, top, right, bottom }: Rectangle): number {
  return Math.min(right - left, bottom - top);
}

function sizeOf({ left, top, right, bottom }: Rectangle): number {
  return (right - left) * (bottom - top);
}
