import type { Host } from '../createHost';
import type { Size } from '../face';
import { type Side, Span, type SpanOwner } from '../layout';
import { type AnswerKind, callObject, callScripts } from '../scripts';

/** A linear colour run behind a view, from side to side. Colours are unsigned 0xRRGGBBAA. */
export interface BackgroundGradient {
  orientation: string;
  colors: number[];
}

type Decoration = { size: number; sides: number };

/**
 * The base of all native views. The scripts call its `View_…` methods through the view's proxy; here view and proxy are
 * one object. A subclass adds the `View_…` methods of its kind, says what size its content takes, and reports what
 * users do by `tell`.
 */
export class NativeView implements SpanOwner {
  parent: NativeView | null = null;
  /** From the lowest to the topmost. */
  readonly children: NativeView[] = [];
  isDestroyed = false;

  readonly horizontal: Span;
  readonly vertical: Span;
  #reportsLayout = false;
  #reported = '0,0,0,0';

  /** Null when the view has none: pointers then pass through it. */
  background: number | BackgroundGradient | null = null;
  border: Decoration & { color: number } = { size: 0, sides: 0, color: 0 };
  corners: Decoration = { size: 0, sides: 0 };
  opacity = 1;
  isVisible = true;
  xTranslation = 0;
  yTranslation = 0;
  rotation = 0;
  anchor = { x: 0.5, y: 0.5 };
  clipsChildren = true;
  nativeId = '';

  takesTouches = true;
  hasGestures = false;
  isFocusable = false;
  /** Another view that gets this view's pointer events too. */
  pointerFollower: NativeView | null = null;

  constructor(
    readonly host: Host,
    /** The id of the script view that this view belongs to. */
    public id: number,
  ) {
    this.horizontal = new Span(this);
    this.vertical = new Span(this, this.horizontal);
    host.layoutChanged(this.horizontal);
    host.layoutChanged(this.vertical);
  }

  // For subclasses

  /** The size that the content takes when it may get as wide as `maxWidth`. */
  measureContent(_maxWidth: number): Size {
    return { width: 0, height: 0 };
  }

  /** To be called when the content has changed: it is drawn, and measured where the view is sized by it. */
  contentChanged(): void {
    this.looksChanged();
    if (this.horizontal.isMeasured) this.host.layoutChanged(this.horizontal);
    if (this.vertical.isMeasured) this.host.layoutChanged(this.vertical);
  }

  /** To be called when the view looks different at the same size. */
  looksChanged(): void {
    this.host.face.changed(this);
  }

  /** Calls a method of the script view at once and answers its result. Only for what the platform reports nested. */
  call(method: string, kind: AnswerKind = 'Integer', ...args: (string | number)[]): unknown {
    return callObject(this.id, method, kind, args);
  }

  /** Calls a method of the script view once the scripts have come to rest, if the view still lives then. */
  tell(method: string, ...args: (string | number)[]): void {
    this.later(() => this.call(method, 'Integer', ...args));
  }

  /** Runs something once the scripts have come to rest, if the view still lives then. */
  later(run: () => void, delay = 0): void {
    this.host.clock.schedule(delay, () => {
      if (!this.isDestroyed) run();
    });
  }

  /** Sends a view message and answers what the script view made of it. */
  message(type: number, messageId = 0, content = 0, group = 0): unknown {
    return callScripts('__onMessageForPyxClientFxJsUiContext', type, messageId, content, group, this.id);
  }

  /** The view got the focus, or lost it. */
  focusChanged(isFocused: boolean): void {
    this.message(isFocused ? -16 : -17);
  }

  /** How far the children are moved by scrolling. */
  get scrollOffset(): { x: number; y: number } {
    return { x: 0, y: 0 };
  }

  /** Scrolls by what a finger or a wheel asks for; answers whether the view could. */
  scrollBy(_x: number, _y: number): boolean {
    return false;
  }

  /** What the view itself does with a key that the scripts left alone; true when it used it. */
  keyPressed(_key: string): boolean {
    return false;
  }

  // Frame

  get frame(): { left: number; top: number; width: number; height: number } {
    this.host.layout.solve(this.horizontal);
    this.host.layout.solve(this.vertical);
    const { horizontal, vertical } = this;
    return { left: horizontal.start, top: vertical.start, width: horizontal.length, height: vertical.length };
  }

  /** Where the view's top left corner shows in the window, with all translation and scrolling. */
  get windowPosition(): { x: number; y: number } {
    const { left, top } = this.frame;
    let x = left + this.xTranslation;
    let y = top + this.yTranslation;
    for (let ancestor = this.parent; ancestor; ancestor = ancestor.parent) {
      x += ancestor.xTranslation - ancestor.scrollOffset.x;
      y += ancestor.yTranslation - ancestor.scrollOffset.y;
    }
    return { x, y };
  }

  measure(span: Span): number {
    if (span === this.horizontal) return this.measureContent(Number.POSITIVE_INFINITY).width;
    return this.measureContent(this.horizontal.length).height;
  }

  /** Tells the scripts the frame if they asked for it and do not know it yet. */
  reportLayout(): void {
    if (!this.#reportsLayout || this.isDestroyed) return;
    const { left, top, width, height } = this.frame;
    const report = [left, top, width, height].join();
    if (report === this.#reported) return;
    this.#reported = report;
    callScripts('__setPyxClientFxJsViewLayout', this.id, left, top, width, height);
  }

  // Tree

  addChild(child: NativeView): void {
    child.parent?.removeChild(child);
    this.children.push(child);
    child.parent = this;
    child.layOutWithin(this);
    this.looksChanged();
  }

  removeChild(child: NativeView): void {
    const index = this.children.indexOf(child);
    if (index < 0) return;
    this.children.splice(index, 1);
    child.parent = null;
    this.looksChanged();
  }

  /** The view fills the other one where no rule says more. */
  layOutWithin(parent: NativeView | null): void {
    this.horizontal.parent = parent?.horizontal ?? null;
    this.vertical.parent = parent?.vertical ?? null;
    this.host.layoutChanged(this.horizontal);
    this.host.layoutChanged(this.vertical);
  }

  isWithin(ancestor: NativeView): boolean {
    for (let view: NativeView | null = this; view; view = view.parent) if (view === ancestor) return true;
    return false;
  }

  // Called by the scripts on the native view and on its proxy

  getPortableUiViewProxy(): NativeView {
    return this;
  }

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

  getLeftPositionRelativeToWindow(): number {
    return this.windowPosition.x;
  }

  getTopPositionRelativeToWindow(): number {
    return this.windowPosition.y;
  }

  View_OnCreate(): NativeView {
    return this;
  }

  View_OnDestroy(): void {
    if (this.isDestroyed) return;
    this.isDestroyed = true;
    this.host.forget(this);
  }

  View_AddToParent(parent: NativeView): void {
    parent.addChild(this);
  }

  View_RemoveFromParent(parent: NativeView): void {
    parent.removeChild(this);
  }

  /** For views that a list attaches by itself: what they are laid out against. */
  View_SetParent(parent: NativeView): void {
    this.layOutWithin(parent);
  }

  View_SetIsParentChanging(_isChanging: boolean): void {}

  View_BringToFront(): void {
    this.#moveAmongSiblings((siblings) => siblings.push(this));
  }

  View_SendToBack(): void {
    this.#moveAmongSiblings((siblings) => siblings.unshift(this));
  }

  // Looks

  View_SetId(id: string): void {
    this.nativeId = id;
  }

  View_Hide(): void {
    this.isVisible = false;
    this.looksChanged();
  }

  View_Show(): void {
    this.isVisible = true;
    this.looksChanged();
  }

  View_SetBackgroundColor(color: number): void {
    this.background = color >>> 0;
    this.looksChanged();
  }

  View_SetBackgroundGradientLinear(orientation: string, colors: string): void {
    this.background = { orientation, colors: colors.split(',').map((color) => Number(color) >>> 0) };
    this.looksChanged();
  }

  View_UnsetBackground(): void {
    this.background = null;
    this.looksChanged();
  }

  View_SetBorder(size: number, color: number, sides: number): void {
    this.border = { size, color: color >>> 0, sides };
    this.looksChanged();
  }

  View_SetCornerRadius(size: number, sides: number): void {
    this.corners = { size, sides };
    this.looksChanged();
  }

  View_SetOpacity(opacity: number): void {
    this.opacity = opacity;
    this.looksChanged();
  }

  View_SetXTranslation(translation: number): void {
    this.xTranslation = translation;
    this.looksChanged();
  }

  View_SetYTranslation(translation: number): void {
    this.yTranslation = translation;
    this.looksChanged();
  }

  View_SetRotation(angle: number): void {
    this.rotation = angle;
    this.looksChanged();
  }

  View_SetAnchorPoint(x: number, y: number): void {
    this.anchor = { x, y };
    this.looksChanged();
  }

  View_SetClipChildren(clips: boolean): void {
    this.clipsChildren = clips;
    this.looksChanged();
  }

  // Input

  View_SetDisableTouches(isDisabled: boolean): void {
    this.takesTouches = !isDisabled;
  }

  View_SetEnableGestures(isEnabled: boolean): void {
    this.hasGestures = isEnabled;
  }

  View_DispatchPointerEvents(follower: NativeView): void {
    this.pointerFollower = follower;
  }

  View_SetFocusable(isFocusable: boolean): void {
    this.isFocusable = isFocusable;
  }

  View_IsFocusable(): boolean {
    return this.isFocusable;
  }

  View_SetFocus(): boolean {
    return this.host.input.moveFocus(this);
  }

  // Layout rules

  View_LayoutAlignLeftToLeft(other: NativeView): void {
    this.#tie(this.horizontal, 'near', other.horizontal, 'near');
  }

  View_LayoutAlignLeftToRight(other: NativeView): void {
    this.#tie(this.horizontal, 'near', other.horizontal, 'far');
  }

  View_LayoutAlignRightToRight(other: NativeView): void {
    this.#tie(this.horizontal, 'far', other.horizontal, 'far');
  }

  View_LayoutAlignRightToLeft(other: NativeView): void {
    this.#tie(this.horizontal, 'far', other.horizontal, 'near');
  }

  View_LayoutAlignTopToTop(other: NativeView): void {
    this.#tie(this.vertical, 'near', other.vertical, 'near');
  }

  View_LayoutAlignTopToBottom(other: NativeView): void {
    this.#tie(this.vertical, 'near', other.vertical, 'far');
  }

  View_LayoutAlignBottomToBottom(other: NativeView): void {
    this.#tie(this.vertical, 'far', other.vertical, 'far');
  }

  View_LayoutAlignBottomToTop(other: NativeView): void {
    this.#tie(this.vertical, 'far', other.vertical, 'near');
  }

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

  View_LayoutUnsetFixedWidth(): void {
    this.#change(this.horizontal, { size: null });
  }

  View_LayoutUnsetFixedHeight(): void {
    this.#change(this.vertical, { size: null });
  }

  View_SetUpdateWidth(isMeasured: boolean): void {
    this.#change(this.horizontal, { isMeasured });
  }

  View_SetUpdateHeight(isMeasured: boolean): void {
    this.#change(this.vertical, { isMeasured });
  }

  View_LayoutRequestLayoutChangedCallback(): void {
    this.#reportsLayout = true;
    this.later(() => this.reportLayout());
  }

  View_LayoutSetReportMeasurements(): void {}

  View_LayoutRequestUpdate(): void {
    this.contentChanged();
  }

  /** The two views change places: each is tied from now on as the other was. */
  View_SwapLayoutDependencies(other: NativeView): void {
    swapTies(this.horizontal, other.horizontal);
    swapTies(this.vertical, other.vertical);
    for (const span of [this.horizontal, this.vertical, other.horizontal, other.vertical]) {
      this.host.layoutChanged(span);
    }
  }

  /** A new tie takes the place of a fixed position: the last word counts. */
  #tie(span: Span, side: Side, to: Span, toSide: Side): void {
    span.ties = { ...span.ties, [side]: { to, side: toSide } };
    this.#change(span, side === 'near' ? { position: null } : {});
  }

  #untie(span: Span, side: Side): void {
    span.ties = { ...span.ties, [side]: null };
    this.#change(span, {});
  }

  #setInset(span: Span, side: Side, value: number, isPercent: boolean): void {
    this.#change(span, { insets: { ...span.insets, [side]: { value, isPercent } } });
  }

  #change(span: Span, rules: Partial<Pick<Span, 'insets' | 'offset' | 'position' | 'size' | 'isMeasured'>>): void {
    Object.assign(span, rules);
    this.host.layoutChanged(span);
  }

  #moveAmongSiblings(insert: (siblings: NativeView[]) => void): void {
    const siblings = this.parent?.children;
    if (!siblings) return;
    siblings.splice(siblings.indexOf(this), 1);
    insert(siblings);
    this.parent!.looksChanged();
  }
}

function swapTies(a: Span, b: Span): void {
  const retied = (ties: Span['ties'], from: Span, to: Span): Span['ties'] => ({
    near: ties.near?.to === from ? { ...ties.near, to } : ties.near,
    far: ties.far?.to === from ? { ...ties.far, to } : ties.far,
  });
  [a.ties, b.ties] = [retied(b.ties, a, b), retied(a.ties, b, a)];
  [a.insets, b.insets] = [b.insets, a.insets];
}
