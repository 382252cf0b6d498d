import type { View } from '../../pyxclientfx/views/View';
import { type DrawerPosition, EDGES, type Edge, getSizeAcross, setSizeAcross, tie } from './edges';

/** Turns the two measures of a drawer into view geometry. */
export interface IDrawerLayoutController {
  /** The drawer's extent across its edge. */
  GetSize(): number;
  SetSize(size: number): void;
  /** How far the drawer is revealed; 0 or less is closed. */
  GetInset(): number;
  SetInset(inset: number): void;
}

/** Keeps a view (a drawer, or the control that holds it) just outside an edge, and reveals it by an offset. */
export class DrawerLayoutController implements IDrawerLayoutController {
  private readonly m_edge: Edge;
  private m_inset = 0;

  constructor(
    private readonly m_view: View,
    position: DrawerPosition,
    private readonly m_onMoved?: () => void,
  ) {
    this.m_edge = EDGES[position];
  }

  GetSize(): number {
    return getSizeAcross(this.m_edge, this.m_view);
  }

  SetSize(size: number): void {
    setSizeAcross(this.m_edge, this.m_view, size);
  }

  GetInset(): number {
    return this.m_inset;
  }

  SetInset(inset: number): void {
    this.m_inset = inset;
    if (this.m_edge.isHorizontal) this.m_view.SetTopOffset(inset * this.m_edge.inward, false);
    else this.m_view.SetLeftOffset(inset * this.m_edge.inward, false);
    this.m_onMoved?.();
  }
}

/** Binds a view along an edge of a container, just outside it. */
export function placeOutside(view: View, container: View, position: DrawerPosition): void {
  const { inner, outer, start, end } = EDGES[position];
  tie(view, inner, container, outer);
  tie(view, start, container);
  tie(view, end, container);
}
