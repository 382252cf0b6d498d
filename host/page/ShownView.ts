import { PortableUiHorizontalScrollView, PortableUiScrollView } from '../views/containers/scroll';
import { ItemsView } from '../views/lists/ItemsView';
import { PortableUiFile } from '../views/media/PortableUiFile';
import type { NativeView } from '../views/NativeView';
import { PortableUiPyxView } from '../views/PortableUiPyxView';
import { PortableUiTextView } from '../views/text/PortableUiTextView';
import { boxStyle, snap } from './boxStyle';
import { takeFocus } from './input/focus';
import { findPainter } from './painters/findPainter';

const PLAIN_VIEWS = new Set<unknown>([PortableUiTextView, PortableUiScrollView, PortableUiHorizontalScrollView]);

/** Blue on light views; on dark ones, and on buttons that are blue themselves, white and clear of the edge. */
function focusRing({ background }: NativeView): string {
  const isWhite = typeof background === 'number' && isDark(background);
  return `outline:2px solid ${isWhite ? '#fff' : '#4aa3df'};outline-offset:${isWhite ? -4 : -2}px;`;
}

/** Takes an unsigned 0xRRGGBBAA colour. A translucent colour does not count as dark. */
function isDark(color: number): boolean {
  const brightness = 0.3 * (color >>> 24) + 0.59 * ((color >>> 16) & 0xff) + 0.11 * ((color >>> 8) & 0xff);
  return (color & 0xff) > 0x7f && brightness < 0x8c;
}

/** A native view in the page: a box with the view's own content and, above that, its children. */
export class ShownView {
  readonly box = document.createElement('div');
  readonly #painter;
  readonly #content: Element | null;
  #children: HTMLElement | null = null;
  #style = '';
  #level = 0;

  constructor(readonly view: NativeView) {
    this.#painter = findPainter(view);
    this.#content = this.#painter?.create(view) ?? null;
    this.box.className = 'view';
    this.#content?.classList.add('content');
    // The space keeps this view's text apart from the next one's, for tools that read the text of a whole control.
    if (this.#content) this.box.append(this.#content, ' ');
  }

  /** Updates the view's box. `show` returns the box of a child, creating and painting it if it is new. */
  paint(show: (child: NativeView) => ShownView): void {
    this.#paintBox();
    this.paintContent();
    if (this.#children || this.view.children.length > 0) this.#arrangeChildren(this.view.children.map(show));
  }

  paintContent(): void {
    if (this.#content) this.#painter!.paint(this.view, this.#content);
  }

  /** Lets screen readers follow the host's focus to views that scripts draw. Native controls show it themselves. */
  showFocus(hasFocus: boolean): void {
    if (this.#showsOwnFocus() || !hasFocus) {
      this.box.removeAttribute('tabindex');
      return;
    }
    this.box.tabIndex = -1;
    takeFocus(this.box);
  }

  #paintBox(): void {
    const list = this.view.parent?.parent?.parent;
    this.box.classList.toggle('divided', list instanceof ItemsView && list.hasDividers);
    const isMarked = !this.#showsOwnFocus() && this.view.host.keyboard.marks(this.view);
    // A label over an edit field must not catch the click, or the browser would take the focus from the field.
    const pointers = `pointer-events:${this.#isEmpty() || !this.view.takesTouches ? 'none' : 'auto'};`;
    const style = `${boxStyle(this.view)}z-index:${this.#level};${pointers}${isMarked ? focusRing(this.view) : ''}`;
    if (style === this.#style) return;
    this.#style = style;
    this.box.style.cssText = style;
    this.box.classList.toggle('ringed-above', isMarked && this.#coversOwnEdge());
  }

  /** Native controls show by themselves that they have the focus. Lists, images, labels and panels do not. */
  #showsOwnFocus(): boolean {
    if (this.#coversOwnEdge() || this.view instanceof PortableUiFile) return false;
    return this.#content !== null && !PLAIN_VIEWS.has(this.view.constructor);
  }

  /** The rows of a list and the picture of a model would hide a ring beneath them. */
  #coversOwnEdge(): boolean {
    return this.view instanceof ItemsView || this.view instanceof PortableUiPyxView;
  }

  /** A view that draws nothing doesn't block pointers, neither for the page's own controls nor for the host. */
  #isEmpty(): boolean {
    return !this.#content && this.view.background === null;
  }

  #arrangeChildren(shown: ShownView[]): void {
    const children = this.#childrenElement();
    const { left, top } = this.view.frame;
    const { x, y } = this.view.scrollOffset;
    children.style.translate = `${-snap(left) - x}px ${-snap(top) - y}px`;
    const boxes = new Set<Element>(shown.map((child) => child.box));
    for (const box of [...children.children]) if (!boxes.has(box)) box.remove();
    this.#stack(shown, children);
  }

  /** Stacks by z-index instead of DOM order, because a moved element would lose its focus. */
  #stack(shown: ShownView[], children: HTMLElement): void {
    let lowest = 0;
    for (const child of shown) {
      if (child.box.parentElement !== children) children.append(child.box);
      child.#level = Math.max(child.#level, lowest);
      lowest = child.#level + 1;
      child.#paintBox();
    }
  }

  #childrenElement(): HTMLElement {
    if (this.#children) return this.#children;
    this.#children = document.createElement('div');
    this.#children.className = 'children';
    this.box.append(this.#children);
    return this.#children;
  }
}
