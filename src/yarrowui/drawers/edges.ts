import type { View } from '../../pyxclientfx/views/View';

/** The edge of its container from which a drawer comes in. */
export const DrawerPosition = { bottom: 0, left: 1, top: 2, right: 3 } as const;
export type DrawerPosition = (typeof DrawerPosition)[keyof typeof DrawerPosition];

export type Side = 'Left' | 'Top' | 'Right' | 'Bottom';

/** Names the sides of a drawer independently of its position, so that one layout serves all four. */
export interface Edge {
  name: keyof typeof DrawerPosition;
  /** True for the top and the bottom, where the tab is a row. */
  isHorizontal: boolean;
  /** The side that faces the content and carries the tab, and the side opposite it. */
  inner: Side;
  outer: Side;
  /** The two ends of the tab. */
  start: Side;
  end: Side;
  /** The sign of a movement on the screen that opens the drawer. */
  inward: 1 | -1;
}

const ROW = { isHorizontal: true, start: 'Left', end: 'Right' } as const;
const COLUMN = { isHorizontal: false, start: 'Top', end: 'Bottom' } as const;

export const EDGES: Record<DrawerPosition, Edge> = {
  [DrawerPosition.bottom]: { name: 'bottom', ...ROW, inner: 'Top', outer: 'Bottom', inward: -1 },
  [DrawerPosition.left]: { name: 'left', ...COLUMN, inner: 'Right', outer: 'Left', inward: 1 },
  [DrawerPosition.top]: { name: 'top', ...ROW, inner: 'Bottom', outer: 'Top', inward: 1 },
  [DrawerPosition.right]: { name: 'right', ...COLUMN, inner: 'Left', outer: 'Right', inward: -1 },
};

type AlignMethod = Extract<keyof View, `Align${Side}To${Side}`>;

/** Binds a side of a view to a parallel side of another. */
export function tie(view: View, side: Side, other: View, otherSide: Side = side, inset = 0): void {
  view[`Align${side}To${otherSide}` as AlignMethod](other, inset);
}

export function centreAlong(edge: Edge, view: View, other: View): void {
  const centerline = edge.isHorizontal ? 'HorizontalAxisCenterline' : 'VerticalAxisCenterline';
  view[centerline]().Align(other[centerline]());
}

export function setSizeAlong(edge: Edge, view: View, size: number): void {
  if (edge.isHorizontal) view.SetWidth(size);
  else view.SetHeight(size);
}

export function setSizeAcross(edge: Edge, view: View, size: number): void {
  if (edge.isHorizontal) view.SetHeight(size);
  else view.SetWidth(size);
}

export function getSizeAcross(edge: Edge, view: View): number {
  return edge.isHorizontal ? view.GetHeight() : view.GetWidth();
}
