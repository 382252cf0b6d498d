import type { ConstructorOf } from '../../core/shared';
import { ContainerView } from '../../views/ContainerView';
import type { ScrollView } from '../../views/scrolling/ScrollView';
import type { View } from '../../views/View';
import { type Collection, type ItemInfo, type LayoutInfo, layOutItems, obtainView } from './layOutItems';
import type { ViewTouchPointerStateSynchronizer } from './ViewTouchPointerStateSynchronizer';

const NONE = -1;

/** The names of the layout and view fields for each scroll axis. */
const AXES = {
  vertical: {
    start: 'top',
    length: 'height',
    parentStart: 'parentTop',
    parentLength: 'parentHeight',
    viewStart: 'm_topPosition',
    viewLength: 'm_height',
  },
  horizontal: {
    start: 'left',
    length: 'width',
    parentStart: 'parentLeft',
    parentLength: 'parentWidth',
    viewStart: 'm_leftPosition',
    viewLength: 'm_width',
  },
} as const;

/**
 * A mixin that turns a scroll view class into a collection view, which lays out item views itself, keeps views only for
 * items in or near the visible range, and reuses them as the user scrolls. A subclass defines the items by overriding
 * the first five hooks.
 */
export function scrollingCollection<Base extends ConstructorOf<ScrollView>>(Base: Base, axis: keyof typeof AXES) {
  const along = AXES[axis];

  return class extends Base implements Collection {
    m_scrollOffset: number;
    m_lastSystemViewLeftPosition: number;
    m_lastSystemViewTopPosition: number;
    m_lastSystemViewWidth: number;
    m_lastSystemViewHeight: number;
    m_lastItemCount: number;
    m_lastScrollOffset: number;
    /** True from the host's first layout report on. */
    m_canLayout: boolean;
    private m_isLayoutPending: boolean;
    /** Holds every item view. */
    m_contentContainer: ContainerView | null;
    private m_synchronizer: ViewTouchPointerStateSynchronizer | null;

    override _InitFields(): void {
      super._InitFields();
      this.m_scrollOffset = 0;
      this.m_lastSystemViewLeftPosition = 0;
      this.m_lastSystemViewTopPosition = 0;
      this.m_lastSystemViewWidth = 0;
      this.m_lastSystemViewHeight = 0;
      this.m_lastItemCount = NONE;
      this.m_lastScrollOffset = NONE;
      this.m_canLayout = false;
      this.m_isLayoutPending = false;
      this.m_contentContainer = null;
      this.m_synchronizer = null;
    }

    // biome-ignore lint/suspicious/noExplicitAny: TypeScript requires this signature for a mixin's constructor
    constructor(...args: any[]) {
      super(...args);
      this.m_contentContainer = new ContainerView();
      this.AddView(this.m_contentContainer);
      this.RequestLayoutChangedCallback();
    }

    // The items

    GetItemCount(): number {
      return 0;
    }
    /** Describes the item at an index by filling in `item`. */
    DescribeItem(_index: number, _item: ItemInfo): void {}
    /** Puts the item's frame into the layout record. */
    LayoutItem(_index: number, _item: ItemInfo, _layout: LayoutInfo): void {}
    /** Creates a view for items of the given type. Every collection that has items must override it. */
    CreateItemView(_item: ItemInfo): View {
      return undefined as never;
    }
    ConfigureItemView(_index: number, _item: ItemInfo, _view: View): void {}

    // The layout

    Layout(forceLayout = false): void {
      layOutItems(this, forceLayout);
    }

    /** Call this when the items have changed, to reconfigure every view. */
    NotifyDataSetChanged(): void {
      this.Layout(true);
    }

    _ObtainView(index: number, item: ItemInfo, lower: number, upper: number, _count: number): View {
      return obtainView(this, index, item, lower, upper);
    }

    /** Coalesces several layout reports into one pass, which uses the latest frame. */
    override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
      super._OnLayoutChanged(left, top, width, height);
      this.m_canLayout = true;
      if (this.m_isLayoutPending) return;
      this.m_isLayoutPending = true;
      this.Lifetime.Delay(0, () => {
        this.m_isLayoutPending = false;
        this.Layout();
      });
    }

    override _OnScroll(xOffset: number, yOffset: number): void {
      super._OnScroll(xOffset, yOffset);
      this.m_scrollOffset = axis === 'vertical' ? yOffset : xOffset;
      this.Layout();
    }

    _GetVerticalScrollOffset(): number {
      return axis === 'vertical' ? this.m_scrollOffset : 0;
    }
    _GetHorizontalScrollOffset(): number {
      return axis === 'horizontal' ? this.m_scrollOffset : 0;
    }

    // The visible range is the view's own length plus half of it before and after, both ends included.

    _ComputeVisiblePadding(layout: LayoutInfo): number {
      return layout[along.parentLength] / 2;
    }
    _ComputeLowerVisibleBound(layout: LayoutInfo, padding: number): number {
      return layout[along.parentStart] + layout.parentScrollOffset - padding;
    }
    _ComputeUpperVisibleBound(layout: LayoutInfo, lower: number, padding: number): number {
      return lower + padding + layout[along.parentLength] + padding;
    }
    _ComputeItemVisibility(layout: LayoutInfo, lower: number, upper: number): boolean {
      return layout[along.start] + layout[along.length] >= lower && layout[along.start] <= upper;
    }
    _ComputeViewVisibility(view: View, lower: number, upper: number): boolean {
      return view[along.viewStart] + view[along.viewLength] >= lower && view[along.viewStart] <= upper;
    }

    override _OnDestroy(): void {
      this.m_contentContainer = null;
      super._OnDestroy();
    }
  };
}
