/*
 * Translates the scripts' layout calls into calls on the native view behind one region. The
 * delegate keeps no layout rules or frame of its own: setters pass straight on, and getters read
 * the native view when asked. Ties between regions are stated with the other region's delegate,
 * which is unwrapped to its native view first.
 */
import type { RegionDelegate } from '../../../src/pyxclientfx/portableui/objectModel';
import type { View } from '../../../src/pyxclientfx/views/View';
import type { NativeView } from '../../views/NativeView';
import type { NativeRegion } from '../regions/NativeRegion';

/** Lays a region out by the rules that the scripts state. The native view has them all. */
export class LayoutDelegate<Native extends NativeView = NativeView> implements RegionDelegate {
  _legacyView: View | null = null;

  /**
   * Subclasses narrow the type of the native view through `Native`, so they can call its own
   * methods without casts.
   */
  constructor(protected readonly region: NativeRegion<Native>) {}

  /**
   * Goes through the region each time, so the delegate never holds a second reference to the view.
   */
  get native(): Native {
    return this.region.native;
  }

  GetRegion(): NativeRegion<Native> {
    return this.region;
  }

  /**
   * The delegate owns nothing that needs releasing; subclasses can override this.
   */
  Dispose(): void {}

  // Frame

  GetLeftPosition(): number {
    // The four frame getters share one source, the native `frame`, while the two screen getters
    // below use `windowPosition`.
    return this.native.frame.left;
  }

  GetTopPosition(): number {
    return this.native.frame.top;
  }

  GetWidth(): number {
    return this.native.frame.width;
  }

  GetHeight(): number {
    return this.native.frame.height;
  }

  /**
   * Despite the name, the value is the position in the window.
   */
  GetLeftPositionScreen(): number {
    return this.native.windowPosition.x;
  }

  GetTopPositionScreen(): number {
    return this.native.windowPosition.y;
  }

  // Fixed positions and sizes

  SetFixedLeftPosition(position: number): void {
    // A fixed value stays a rule of the native view until the matching unset call withdraws it;
    // setting and unsetting are separate calls because 0 is a position like any other.
    this.native.View_LayoutSetFixedLeftPosition(position);
  }

  UnsetFixedLeftPosition(): void {
    this.native.View_LayoutUnsetFixedLeftPosition();
  }

  SetFixedTopPosition(position: number): void {
    this.native.View_LayoutSetFixedTopPosition(position);
  }

  UnsetFixedTopPosition(): void {
    this.native.View_LayoutUnsetFixedTopPosition();
  }

  SetFixedWidth(size: number): void {
    this.native.View_LayoutSetFixedWidth(size);
  }

  UnsetFixedWidth(): void {
    this.native.View_LayoutUnsetFixedWidth();
  }

  SetFixedHeight(size: number): void {
    this.native.View_LayoutSetFixedHeight(size);
  }

  UnsetFixedHeight(): void {
    this.native.View_LayoutUnsetFixedHeight();
  }

  // Sizes that follow the content

  EnableWidthMeasurement(): void {
    // Enabling and disabling are one native switch, and the width and the height have separate
    // ones, so a view can follow its content in one direction only.
    this.native.View_SetUpdateWidth(true);
  }

  DisableWidthMeasurement(): void {
    this.native.View_SetUpdateWidth(false);
  }

  EnableHeightMeasurement(): void {
    this.native.View_SetUpdateHeight(true);
  }

  DisableHeightMeasurement(): void {
    this.native.View_SetUpdateHeight(false);
  }

  // Insets and offsets, in layout units or per cent

  SetLeftInset(inset: number, isPercent = false): void {
    // With `isPercent`, an inset of 10 means 10 per cent; without it, 10 layout units. The inset
    // and offset setters below share this default.
    this.native.View_LayoutSetLeftInset(inset, isPercent);
  }

  UnsetLeftInset(): void {
    this.native.View_LayoutUnsetLeftInset();
  }

  SetRightInset(inset: number, isPercent = false): void {
    this.native.View_LayoutSetRightInset(inset, isPercent);
  }

  UnsetRightInset(): void {
    this.native.View_LayoutUnsetRightInset();
  }

  SetTopInset(inset: number, isPercent = false): void {
    this.native.View_LayoutSetTopInset(inset, isPercent);
  }

  UnsetTopInset(): void {
    this.native.View_LayoutUnsetTopInset();
  }

  SetBottomInset(inset: number, isPercent = false): void {
    this.native.View_LayoutSetBottomInset(inset, isPercent);
  }

  UnsetBottomInset(): void {
    this.native.View_LayoutUnsetBottomInset();
  }

  /**
   * Offsets exist for the left and top only, unlike insets, which exist for all four edges.
   */
  SetLeftOffset(offset: number, isPercent = false): void {
    this.native.View_LayoutSetLeftOffset(offset, isPercent);
  }

  UnsetLeftOffset(): void {
    this.native.View_LayoutUnsetLeftOffset();
  }

  SetTopOffset(offset: number, isPercent = false): void {
    this.native.View_LayoutSetTopOffset(offset, isPercent);
  }

  UnsetTopOffset(): void {
    this.native.View_LayoutUnsetTopOffset();
  }

  // Edges tied to those of other regions

  AlignLeftToLeft(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignLeftToLeft(other.native);
    this.SetLeftInset(inset, isPercent);
  }

  /**
   * Which edge of the other region is meant changes only the tie; the inset belongs to this
   * region's own edge. So this shares the left inset with `AlignLeftToLeft`, and the later call
   * decides its value.
   */
  AlignLeftToRight(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignLeftToRight(other.native);
    this.SetLeftInset(inset, isPercent);
  }

  AlignRightToRight(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignRightToRight(other.native);
    this.SetRightInset(inset, isPercent);
  }

  /**
   * Places this region before the other one: its right edge is tied to the other's left edge, with
   * the right inset as the gap.
   */
  AlignRightToLeft(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignRightToLeft(other.native);
    this.SetRightInset(inset, isPercent);
  }

  AlignTopToTop(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignTopToTop(other.native);
    this.SetTopInset(inset, isPercent);
  }

  /**
   * Stacks this region below the other one. The top inset, not the other's bottom inset, holds the
   * gap.
   */
  AlignTopToBottom(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignTopToBottom(other.native);
    this.SetTopInset(inset, isPercent);
  }

  AlignBottomToBottom(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignBottomToBottom(other.native);
    this.SetBottomInset(inset, isPercent);
  }

  AlignBottomToTop(other: LayoutDelegate, inset = 0, isPercent = false): void {
    this.native.View_LayoutAlignBottomToTop(other.native);
    this.SetBottomInset(inset, isPercent);
  }

  /**
   * Withdraws only the tie. The inset that the align call wrote is not unset here;
   * `UnsetLeftInset` does that. The same holds for the other three edges.
   */
  UnsetLeftDependency(): void {
    this.native.View_LayoutUnsetLeftDependency();
  }

  UnsetRightDependency(): void {
    this.native.View_LayoutUnsetRightDependency();
  }

  UnsetTopDependency(): void {
    this.native.View_LayoutUnsetTopDependency();
  }

  UnsetBottomDependency(): void {
    this.native.View_LayoutUnsetBottomDependency();
  }

  /**
   * Both views are involved, so the call changes the rules of the other region as well as this
   * one.
   */
  SwapLayoutDependencies(other: LayoutDelegate): void {
    this.native.View_SwapLayoutDependencies(other.native);
  }

  // Reports

  RequestLayoutChangedCallback(): void {
    // Asks for a report of the layout, whereas the next method asks for the layout itself to be
    // updated.
    this.native.View_LayoutRequestLayoutChangedCallback();
  }

  RequestSystemViewLayout(): void {
    this.native.View_LayoutRequestUpdate();
  }
}
