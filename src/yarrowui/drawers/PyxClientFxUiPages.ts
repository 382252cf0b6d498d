import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';

/** Any view can be a page; the hooks are optional. */
export interface Page extends View {
  /** Called on every page but the newly shown one whenever the shown page changes, just before it is hidden. */
  WillHideDrawerItem?(): void;
  /** Called after the page has become the shown one. */
  OnPageSelected?(): void;
}

/** Holds an ordered list of views and shows one of them, or none. It owns them: removing one destroys it. */
export class PyxClientFxUiPages<Item extends Page = Page> extends ContainerView {
  m_items: Item[] = [];
  _selectedItem: Item | null = null;

  /** Without `autoSelect`, the item stays hidden until it is selected. */
  AddItem(item: Item, autoSelect?: boolean): this {
    return this.InsertItemAtIndex(item, this.m_items.length, autoSelect);
  }

  /** Appends the item when the index is past the end. */
  InsertItemAtIndex(item: Item, index: number, autoSelect?: boolean): this {
    this.m_items.splice(index, 0, item);
    this.AddView(item);
    item.Hide();
    if (autoSelect) this.SelectItem(item);
    return this;
  }

  /** With `autoReplace`, removing the shown item shows the one that followed it, or the new last one. */
  RemoveItem(item: Item, autoReplace?: boolean): void {
    const index = this.m_items.indexOf(item);
    if (index < 0) return;
    this.m_items.splice(index, 1);
    this.RemoveView(item);
    if (item !== this._selectedItem) return;
    if (autoReplace) this.SelectItem(this.GetItemAtIndex(Math.min(index, this.m_items.length - 1)));
    else this._selectedItem = null;
  }

  public GetItemAtIndex(index: number): Item | null {
    return this.m_items[index] ?? null;
  }

  ContainsItem(item: Item): boolean {
    return this.m_items.includes(item);
  }

  public GetItemWithPlatformTargetId(id: string): Item | null {
    return this.m_items.find((item) => item.GetPlatformTargetId() === id) ?? null;
  }

  /** Shows an item, or none for null. Returns whether the shown item changed. */
  SelectItem(item: Item | null): boolean {
    if (item === this._selectedItem || (item && !this.ContainsItem(item))) return false;
    this._selectedItem = item;
    for (const page of [...this.m_items]) {
      if (page === item) {
        page.Show();
      } else {
        page.WillHideDrawerItem?.();
        page.Hide();
      }
    }
    this.OnItemSelected(item);
    item?.OnPageSelected?.();
    return true;
  }

  SelectItemAtIndex(index: number): boolean {
    const item = this.GetItemAtIndex(index);
    return item !== null && this.SelectItem(item);
  }

  /** Hook, called whenever the shown item changes. */
  OnItemSelected(_item: Item | null): void {}
}
