import { Exception } from '../core/Exception';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { SectionListView } from './SectionListView';
import type { IndexDescriptor } from './SelectedItems';

/** Whether a section is expanded (negative) or collapsed (positive), and whether its header was notified. */
const StatusExpandedNotified = -3;
const StatusExpandedNeedsNotification = -2;
const StatusExpanded = -1;
const StatusCollapsed = 1;
const StatusCollapsedNeedsNotification = 2;
const StatusCollapsedNotified = 3;

/**
 * A list of sections that expand and collapse under their headers. The inner list is told that a collapsed section has
 * no items. Owners supply content and styling through the hooks here and never need the inner list.
 */
export class ExpandableListView extends ContainerView {
  /** The item count of each section, whether expanded or collapsed. */
  private m_sectionCounts: number[];
  private m_sectionStatus: number[];
  /** The header last configured for each section. It may have been reused for another section since. */
  private m_sectionHeaderViews: (View | null)[];
  private m_toggleSectionOnHeaderPressGesture: boolean;
  private m_expandSectionOnViewSelection: boolean;
  m_listView: SectionListView;
  /** The section that each header currently shows. */
  private m_shownSections: WeakMap<View, number>;

  override _InitFields(): void {
    super._InitFields();
    this.m_sectionCounts = [];
    this.m_sectionStatus = [];
    this.m_sectionHeaderViews = [];
    this.m_toggleSectionOnHeaderPressGesture = true;
    this.m_expandSectionOnViewSelection = false;
    this.m_shownSections = new WeakMap();
  }

  constructor() {
    super();
    this.m_listView = new SectionListView();
    this.m_listView.SetSectionCount(0, true);
    this._ForwardHooks(this.m_listView);
    this.m_listView.SelectItemsOnViewPressGesture = true;
    this.m_listView.SuppressHeaderSelectionOnPressGesture = true;
    this.m_listView.ToggleItemSelectionOnViewPressGesture = true;
    this.m_listView.DeselectPreviousSelectionOnViewPressGesture = false;
    this.AddView(this.m_listView);
  }

  // Hooks

  /** Styles a header as expanded. Called when its section expands, and when it is assigned to an expanded section. */
  OnSectionExpanded(_headerView: View, _section: number): void {}
  /** Like `OnSectionExpanded`, for collapsed sections. */
  OnSectionCollapsed(_headerView: View, _section: number): void {}
  CreateItemView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureItemView(_view: View, _position: number, _section: number, _isSelected: boolean): void {}
  OnItemSelected(_index: number, _section: number): void {}
  OnItemDeselected(_index: number, _section: number): void {}
  CreateSectionHeaderView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureSectionHeaderView(_view: View, _section: number): void {}
  CreateSectionFooterView(): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureSectionFooterView(_view: View, _section: number): void {}

  private _ForwardHooks(list: SectionListView): void {
    list.CreateItemView = () => this.CreateItemView();
    // The section list passes `isSelected` only when the selection changes, not for rows that scroll into view.
    list.ConfigureItemView = (view, position, section, isSelected = list.IsItemSelected(position, section)) =>
      this.ConfigureItemView(view, position, section, isSelected);
    list.OnItemSelected = (index, section = 0) => {
      if (this.m_expandSectionOnViewSelection && index !== -1) this.ExpandSection(section);
      this.OnItemSelected(index, section);
    };
    list.OnItemDeselected = (index, section) => this.OnItemDeselected(index, section);
    list.CreateSectionHeaderView = () => this._CreateHeader();
    list.ConfigureSectionHeaderView = (view, section) => this._ConfigureHeader(view, section);
    list.CreateSectionFooterView = () => this.CreateSectionFooterView();
    list.ConfigureSectionFooterView = (view, section) => this.ConfigureSectionFooterView(view, section);
    list.OnFocusChanged = (isFocused) => (isFocused ? this._OnFocusGained() : this._OnFocusLost());
  }

  // Headers

  private _CreateHeader(): View {
    const header = this.CreateSectionHeaderView();
    if (!this.m_toggleSectionOnHeaderPressGesture) return header;
    header.RegisterPlatformTargetPressGestureListener();
    header.OnPressGesture = () => {
      const section = this.m_shownSections.get(header);
      if (section !== undefined && !this.__destroyed) this.ToggleSection(section);
      return false;
    };
    return header;
  }

  private _ConfigureHeader(header: View, section: number): void {
    this.m_sectionHeaderViews[section] = header;
    this.m_shownSections.set(header, section);
    this.ConfigureSectionHeaderView(header, section);
    this._NotifyHeader(header, section);
  }

  private _NotifyHeader(header: View, section: number): void {
    const isExpanded = this.IsSectionExpanded(section);
    this.m_sectionStatus[section] = isExpanded ? StatusExpandedNotified : StatusCollapsedNotified;
    if (isExpanded) this.OnSectionExpanded(header, section);
    else this.OnSectionCollapsed(header, section);
  }

  /** Notifies the section's header now if it is shown; otherwise the next header for the section is notified. */
  private _NotifyOrDefer(section: number, pendingStatus: number): void {
    const header = this.m_sectionHeaderViews[section];
    const isShown = header && !header.__destroyed && this.m_shownSections.get(header) === section;
    if (isShown) this._NotifyHeader(header, section);
    else this.m_sectionStatus[section] = pendingStatus;
  }

  // Sections

  /** New sections are collapsed and empty. With `suppressPlatformTargetUpdate`, call `Update` after the last change. */
  SetSectionCount(count: number, suppressPlatformTargetUpdate = false): void {
    for (let section = this.m_sectionCounts.length; section < count; section++) {
      this.m_sectionCounts.push(0);
      this.m_sectionStatus.push(StatusCollapsedNeedsNotification);
      this.m_sectionHeaderViews.push(null);
    }
    this.m_sectionCounts.length = count;
    this.m_sectionStatus.length = count;
    this.m_sectionHeaderViews.length = count;
    this.m_listView.SetSectionCount(count, suppressPlatformTargetUpdate);
  }
  GetSectionCount(): number {
    return this.m_listView.GetSectionCount();
  }

  /** With `suppressPlatformTargetUpdate`, call `Update` after the last change. */
  SetItemCount(count: number, section: number, suppressPlatformTargetUpdate = false): void {
    this.m_sectionCounts[section] = count;
    this._UpdateShownItems(section, suppressPlatformTargetUpdate);
  }
  /** Returns the item count of a section, even while it is collapsed. */
  GetItemCount(section: number): number {
    return this.m_sectionCounts[section];
  }

  /** With `suppressPlatformTargetUpdate`, call `Update` after the last change. */
  ExpandSection(section: number, suppressPlatformTargetUpdate = false): void {
    if (this.m_sectionStatus[section] < 0) return;
    this.m_sectionStatus[section] = StatusExpanded;
    this._NotifyOrDefer(section, StatusExpandedNeedsNotification);
    this._UpdateShownItems(section, suppressPlatformTargetUpdate);
  }
  /** With `suppressPlatformTargetUpdate`, call `Update` after the last change. */
  CollapseSection(section: number, suppressPlatformTargetUpdate = false): void {
    if (this.m_sectionStatus[section] > 0) return;
    this.m_sectionStatus[section] = StatusCollapsed;
    this._NotifyOrDefer(section, StatusCollapsedNeedsNotification);
    this._UpdateShownItems(section, suppressPlatformTargetUpdate);
  }
  /** With `suppressPlatformTargetUpdate`, call `Update` after the last change. */
  ToggleSection(section: number, suppressPlatformTargetUpdate = false): void {
    if (this.IsSectionExpanded(section)) this.CollapseSection(section, suppressPlatformTargetUpdate);
    else this.ExpandSection(section, suppressPlatformTargetUpdate);
  }
  IsSectionExpanded(section: number): boolean {
    return this.m_sectionStatus[section] < 0;
  }

  private _UpdateShownItems(section: number, suppressPlatformTargetUpdate: boolean): void {
    const count = this.IsSectionExpanded(section) ? this.m_sectionCounts[section] : 0;
    this.m_listView.SetItemCount(count, section, suppressPlatformTargetUpdate);
  }

  /** Headers created from now on do not toggle their sections when pressed. */
  SuppressToggleSectionOnHeaderPressGesture(): void {
    this.m_toggleSectionOnHeaderPressGesture = false;
  }
  /** Sets whether a section expands when one of its items is selected. */
  ExpandSectionOnViewSelection(expand: boolean): void {
    this.m_expandSectionOnViewSelection = expand;
  }

  // Selection

  /** Selects every item, including those of collapsed sections. Does nothing while there is a selection limit. */
  SelectAllItems(): void {
    if (this.m_listView.SelectionLimit !== null) return;
    for (const [section, count] of this.m_sectionCounts.entries()) this.m_listView.SelectRange(0, count - 1, section);
  }
  /** A limit of 0 or less means no limit. */
  SetSelectionLimit(limit: number): void {
    this.m_listView.SelectionLimit = limit > 0 ? limit : null;
  }
  SelectItemsOnViewPressGesture(select: boolean): void {
    this.m_listView.SelectItemsOnViewPressGesture = select;
  }
  public ToggleItemSelectionOnViewPressGesture(toggle: boolean): void {
    this.m_listView.ToggleItemSelectionOnViewPressGesture = toggle;
  }
  public DeselectPreviousSelectionOnViewPressGesture(deselect: boolean): void {
    this.m_listView.DeselectPreviousSelectionOnViewPressGesture = deselect;
  }
  SelectItem(index: number, section: number, resetSelection?: boolean): void {
    this.m_listView.SelectItem(index, section, resetSelection);
  }
  DeselectItem(index: number, section: number): void {
    this.m_listView.DeselectItem(index, section);
  }
  public ToggleItemSelection(index: number, section: number, resetSelection?: boolean): void {
    this.m_listView.ToggleItemSelection(index, section, resetSelection);
  }
  IsItemSelected(index: number, section: number): boolean {
    return this.m_listView.IsItemSelected(index, section);
  }
  public GetLastSelectedItem(): IndexDescriptor {
    return this.m_listView.GetLastSelectedItem();
  }
  GetSelectedItems(): IndexDescriptor[] {
    return this.m_listView.GetSelectedItems();
  }
  GetSelectedItemCount(): number {
    return this.m_listView.GetSelectedItemCount();
  }
  ResetSelection(): void {
    this.m_listView.ResetSelection();
  }

  // Scrolling

  /** Expands the item's section and scrolls to the item. With index -1, only scrolls to the header. */
  ScrollItemIntoView(index: number, section: number): void {
    if (index !== -1) this.ExpandSection(section);
    this.m_listView.ScrollItemIntoView(index, section);
  }
  ScrollToTop(): void {
    this.m_listView.ScrollToTop();
  }
  ScrollToBottom(): void {
    this.m_listView.ScrollToBottom();
  }
  GetScrollOffset(): number {
    return this.m_listView.GetScrollOffset();
  }
  FlashScrollIndicators(): void {
    this.m_listView.FlashScrollIndicators();
  }

  // Rows, headers and footers

  /** Rows with a height of 0, as at first, are not shown. */
  SetRowHeight(height: number): void {
    this.m_listView.SetRowHeight(height);
  }
  public GetRowHeight(): number {
    return this.m_listView.GetRowHeight();
  }
  /** Headers with a height of 0, as at first, are not shown. */
  SetSectionHeaderHeight(height: number): void {
    this.m_listView.SetSectionHeaderHeight(height);
  }
  public GetSectionHeaderHeight(): number {
    return this.m_listView.GetSectionHeaderHeight();
  }
  /** Footers with a height of 0, as at first, are not shown. */
  SetSectionFooterHeight(height: number): void {
    this.m_listView.SetSectionFooterHeight(height);
  }
  public GetSectionFooterHeight(): number {
    return this.m_listView.GetSectionFooterHeight();
  }
  GetItemView(index: number, section?: number): View | null {
    return this.m_listView.GetItemView(index, section);
  }
  Update(): void {
    this.m_listView.Update();
  }

  override SetFocus(): boolean {
    return this.m_listView.SetFocus();
  }
  override SetFocusable(isFocusable: boolean): void {
    this.m_listView.SetFocusable(isFocusable);
  }

  override _OnDestroy(): void {
    this.m_sectionCounts = [];
    this.m_sectionStatus = [];
    this.m_sectionHeaderViews = [];
    super._OnDestroy();
  }
}
