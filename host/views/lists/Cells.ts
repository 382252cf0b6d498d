import { NativeView } from '../NativeView';
import type { ViewHost } from '../ViewHost';

/** Slots belong to the list and have no script view. */
const NO_VIEW = -1;

/** A script view in its own slot. The list moves the slot, so the script keeps control of the view's position. */
export interface Cell {
  readonly view: NativeView;
  readonly slot: NativeView;
  readonly type: number;
  /** The position of the item that the cell shows, or last showed. */
  position: number;
}

/** The cells of a list: those that show an item, and those that are kept for reuse. */
export class Cells {
  #shown = new Map<number, Cell>();
  #spare: Cell[] = [];

  constructor(
    readonly host: ViewHost,
    /** The native view in which the cells show. */
    readonly window: NativeView,
  ) {}

  /** How many cells show something. */
  get shownCount(): number {
    return this.#shown.size;
  }

  at(position: number): Cell | undefined {
    return this.#shown.get(position);
  }

  /** Returns a spare cell, preferring the one that last showed this position. */
  findSpare(position: number, type: number): Cell | undefined {
    const fitting = this.#spare.filter((cell) => cell.type === type);
    return fitting.find((cell) => cell.position === position) ?? fitting.at(-1);
  }

  show(cell: Cell, position: number): void {
    this.#spare = this.#spare.filter((spare) => spare !== cell);
    this.#shown.set(position, cell);
    cell.position = position;
    cell.slot.View_Show();
  }

  move({ slot }: Cell, x: number, y: number): void {
    if (slot.xTranslation !== x) slot.View_SetXTranslation(x);
    if (slot.yTranslation !== y) slot.View_SetYTranslation(y);
  }

  setHeight(height: number): void {
    for (const { view } of this.#all()) view.View_LayoutSetFixedHeight(height);
  }

  create(view: NativeView, type: number): Cell {
    const slot = new NativeView(this.host, NO_VIEW);
    slot.clipsChildren = false;
    this.window.addChild(slot);
    slot.addChild(view);
    return { view, slot, type, position: -1 };
  }

  /** Recycles every cell that shows a position outside a range. */
  keepOnly(from: number, to: number): void {
    for (const [position, cell] of this.#shown) {
      if (position >= from && position < to) continue;
      this.#shown.delete(position);
      this.#spare.push(cell);
      cell.slot.View_Hide();
    }
  }

  /** Called when a script has destroyed one of its views. */
  remove(view: NativeView): void {
    for (const cell of this.#all()) {
      if (cell.view !== view) continue;
      this.#shown.delete(cell.position);
      this.#spare = this.#spare.filter((spare) => spare !== cell);
      this.window.removeChild(cell.slot);
      cell.slot.View_OnDestroy();
    }
  }

  destroy(): void {
    for (const cell of this.#all()) cell.slot.View_OnDestroy();
    this.window.View_OnDestroy();
  }

  #all(): Cell[] {
    return [...this.#shown.values(), ...this.#spare];
  }
}
