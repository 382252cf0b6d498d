import type { NativeViewOf } from '../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { BaseViewMethods } from '../../src/pyxclientfx/views/viewMethods';
import { callObject, callScripts, type ReturnKind } from '../bridge/scripts';
import { ConstrainedView } from './ConstrainedView';

/** The phases of a press; a tap follows the up when the pointer did not move. */
export type PointerMoment = 'down' | 'move' | 'up' | 'cancel' | 'tap';

/** A linear gradient behind a view, from side to side. Colours are unsigned 0xRRGGBBAA. */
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
 * one object. A subclass adds its own `View_…` methods, returns the size of its content (`measureContent`), calls
 * `contentChanged` or `looksChanged` after each change, and reports user actions with `tell`.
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

  /** Call this when the content has changed: it is repainted, and measured again if it determines the view's size. */
  contentChanged(): void {
    this.looksChanged();
    this.remeasure();
  }

  /** Call this when the view's appearance has changed but not its size. */
  looksChanged(): void {
    this.host.face.changed(this);
  }

  /** Calls a method of the script view at once. The page can still deliver input to a destroyed view; that is dropped. */
  call(method: string, kind: ReturnKind = 'Integer', ...args: (string | number)[]): unknown {
    return this.isDestroyed ? undefined : callObject(this.id, method, kind, args);
  }

  /** Calls a method of the script view once the scripts are idle, unless the view has been destroyed by then. */
  tell(method: string, ...args: (string | number)[]): void {
    this.later(() => this.call(method, 'Integer', ...args));
  }

  /** Runs a function once the scripts are idle, unless the view has been destroyed by then. */
  later(run: () => void, delay = 0): void {
    this.host.clock.schedule(delay, () => {
      if (!this.isDestroyed) run();
    });
  }

  /** Sends a view message and returns the script view's result. */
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

  /** Scrolls by a finger or wheel movement, and returns whether the view could scroll. */
  scrollBy(_x: number, _y: number): boolean {
    return false;
  }

  /** Called when a finger or wheel scroll has ended. */
  scrollEnded(): void {}

  /** Whether the view keeps a drag that began on it and has moved this far, even where the drag could scroll. */
  ownsDrag(_x: number, _y: number): boolean {
    return false;
  }

  /** Whether the view takes a finger that has moved this far, although it can't scroll further that way. */
  takesDragAtEnd(_x: number, _y: number): boolean {
    return false;
  }

  /** Whether the view receives a pointer that goes down on it. Native controls do so without a background. */
  get takesPointers(): boolean {
    return this.takesTouches && this.background !== null;
  }

  /** Whether a press focuses the view. As on the platform, most views are focused only by keyboard or script. */
  get takesFocusByPointer(): boolean {
    return false;
  }

  /** Lets a native control handle a pointer that went down on it. The point is in the view's coordinates. */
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

  /** Called when a descendant's frame has changed, or a descendant was removed. */
  contentMoved(): void {
    this.parent?.contentMoved();
  }

  /** Called when the parent is destroyed. The scripts destroy their own views inside it themselves. */
  parentDestroyed(): void {}

  /** Handles a key that the scripts did not handle. Returns true if the view used it. */
  keyPressed(_key: string, _isShiftDown?: boolean): boolean {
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

  /** Sets the layout parent of a view that a list attaches by itself. */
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

  // Appearance

  View_SetId(id: string): void {
    this.nativeId = id;
  }

  View_Hide(): void {
    this.#setVisible(false);
  }

  View_Show(): void {
    this.#setVisible(true);
  }

  #setVisible(isVisible: boolean): void {
    this.isVisible = isVisible;
    this.looksChanged();
    this.host.keyboard.viewsChanged();
    this.host.visibilityChanged.emit(this);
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

  /** In fractions of the view's size, multiplied by the screen density. */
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
    return this.host.keyboard.request(this);
  }

  #moveAmongSiblings(insert: (siblings: NativeView[]) => void): void {
    const siblings = this.parent?.children;
    if (!siblings) return;
    siblings.splice(siblings.indexOf(this), 1);
    insert(siblings);
    this.parent!.looksChanged();
  }
}
