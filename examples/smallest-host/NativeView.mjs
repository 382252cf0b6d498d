import { LaidOutView } from './LaidOutView.mjs';

const LETTER = { x: 7, y: 16 };
/** Device pixels per layout unit. Only a few methods get or return pixels, such as `setPadding`. */
export const DENSITY = 2;
/** The codes of a list's questions to its script view. */
const ITEM_COUNT = -1;
const ITEM_VIEW = -2;

/**
 * A native view, which is its own proxy. The scripts call many more methods, for colours and fonts. `HostClasses`
 * ignores those that are missing here.
 */
export class NativeView extends LaidOutView {
  /** From the lowest to the topmost. */
  children = [];
  text = '';
  padding = { x: 0, y: 0 };
  isVisible = true;
  hasBackground = false;
  takesTouches = true;
  takesTaps = false;
  #scripts;
  #reportedFrame = null;

  constructor(id, scripts) {
    super();
    this.id = id;
    this.#scripts = scripts;
  }

  getPortableUiViewProxy() {
    return this;
  }

  // The tree of views

  View_OnCreate() {
    return this;
  }

  View_OnDestroy() {
    this.isDestroyed = true;
    this.View_RemoveFromParent();
  }

  View_AddToParent(parent) {
    this.View_RemoveFromParent();
    this.parent = parent;
    parent.children.push(this);
    this.layoutChanged();
  }

  View_RemoveFromParent() {
    if (this.parent) this.parent.children = this.parent.children.filter((child) => child !== this);
    this.parent = null;
  }

  View_BringToFront() {
    if (this.parent) this.View_AddToParent(this.parent);
  }

  View_SendToBack() {
    this.View_BringToFront();
    this.parent?.children.unshift(this.parent.children.pop());
  }

  // What the user sees and touches

  View_SetText(text) {
    this.text = text;
    this.layoutChanged();
  }

  View_Hide() {
    this.isVisible = false;
  }

  View_Show() {
    this.isVisible = true;
  }

  View_SetBackgroundColor() {
    this.hasBackground = true;
  }

  View_UnsetBackground() {
    this.hasBackground = false;
  }

  View_SetDisableTouches(isDisabled) {
    this.takesTouches = !isDisabled;
  }

  View_SetEnableGestures(isEnabled) {
    this.takesTaps = isEnabled;
  }

  /** Returns the topmost view at a point that takes a touch. Views without a background let it through. */
  findAt(x, y) {
    if (!this.isVisible) return null;
    for (const child of [...this.children].reverse()) {
      const found = child.findAt(x, y);
      if (found) return found;
    }
    const isInside = (span, point) => point >= span.start && point <= span.start + span.length;
    const isHit = isInside(this.place('x'), x) && isInside(this.place('y'), y);
    return isHit && this.hasBackground && this.takesTouches ? this : null;
  }

  // The frame

  measure(axis) {
    return (axis === 'x' ? this.View_MeasureText(this.text) : LETTER.y) + this.padding[axis];
  }

  /** The letters are as wide in each text size here. */
  View_MeasureText(text, _size) {
    return text.length * LETTER.x;
  }

  setPadding(left, top, right, bottom) {
    this.padding = { x: (left + right) / DENSITY, y: (top + bottom) / DENSITY };
    this.layoutChanged();
  }

  getLeftPositionNoLayout() {
    return this.place('x').start;
  }

  getTopPositionNoLayout() {
    return this.place('y').start;
  }

  getWidthNoLayout() {
    return this.place('x').length;
  }

  getHeightNoLayout() {
    return this.place('y').length;
  }

  // Nothing scrolls here, so the window has the same coordinates.

  getLeftPositionRelativeToWindow() {
    return this.getLeftPositionNoLayout();
  }

  getTopPositionRelativeToWindow() {
    return this.getTopPositionNoLayout();
  }

  View_LayoutRequestLayoutChangedCallback() {
    this.#reportedFrame ??= '';
    this.layoutChanged();
  }

  /** Tells the scripts the frame if they have asked for it and it has changed. */
  reportFrame() {
    const [x, y] = [this.place('x'), this.place('y')];
    const frame = [x.start, y.start, x.length, y.length];
    if (this.#reportedFrame === null || this.#reportedFrame === frame.join()) return;
    this.#reportedFrame = frame.join();
    this.#scripts.call('__setPyxClientFxJsViewLayout', this.id, ...frame);
  }

  // For lists

  /** Asks the script view for all its rows, and puts them below each other. Each row has a height of its own. */
  fillRows() {
    const ask = (code, position = 0) =>
      this.#scripts.call('__onMessageForPyxClientFxJsUiContext', code, position, 0, 0, this.id);
    for (const slot of this.children) slot.View_OnDestroy();
    const count = ask(ITEM_COUNT);
    let top = 0;
    for (let position = 0; position < count; position++) {
      const slot = new NativeView(-1, this.#scripts);
      const row = ask(ITEM_VIEW, position);
      slot.View_AddToParent(this);
      row.View_AddToParent(slot);
      slot.View_LayoutSetTopInset(top, false);
      top += row.getHeightNoLayout();
    }
  }
}
