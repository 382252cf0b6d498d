import { Borders } from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import type { KeyEvent } from '../core/input/KeyEvent';
import { setPadding } from '../core/platform/nativeMethod';
import { findView, uiContext } from '../core/shared';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import type { ViewDescription } from '../views/ViewDescription';
import { AdapterView } from './AdapterView';
import { listen } from './adapterItems';
import { toDevicePixels } from './nativeLists';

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
 * A list whose native view puts the items into cells, scrolls them and reuses each cell for items that become visible.
 * The list owns its cells until it is destroyed.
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

  /** The sections of the items that the views show. */
  private readonly m_sections = new WeakMap<View, number>();

  /** Creates a cell of the item size for an item view. */
  abstract _CreateItemCell(itemView: View): ContainerView;
  abstract ScrollToTop(): void;
  abstract ScrollToBottom(): void;
  /** Returns the number of items on one page, counting whole rows only. */
  abstract _GetPage(): number;
  /** The id of the cell that shows an item now, or -1. */
  abstract _FindCellId(index: number, sectionIndex: number): number;

  /** Adds padding, so that the border surrounds the items instead of covering them. */
  override SetBorderWidth(width: number, borders: Borders = Borders.All): void {
    super.SetBorderWidth(width, borders);
    const padding = toDevicePixels(width);
    const at = (side: Borders) => (borders & side ? padding : 0);
    setPadding(this, at(Borders.Left), at(Borders.Top), at(Borders.Right), at(Borders.Bottom));
  }

  override _GetItemViewTarget(position: number, viewId: number, section: number): HostObject | null {
    if (this.__destroyed) return null;
    const cell = this._FindCellToReuse(viewId) ?? this._CreateItemCell(this._DescribeItem(this.CreateItemView()));
    const view = ContainerView.ObtainSystemLayoutContainerViewContent(cell);
    this.m_sections.set(view, section);
    this.ConfigureItemView(view, position, section, this.IsItemSelected(position, section));
    this._RegisterItemView(position, section, view);
    view.m_index = position;
    return cell.GetPlatformTarget();
  }

  /** Tells screen readers which items are selected, if the keys select them and they have no role of their own. */
  private _DescribeItem(view: View): View {
    const describe = view._Describe.bind(view);
    view._Describe = () => {
      const description = describe();
      if (description.role || !this.IsArrowKeySelectionNavigationEnabled || !this.IsFocusable()) return description;
      const isSelected = this.IsItemSelected(view.m_index ?? -1, this.m_sections.get(view));
      return { ...description, role: 'option', isSelected };
    };
    return listen(this, view);
  }

  override _GetItemView(index: number, sectionIndex: number): View | null {
    const cell = findView(this._FindCellId(index, sectionIndex));
    return cell && ContainerView.ObtainSystemLayoutContainerViewContent(cell);
  }

  _FindCellToReuse(viewId: number): View | null {
    return viewId === 0 ? null : findView(viewId);
  }

  /** The native list attaches the cell itself, so this only links it to its parent on the script side. */
  _CreateCell(content: View, width: number | null, height: number): ContainerView {
    const cell = ContainerView.CreateSystemLayoutContainerView(this, content, width, height);
    cell.m_parent = this;
    this._PushView(cell);
    return cell;
  }

  override OnKeyDown(e: KeyEvent): boolean {
    if (!this.IsArrowKeySelectionNavigationEnabled) return super.OnKeyDown(e);
    const { NavigationKeys } = this.constructor as typeof CellListView;
    const codes = uiContext().Keyboard.KeyCodes;
    const key = Object.keys(NavigationKeys).find((name) => codes[name] === e.Code);
    if (key === undefined) return false;
    this[NavigationKeys[key]]();
    return true;
  }

  override _Describe(): ViewDescription {
    const { index, sectionIndex } = this.GetLastSelectedItem();
    const isReached = this.IsArrowKeySelectionNavigationEnabled && index >= 0;
    const reachedItemId = isReached ? this._GetItemView(index, sectionIndex)?.GetId() : undefined;
    return { ...super._Describe(), reachedItemId };
  }

  // Keyboard navigation within one section. Each step scrolls the selected item into view.

  override SelectFirstItem(): void {
    this.ScrollToTop();
    this._SelectOnly(0);
  }
  override SelectLastItem(): void {
    this.ScrollToBottom();
    this._SelectOnly(this.GetItemCount() - 1);
  }
  override SelectPreviousItem(): void {
    this._SelectAndShow(Math.max(0, this.GetLastSelectedItem().index - 1));
  }
  override SelectNextItem(): void {
    this._SelectAndShow(this.GetLastSelectedItem().index + 1);
  }
  override SelectPreviousItemByPage(): void {
    this._SelectAndShow(Math.max(0, this.GetLastSelectedItem().index - this._GetPage()));
  }
  override SelectNextItemByPage(): void {
    this._SelectAndShow(Math.max(0, this.GetLastSelectedItem().index) + this._GetPage());
  }

  _SelectAndShow(index: number): void {
    this._SelectOnly(index);
    this._ScrollToLastSelectedItem();
  }

  /** Selects only this item, or the last one if the index is too large. Does nothing in an empty list. */
  private _SelectOnly(index: number): void {
    const reached = Math.min(index, this.GetItemCount() - 1);
    if (reached >= 0) this.SelectItem(reached, 0, true);
  }

  _ScrollToLastSelectedItem(): void {
    const { index, sectionIndex } = this.GetLastSelectedItem();
    if (sectionIndex >= 0) this.ScrollItemIntoView(index, sectionIndex);
  }
}
