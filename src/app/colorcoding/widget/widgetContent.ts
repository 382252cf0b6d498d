/*
 * Builds the visible parts of the visualization widget: the title bar with its buttons, the
 * configured list and the menu of a row. The functions keep no state, and what happens on a press
 * comes in as callbacks or as the owner's methods. The widget calls `addFrame` first and fits the
 * list from `createList` into the container that it returns.
 */
import type { ContextMenu } from '../../../pyxclientfx/popups/menus/ContextMenu';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { GridListSelectionType, ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import { arrangeWidget, createWidgetTitle } from '../../kit/bars/widgetFrame';
import { showMenuAtCorner } from '../../kit/lists/rowMenu';
import type { DataVizData } from '../data/DataVizData';
import { Icons } from '../icons';
import { IconToolButton } from '../kit/IconToolButton';
import { Toolbar } from '../kit/Toolbar';
import { DataVizL10n } from '../strings';
import type { ItemView } from './ItemView';

export const COLUMN_WIDTH = 330;
const LIST_ID = 'DataVizGridListView';
const ROW_HEIGHT = 48;
const GRID_SPACING = 10;

export type DataVizList = YarrowUiGridListView<DataVizData, ItemView>;
type ListHooks = Pick<
  DataVizList,
  'FetchItems' | 'CreateItemView' | 'ConfigureItemView' | 'SelectItem' | 'DeselectItem'
>;

/** Adds the title bar to the widget, and returns the container for the list. */
export function addFrame(
  widget: ContainerView,
  onSearch: (toolbar: Toolbar) => void,
  onCreate: () => void,
): ContainerView {
  const buttons = [
    new IconToolButton(() => onSearch(toolbar), Icons.MagnifierIconName, DataVizL10n.TOOLTIP_Search, true),
    new IconToolButton(onCreate, Icons.PlusIconName, DataVizL10n.TOOLTIP_CreateVisualization, true),
  ];
  const toolbar = new Toolbar(null, [createWidgetTitle('Label_DataVisualization')], buttons);
  return arrangeWidget(widget, toolbar);
}

/** The list calls the owner's methods as its hooks. */
export function createList(owner: ListHooks): DataVizList {
  const list: DataVizList = new YarrowUiGridListView(LIST_ID, ThumbnailTileMode.List, 0);
  list.Configure({ id: LIST_ID, background: ColorScheme.Current.WidgetBackground });
  list.SetSortByField('');
  list.SetFilterByField('Header.Name');
  list.SetEmptyTitle(DataVizL10n.TEXT_NoDataViz);
  // A phone gets a minimum of 330 * 2 = 660 and other devices 330, so fewer columns fit into the
  // same width on a phone.
  list.SetMinColumnWidth(COLUMN_WIDTH * (DeviceIsPhone() ? 2 : 1));
  list.SetListRowHeight(ROW_HEIGHT);
  list.SetMinimumHorizontalSpacing(GRID_SPACING);
  list.SetVerticalSpacing(GRID_SPACING);
  // On a new list there is nothing to forget; here the call sets the selection type.
  forgetSelection(list);
  // The arrow functions keep `this` bound to the owner, which would be lost if its methods were
  // assigned directly.
  list.FetchItems = () => owner.FetchItems();
  list.CreateItemView = () => owner.CreateItemView();
  list.ConfigureItemView = (...item) => owner.ConfigureItemView(...item);
  list.SelectItem = (...item) => owner.SelectItem(...item);
  list.DeselectItem = (...item) => owner.DeselectItem(...item);
  return list;
}

/** Offers what can be done to a visualization at the corner of its row. */
export function showItemMenu(
  row: ItemView,
  { IsShared }: DataVizData['Header'],
  canShare: boolean,
  { onDelete, onShare }: { onDelete(): void; onShare(): void },
): ContextMenu {
  const { LABEL_Delete, LABEL_Share, LABEL_Unshare } = DataVizL10n;
  const share = { Title: IsShared ? LABEL_Unshare : LABEL_Share, Enabled: canShare };
  // The index of the pressed entry picks the callback, 0 for `onDelete` and 1 for `onShare`, so
  // both arrays must keep the same order.
  return showMenuAtCorner(row, [{ Title: LABEL_Delete }, share], (entry) => [onDelete, onShare][entry]());
}

/** Leaves the list without a selected row, and calls none of its hooks. */
export function forgetSelection(list: DataVizList): void {
  list.SetSelectionType(GridListSelectionType.SingleSelectionWithDeselect);
}
