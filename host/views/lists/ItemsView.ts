import { ScrollingView } from '../containers/scroll';
import { NativeView } from '../NativeView';
import type { ViewHost } from '../ViewHost';
import { type Cell, Cells } from './Cells';
import { LineHeights } from './LineHeights';

/** The message codes of a list's queries to its script view. */
const Ask = { ItemCount: -1, Item: -2, ItemType: -12 } as const;

/** Lines may turn out taller or shorter than estimated, which brings other lines into view and needs another pass. */
const MOST_PASSES = 20;

const USUAL_TYPE = 0;
const UNSCROLLED = { x: 0, y: 0 };

/**
 * A list that asks its script view for items only as they become visible, and passes it the cells of those that left
 * for reuse. The items are arranged in lines, one below the other. A script's changes and scrolls take effect once the
 * scripts are idle, because the list has to query them; only the offset is updated at once.
 */
export abstract class ItemsView extends ScrollingView {
  /** The room within the padding, in which the cells show. */
  readonly #window: NativeView;
  readonly #cells: Cells;
  protected readonly heights = new LineHeights();
  /** Whether a thin line shows below each row. */
  hasDividers = false;
  #itemCount = 0;
  /** The first visible line when the cells were last placed. */
  #firstLine = 0;
  /** The scroll target that a script requested, kept until the items there are known. */
  #goal: (() => number) | null = null;
  #isOutdated = true;
  #isFillQueued = false;
  #isBeingScrolled = false;

  constructor(host: ViewHost, id: number) {
    super(host, id, 'vertical');
    this.#window = new NativeView(host, -1);
    this.#cells = new Cells(host, this.#window);
    this.#window.View_LayoutAlignLeftToLeft(this);
    this.#window.View_LayoutAlignTopToTop(this);
    this.#window.View_LayoutAlignRightToRight(this);
    this.#window.View_LayoutAlignBottomToBottom(this);
    this.addChild(this.#window);
  }

  // Overridden by each kind of list

  /** The number of items in a line. */
  protected get columns(): number {
    return 1;
  }
  /** Where the cells of a column begin. */
  protected leftOf(_column: number): number {
    return 0;
  }
  /** The room between two lines. */
  protected get spacing(): number {
    return 0;
  }
  /** Whether all lines are equally high, whatever that height is. */
  protected get isEven(): boolean {
    return false;
  }

  // Called by the scripts

  /** Returns the view of the cell that currently shows a position. */
  viewAt(position: number): NativeView | null {
    return this.#cells.at(position)?.view ?? null;
  }

  /** Makes the list query all its items again. */
  update(): void {
    this.#isOutdated = true;
    this.#queueFill();
  }

  getFirstVisiblePosition(): number {
    return this.heights.find(this.offset).line * this.columns;
  }

  getChildCount(): number {
    return this.#cells.shownCount;
  }

  /** Scripts only ask for the first visible item, and only for the distance of its top from the list's top edge. */
  getChildAt(_index: number): { getTop(): number } {
    const top = this.#padding.top + this.heights.find(this.offset).start - this.offset;
    return { getTop: () => Math.round(top * this.host.screen.density) };
  }

  getPaddingTop(): number {
    return Math.round(this.#padding.top * this.host.screen.density);
  }

  /** In device pixels. */
  setPadding(left: number, top: number, right: number, bottom: number): void {
    const { density } = this.host.screen;
    this.#window.View_LayoutSetLeftInset(left / density, false);
    this.#window.View_LayoutSetTopInset(top / density, false);
    this.#window.View_LayoutSetRightInset(right / density, false);
    this.#window.View_LayoutSetBottomInset(bottom / density, false);
  }

  View_SetTopPadding(padding: number): void {
    this.#window.View_LayoutSetTopInset(padding, false);
  }

  View_SetBottomPadding(padding: number): void {
    this.#window.View_LayoutSetBottomInset(padding, false);
  }

  // Scrolling

  override get contentLength(): number {
    const { top, bottom } = this.#padding;
    return top + Math.max(0, this.heights.offsetOf(this.#lineCount) - this.spacing) + bottom;
  }

  /** The cells are moved one by one: in a long list the offset would be too large to move them all by it. */
  override get scrollOffset(): { x: number; y: number } {
    return UNSCROLLED;
  }

  override scrollTo(offset: number): boolean {
    const hasMoved = super.scrollTo(offset);
    if (hasMoved) this.#queueFill();
    return hasMoved;
  }

  override scrollBy(x: number, y: number): boolean {
    if (!super.scrollBy(x, y)) return false;
    this.#goal = null;
    if (!this.#isBeingScrolled) this.tell('_OnScrollStarted');
    this.#isBeingScrolled = true;
    return true;
  }

  /** As on the platforms, also where all rows fit: otherwise a swipe would press the row under the finger. */
  override takesDragAtEnd(x: number, y: number): boolean {
    return this.isScrollingEnabled && Math.abs(y) > Math.abs(x);
  }

  override scrollEnded(): void {
    this.#isBeingScrolled = false;
  }

  /** The keys scroll the list when its script view doesn't handle them. */
  override keyPressed(key: string): boolean {
    const line = this.heights.usual;
    const page = this.#window.frame.height;
    const all = this.contentLength;
    const way = { Up: -line, Down: line, PageUp: -page, PageDown: page, Home: -all, End: all }[key];
    const hasScrolled = way !== undefined && this.scrollBy(0, way);
    this.scrollEnded();
    return hasScrolled;
  }

  /** For scripts. They may have just changed the items, so the target is computed again once those are known. */
  scrollToward(goal: () => number): void {
    this.#goal = goal;
    super.scrollTo(goal());
    this.#queueFill();
  }

  /** Gives all current and future cells the same height; the first visible one stays where it is. */
  protected setLineHeight(height: number): void {
    const { line } = this.heights.find(this.offset);
    this.#cells.setHeight(height);
    this.heights.setAll(height);
    this.scrollToward(this.#goal ?? (() => line * height));
  }

  protected get innerWidth(): number {
    return this.#window.frame.width;
  }

  /** Returns the position of the item at a distance below the top edge. */
  protected positionAt(y: number): number {
    return this.heights.find(this.offset + y - this.#padding.top).line * this.columns;
  }

  /** Scrolls as little as needed to show an item completely. */
  protected scrollToPosition(position: number): void {
    const from = this.offset;
    this.scrollToward(() => {
      const line = Math.floor(position / this.columns);
      const top = this.heights.offsetOf(line);
      const lowest = top + this.heights.heightOf(line) - this.#window.frame.height;
      return Math.min(top, Math.max(lowest, from));
    });
  }

  // Cells

  override contentMoved(): void {
    this.looksChanged();
    this.#queueFill();
  }

  override removeChild(child: NativeView): void {
    this.#cells.remove(child);
    super.removeChild(child);
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    this.#cells.destroy();
  }

  get #lineCount(): number {
    return Math.ceil(this.#itemCount / this.columns);
  }

  get #padding(): { top: number; bottom: number } {
    const { near, far } = this.#window.vertical.insets;
    return { top: near.value, bottom: far.value };
  }

  #queueFill(): void {
    if (this.#isFillQueued) return;
    this.#isFillQueued = true;
    this.later(() => this.#fill());
  }

  #fill(): void {
    this.#isFillQueued = false;
    if (this.#window.frame.height === 0) return;
    if (this.#isOutdated) this.#reloadItems();
    super.scrollTo(this.#goal?.() ?? this.offset);
    for (let pass = 0; pass < MOST_PASSES && this.#showLinesInSight(); pass++);
    this.#goal = null;
    this.looksChanged();
  }

  #reloadItems(): void {
    this.#isOutdated = false;
    this.#itemCount = Number(this.message(Ask.ItemCount) ?? 0);
    this.heights.renew(this.#lineCount);
    this.#cells.keepOnly(0, 0);
  }

  /**
   * Returns whether the list scrolled because line heights differed from the estimate, which changes the visible lines.
   */
  #showLinesInSight(): boolean {
    const { height } = this.#window.frame;
    const { line: first, start } = this.heights.find(this.offset);
    const expectedEnd = this.heights.find(this.offset + height).line + 1;
    this.#cells.keepOnly(first * this.columns, expectedEnd * this.columns);

    const steady = this.#firstLine;
    const steadyOffset = this.heights.offsetOf(steady);
    let line = first;
    for (let top = start - this.offset; top < height && line < this.#lineCount; line++) {
      // Without this limit, lines of zero height would make all lines visible.
      if (line - first > height) break;
      top += this.#showLine(line, top);
      if (this.isDestroyed) return false;
    }
    this.#cells.keepOnly(first * this.columns, line * this.columns);
    this.#firstLine = first;

    // Lines that were already visible stay in place when the heights of lines above them become known.
    const isSteadyInSight = steady >= first && steady < line;
    const shift = isSteadyInSight ? this.heights.offsetOf(steady) - steadyOffset : 0;
    return super.scrollTo(this.#goal?.() ?? this.offset + shift);
  }

  /** Returns the line's height, including the spacing below it. */
  #showLine(line: number, top: number): number {
    let height = 0;
    let isUsual = false;
    for (let column = 0; column < this.columns; column++) {
      const cell = this.#showItem(line * this.columns + column);
      if (!cell) break;
      this.#cells.move(cell, this.leftOf(column), top);
      height = Math.max(height, cell.view.frame.height);
      isUsual ||= cell.type === USUAL_TYPE;
    }
    height += this.spacing;
    if (this.isEven && height !== this.heights.usual) this.heights.setAll(height);
    this.heights.learn(line, height, isUsual);
    return height;
  }

  #showItem(position: number): Cell | null {
    if (position >= this.#itemCount) return null;
    const shown = this.#cells.at(position);
    if (shown) return shown;
    const type = Number(this.message(Ask.ItemType, position));
    const spare = this.#cells.findSpare(position, type);
    const view = this.message(Ask.Item, position, spare?.view.id ?? 0) as NativeView | null;
    if (!view || this.isDestroyed) return null;
    const cell = view === spare?.view ? spare : this.#cells.create(view, type);
    this.#cells.show(cell, position);
    return cell;
  }
}
