import type { ContainerView } from '../ContainerView';
import type { View } from '../View';

/** The distance of an edge from the container's edge, or null to leave the edge unbound. */
export type EdgeInset = number | null;

/** The items of a stack: views, and numbers that set the minimum gap between the neighbouring views. */
export type StackItems = readonly unknown[];

/** The margin indexes and view methods for one axis, from its start (left or top) to its end (right or bottom). */
interface Axis {
  readonly startMargin: number;
  readonly endMargin: number;
  readonly startToStart: 'AlignLeftToLeft' | 'AlignTopToTop';
  readonly startToEnd: 'AlignLeftToRight' | 'AlignTopToBottom';
  readonly endToStart: 'AlignRightToLeft' | 'AlignBottomToTop';
  readonly endToEnd: 'AlignRightToRight' | 'AlignBottomToBottom';
  readonly centerline: 'HorizontalAxisCenterline' | 'VerticalAxisCenterline';
}

export const HORIZONTAL: Axis = {
  startMargin: 0,
  endMargin: 2,
  startToStart: 'AlignLeftToLeft',
  startToEnd: 'AlignLeftToRight',
  endToStart: 'AlignRightToLeft',
  endToEnd: 'AlignRightToRight',
  centerline: 'HorizontalAxisCenterline',
};

export const VERTICAL: Axis = {
  startMargin: 1,
  endMargin: 3,
  startToStart: 'AlignTopToTop',
  startToEnd: 'AlignTopToBottom',
  endToStart: 'AlignBottomToTop',
  endToEnd: 'AlignBottomToBottom',
  centerline: 'VerticalAxisCenterline',
};

/** Binds a view on the cross axis: to the edges that have an inset, or to the container's centre if neither has. */
export function placeAcross(container: ContainerView, view: View, axis: Axis, start: EdgeInset, end: EdgeInset): void {
  if (start === null && end === null) {
    view[axis.centerline]().Align(container[axis.centerline]());
    return;
  }
  if (start !== null) view[axis.startToStart](container, container.maxMargin(margin(view, axis.startMargin), start));
  if (end !== null) view[axis.endToEnd](container, container.maxMargin(margin(view, axis.endMargin), end));
}

/** Stacks from the container's start; the last item is also bound to the container's end when that has an inset. */
export function stackFromStart(
  container: ContainerView,
  items: StackItems,
  axis: Axis,
  start: number,
  end: EdgeInset,
): void {
  let previous: View | null = null;
  let gap = 0;
  for (const [i, item] of items.entries()) {
    if (typeof item === 'number') gap = container.maxMargin(item, gap);
    if (!isView(item)) continue;
    const ownMargin = margin(item, axis.startMargin);
    if (previous) item[axis.startToEnd](previous, container.maxMargin(ownMargin, gap));
    else item[axis.startToStart](container, container.maxMargin(ownMargin, start));
    previous = item;
    gap = margin(item, axis.endMargin);
    if (i === items.length - 1 && end !== null) item[axis.endToEnd](container, container.maxMargin(gap, end));
  }
}

/** Stacks from the container's end towards its start, the last item first; nothing is bound to the start. */
export function stackFromEnd(container: ContainerView, items: StackItems, axis: Axis, end: number): void {
  let previous: View | null = null;
  let gap = 0;
  for (const item of [...items].reverse()) {
    if (typeof item === 'number') gap = container.maxMargin(item, gap);
    if (!isView(item)) continue;
    const ownMargin = margin(item, axis.endMargin);
    if (previous) item[axis.endToStart](previous, container.maxMargin(ownMargin, gap));
    else item[axis.endToEnd](container, container.maxMargin(ownMargin, end));
    previous = item;
    gap = margin(item, axis.startMargin);
  }
}

export function isView(item: unknown): item is View {
  return (item as View | null)?.m_isView === true;
}

function margin(view: View, side: number): number {
  return view.m_margin?.[side] ?? 0;
}
