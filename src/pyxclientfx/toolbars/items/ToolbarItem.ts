/*
 * Holds an item's id, parent and three flags in plain fields, and creates no view until a subclass
 * does. The id and the active flag go through underscored hooks that a subclass can override,
 * while the visible and enabled flags are written directly. The setters here notify nobody.
 */
import type { View } from '../../views/View';
import type { ToolbarItemType } from '../enums';
import type { Toolbar } from '../Toolbar';
import type { IToolbarItem } from './IToolbarItem';

/** The base of items that build a view of their own rather than a toolbar button. */
export class ToolbarItem implements IToolbarItem {
  private m_itemId: string;
  private m_isActive = false;
  /**
   * A new item is enabled and visible but not active.
   */
  private m_isEnabled = true;
  public m_isVisible = true;
  parentId: string | null = null;

  CreateItemView(_type: ToolbarItemType, _toolbar: Toolbar): View | null {
    return null;
  }

  /**
   * Undefined until an id has been set.
   */
  _GetItemId(): string {
    return this.m_itemId;
  }
  GetItemId(): string {
    return this._GetItemId();
  }
  _SetItemId(id: string): void {
    this.m_itemId = id;
  }
  SetItemId(id: string): void {
    this._SetItemId(id);
  }

  protected _SetActiveInternal(value: boolean): void {
    this.m_isActive = value;
  }
  SetActiveInternal(value: boolean): void {
    this._SetActiveInternal(value);
  }
  IsActive(): boolean {
    return this.m_isActive;
  }

  SetVisibleInternal(value: boolean): void {
    this.m_isVisible = value;
  }
  IsVisible(): boolean {
    return this.m_isVisible;
  }

  SetEnabledInternal(value: boolean): void {
    this.m_isEnabled = value;
  }
  IsEnabled(): boolean {
    return this.m_isEnabled;
  }
}
