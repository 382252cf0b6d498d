// The host's region scrolls, lays out and recycles the item regions. The widget keeps the counts and the selection.
import type { AdapterView } from '../../lists/AdapterView';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import { CompatSectionListViewItemType as ItemType } from '../enums';
import { invoke, type Region } from '../objectModel';
import { GetRegion, GetView } from './accessors';
import { toRegion, toRegionIfOffered, withoutEffect } from './forwards';
import { type RegionCallbacks, widgetAdapter } from './widgetAdapter';

/** The index under which a section's header is selected. */
const HEADER_INDEX = -1;

/** Makes a new item view a child of the list, on the script side only: the host places the region itself. */
function adopt(list: AdapterView, view: View): Region {
  list._PushView(view);
  view.m_parent = list;
  ContainerView.MarkAsOwnCell(view);
  if (list.SelectItemsOnViewPressGesture) view.RegisterPlatformTargetPressGestureListener();
  return GetRegion(view);
}

function showItem(list: AdapterView, view: View, index: number, section: number): void {
  const isSelected = list.ItemsLookUpSelection ? undefined : list.IsItemSelected(index, section);
  list.ConfigureItemView(view, index, section, isSelected);
  list._RegisterItemView(index, section, view);
}

function showHeader(list: AdapterView, view: View, section: number): void {
  list.ConfigureSectionHeaderView(view, section, list.IsItemSelected(HEADER_INDEX, section));
  list._RegisterItemView(HEADER_INDEX, section, view);
}

const flatCallbacks: RegionCallbacks<AdapterView> = {
  ObtainCollectionItemRegion: (list) => adopt(list, list.CreateItemView()),

  ConfigureCollectionItemRegion(list, index: number, _type: number, region: Region) {
    const view = GetView(region);
    showItem(list, view, index, 0);
    view.m_index = index;
  },
};

const sectionCallbacks: RegionCallbacks<AdapterView> = {
  ObtainCollectionItemRegion(list, type: number) {
    if (type === ItemType.Header) return adopt(list, list.CreateSectionHeaderView());
    return adopt(list, type === ItemType.Footer ? list.CreateSectionFooterView() : list.CreateItemView());
  },

  /** `flatIndex` counts all rows, headers and footers too; `index` counts the items of the section. */
  ConfigureCollectionItemRegion(list, flatIndex: number, type: number, index: number, section: number, region: Region) {
    const view = GetView(region);
    if (type === ItemType.Header) showHeader(list, view, section);
    else if (type === ItemType.Item) showItem(list, view, index, section);
    else if (type === ItemType.Footer) list.ConfigureSectionFooterView(view, section);
    view.m_index = flatIndex;
  },
};

// An update always has the shown items configured again. A region does that by itself when a count has changed, and
// then returns true.

function updateFlatList(list: AdapterView): void {
  const region = GetRegion(list);
  if (!invoke(region, 'SetSize', list.GetItemCount(0))) invoke(region, 'InvalidateCollection');
}

function updateSections(list: AdapterView): void {
  const region = GetRegion(list);
  const count = list.GetSectionCount();
  let isInvalidated = invoke<boolean>(region, 'SetSectionCount', count);
  for (let section = 0; section < count; section++) {
    if (invoke(region, 'SetItemCount', section, list.GetItemCount(section))) isInvalidated = true;
  }
  if (!isInvalidated) invoke(region, 'InvalidateCollection');
}

const rows = {
  ...toRegion(['SetRowHeight', 'ScrollToBottom']),
  ...toRegionIfOffered(['ScrollToTop', 'ScrollToVerticalOffset', 'FlashScrollIndicators']),
  ...toRegionIfOffered(['GetScrollOffset'], 0),
};

export const collectionAdapters = {
  ListView: {
    ...widgetAdapter({ region: 'CompatListView', callbacks: flatCallbacks }),
    ...rows,
    ...toRegionIfOffered(['SetVerticalScrollBarVisible']),
    PerformUpdate: updateFlatList,
  },

  GridView: {
    ...widgetAdapter({ region: 'CompatGridView', callbacks: flatCallbacks }),
    ...rows,
    ...toRegion(['SetColumnWidth', 'SetMinimumHorizontalSpacing', 'SetVerticalSpacing']),
    ...toRegionIfOffered(['SetTopPadding', 'SetBottomPadding']),
    PerformUpdate: updateFlatList,
  },

  SectionListView: {
    ...widgetAdapter({ region: 'CompatSectionListView', callbacks: sectionCallbacks }),
    ...rows,
    ...toRegionIfOffered(['ScrollToPosition']),
    ...toRegion(['SetSectionHeaderHeight', 'SetSectionFooterHeight'], {
      SetCustomRowHeight: 'SetCustomHeight',
      ClearCustomRowHeights: 'ClearCustomHeights',
    }),
    PerformUpdate: updateSections,
  },

  // The host has no regions for these two, so they appear as plain ones.
  PagedHorizontalScrollView: { ...widgetAdapter(), ...withoutEffect(['SetPageCount', 'SetCurrentPage']) },
  PickerControl: { ...widgetAdapter(), ...withoutEffect(['SetRowHeight', 'SetSelectedItem', '_PlatformUpdate']) },
};
