import { Exception } from '../core/Exception';
import type { HostObject } from '../core/hostFunctions';
import { View } from '../views/View';
import { requestListViewUpdate } from './nativeLists';
import type { IndexDescriptor } from './SelectedItems';

/** The codes of the requests that a native list sends as view messages. */
const Request = {
  ItemCount: -1,
  ItemView: -2,
  SectionCount: -9,
  SectionHeaderView: -10,
  SectionFooterView: -11,
  ItemType: -12,
} as const;

const CONTENT_HOOKS = [
  'CreateItemView',
  'CreateSectionHeaderView',
  'CreateSectionFooterView',
  'ConfigureSectionHeaderView',
  'ConfigureSectionFooterView',
  'ConfigureItemView',
] as const;

/**
 * The data source part of a list view: it tells the native list how many sections and items there are, and supplies the
 * view for each. It holds no data itself; owners replace the `Create…` and `Configure…` hooks.
 */
export class ItemSource extends View {
  m_sectionCount: number;
  /** By section; a missing entry counts as no items. */
  private m_itemCounts: number[];
  m_totalItemCount: number;
  /** Which item each live item or header view shows now, by the view's id. */
  m_itemRegistry: Map<number, string>;

  override _InitFields(): void {
    super._InitFields();
    this.m_sectionCount = 1;
    this.m_itemCounts = [0];
    this.m_totalItemCount = 0;
    this.m_itemRegistry = new Map();
  }

  // The content

  /** Creates a view for an item. The list keeps it and reuses it for other items. */
  CreateItemView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  CreateSectionHeaderView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  CreateSectionFooterView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureSectionHeaderView(_view: View, _section: number, _isSelected?: boolean): void {}
  ConfigureSectionFooterView(_view: View, _section: number): void {}
  /** Fills a view for an item. */
  ConfigureItemView(_view: View, _position: number, _section: number, _isSelected?: boolean): void {}

  // Counts

  GetItemCount(section = 0): number {
    return this.m_itemCounts[section] ?? 0;
  }

  SetItemCount(count: number, section = 0, suppressPlatformTargetUpdate = false): void {
    this.m_totalItemCount += count - this.GetItemCount(section);
    this.m_itemCounts[section] = count;
    if (!suppressPlatformTargetUpdate) this.Update();
  }

  GetSectionCount(): number {
    return this.m_sectionCount;
  }

  /** Sections beyond the new count lose their items; new ones have none. */
  SetSectionCount(count: number, suppressPlatformTargetUpdate = false): void {
    this.m_sectionCount = count;
    this.m_itemCounts.length = count;
    this.m_totalItemCount = this.m_itemCounts.reduce((total, items) => total + items, 0);
    if (!suppressPlatformTargetUpdate) this.Update();
  }

  /** Makes the native list request all counts and rows again. */
  Update(): void {
    requestListViewUpdate(this);
    if (this.m_totalItemCount === 0) for (const cell of [...this.m_views]) cell._ReleaseResources();
  }

  PerformUpdate(): void {}
  /** For a desktop host, which has no native lists. */
  public _OnUpdateWpf(): void {}

  // Requests from the native list. A position is an index among all its rows.

  override _OnPlatformTargetMessage(type: number, messageId = 0, content = 0, group = 0): unknown {
    switch (type) {
      case Request.ItemCount:
        return this._GetItemCount(group);
      case Request.ItemView:
        return this._GetItemViewTarget(messageId, content, group);
      case Request.SectionCount:
        return this.GetSectionCount();
      case Request.SectionHeaderView:
        return this._GetSectionHeaderViewTarget(group);
      case Request.SectionFooterView:
        return this._GetSectionFooterViewTarget(group);
      case Request.ItemType:
        return this._GetItemType(messageId);
      default:
        return super._OnPlatformTargetMessage(type, messageId, content, group);
    }
  }

  _GetItemCount(section: number): number {
    return this.GetItemCount(section);
  }
  /** The native list reuses a cell only for rows of the type that it was created for. */
  _GetItemType(_position: number): number {
    return 0;
  }
  /** Returns the native view of a row. `viewId` is the id of a cell to reuse, or 0 for none. */
  _GetItemViewTarget(_position: number, _viewId: number, _section: number): HostObject | null {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  _GetSectionHeaderViewTarget(_section: number): HostObject | null {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  _GetSectionFooterViewTarget(_section: number): HostObject | null {
    throw Exception.UnimplementedPureVirtualFunction;
  }

  /** Called by the host when the native list begins to scroll. */
  _OnScrollStarted(): boolean {
    this.OnScrollStarted();
    return true;
  }
  OnScrollStarted(): void {}

  // Which view shows which item

  _GenerateIndexIdentifier(index: number, sectionIndex: number): string {
    return `${sectionIndex}:${index}`;
  }

  GetIndexDescriptorFromIdentifier(identifier: string): IndexDescriptor {
    const [section, index] = identifier.split(':', 2);
    return { sectionIndex: Number.parseInt(section, 10), index: Number.parseInt(index, 10) };
  }

  /** Records which item a view now shows; index -1 for a header. */
  _RegisterItemView(index: number, sectionIndex: number, view: View): void {
    this.m_itemRegistry.set(view.GetId(), this._GenerateIndexIdentifier(index, sectionIndex));
  }

  /** The view that shows an item now, or null. */
  GetItemView(index: number, sectionIndex = 0): View | null {
    if (sectionIndex >= this.m_sectionCount || index >= this.GetItemCount(sectionIndex)) return null;
    return this._GetItemView(index, sectionIndex);
  }

  _GetItemView(_index: number, _sectionIndex: number): View | null {
    return null;
  }

  override _OnDestroy(): void {
    if (!this.__destroyed) this._Cleanup();
    super._OnDestroy();
  }

  /** The host may still call this view after its destruction, and must then see an empty list. */
  private _Cleanup(): void {
    this.m_itemRegistry = new Map();
    this.m_itemCounts = [];
    this.m_totalItemCount = 0;
    this.m_sectionCount = 0;
    // Hooks set on this instance would keep the objects that set them alive.
    for (const hook of CONTENT_HOOKS) delete (this as Partial<this>)[hook];
  }
}
