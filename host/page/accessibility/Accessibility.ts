import type { ViewDescription } from '../../../src/pyxclientfx/views/ViewDescription';
import { callScripts } from '../../bridge/scripts';
import { liesOutsideWindow } from '../../input/focusSearch';
import { ScrollingView } from '../../views/containers/scroll';
import { ItemsView } from '../../views/lists/ItemsView';
import type { NativeView } from '../../views/NativeView';
import { findName } from './findName';
import { keepReadingOrder } from './keepReadingOrder';

/** The shortest time between two updates, in milliseconds: a moving picture is painted far more often. */
const UPDATE_INTERVAL = 80;

/** The CSS cursors by the scripts' codes. The first is the default, with which a view shows its parent's cursor. */
const CURSORS = [null, 'pointer', 'move', 'text', 'wait', 'help', 'none', 'ns-resize', 'ew-resize', 'nwse-resize'];

/** The elements that painters create for native controls, as seen from the view's box. */
const CONTROL = ':scope > .control:not(.calendar, .pager), :scope > .content > :is(input, textarea)';

/** Keeps the roles, names, states, tooltips and cursors of the views' boxes up to date. */
export class Accessibility {
  #isWaiting = false;
  #isOutdated = false;

  constructor(
    readonly root: NativeView,
    readonly boxOf: (view: NativeView) => HTMLElement | undefined,
  ) {}

  /** Updates all visible views, at once or as soon as the interval allows. A name depends on other views, too. */
  update(): void {
    this.#isOutdated = this.#isWaiting;
    if (this.#isWaiting) return;
    this.#isWaiting = true;
    this.#visit(this.root);
    setTimeout(() => {
      this.#isWaiting = false;
      if (this.#isOutdated) this.update();
    }, UPDATE_INTERVAL);
  }

  #visit(view: NativeView, isCovered = false): void {
    const box = this.boxOf(view);
    if (!box || !view.isVisible) return;
    const isHidden = isCovered || isOutOfSight(view) || liesOutsideWindow(view, this.root);
    setAttribute(box, 'aria-hidden', isHidden || null);
    if (isHidden) return;
    describe(view, box);
    const cover = view.children.map(this.#coversWindow).lastIndexOf(true);
    for (const [index, child] of view.children.entries()) this.#visit(child, index < cover);
    if (view.parent instanceof ItemsView) this.#orderCells(view.children);
  }

  /** A list reuses the cells of rows that were scrolled away, so the first row's box may be the last one. */
  #orderCells(cells: readonly NativeView[]): void {
    const shown = cells.filter((cell) => cell.isVisible);
    shown.sort((a, b) => a.yTranslation - b.yTranslation || a.xTranslation - b.xTranslation);
    keepReadingOrder(shown.map(this.boxOf).filter((box) => box !== undefined));
  }

  /** Whether the view blocks all pointer events to the views beneath it, as the layer under a modal dialog does. */
  #coversWindow = (view: NativeView): boolean => {
    const { width, height } = this.root.frame;
    const isLarge = view.frame.width >= width && view.frame.height >= height;
    if (!isLarge || !view.isVisible || !view.takesTouches || isOutOfSight(view)) return false;
    // A closed drawer can be larger than a phone that has been turned.
    if (liesOutsideWindow(view, this.root)) return false;
    return view.takesPointers || view.children.some(this.#coversWindow);
  };
}

function describe(view: NativeView, box: HTMLElement): void {
  const description = callScripts('__describePyxClientFxJsView', view.id) ?? {};
  const control = box.querySelector<HTMLInputElement>(CONTROL);
  const role = control ? null : (description.role ?? listRole(view));
  setAttribute(box, 'role', role);
  setAttribute(box, 'data-tooltip', description.tooltip || null);
  setAttribute(box, 'data-cursor', CURSORS[description.cursor ?? 0]);
  setAttribute(box, 'aria-label', role && role !== 'list' ? findName(view, role, description) : null);
  showStates(box, role ? description : {});
  if (control)
    setAttribute(
      control,
      'aria-label',
      description.name || control.placeholder || findName(view, 'field', description),
    );
}

function showStates(box: HTMLElement, description: ViewDescription): void {
  setAttribute(box, 'aria-disabled', description.isDisabled || null);
  setAttribute(box, 'aria-current', description.isCurrent || null);
  setAttribute(box, 'aria-checked', description.isChecked);
  setAttribute(box, 'aria-expanded', description.isExpanded);
  setAttribute(box, 'aria-selected', description.isSelected);
}

/** A list holds a window, the window holds the slots, and each slot holds one item's view. */
function listRole(view: NativeView): 'list' | 'listitem' | null {
  if (view instanceof ItemsView) return 'list';
  return view.parent?.parent?.parent instanceof ItemsView ? 'listitem' : null;
}

/** Whether the view is transparent, has no size or lies beyond its parent, where scrolling cannot reveal it. */
function isOutOfSight(view: NativeView): boolean {
  const { frame, parent } = view;
  if (view.opacity === 0) return true;
  if (!view.clipsChildren) return false;
  if (frame.width <= 0 || frame.height <= 0) return true;
  if (!parent?.clipsChildren || parent instanceof ScrollingView) return false;
  const x = frame.left + view.xTranslation - parent.scrollOffset.x - parent.frame.left;
  const y = frame.top + view.yTranslation - parent.scrollOffset.y - parent.frame.top;
  return x + frame.width <= 0 || y + frame.height <= 0 || x >= parent.frame.width || y >= parent.frame.height;
}

/** Leaves an unchanged attribute alone, so that screen readers don't announce it again. */
function setAttribute(element: Element, name: string, value?: string | boolean | null): void {
  if (value == null) element.removeAttribute(name);
  else if (element.getAttribute(name) !== String(value)) element.setAttribute(name, String(value));
}
