import { publish, ui } from '../core/publishing/namespaces';
import { AdapterView } from './AdapterView';
import { GridViewWpf } from './collections/GridViewWpf';
import { HorizontalScrollingCollectionView } from './collections/HorizontalScrollingCollectionView';
import { ListViewWpf } from './collections/ListViewWpf';
import { SectionListViewWpf } from './collections/SectionListViewWpf';
import { VerticalScrollingCollectionView } from './collections/VerticalScrollingCollectionView';
import { ExpandableListView } from './ExpandableListView';
import { declareGridViewFunctions, GridView } from './GridView';
import { declareListViewFunctions, ListView } from './ListView';
import { PickerControl } from './PickerControl';
import { declarePagingFunctions, PagedHorizontalScrollView } from './paging/PagedHorizontalScrollView';
import { declareIosPagingFunctions, PagedHorizontalScrollViewImplIos } from './paging/PagedHorizontalScrollViewImplIos';
import { PagedHorizontalScrollViewImplWpf } from './paging/PagedHorizontalScrollViewImplWpf';
import { PageIndicatorView } from './paging/PageIndicatorView';
import { PageIndicatorViewImpl } from './paging/PageIndicatorViewImpl';
import { declareRowListViewFunctions } from './RowListView';
import { declareSectionListViewFunctions, SectionListView } from './SectionListView';

export function installLists(): void {
  declareGridViewFunctions();
  declareIosPagingFunctions();
  declareListViewFunctions();
  declarePagingFunctions();
  declareRowListViewFunctions();
  declareSectionListViewFunctions();
  publish(ui, {
    AdapterView,
    ExpandableListView,
    GridView,
    GridViewWpf,
    HorizontalScrollingCollectionView,
    ListView,
    ListViewWpf,
    PagedHorizontalScrollView,
    PagedHorizontalScrollViewImplIos,
    PagedHorizontalScrollViewImplWpf,
    PageIndicatorView,
    PageIndicatorViewImpl,
    PickerControl,
    SectionListView,
    SectionListViewWpf,
    VerticalScrollingCollectionView,
  });
}
