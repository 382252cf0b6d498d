import type { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';

/** Reused throughout a layout pass: the frames of the collection, the item being placed, and the previous item. */
export interface LayoutInfo {
  parentLeft: number;
  parentTop: number;
  parentWidth: number;
  parentHeight: number;
  parentScrollOffset: number;
  previousItemLeft: number;
  previousItemTop: number;
  previousItemWidth: number;
  previousItemHeight: number;
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The item being placed. Its type and tag carry over to the next item unless they are set again. */
export interface ItemInfo {
  /** A view is reused only for items of the type that it was created for. */
  type: number;
  /** For the collection's own use. */
  tag: number;
  index: number;
}

/** What the layout pass needs of a collection: its items, their frames, and the visible range. */
export interface Collection extends View {
  m_contentContainer: ContainerView | null;
  m_scrollOffset: number;
  m_canLayout: boolean;
  m_lastSystemViewLeftPosition: number;
  m_lastSystemViewTopPosition: number;
  m_lastSystemViewWidth: number;
  m_lastSystemViewHeight: number;
  m_lastItemCount: number;
  m_lastScrollOffset: number;

  GetItemCount(): number;
  DescribeItem(index: number, item: ItemInfo): void;
  LayoutItem(index: number, item: ItemInfo, layout: LayoutInfo): void;
  CreateItemView(item: ItemInfo): View;
  ConfigureItemView(index: number, item: ItemInfo, view: View): void;
  _ObtainView(index: number, item: ItemInfo, lower: number, upper: number, count: number): View;
  _ComputeVisiblePadding(layout: LayoutInfo): number;
  _ComputeLowerVisibleBound(layout: LayoutInfo, padding: number): number;
  _ComputeUpperVisibleBound(layout: LayoutInfo, lower: number, padding: number): number;
  _ComputeItemVisibility(layout: LayoutInfo, lower: number, upper: number): boolean;
  _ComputeViewVisibility(view: View, lower: number, upper: number): boolean;
}

/** Special values of a view's item index: the view shows no item, or was just created. */
const FREE = -1;
const NEW = -2;

function CreateLayoutInfo(collection: Collection): LayoutInfo {
  const parentLeft = collection.GetLeftPosition();
  const parentTop = collection.GetTopPosition();
  return {
    parentLeft,
    parentTop,
    parentWidth: collection.GetWidth(),
    parentHeight: collection.GetHeight(),
    parentScrollOffset: collection.m_scrollOffset,
    previousItemLeft: parentLeft,
    previousItemTop: parentTop,
    previousItemWidth: 0,
    previousItemHeight: 0,
    left: 0,
    top: 0,
    width: 0,
    height: 0,
  };
}

function CreateItemInfo(): ItemInfo {
  return { type: 0, tag: 0, index: 0 };
}

/**
 * Lays out every item of a collection, and assigns views to those in or near the visible range. Unless forced, it does
 * nothing if frame, count and offset are unchanged, and doesn't reconfigure a view that still shows its item.
 */
export function layOutItems(collection: Collection, isForced: boolean): void {
  if (collection.__destroyed || !collection.m_canLayout) return;
  const layout = CreateLayoutInfo(collection);
  const count = collection.GetItemCount();
  const container = collection.m_contentContainer!;
  if (count === 0) container.RemoveAllViews();
  if (!isForced && !hasChanged(collection, layout, count)) return;
  for (const view of container.m_views) {
    view.Hide();
    if (isForced) view.m_index = FREE;
  }
  const { right, bottom } = placeItems(collection, layout, count, isForced);
  if (collection.__destroyed) return;
  container.SetDimensions(right - layout.parentLeft, bottom - layout.parentTop);
  remember(collection, layout, count);
}

/** Returns the right and bottom extent of the items. Stops early if a hook destroys the collection. */
function placeItems(collection: Collection, layout: LayoutInfo, count: number, isForced: boolean) {
  const padding = collection._ComputeVisiblePadding(layout);
  const lower = collection._ComputeLowerVisibleBound(layout, padding);
  const upper = collection._ComputeUpperVisibleBound(layout, lower, padding);
  const end = { right: layout.parentLeft, bottom: layout.parentTop };
  const item = CreateItemInfo();
  for (let index = 0; index < count && !collection.__destroyed; index++) {
    item.index = index;
    collection.DescribeItem(index, item);
    collection.LayoutItem(index, item, layout);
    if (collection._ComputeItemVisibility(layout, lower, upper)) {
      showItem(collection, index, item, layout, collection._ObtainView(index, item, lower, upper, count), isForced);
    }
    layout.previousItemLeft = layout.left;
    layout.previousItemTop = layout.top;
    layout.previousItemWidth = layout.width;
    layout.previousItemHeight = layout.height;
    end.right = Math.max(end.right, layout.left + layout.width);
    end.bottom = Math.max(end.bottom, layout.top + layout.height);
  }
  return end;
}

function showItem(
  collection: Collection,
  index: number,
  item: ItemInfo,
  { left, top, width, height }: LayoutInfo,
  view: View,
  isForced: boolean,
): void {
  view.SetLeftPosition(left);
  view.SetTopPosition(top);
  view.SetWidth(width);
  view.SetHeight(height);
  if (isForced || view.m_index !== index) collection.ConfigureItemView(index, item, view);
  view.Show();
  view.m_index = index;
}

/**
 * Returns the view that already shows the item, or else a free one of its type, or else a new one. Also frees the views
 * that are outside the visible range.
 */
export function obtainView(collection: Collection, index: number, item: ItemInfo, lower: number, upper: number): View {
  let chosen: View | null = null;
  for (const view of collection.m_contentContainer!.m_views) {
    const shown = view.m_index;
    if (shown !== FREE && !collection._ComputeViewVisibility(view, lower, upper)) view.m_index = FREE;
    if (view.m_type !== item.type) continue;
    if (shown === index || (shown === FREE && !chosen)) chosen = view;
  }
  return chosen ?? createView(collection, item);
}

function createView(collection: Collection, item: ItemInfo): View {
  const view = collection.CreateItemView(item);
  view.m_type = item.type;
  view.m_index = NEW;
  collection.m_contentContainer!.AddView(view);
  return view;
}

function hasChanged(collection: Collection, layout: LayoutInfo, count: number): boolean {
  return (
    layout.parentLeft !== collection.m_lastSystemViewLeftPosition ||
    layout.parentTop !== collection.m_lastSystemViewTopPosition ||
    layout.parentWidth !== collection.m_lastSystemViewWidth ||
    layout.parentHeight !== collection.m_lastSystemViewHeight ||
    count !== collection.m_lastItemCount ||
    layout.parentScrollOffset !== collection.m_lastScrollOffset
  );
}

function remember(collection: Collection, layout: LayoutInfo, count: number): void {
  collection.m_lastSystemViewLeftPosition = layout.parentLeft;
  collection.m_lastSystemViewTopPosition = layout.parentTop;
  collection.m_lastSystemViewWidth = layout.parentWidth;
  collection.m_lastSystemViewHeight = layout.parentHeight;
  collection.m_lastItemCount = count;
  collection.m_lastScrollOffset = layout.parentScrollOffset;
}
