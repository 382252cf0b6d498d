/*
 * Keeps a view's placement as two spans, one for each axis, and turns the scripts' layout calls
 * into rules on them. Each rule change is announced to the host through `layoutChanged`, and
 * reading `frame` has the layout solve both spans. `measure` supplies a span's length from the
 * content. Once the scripts have asked for layout callbacks, `reportLayout` sends them the frame,
 * but only when it differs from the one sent last.
 */
import type { NativeViewOf } from '../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { LayoutMethods } from '../../src/pyxclientfx/views/viewMethods';
import { callScripts } from '../bridge/scripts';
import { type Side, Span, type SpanOwner } from '../layout/Layout';
import type { Size } from './Face';
import type { ViewHost } from './ViewHost';

/** The frame of a native view, and the rules by which the scripts place it. */
export class ConstrainedView implements SpanOwner, NativeViewOf<LayoutMethods> {
  /**
   * Left edge and width.
   */
  readonly horizontal: Span;
  /**
   * Top edge and height.
   */
  readonly vertical: Span;
  /**
   * Once this is set, a report that is already scheduled does nothing.
   */
  isDestroyed = false;
  /**
   * Turned on by the scripts' first request for callbacks, and never off again.
   */
  #reportsLayout = false;
  /**
   * The last frame sent, as joined numbers. Because it starts with zeros, a first frame of 0,0,0,0
   * is not reported unless View_LayoutRequestUpdate has cleared this.
   */
  #reported = '0,0,0,0';

  constructor(
    readonly host: ViewHost,
    /** The id of the script view that this view belongs to. */
    public id: number,
  ) {
    this.horizontal = new Span(this);
    // The vertical span is given the horizontal one because a content's height depends on its
    // width.
    this.vertical = new Span(this, this.horizontal);
    host.layoutChanged(this.horizontal);
    host.layoutChanged(this.vertical);
  }

  /** Returns the size of the content when it may be at most `maxWidth` wide. */
  measureContent(_maxWidth: number): Size {
    // A plain view has no content of its own, so a measured span gets length 0 unless a subclass
    // overrides this.
    return { width: 0, height: 0 };
  }

  /** Call this when the content's size may have changed. */
  remeasure(): void {
    // A span that isn't measured takes nothing from the content, so it needs no new layout.
    if (this.horizontal.isMeasured) this.host.layoutChanged(this.horizontal);
    if (this.vertical.isMeasured) this.host.layoutChanged(this.vertical);
  }

  /**
   * Both spans are solved before they are read, so a frame that is read right after a rule change
   * already reflects it. The width comes first, since measuring the height uses it.
   */
  get frame(): { left: number; top: number; width: number; height: number } {
    this.host.layout.solve(this.horizontal);
    this.host.layout.solve(this.vertical);
    const { horizontal, vertical } = this;
    return { left: horizontal.start, top: vertical.start, width: horizontal.length, height: vertical.length };
  }

  /** Makes the view fill the parent unless a rule says otherwise. */
  layOutWithin(parent: ConstrainedView | null): void {
    // Without a parent, both spans get null, which also detaches a view that had one.
    this.horizontal.parent = parent?.horizontal ?? null;
    this.vertical.parent = parent?.vertical ?? null;
    this.host.layoutChanged(this.horizontal);
    this.host.layoutChanged(this.vertical);
  }

  /**
   * The width is measured without a limit, the height at the width the view really has. If the
   * horizontal span is 200 long, the content is asked how high it is when at most 200 wide, so
   * that length must be settled before the vertical span is measured.
   */
  measure(span: Span): number {
    if (span === this.horizontal) return this.measureContent(Number.POSITIVE_INFINITY).width;
    return this.measureContent(this.horizontal.length).height;
  }

  /** Reports the frame to the scripts if they subscribed to it and it has changed. */
  reportLayout(): void {
    if (!this.#reportsLayout || this.isDestroyed) return;
    const { left, top, width, height } = this.frame;
    // Joining makes four numbers comparable at once: left 10, top 20, width 300 and height 40 give
    // '10,20,300,40'.
    const report = [left, top, width, height].join();
    if (report === this.#reported) return;
    this.#reported = report;
    callScripts('__setPyxClientFxJsViewLayout', this.id, left, top, width, height);
  }

  /**
   * Like the three getters below, this goes through `frame`, so pending rule changes are solved
   * first.
   */
  getLeftPositionNoLayout(): number {
    return this.frame.left;
  }

  getTopPositionNoLayout(): number {
    return this.frame.top;
  }

  getWidthNoLayout(): number {
    return this.frame.width;
  }

  getHeightNoLayout(): number {
    return this.frame.height;
  }

  /**
   * In this and the following ties, 'near' means left or top and 'far' means right or bottom. Each
   * side holds one tie, so a second call for the same side replaces the first.
   */
  View_LayoutAlignLeftToLeft(other: ConstrainedView): void {
    this.#tie(this.horizontal, 'near', other.horizontal, 'near');
  }

  View_LayoutAlignLeftToRight(other: ConstrainedView): void {
    this.#tie(this.horizontal, 'near', other.horizontal, 'far');
  }

  View_LayoutAlignRightToRight(other: ConstrainedView): void {
    this.#tie(this.horizontal, 'far', other.horizontal, 'far');
  }

  View_LayoutAlignRightToLeft(other: ConstrainedView): void {
    this.#tie(this.horizontal, 'far', other.horizontal, 'near');
  }

  View_LayoutAlignTopToTop(other: ConstrainedView): void {
    this.#tie(this.vertical, 'near', other.vertical, 'near');
  }

  View_LayoutAlignTopToBottom(other: ConstrainedView): void {
    this.#tie(this.vertical, 'near', other.vertical, 'far');
  }

  View_LayoutAlignBottomToBottom(other: ConstrainedView): void {
    this.#tie(this.vertical, 'far', other.vertical, 'far');
  }

  View_LayoutAlignBottomToTop(other: ConstrainedView): void {
    this.#tie(this.vertical, 'far', other.vertical, 'near');
  }

  /**
   * Removes the tie of this side only; its inset and the other side's tie stay.
   */
  View_LayoutUnsetLeftDependency(): void {
    this.#untie(this.horizontal, 'near');
  }

  View_LayoutUnsetRightDependency(): void {
    this.#untie(this.horizontal, 'far');
  }

  View_LayoutUnsetTopDependency(): void {
    this.#untie(this.vertical, 'near');
  }

  View_LayoutUnsetBottomDependency(): void {
    this.#untie(this.vertical, 'far');
  }

  View_LayoutSetLeftInset(value: number, isPercent: boolean): void {
    this.#setInset(this.horizontal, 'near', value, isPercent);
  }

  View_LayoutSetRightInset(value: number, isPercent: boolean): void {
    this.#setInset(this.horizontal, 'far', value, isPercent);
  }

  View_LayoutSetTopInset(value: number, isPercent: boolean): void {
    this.#setInset(this.vertical, 'near', value, isPercent);
  }

  View_LayoutSetBottomInset(value: number, isPercent: boolean): void {
    this.#setInset(this.vertical, 'far', value, isPercent);
  }

  /**
   * Insets have no null state: unsetting one writes a plain 0.
   */
  View_LayoutUnsetLeftInset(): void {
    this.#setInset(this.horizontal, 'near', 0, false);
  }

  View_LayoutUnsetRightInset(): void {
    this.#setInset(this.horizontal, 'far', 0, false);
  }

  View_LayoutUnsetTopInset(): void {
    this.#setInset(this.vertical, 'near', 0, false);
  }

  View_LayoutUnsetBottomInset(): void {
    this.#setInset(this.vertical, 'far', 0, false);
  }

  /**
   * There is one offset per axis, not one per side.
   */
  View_LayoutSetLeftOffset(value: number, isPercent: boolean): void {
    this.#change(this.horizontal, { offset: { value, isPercent } });
  }

  View_LayoutSetTopOffset(value: number, isPercent: boolean): void {
    this.#change(this.vertical, { offset: { value, isPercent } });
  }

  View_LayoutUnsetLeftOffset(): void {
    this.View_LayoutSetLeftOffset(0, false);
  }

  View_LayoutUnsetTopOffset(): void {
    this.View_LayoutSetTopOffset(0, false);
  }

  /**
   * The ties stay stored, whereas a later tie of the near side clears this position.
   */
  View_LayoutSetFixedLeftPosition(position: number): void {
    this.#change(this.horizontal, { position });
  }

  View_LayoutSetFixedTopPosition(position: number): void {
    this.#change(this.vertical, { position });
  }

  View_LayoutUnsetFixedLeftPosition(): void {
    this.#change(this.horizontal, { position: null });
  }

  View_LayoutUnsetFixedTopPosition(): void {
    this.#change(this.vertical, { position: null });
  }

  View_LayoutSetFixedWidth(size: number): void {
    this.#change(this.horizontal, { size });
  }

  View_LayoutSetFixedHeight(size: number): void {
    this.#change(this.vertical, { size });
  }

  /**
   * Null means that no size is fixed, unlike 0, which is a size.
   */
  View_LayoutUnsetFixedWidth(): void {
    this.#change(this.horizontal, { size: null });
  }

  View_LayoutUnsetFixedHeight(): void {
    this.#change(this.vertical, { size: null });
  }

  /**
   * Marks the width as taken from the content. `remeasure` passes over spans without this mark.
   */
  View_SetUpdateWidth(isMeasured: boolean): void {
    this.#change(this.horizontal, { isMeasured });
  }

  View_SetUpdateHeight(isMeasured: boolean): void {
    this.#change(this.vertical, { isMeasured });
  }

  View_LayoutRequestLayoutChangedCallback(): void {
    this.#reportsLayout = true;
    // The report waits for the clock, so rules that the scripts set in the same run are already
    // part of it.
    this.host.clock.schedule(0, () => this.reportLayout());
  }

  View_LayoutSetReportMeasurements(): void {}

  /** The scripts wait for a report after this request, so it follows even if the frame stays the same. */
  View_LayoutRequestUpdate(): void {
    this.remeasure();
    if (!this.#reportsLayout) return;
    // Forgetting the last report lets an unchanged frame get past the comparison in
    // `reportLayout`.
    this.#reported = '';
    this.host.clock.schedule(0, () => this.reportLayout());
  }

  /** Swaps the ties of two views, so that they change places. */
  View_SwapLayoutDependencies(other: ConstrainedView): void {
    swapTies(this.horizontal, other.horizontal);
    swapTies(this.vertical, other.vertical);
    // All four spans are announced, since `swapTies` writes to them directly and not through
    // `#change`.
    for (const span of [this.horizontal, this.vertical, other.horizontal, other.vertical]) {
      this.host.layoutChanged(span);
    }
  }

  /** A new tie replaces a fixed position: the last call wins. */
  #tie(span: Span, side: Side, to: Span, toSide: Side): void {
    // Only the given side is replaced, so a span can be tied at both ends.
    span.ties = { ...span.ties, [side]: { to, side: toSide } };
    // A position fixes the near edge, so only a near tie competes with it; a far tie leaves it
    // alone.
    this.#change(span, side === 'near' ? { position: null } : {});
  }

  #untie(span: Span, side: Side): void {
    span.ties = { ...span.ties, [side]: null };
    this.#change(span, {});
  }

  #setInset(span: Span, side: Side, value: number, isPercent: boolean): void {
    this.#change(span, { insets: { ...span.insets, [side]: { value, isPercent } } });
  }

  /**
   * The rules of a single span are written here, so none can change without the host being told.
   * Keys that are absent from `rules` keep their values, while an explicit null clears one.
   */
  #change(span: Span, rules: Partial<Pick<Span, 'insets' | 'offset' | 'position' | 'size' | 'isMeasured'>>): void {
    Object.assign(span, rules);
    this.host.layoutChanged(span);
  }
}

/**
 * Ties between the two spans are turned round, as a plain exchange would tie a span to itself. If
 * b's near side is tied to a's far side, a ends up with its near side tied to b's far side. Ties
 * to other spans move over unchanged, and other spans that are tied to a or b keep their targets.
 */
function swapTies(a: Span, b: Span): void {
  const retied = (ties: Span['ties'], from: Span, to: Span): Span['ties'] => ({
    near: ties.near?.to === from ? { ...ties.near, to } : ties.near,
    far: ties.far?.to === from ? { ...ties.far, to } : ties.far,
  });
  // Both new values are computed before either is assigned, so each is made from the old ties.
  [a.ties, b.ties] = [retied(b.ties, a, b), retied(a.ties, b, a)];
  // Insets go with the ties they belong to; offsets, positions and sizes stay with their view.
  [a.insets, b.insets] = [b.insets, a.insets];
}
