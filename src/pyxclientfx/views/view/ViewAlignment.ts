import { PlatformViewProxy, type ViewMethods } from '../../core/platform/PlatformViewProxy';
import type { View } from '../View';
import { ViewLayoutFeature as Feature } from './flags';
import { ViewGeometry } from './ViewGeometry';

const Handle = {
  None: -1,
  LeftEdge: 0,
  RightEdge: 1,
  TopEdge: 2,
  BottomEdge: 3,
  HorizontalAxisCenterline: 4,
  VerticalAxisCenterline: 5,
  LeftTopCorner: 6,
  LeftBottomCorner: 7,
  RightTopCorner: 8,
  RightBottomCorner: 9,
  TopEdgeMidpoint: 10,
  BottomEdgeMidpoint: 11,
  LeftEdgeMidpoint: 12,
  RightEdgeMidpoint: 13,
  Midpoint: 14,
} as const;

/** Where on an axis of another view an edge is bound: at its near side (left, top), its far side or its centre. */
type Anchor = 'near' | 'far' | 'centre' | null;

// By handle, in the order above.
// biome-ignore format: one row shows the pattern
const HORIZONTAL_ANCHORS: readonly Anchor[] = [
  'near', 'far', null, null, 'centre', null, 'near', 'near', 'far', 'far', null, null, 'near', 'far', 'centre',
];
// biome-ignore format: one row shows the pattern
const VERTICAL_ANCHORS: readonly Anchor[] = [
  null, null, 'near', 'far', null, 'centre', 'near', 'far', 'near', 'far', 'near', 'far', null, null, 'centre',
];

/** Where the middle of a top or bottom edge is bound: a midpoint of another such edge counts as its centre. */
function horizontalMidpointAnchor(handle: number): Anchor {
  if (handle === Handle.TopEdgeMidpoint || handle === Handle.BottomEdgeMidpoint) return 'centre';
  if (handle === Handle.LeftEdgeMidpoint || handle === Handle.RightEdgeMidpoint) return null;
  return HORIZONTAL_ANCHORS[handle] ?? null;
}

function verticalMidpointAnchor(handle: number): Anchor {
  if (handle === Handle.LeftEdgeMidpoint || handle === Handle.RightEdgeMidpoint) return 'centre';
  if (handle === Handle.TopEdgeMidpoint || handle === Handle.BottomEdgeMidpoint) return null;
  return VERTICAL_ANCHORS[handle] ?? null;
}

type Inset = number | null | undefined;

/**
 * Binding the edges of a view to other views. Name a point or line on each of two views, then align them:
 * `label.LeftEdgeMidpoint().Align(icon.RightEdgeMidpoint(), 4)`.
 */
export class ViewAlignment extends ViewGeometry {
  LeftEdge(): this {
    return this._SelectHandle(Handle.LeftEdge);
  }
  RightEdge(): this {
    return this._SelectHandle(Handle.RightEdge);
  }
  TopEdge(): this {
    return this._SelectHandle(Handle.TopEdge);
  }
  BottomEdge(): this {
    return this._SelectHandle(Handle.BottomEdge);
  }
  /** The vertical line through the view's horizontal centre. */
  HorizontalAxisCenterline(): this {
    return this._SelectHandle(Handle.HorizontalAxisCenterline);
  }
  /** The horizontal line through the view's vertical centre. */
  VerticalAxisCenterline(): this {
    return this._SelectHandle(Handle.VerticalAxisCenterline);
  }
  LeftTopCorner(): this {
    return this._SelectHandle(Handle.LeftTopCorner);
  }
  LeftBottomCorner(): this {
    return this._SelectHandle(Handle.LeftBottomCorner);
  }
  RightTopCorner(): this {
    return this._SelectHandle(Handle.RightTopCorner);
  }
  RightBottomCorner(): this {
    return this._SelectHandle(Handle.RightBottomCorner);
  }
  TopEdgeMidpoint(): this {
    return this._SelectHandle(Handle.TopEdgeMidpoint);
  }
  BottomEdgeMidpoint(): this {
    return this._SelectHandle(Handle.BottomEdgeMidpoint);
  }
  LeftEdgeMidpoint(): this {
    return this._SelectHandle(Handle.LeftEdgeMidpoint);
  }
  RightEdgeMidpoint(): this {
    return this._SelectHandle(Handle.RightEdgeMidpoint);
  }
  Midpoint(): this {
    return this._SelectHandle(Handle.Midpoint);
  }

  private _SelectHandle(handle: number): this {
    this.m_activeHandle = handle;
    return this;
  }

  /** Aligns the selected handle of this view with the selected handle of another, then clears both selections. */
  Align(
    dependency: View,
    horizontalInset?: Inset,
    calculateHorizontalInset?: boolean,
    verticalInset?: Inset,
    calculateVerticalInset?: boolean,
  ): void {
    const own = this.m_activeHandle;
    const other = dependency.m_activeHandle;
    const x = [horizontalInset, calculateHorizontalInset] as const;
    const y = [verticalInset, calculateVerticalInset] as const;
    switch (own) {
      case Handle.LeftEdge:
        this._AlignLeftEdge(other, dependency, ...x, ...y);
        break;
      case Handle.RightEdge:
        this._AlignRightEdge(other, dependency, ...x, ...y);
        break;
      case Handle.TopEdge:
        this._AlignTopEdge(other, dependency, ...x, ...y);
        break;
      case Handle.BottomEdge:
        this._AlignBottomEdge(other, dependency, ...x, ...y);
        break;
      case Handle.HorizontalAxisCenterline:
        this._AlignHorizontalCenterline(other, dependency, ...x, ...y);
        break;
      case Handle.VerticalAxisCenterline:
        this._AlignVerticalCenterline(other, dependency, ...x, ...y);
        break;
      case Handle.LeftTopCorner:
        this._AlignLeftEdge(other, dependency, ...x, ...y);
        this._AlignTopEdge(other, dependency, ...x, ...y);
        break;
      case Handle.LeftBottomCorner:
        this._AlignLeftEdge(other, dependency, ...x, ...y);
        this._AlignBottomEdge(other, dependency, ...x, ...y);
        break;
      case Handle.RightTopCorner:
        this._AlignRightEdge(other, dependency, ...x, ...y);
        this._AlignTopEdge(other, dependency, ...x, ...y);
        break;
      case Handle.RightBottomCorner:
        this._AlignRightEdge(other, dependency, ...x, ...y);
        this._AlignBottomEdge(other, dependency, ...x, ...y);
        break;
      case Handle.TopEdgeMidpoint:
        this._AlignTopEdgeMidpoint(other, dependency, ...x, ...y);
        break;
      case Handle.BottomEdgeMidpoint:
        this._AlignBottomEdgeMidpoint(other, dependency, ...x, ...y);
        break;
      case Handle.LeftEdgeMidpoint:
        this._AlignLeftEdgeMidpoint(other, dependency, ...x, ...y);
        break;
      case Handle.RightEdgeMidpoint:
        this._AlignRightEdgeMidpoint(other, dependency, ...x, ...y);
        break;
      case Handle.Midpoint:
        this._AlignHorizontalCenterline(other, dependency, ...x, ...y);
        this._AlignVerticalCenterline(other, dependency, ...x, ...y);
        break;
    }
    this.m_activeHandle = Handle.None;
    dependency.m_activeHandle = Handle.None;
  }

  private _AlignLeftEdge(
    handle: number,
    dependency: View,
    x?: Inset,
    calculateX?: boolean,
    _y?: Inset,
    _cy?: boolean,
  ): void {
    this._BindLeft(HORIZONTAL_ANCHORS[handle] ?? null, dependency, x, calculateX);
  }

  private _AlignRightEdge(
    handle: number,
    dependency: View,
    x?: Inset,
    calculateX?: boolean,
    _y?: Inset,
    _cy?: boolean,
  ): void {
    const anchor = HORIZONTAL_ANCHORS[handle];
    if (anchor === 'near') this.AlignRightToLeft(dependency, x, calculateX);
    else if (anchor === 'far') this.AlignRightToRight(dependency, x, calculateX);
    else if (anchor === 'centre') this.AlignRightToLeft(dependency, -50, true);
  }

  private _AlignTopEdge(
    handle: number,
    dependency: View,
    _x?: Inset,
    _cx?: boolean,
    y?: Inset,
    calculateY?: boolean,
  ): void {
    this._BindTop(VERTICAL_ANCHORS[handle] ?? null, dependency, y, calculateY);
  }

  private _AlignBottomEdge(
    handle: number,
    dependency: View,
    _x?: Inset,
    _cx?: boolean,
    y?: Inset,
    calculateY?: boolean,
  ): void {
    const anchor = VERTICAL_ANCHORS[handle];
    if (anchor === 'near') this.AlignBottomToTop(dependency, y, calculateY);
    else if (anchor === 'far') this.AlignBottomToBottom(dependency, y, calculateY);
    else if (anchor === 'centre') this.AlignBottomToTop(dependency, -50, true);
  }

  private _AlignHorizontalCenterline(
    handle: number,
    dependency: View,
    x?: Inset,
    calculateX?: boolean,
    _y?: Inset,
    _cy?: boolean,
  ): void {
    this._CentreOnX(HORIZONTAL_ANCHORS[handle] ?? null, dependency, x, calculateX);
  }

  private _AlignVerticalCenterline(
    handle: number,
    dependency: View,
    _x?: Inset,
    _cx?: boolean,
    y?: Inset,
    calculateY?: boolean,
  ): void {
    this._CentreOnY(VERTICAL_ANCHORS[handle] ?? null, dependency, y, calculateY);
  }

  private _AlignTopEdgeMidpoint(
    handle: number,
    dependency: View,
    x?: Inset,
    cx?: boolean,
    y?: Inset,
    cy?: boolean,
  ): void {
    this._CentreOnX(horizontalMidpointAnchor(handle), dependency, x, cx);
    this._AlignTopEdge(handle, dependency, x, cx, y, cy);
  }

  private _AlignBottomEdgeMidpoint(
    handle: number,
    dependency: View,
    x?: Inset,
    cx?: boolean,
    y?: Inset,
    cy?: boolean,
  ): void {
    this._CentreOnX(horizontalMidpointAnchor(handle), dependency, x, cx);
    this._AlignBottomEdge(handle, dependency, x, cx, y, cy);
  }

  private _AlignLeftEdgeMidpoint(
    handle: number,
    dependency: View,
    x?: Inset,
    cx?: boolean,
    y?: Inset,
    cy?: boolean,
  ): void {
    this._CentreOnY(verticalMidpointAnchor(handle), dependency, y, cy);
    this._AlignLeftEdge(handle, dependency, x, cx, y, cy);
  }

  private _AlignRightEdgeMidpoint(
    handle: number,
    dependency: View,
    x?: Inset,
    cx?: boolean,
    y?: Inset,
    cy?: boolean,
  ): void {
    this._CentreOnY(verticalMidpointAnchor(handle), dependency, y, cy);
    this._AlignRightEdge(handle, dependency, x, cx, y, cy);
  }

  private _CentreOnX(anchor: Anchor, dependency: View, inset: Inset, calculate?: boolean): void {
    if (!anchor) return;
    this.SetLeftOffset(-50, true);
    this._BindLeft(anchor, dependency, inset, calculate);
  }

  private _CentreOnY(anchor: Anchor, dependency: View, inset: Inset, calculate?: boolean): void {
    if (!anchor) return;
    this.SetTopOffset(-50, true);
    this._BindTop(anchor, dependency, inset, calculate);
  }

  private _BindLeft(anchor: Anchor, dependency: View, inset: Inset, calculate?: boolean): void {
    if (anchor === 'near') this.AlignLeftToLeft(dependency, inset, calculate);
    else if (anchor === 'far') this.AlignLeftToRight(dependency, inset, calculate);
    else if (anchor === 'centre') this.AlignLeftToLeft(dependency, 50, true);
  }

  private _BindTop(anchor: Anchor, dependency: View, inset: Inset, calculate?: boolean): void {
    if (anchor === 'near') this.AlignTopToTop(dependency, inset, calculate);
    else if (anchor === 'far') this.AlignTopToBottom(dependency, inset, calculate);
    else if (anchor === 'centre') this.AlignTopToTop(dependency, 50, true);
  }

  // Aligning one edge. The other view may be anywhere, and need not have a parent yet.

  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignLeftToLeft(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetLeftEdgeAlignment, 'LayoutAlignLeftToLeft', dependency)) return;
    this.SetLeftInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignLeftToRight(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetLeftEdgeAlignment, 'LayoutAlignLeftToRight', dependency)) return;
    this.SetLeftInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignRightToRight(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetRightEdgeAlignment, 'LayoutAlignRightToRight', dependency)) return;
    this.SetRightInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignRightToLeft(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetRightEdgeAlignment, 'LayoutAlignRightToLeft', dependency)) return;
    this.SetRightInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignTopToTop(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetTopEdgeAlignment, 'LayoutAlignTopToTop', dependency)) return;
    this.SetTopInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignTopToBottom(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetTopEdgeAlignment, 'LayoutAlignTopToBottom', dependency)) return;
    this.SetTopInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignBottomToBottom(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetBottomEdgeAlignment, 'LayoutAlignBottomToBottom', dependency)) return;
    this.SetBottomInset(inset ?? 0, calculateInset ?? false);
  }
  /** Replaces the edge's alignment. With `calculateInset`, the inset is a percentage of the other view's size. */
  AlignBottomToTop(dependency: View, inset?: Inset, calculateInset?: boolean): void {
    if (!this._Bind(Feature.SetBottomEdgeAlignment, 'LayoutAlignBottomToTop', dependency)) return;
    this.SetBottomInset(inset ?? 0, calculateInset ?? false);
  }

  private _Bind(feature: number, hostFunction: keyof ViewMethods & `LayoutAlign${string}`, dependency: View): boolean {
    if (this.IsLayoutLocked(feature)) return false;
    if (dependency.m_viewProxy) PlatformViewProxy[hostFunction](this, dependency.m_viewProxy);
    return true;
  }

  _UnsetLeftDependency(): void {
    if (!this.IsLayoutLocked(Feature.UnsetLeftEdgeAlignment)) PlatformViewProxy.LayoutUnsetLeftDependency(this);
  }
  _UnsetRightDependency(): void {
    if (!this.IsLayoutLocked(Feature.UnsetRightEdgeAlignment)) PlatformViewProxy.LayoutUnsetRightDependency(this);
  }
  _UnsetTopDependency(): void {
    if (!this.IsLayoutLocked(Feature.UnsetTopEdgeAlignment)) PlatformViewProxy.LayoutUnsetTopDependency(this);
  }
  _UnsetBottomDependency(): void {
    if (!this.IsLayoutLocked(Feature.UnsetBottomEdgeAlignment)) PlatformViewProxy.LayoutUnsetBottomDependency(this);
  }
}
