import { defaultContainer } from '../../pyxclientfx/core/contexts/defaultContainer';
import { Borders } from '../../pyxclientfx/core/enums';
import { GridView } from '../../pyxclientfx/lists/GridView';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { ColorScheme } from '../core/ColorScheme';
import { uiContext } from '../core/uiContext';
import { isWindowsHost } from '../helpers/device';
import { type SelectionHooks, setSelectionHooks } from '../selection/pressSelection';
import type { Insets, Margins } from './gridListTypes';

const LIST_BORDER_COLOR = 0x808080ff;
/** Rows on iOS lose this much to their dividers. */
const IOS_DIVIDER_HEIGHT = 0.5;

/** What the grid and the list of a collection view ask of it. */
interface ItemViewOwner<Cell extends View> extends SelectionHooks<Cell> {
  CreateItemView(): Cell;
  _FillCell(view: Cell, position: number): void;
}

/** On the Universal Windows host, a grid's region reports how much of its width the scroll bar leaves. */
interface HasViewport {
  GetViewportDimensions?(): { width: number };
}

export function toInsets(margins: Margins): Insets {
  return typeof margins === 'number' ? [margins, margins, margins, margins] : margins;
}

export function createGridView<Cell extends View>(owner: ItemViewOwner<Cell>): GridView {
  return connect(new GridView(), owner);
}

export function createListView<Cell extends View>(
  owner: ItemViewOwner<Cell>,
  rowHeight: number,
  margins: Insets,
): SectionListView {
  const list = connect(new SectionListView(), owner);
  list.SetRowHeight(uiContext().IsIosPlatform() ? rowHeight + IOS_DIVIDER_HEIGHT : rowHeight);
  if (margins.some((margin) => margin !== 0)) {
    list.SetBorderWidth(1);
    list.SetBorderColor(LIST_BORDER_COLOR);
  }
  // Lists on the Windows hosts draw no dividers themselves.
  if (isWindowsHost()) list.CreateItemView = () => addDivider(owner.CreateItemView(), list);
  return list;
}

/** Returns the widest column width at which columns of at least the minimum width fill the owner. */
export function computeColumnWidth(owner: ContainerView, grid: GridView, margins: Insets, minimum: number): number {
  const [left, , right] = margins;
  let width = (owner.GetWidth() || defaultContainer()?.GetWidth() || 0) - left - right;
  if (uiContext().IsUniversalWindowsPlatform()) {
    const region: HasViewport | null = grid.GetPlatformTarget();
    width = region?.GetViewportDimensions?.().width || width;
  }
  const spacing = grid.GetMinimumHorizontalSpacing();
  const columns = Math.floor((width + spacing) / (minimum + spacing));
  return columns < 1 ? minimum : Math.floor((width - (columns - 1) * spacing) / columns);
}

/** The hooks are looked up at each call, because owners replace them on single views. */
function connect<List extends GridView | SectionListView, Cell extends View>(
  list: List,
  owner: ItemViewOwner<Cell>,
): List {
  list.SetBackgroundColor(ColorScheme.current.GridBackgroundColor);
  list.CreateItemView = () => owner.CreateItemView();
  list.ConfigureItemView = (view, position) => owner._FillCell(view as Cell, position);
  setSelectionHooks<Cell>(list, {
    SelectItem: (...item) => owner.SelectItem(...item),
    DeselectItem: (...item) => owner.DeselectItem(...item),
  });
  list.Hide();
  return list;
}

function addDivider(cell: View, list: SectionListView): View {
  cell.SetBorderWidth(1, Borders.Bottom);
  cell.SetBorderColor(list.GetBorderColor());
  return cell;
}
