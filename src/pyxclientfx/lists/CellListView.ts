import { Borders } from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import type { KeyEvent } from '../core/input/KeyEvent';
import { findView, shared } from '../core/shared';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { AdapterView } from './AdapterView';
import { setPadding, toDevicePixels } from './nativeLists';

type Step =
  | 'SelectFirstItem'
  | 'SelectLastItem'
  | 'SelectPreviousItem'
  | 'SelectNextItem'
  | 'SelectPreviousItemByPage'
  | 'SelectNextItemByPage'
  | 'SelectPreviousItemByColumn'
  | 'SelectNextItemByColumn';

export type NavigationKeys = Readonly<Record<string, Step>>;

/**
 * An item view whose native list puts the items into cells, scrolls them and uses each cell again for items that come
 * into sight. A cell belongs to the list for as long as that lives.
 */
export abstract class CellListView extends AdapterView {
  /** What the keys do while `IsArrowKeySelectionNavigationEnabled` is true. */
  static readonly NavigationKeys: NavigationKeys = {
    PageUp: 'SelectPreviousItemByPage',
    PageDown: 'SelectNextItemByPage',
    Home: 'SelectFirstItem',
    End: 'SelectLastItem',
    Up: 'SelectPreviousItem',
    Down: 'SelectNextItem',
  };

  /** A new cell for an item view, of the size that the items have. */
  abstract _CreateItemCell(itemView: View): ContainerView;
  /** The id of the cell that shows an item now, or -1. */
  abstract _FindCellId(index: number, sectionIndex: number): number;

  /** The border lies around the items, not over them. */
  override SetBorderWidth(width: number, borders: Borders = Borders.All): void {
    super.SetBorderWidth(width, borders);
    const padding = toDevicePixels(width);
    const at = (side: Borders) => (borders & side ? padding : 0);
    setPadding(this, at(Borders.Left), at(Borders.Top), at(Borders.Right), at(Borders.Bottom));
  }

  override _GetItemViewTarget(position: number, viewId: number, section: number): HostObject | null {
    if (this.__destroyed) return null;
    const cell = this._FindCellToReuse(viewId) ?? this._CreateItemCell(this._CreateListeningItemView());
    const view = ContainerView.ObtainSystemLayoutContainerViewContent(cell);
    this.ConfigureItemView(view, position, section, this.IsItemSelected(position, section));
    this._RegisterItemView(position, section, view);
    view.m_index = position;
    return cell.GetPlatformTarget();
  }

  override _GetItemView(index: number, sectionIndex: number): View | null {
    const cell = findView(this._FindCellId(index, sectionIndex));
    return cell && ContainerView.ObtainSystemLayoutContainerViewContent(cell);
  }

  _FindCellToReuse(viewId: number): View | null {
    return viewId === 0 ? null : findView(viewId);
  }

  _CreateListeningItemView(): View {
    const view = this.CreateItemView();
    if (this.SelectItemsOnViewPressGesture) view.RegisterPlatformTargetPressGestureListener();
    return view;
  }

  /** The native list attaches the cell itself, so the cell is told its parent and nothing more. */
  _CreateCell(content: View, width: number | null, height: number): ContainerView {
    const cell = ContainerView.CreateSystemLayoutContainerView(this, content, width, height);
    cell.m_parent = this;
    this._PushView(cell);
    return cell;
  }

  override OnKeyDown(e: KeyEvent): boolean {
    if (!this.IsArrowKeySelectionNavigationEnabled) return super.OnKeyDown(e);
    const { NavigationKeys } = this.constructor as typeof CellListView;
    const codes = shared.s_context!.Keyboard.KeyCodes;
    const key = Object.keys(NavigationKeys).find((name) => codes[name] === e.Code);
    if (key === undefined) return false;
    this[NavigationKeys[key]]();
    return true;
  }

  /** Selects an item alone, or the last one when there are not so many; an empty list stays as it is. */
  _SelectOnly(index: number): void {
    const reached = Math.min(index, this.GetItemCount() - 1);
    if (reached >= 0) this.SelectItem(reached, 0, true);
  }

  _ScrollToLastSelectedItem(): void {
    const { index, sectionIndex } = this.GetLastSelectedItem();
    if (sectionIndex >= 0) this.ScrollItemIntoView(index, sectionIndex);
  }
}
