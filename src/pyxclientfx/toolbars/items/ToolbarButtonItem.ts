import { UiObject } from '../../core/UiObject';
import type { Path } from '../../images/paths/Path';
import { View } from '../../views/View';
import type { ToolbarItemType } from '../enums';
import type { Toolbar } from '../Toolbar';
import type { IToolbarItem } from './IToolbarItem';

/**
 * An item that is shown as a button. Its setters broadcast "Refresh", which its buttons listen to; those whose names
 * end in `Internal` do not, so that a caller can change several flags and broadcast once.
 */
export class ToolbarButtonItem extends UiObject implements IToolbarItem {
  private m_itemId: string;
  private m_isActive = false;
  private m_isEnabled = true;
  /** For data providers, which leave hidden items out of their lists. The toolbar does not read it. */
  private m_isVisible = true;

  /** The text beside the icon in a group panel, and the title of a group's own panel. */
  label?: string;
  tooltip?: string;
  desktopIconPath?: Path;
  touchIconPath?: Path;
  /** Whether a group's children may be shown in its place while there is room for them. */
  collapsible?: boolean;
  parentId?: string | null;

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

  protected _IsActive(): boolean {
    return this.m_isActive;
  }
  IsActive(): boolean {
    return this._IsActive();
  }
  protected _SetActiveInternal(value: boolean): void {
    this.m_isActive = value;
  }
  SetActiveInternal(value: boolean): void {
    this._SetActiveInternal(value);
  }
  SetActive(value: boolean): void {
    this._SetActiveInternal(value);
    this.BroadcastMessage('Refresh');
  }

  protected _IsEnabled(): boolean {
    return this.m_isEnabled;
  }
  IsEnabled(): boolean {
    return this._IsEnabled();
  }
  protected _SetEnabledInternal(value: boolean): void {
    this.m_isEnabled = value;
  }
  SetEnabledInternal(value: boolean): void {
    this._SetEnabledInternal(value);
  }
  SetEnabled(value: boolean): void {
    this._SetEnabledInternal(value);
    this.BroadcastMessage('Refresh');
  }

  protected _IsVisible(): boolean {
    return this.m_isVisible;
  }
  IsVisible(): boolean {
    return this._IsVisible();
  }
  protected _SetVisibleInternal(value: boolean): void {
    this.m_isVisible = value;
  }
  SetVisibleInternal(value: boolean): void {
    this._SetVisibleInternal(value);
  }
  public SetVisible(value: boolean): void {
    this._SetVisibleInternal(value);
    this.BroadcastMessage('Refresh');
  }

  CreateItemView(_type: ToolbarItemType, _toolbar: Toolbar): View {
    return new View();
  }
}
