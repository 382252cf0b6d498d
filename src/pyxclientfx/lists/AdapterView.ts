import type { View } from '../views/View';
import { ItemSource } from './ItemSource';
import { type IndexDescriptor, SelectedItems } from './SelectedItems';

const NO_ITEM: Readonly<IndexDescriptor> = { index: -1, sectionIndex: -1 };

/**
 * The base class of views whose rows a native list requests as they become visible. It adds the selection, which is
 * stored separately from the rows: it survives updates, and may include items beyond the current counts.
 */
export class AdapterView extends ItemSource {
  m_selectedItems: SelectedItems;
  /** Null for no limit. */
  SelectionLimit: number | null;
  SuppressHeaderSelectionOnPressGesture: boolean;
  /** Item views that are created while this is true listen for presses. */
  SelectItemsOnViewPressGesture: boolean;
  ToggleItemSelectionOnViewPressGesture: boolean;
  DeselectPreviousSelectionOnViewPressGesture: boolean;
  IsArrowKeySelectionNavigationEnabled: boolean;
  /** `ConfigureItemView` gets `isSelected` only after a change of this list's selection, and else looks it up itself. */
  ItemsLookUpSelection: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_selectedItems = new SelectedItems();
    this.SelectionLimit = 1;
    this.SuppressHeaderSelectionOnPressGesture = false;
    this.SelectItemsOnViewPressGesture = false;
    this.ToggleItemSelectionOnViewPressGesture = false;
    this.DeselectPreviousSelectionOnViewPressGesture = true;
    this.IsArrowKeySelectionNavigationEnabled = false;
    this.ItemsLookUpSelection = false;
  }

  // Hooks

  /** Called before a batch of changes; the argument is true for selecting and false for deselecting. */
  OnRangeSelectionStart(_isSelection: boolean): void {}
  /** `autoSelect` is true if the view made the changes by itself, as after a reload. */
  OnRangeSelectionEnd(_autoSelect: boolean): void {}
  /** `autoSelected` is true if the view selected the item by itself, as after a reload. */
  OnItemSelected(_index: number, _sectionIndex?: number, _autoSelected?: boolean): void {}
  /** `autoDeselected` is true if the view deselected the item by itself, as after a reload. */
  OnItemDeselected(_index: number, _sectionIndex: number, _autoDeselected?: boolean): void {}
  /** Called for an item that the selection limit refused. */
  OnSelectionRejected(_index: number, _sectionIndex: number): void {}
  /**
   * Called when the selection was cleared. `inSelectionChange` is true if a new selection follows, and `autoDeselected`
   * if the view cleared it by itself, as for a reload.
   */
  OnSelectionReset(_inSelectionChange: boolean, _autoDeselected?: boolean): void {}

  // One item

  SelectItem(index: number, sectionIndex = 0, resetSelection = false): void {
    this._SelectItem(index, sectionIndex, resetSelection, false);
  }

  /** Does nothing if the item is already selected, even if `resetSelection` is true. */
  _SelectItem(index: number, sectionIndex: number, resetSelection = false, autoSelected = false): void {
    if (this.IsItemSelected(index, sectionIndex)) return;
    if (resetSelection) this._ResetSelection(true, autoSelected);
    if (this.SelectionLimit !== null && this.m_selectedItems.count >= this.SelectionLimit) {
      this.OnSelectionRejected(index, sectionIndex);
      return;
    }
    this.m_selectedItems.add(this._GenerateIndexIdentifier(index, sectionIndex));
    this.OnItemSelected(index, sectionIndex, autoSelected);
    // The hook may have deselected the item, as menus do. In that case the view is already up to date.
    if (this.IsItemSelected(index, sectionIndex)) this._UpdateItemViewForSelectionState(index, sectionIndex, true);
  }

  DeselectItem(index: number, sectionIndex = 0): void {
    this._DeselectItem(index, sectionIndex, false);
  }

  _DeselectItem(index: number, sectionIndex: number, autoDeselected = false): void {
    if (!this.m_selectedItems.remove(this._GenerateIndexIdentifier(index, sectionIndex))) return;
    this.OnItemDeselected(index, sectionIndex, autoDeselected);
    if (!this.IsItemSelected(index, sectionIndex)) this._UpdateItemViewForSelectionState(index, sectionIndex, false);
  }

  ToggleItemSelection(index: number, sectionIndex = 0, resetSelection = false): void {
    if (this.IsItemSelected(index, sectionIndex)) this.DeselectItem(index, sectionIndex);
    else this.SelectItem(index, sectionIndex, resetSelection);
  }

  IsItemSelected(index: number, sectionIndex = 0): boolean {
    return this.m_selectedItems.has(this._GenerateIndexIdentifier(index, sectionIndex));
  }

  // Many items

  SelectAllItems(): void {
    this.OnRangeSelectionStart(true);
    for (let section = 0; section < this.m_sectionCount; section++) {
      for (let index = 0; index < this.GetItemCount(section); index++) this._SelectItem(index, section);
    }
    this.OnRangeSelectionEnd(false);
  }

  /** Selects the items from the first to the last index, both included. */
  SelectRange(startIndex: number, endIndex: number, sectionIndex = 0, resetSelection = false): void {
    this._SelectRange(startIndex, endIndex, sectionIndex, resetSelection, false);
  }

  private _SelectRange(
    startIndex: number,
    endIndex: number,
    sectionIndex: number,
    resetSelection = false,
    autoSelected = false,
  ): void {
    if (resetSelection) this._ResetSelection(true, autoSelected);
    this.OnRangeSelectionStart(true);
    for (let index = startIndex; index <= endIndex; index++) this._SelectItem(index, sectionIndex);
    this.OnRangeSelectionEnd(autoSelected);
  }

  DeselectRange(startIndex: number, endIndex: number, sectionIndex = 0): void {
    this.OnRangeSelectionStart(false);
    for (let index = startIndex; index <= endIndex; index++) this._DeselectItem(index, sectionIndex);
    this.OnRangeSelectionEnd(false);
  }

  ResetSelection(): void {
    this._ResetSelection(false, false);
  }

  /** Clears the selection in one step, without calling `OnItemDeselected` for each item. */
  _ResetSelection(inSelectionChange: boolean, autoDeselected: boolean): void {
    const deselected = this.GetSelectedItems();
    this.m_selectedItems = new SelectedItems();
    this.OnSelectionReset(inSelectionChange, autoDeselected);
    for (const { index, sectionIndex } of deselected) {
      this._UpdateItemViewForSelectionState(index, sectionIndex, false);
    }
  }

  // The selection as a whole

  /** The item that was selected last; index and section are -1 when there is none. */
  GetLastSelectedItem(): IndexDescriptor {
    const { last } = this.m_selectedItems;
    return last === undefined ? { ...NO_ITEM } : this.GetIndexDescriptorFromIdentifier(last);
  }

  /** The selected items, the latest first. */
  GetSelectedItems(): IndexDescriptor[] {
    return this.m_selectedItems.latestFirst().map((identifier) => this.GetIndexDescriptorFromIdentifier(identifier));
  }

  GetSelectedItemCount(): number {
    return this.m_selectedItems.count;
  }

  SetSelectedItems(selectionSet: readonly IndexDescriptor[]): void {
    this._SetSelectedItems(selectionSet, false);
  }

  _SetSelectedItems(selectionSet: readonly IndexDescriptor[], autoSelected: boolean): void {
    this._ResetSelection(true, autoSelected);
    this.OnRangeSelectionStart(true);
    for (const { index, sectionIndex } of selectionSet) this._SelectItem(index, sectionIndex, false, autoSelected);
    this.OnRangeSelectionEnd(autoSelected);
  }

  /**
   * Updates the selection for items that moved, without calling any hook. The remapper either changes the descriptor in
   * place and returns true, or returns false to leave the item unchanged.
   */
  _RemapSelectedItems(remapper: (item: IndexDescriptor) => boolean): void {
    this.m_selectedItems.replace((identifier) => {
      const item = this.GetIndexDescriptorFromIdentifier(identifier);
      return remapper(item) ? this._GenerateIndexIdentifier(item.index, item.sectionIndex) : identifier;
    });
  }

  private _UpdateItemViewForSelectionState(index: number, sectionIndex: number, isSelected: boolean): void {
    const view = this.GetItemView(index, sectionIndex);
    if (!view) return;
    if (index === -1) this.ConfigureSectionHeaderView(view, sectionIndex, isSelected);
    else this.ConfigureItemView(view, index, sectionIndex, isSelected);
  }

  // Presses

  override _OnChildPressGesture(this: AdapterView, childView: View, isTouch?: boolean): void {
    super._OnChildPressGesture(childView, isTouch);
    if (!this.SelectItemsOnViewPressGesture) return;
    const identifier = this.m_itemRegistry.get(childView.GetId());
    if (identifier === undefined) return;
    const { index, sectionIndex } = this.GetIndexDescriptorFromIdentifier(identifier);
    if (index === -1 && this.SuppressHeaderSelectionOnPressGesture) return;
    const resetSelection = this.DeselectPreviousSelectionOnViewPressGesture;
    if (this.ToggleItemSelectionOnViewPressGesture) this.ToggleItemSelection(index, sectionIndex, resetSelection);
    else this.SelectItem(index, sectionIndex, resetSelection);
  }

  // Keyboard navigation, implemented by lists that can scroll

  /** Scrolls as little as needed to show an item; index -1 for a header. */
  ScrollItemIntoView(_index: number, _sectionIndex = 0): void {}
  SelectFirstItem(): void {}
  SelectLastItem(): void {}
  SelectPreviousItem(): void {}
  SelectNextItem(): void {}
  SelectPreviousItemByPage(): void {
    this.SelectPreviousItem();
  }
  SelectNextItemByPage(): void {
    this.SelectNextItem();
  }
  SelectPreviousItemByColumn(): void {
    this.SelectPreviousItem();
  }
  SelectNextItemByColumn(): void {
    this.SelectNextItem();
  }
}
