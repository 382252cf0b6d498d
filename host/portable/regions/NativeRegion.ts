import type { Bounds, Region, RegionDelegate } from '../../../src/pyxclientfx/portableui/objectModel';
import type { NativeView } from '../../views/NativeView';
import { PortableUiViewGroup } from '../../views/PortableUiViewGroup';
import type { ViewHost } from '../../views/ViewHost';
import type { RegionHost } from '../RegionHost';

export type NativeViewClass<Native extends NativeView = NativeView> = new (host: ViewHost, id: number) => Native;

/** The callback slots that the scripts fill, by the method that a native view calls on its script view. */
const SLOTS: Record<string, string> = {
  _OnFocus: 'OnFocusAcquired',
  _OnBlur: 'OnFocusLost',
  _OnChange: 'OnTextChanged',
  _OnValueChanged: 'OnValueChanged',
  _OnDragCompleted: 'OnDragCompleted',
  _OnChecked: 'OnToggledOn',
  _OnUnchecked: 'OnToggledOff',
  _OnDrawerOpened: 'OnDrawerOpened',
  _OnDrawerClosed: 'OnDrawerClosed',
};

const NO_VIEW = -1;

/** A region of the portable object model, over a native view that lays it out, shows it and takes its input. */
export class NativeRegion<Native extends NativeView = NativeView> implements Region {
  native: Native;
  #delegate: RegionDelegate | null = null;

  constructor(
    readonly owner: RegionHost,
    nativeClass: NativeViewClass<Native>,
  ) {
    this.native = this.create(nativeClass);
  }

  protected create<View extends NativeView>(nativeClass: NativeViewClass<View>): View {
    const native = new nativeClass(this.owner.host, NO_VIEW);
    // Regions report every press. A plain one clips only when it is told to.
    native.hasGestures = true;
    native.clipsChildren = !(native instanceof PortableUiViewGroup);
    return native;
  }

  /** From now on the native view belongs to the delegate's script view. */
  SetDelegate(delegate: RegionDelegate): void {
    this.#delegate = delegate;
    if (!delegate._legacyView) return;
    this.native.id = delegate._legacyView.GetId();
    this.owner.host.enter(this.native);
    this.owner.regions.set(this.native.id, this);
  }

  GetDelegate(): RegionDelegate | null {
    return this.#delegate;
  }

  GetBounds(): Bounds {
    const { x: left, y: top } = this.native.windowPosition;
    const { width, height } = this.native.frame;
    return { left, top, right: left + width, bottom: top + height };
  }

  AppendChild(child: NativeRegion): void {
    this.native.addChild(child.native);
  }

  RemoveChild(child: NativeRegion): void {
    this.native.removeChild(child.native);
  }

  Hide(): void {
    this.native.View_Hide();
  }

  Show(): void {
    this.native.View_Show();
  }

  IsVisible(): boolean {
    return this.native.isVisible;
  }

  Dispose(): void {
    this.native.parent?.removeChild(this.native);
    this.native.View_OnDestroy();
    if (this.owner.regions.get(this.native.id) === this) this.owner.regions.delete(this.native.id);
  }

  // For the host

  /** The native view calls a method of its script view. What the object model has no slot for is dropped. */
  report(method: string, args: readonly (string | number)[]): unknown {
    return Object.hasOwn(SLOTS, method) ? this.raise(SLOTS[method], ...args) : undefined;
  }

  /** The region has got a border of another thickness. */
  borderChanged(_thickness: number): void {}

  /** The native view has a new frame. */
  boundsChanged(bounds: Bounds): void {
    const delegate = this.#delegate;
    if (delegate) raiseOn(delegate, 'OnRegionBoundsChangedDeferred', bounds);
  }

  /** Runs the callback that the scripts have put into a slot of the region, if there is one. */
  protected raise(slot: string, ...args: unknown[]): unknown {
    return raiseOn(this, slot, ...args);
  }
}

/** Runs a callback on the region or delegate that holds it, if the scripts have set one. */
export function raiseOn(target: object, slot: string, ...args: unknown[]): unknown {
  const callback: unknown = Reflect.get(target, slot);
  return typeof callback === 'function' ? callback.apply(target, args) : undefined;
}
