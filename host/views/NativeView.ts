import type { NativeViewOf } from '../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { BaseViewMethods } from '../../src/pyxclientfx/views/viewMethods';
import { type AnswerKind, callObject, callScripts } from '../bridge/scripts';
import { ConstrainedView } from './ConstrainedView';

/** The moments of a press; a tap follows the up when the pointer stayed where it was. */
export type PointerMoment = 'down' | 'move' | 'up' | 'cancel' | 'tap';

/** A linear colour run behind a view, from side to side. Colours are unsigned 0xRRGGBBAA. */
export interface BackgroundGradient {
  orientation: string;
  colors: number[];
}

const NO_BORDER = { size: 0, sides: 0, color: 0 };
const SQUARE_CORNERS = { size: 0, sides: 0 };
const CENTRE = { x: 0.5, y: 0.5 };
const UNSCROLLED = { x: 0, y: 0 };

/**
 * The base of all native views. The scripts call its `View_…` methods through the view's proxy; here view and proxy are
 * one object. A subclass adds the `View_…` methods of its kind, says what size its content takes (`measureContent`),
 * calls `contentChanged` or `looksChanged` after each change, and reports what users do by `tell`.
 */
export class NativeView extends ConstrainedView implements NativeViewOf<BaseViewMethods> {
  parent: NativeView | null = null;
  /** From the lowest to the topmost. */
  readonly children: NativeView[] = [];

  /** Null when the view has none: pointers then pass through it. */
  background: number | BackgroundGradient | null = null;
  border = NO_BORDER;
  corners = SQUARE_CORNERS;
  opacity = 1;
  isVisible = true;
  xTranslation = 0;
  yTranslation = 0;
  rotation = 0;
  anchor = CENTRE;
  clipsChildren = true;
  nativeId = '';

  takesTouches = true;
  hasGestures = false;
  isFocusable = false;
  /** Whether a mouse can drag the content as a finger does. For views that have no scroll thumb. */
  scrollsByMouseDrag = false;
  /** Another view that gets this view's pointer events too. */
  pointerFollower: NativeView | null = null;

  // For subclasses

  /** To be called when the content has changed: it is drawn, and measured where the view is sized by it. */
  contentChanged(): void {
    this.looksChanged();
    this.remeasure();
  }

  /** To be called when the view looks different at the same size. */
  looksChanged(): void {
    this.host.face.changed(this);
  }

  /** Calls a method of the script view at once. The page can still deliver input to a destroyed view; that is dropped. */
  call(method: string, kind: AnswerKind = 'Integer', ...args: (string | number)[]): unknown {
    return this.isDestroyed ? undefined : callObject(this.id, method, kind, args);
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
    return UNSCROLLED;
  }

  /** Scrolls by what a finger or a wheel asks for; answers whether the view could. */
  scrollBy(_x: number, _y: number): boolean {
    return false;
  }

  /** The finger or the wheel that scrolled the view has come to its end. */
  scrollEnded(): void {}

  /** Whether a drag that began on the view, and has gone this far, is the view's even where it could scroll. */
  ownsDrag(_x: number, _y: number): boolean {
    return false;
  }

  /** Whether a pointer that goes down on the view is the view's. Native controls need no background for it. */
  get takesPointers(): boolean {
    return this.takesTouches && this.background !== null;
  }

  /** Whether a press gives the view the focus. As on the platform, most views get it by key or script alone. */
  get takesFocusByPointer(): boolean {
    return false;
  }

  /** What a native control does with a pointer that went down on it, at a point within the view. */
  pointed(_moment: PointerMoment, _x: number, _y: number, _pointer?: number | 'mouse'): void {}

  /** Whether the view handles pointers alone, with any mouse button. The scripts then get no pointer events for it. */
  get keepsPointers(): boolean {
    return false;
  }

  /** The mouse moves over a point within the view, with no button held. */
  hovered(_x: number, _y: number): void {}

  /** The wheel turns over a point within the view. Returns true if the view used the turn, so that nothing scrolls. */
  wheelTurned(_x: number, _y: number, _turn: number): boolean {
    return false;
  }

  /** Something within the view got another frame, or left. */
  contentMoved(): void {
    this.parent?.contentMoved();
  }

  /** The parent is gone for good. The scripts destroy their own views within it by themselves. */
  parentDestroyed(): void {}

  /** What the view itself does with a key that the scripts left alone; true when it used it. */
  keyPressed(_key: string): boolean {
    return false;
  }

  /** Closes the view if it is a popup of the host's own, and returns whether it was one. */
  dismiss(): boolean {
    return false;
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

  // Tree

  addChild(child: NativeView): void {
    child.parent?.removeChild(child);
    this.children.push(child);
    child.parent = this;
    child.layOutWithin(this);
    this.looksChanged();
    this.host.keyboard.viewsChanged();
  }

  removeChild(child: NativeView): void {
    const index = this.children.indexOf(child);
    if (index < 0) return;
    this.children.splice(index, 1);
    child.parent = null;
    this.looksChanged();
    this.host.keyboard.viewsChanged();
  }

  isWithin(ancestor: NativeView): boolean {
    for (let view: NativeView | null = this; view; view = view.parent) if (view === ancestor) return true;
    return false;
  }

  // Called by the scripts on the native view and on its proxy

  getPortableUiViewProxy(): NativeView {
    return this;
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
    for (const child of this.children) child.parentDestroyed();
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
    this.host.keyboard.viewsChanged();
  }

  View_Show(): void {
    this.isVisible = true;
    this.looksChanged();
    this.host.keyboard.viewsChanged();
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

  /** In parts of the view's size, times the density of the screen. */
  View_SetAnchorPoint(x: number, y: number): void {
    const { density } = this.host.screen;
    this.anchor = { x: x / density, y: y / density };
    this.looksChanged();
  }

  View_SetClipChildren(clips: boolean): void {
    this.clipsChildren = clips;
    this.looksChanged();
  }

  // Input

  View_SetDisableTouches(isDisabled: boolean): void {
    this.takesTouches = !isDisabled;
    this.looksChanged();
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
    return this.host.keyboard.moveFocus(this);
  }

  #moveAmongSiblings(insert: (siblings: NativeView[]) => void): void {
    const siblings = this.parent?.children;
    if (!siblings) return;
    siblings.splice(siblings.indexOf(this), 1);
    insert(siblings);
    this.parent!.looksChanged();
  }
}
