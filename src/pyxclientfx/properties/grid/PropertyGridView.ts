import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { Borders, FontWeight, type PropertyGridLayoutType } from '../../core/enums';
import { LatestRequest } from '../../core/lifetime/LatestRequest';
import type { Lifetime } from '../../core/lifetime/Lifetime';
import { LOGW } from '../../core/log';
import { ExpandableListView } from '../../lists/ExpandableListView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import type { View } from '../../views/View';
import { storeCommittedValue } from '../committedValues';
import { whenTextsArrive } from '../converters/whenTextsArrive';
import { PopupEditorTracker } from '../editors/PopupEditorTracker';
import type { PropertyEditor, PropertyEditorHost } from '../editors/PropertyEditor';
import { PropertyEditorManager } from '../editors/PropertyEditorManager';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';
import { PropertyUtilities } from '../PropertyUtilities';
import { createSectionFooter, GetMargin, getRowHeight } from './gridLooks';
import type { PropertyCategory, PropertyDataProvider } from './PropertyDataProvider';
import { PropertyGroupHeaderView } from './PropertyGroupHeaderView';
import { PropertyItemView } from './PropertyItemView';
import { type PropertySection, readSections } from './readSections';
import { SimpleArrayPropertyDataProvider } from './SimpleArrayPropertyDataProvider';

type RowEvent = [record: PropertyRecord, row: PropertyItemView, index: number];
type RowButtonEvent = [...RowEvent, x: number, y: number, pointerId: number];

const BLANK_RECORD: PropertyRecord = { Value: null, Description: '', Unit: '', IsReadonly: true, DisplayValue: '' };

/** Shows a provider's properties in collapsible sections, one per category, and can edit them in place. */
export class PropertyGridView extends VerticalScrollView implements PropertyEditorHost {
  static override readonly ViewType: number = 36;

  private m_dataProvider: PropertyDataProvider = new SimpleArrayPropertyDataProvider();
  private readonly m_listView = new ExpandableListView();
  private readonly m_popupEditor = new PopupEditorTracker(this.Lifetime);
  private readonly m_reload = new LatestRequest(this.Lifetime);
  private m_sections: PropertySection[] = [];
  /** By category name. It outlives reloads and providers. */
  private readonly m_expandedCategories = new Map<string, boolean>();
  /** Set from a request for a list update until it is done, so that a later reload that suppresses it keeps it. */
  private m_isUpdateDue = false;
  /** Changes with every refresh that may bring other content, which a mere resize does not. */
  private m_contentVersion = 0;
  private m_isResizing = false;
  private m_shouldShrinkLabels = true;
  private m_shouldDisplayUnits = true;
  private m_isCellEditingEnabled = false;
  private m_layoutType: PropertyGridLayoutType = LayoutScheme.Current.PropertyGridLayoutType;
  private m_lastWidth = 0;
  private m_lastHeight = 0;

  constructor() {
    super();
    const { AccordionHeaderHeight, AccordionCornerRadius, PropertyGridGroupSpacing } = LayoutScheme.Current;
    const list = this.m_listView;
    this.SetBackgroundColor(ColorScheme.Transparent);
    list.SetRowHeight(this._GetRowHeight());
    list.SetSectionHeaderHeight(AccordionHeaderHeight - AccordionCornerRadius + PropertyGridGroupSpacing);
    list.SetSectionFooterHeight(AccordionCornerRadius);
    list.SelectItemsOnViewPressGesture(false);
    this._ForwardHooks(list);
    list.AlignLeftToLeft(this);
    list.AlignRightToRight(this);
    list.AlignTopToTop(this);
    this._PlaceFooter(this.CreateGridFooterView());
    list.SetSectionCount(0);
    this.AddView(list);
    this.RequestLayoutChangedCallback();
  }

  private _ForwardHooks(list: ExpandableListView): void {
    type Header = PropertyGroupHeaderView;
    list.OnSectionExpanded = (header: Header, section) => this.OnSectionExpanded(header, section);
    list.OnSectionCollapsed = (header: Header, section) => this.OnSectionCollapsed(header, section);
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row: PropertyItemView, index, section) => this.ConfigureItemView(row, index, section);
    list.CreateSectionHeaderView = () => this.CreateSectionHeaderView();
    list.ConfigureSectionHeaderView = (header: Header, section) => this.ConfigureSectionHeaderView(header, section);
    list.CreateSectionFooterView = () => this.CreateSectionFooterView();
  }

  /** The footer keeps its own height, and the list takes the rest. */
  private _PlaceFooter(footer: View | null): void {
    (footer ?? this.m_listView).AlignBottomToBottom(this, GetMargin(Borders.Bottom));
    if (!footer) return;
    if (!footer.IsHeightFixed()) footer.GetHeightFromPlatformTarget();
    footer.AlignLeftToLeft(this, GetMargin(Borders.Left));
    footer.AlignRightToRight(this, GetMargin(Borders.Right));
    this.m_listView.AlignBottomToTop(footer, LayoutScheme.Current.PropertyGridGroupSpacing);
    this.AddView(footer);
  }

  // Hooks

  /** Called for each committed value. Return true to take the value and leave the record unchanged. */
  OnPropertyValueChanged(_record: PropertyRecord, _description: PropertyDescription, _value: unknown): boolean {
    return false;
  }

  /** Returns a view to show below the list. Called during construction, before a subclass's fields are set. */
  CreateGridFooterView(): View | null {
    return null;
  }

  /** Not called on a desktop, where the secondary mouse button takes its place. */
  OnItemLongPressed(..._event: RowEvent): boolean {
    return false;
  }

  OnItemSecondaryMouseButtonDown(..._event: RowButtonEvent): boolean {
    return false;
  }

  OnItemSecondaryMouseButtonUp(..._event: RowButtonEvent): boolean {
    return false;
  }

  // Settings

  /** Applies to the rows that are created or configured afterwards. */
  SetLayoutType(layoutType: PropertyGridLayoutType): void {
    this.m_layoutType = layoutType;
    this.m_listView.SetRowHeight(this._GetRowHeight());
  }

  private _GetRowHeight(): number {
    return getRowHeight(this.m_layoutType);
  }

  /** Applies to the rows that are created or configured afterwards. */
  SetShouldDisplayUnits(shouldDisplay: boolean): void {
    this.m_shouldDisplayUnits = shouldDisplay;
  }
  public ShouldDisplayUnits(): boolean {
    return this.m_shouldDisplayUnits;
  }

  /** Only recorded: the grid itself does not shrink labels. */
  public SetShouldShrinkLabels(shouldShrink: boolean): void {
    this.m_shouldShrinkLabels = shouldShrink;
  }
  public ShouldShrinkLabels(): boolean {
    return this.m_shouldShrinkLabels;
  }

  /** Applies to the rows that are created or configured afterwards. */
  SetCellEditingEnabled(isEnabled: boolean): void {
    this.m_isCellEditingEnabled = isEnabled;
  }
  IsCellEditingEnabled(): boolean {
    return this.m_isCellEditingEnabled;
  }

  override GetVerticalScrollOffset(): number {
    return this.m_listView.GetScrollOffset();
  }

  // Loading

  /** The grid does not own the provider, and never destroys it. */
  SetDataProvider(provider: PropertyDataProvider): void {
    this.m_dataProvider = provider;
    this.Refresh();
  }

  Refresh(): void {
    this.Reload(false);
  }

  /** Reads the sections again. Suppressing the update keeps the rows on the screen, unless the sections changed. */
  Reload(suppressPlatformTargetUpdate: boolean): void {
    if (this.__destroyed) return;
    this.m_isUpdateDue ||= !suppressPlatformTargetUpdate;
    if (!suppressPlatformTargetUpdate && !this.m_isResizing) this.m_contentVersion++;
    readSections(this.m_dataProvider, this.m_reload.Begin()).Then(
      (sections) => this._ShowSections(sections),
      () => LOGW('The property grid could not read the number of categories'),
    );
  }

  private _ShowSections(sections: PropertySection[]): void {
    const list = this.m_listView;
    const countsBefore = this._DescribeRowCounts();
    const expansions = sections.map(({ category }) => category !== null && this._StartsExpanded(category));
    this.m_sections = sections;
    list.SetSectionCount(sections.length, true);
    for (const [index, { propertyCount }] of sections.entries()) {
      list.SetItemCount(propertyCount, index, true);
      if (expansions[index]) list.ExpandSection(index, true);
      else list.CollapseSection(index, true);
    }
    // The native list must learn of any change in its rows, or it would ask for the wrong ones.
    const needsUpdate = this.m_isUpdateDue || this._DescribeRowCounts() !== countsBefore;
    this.m_isUpdateDue = false;
    if (needsUpdate) list.Update();
  }

  private _StartsExpanded(category: PropertyCategory): boolean {
    return Boolean(this.m_expandedCategories.get(category.CategoryName) || category.Expand);
  }

  private _DescribeRowCounts(): string {
    const list = this.m_listView;
    return this.m_sections
      .map(({ propertyCount }, index) => (list.IsSectionExpanded(index) ? propertyCount : 0))
      .join();
  }

  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super.OnLayoutChanged(left, top, width, height);
    if (width === this.m_lastWidth && height === this.m_lastHeight) return;
    this.m_lastWidth = width;
    this.m_lastHeight = height;
    this.m_popupEditor.CloseSoon();
    this.Lifetime.Delay(0, () => {
      this.m_isResizing = true;
      try {
        this.Refresh();
      } finally {
        this.m_isResizing = false;
      }
    });
  }

  // Sections

  CreateSectionHeaderView(): View {
    return new PropertyGroupHeaderView();
  }

  CreateSectionFooterView(): View {
    return createSectionFooter();
  }

  ConfigureSectionHeaderView(header: PropertyGroupHeaderView, section: number): void {
    const show = (category: PropertyCategory | null) => {
      header.Category = category;
      header.SetLabelText(category?.DisplayLabel ?? '');
    };
    // Until the provider answers, a reused header must not show its previous category.
    show(this.m_sections[section]?.category ?? null);
    header.Configuration.Track(this.m_dataProvider.GetCategory(section)).Then(show, keepAsItIs);
  }

  public OnSectionExpanded(header: PropertyGroupHeaderView, section: number): void {
    this._NoteExpansion(header, section, true);
  }

  public OnSectionCollapsed(header: PropertyGroupHeaderView, section: number): void {
    this._NoteExpansion(header, section, false);
  }

  private _NoteExpansion(header: PropertyGroupHeaderView, section: number, isExpanded: boolean): void {
    header.SetExpanded(isExpanded);
    // Not the header's category: during a reload that is still the previous one.
    const category = this.m_sections[section]?.category;
    if (category) this.m_expandedCategories.set(category.CategoryName, isExpanded);
  }

  // Rows

  CreateItemView(): View {
    const colors = ColorScheme.Current;
    const row = new PropertyItemView(this.m_layoutType);
    row.SetBorderColor(colors.AccordionBorderColor);
    row.SetTextSize(LayoutScheme.Current.PropertyGridTextSize);
    row.SetTextColor(colors.PropertyGridRowForegroundColor);
    row.SetBackgroundColor(colors.PropertyGridRowBackgroundColor);
    row.SetTextWeight(FontWeight.Light);
    row.SetIsMultiline(LayoutScheme.Current.PropertyGridMultilineText);
    return row;
  }

  ConfigureItemView(row: PropertyItemView, index: number, section: number): void {
    const provider = this.m_dataProvider;
    const request = row.Configuration.Begin();
    const contentKey = `${this.m_contentVersion}/${section}/${index}`;
    request.Guard(provider.GetProperty(section, index)).Then((description) => {
      const reading = provider.GetPropertyRecord(description).Catch(() => ({ ...BLANK_RECORD, Property: description }));
      request.Guard(reading).Then((record: PropertyRecord | null) => {
        // A soft keyboard resizes the grid, which must not destroy the field that it opened for.
        const isInUse = this.m_isCellEditingEnabled && row.ContentKey === contentKey && row.IsEditorFocused();
        if (!record || isInUse) return;
        row.ContentKey = contentKey;
        this._ShowRecord(row, record, record.Property ?? description, request);
        this._HandleRowEvents(record, row, index);
      });
    }, keepAsItIs);
  }

  private _ShowRecord(
    row: PropertyItemView,
    record: PropertyRecord,
    description: PropertyDescription,
    request: Lifetime,
  ): void {
    // Removed first, because an editor commits what was typed into it when it is destroyed.
    row.RemoveEditor(!this.m_isCellEditingEnabled);
    const unit = this.m_shouldDisplayUnits && record.Unit ? ` ${record.Unit}` : '';
    const showText = () =>
      row.SetText(description.DisplayLabel ?? '', PropertyUtilities.GetDisplayValue(description, record) + unit);
    showText();
    whenTextsArrive(request, description.Typename, showText);
    if (!this.m_isCellEditingEnabled) return;

    const editor = PropertyEditorManager.CreateEditor(description.Typename, description.Editor);
    row.SetEditor(editor);
    editor.PerformEditorLayout(this, description, record);
    if (record.Description) editor.SetTooltip(record.Description);
    editor.ShowEditor();
  }

  private _HandleRowEvents(...event: RowEvent): void {
    const [, row] = event;
    if (isDesktopDevice()) {
      row.OnSecondaryMouseButtonDownWpf = (x, y, id) => this.OnItemSecondaryMouseButtonDown(...event, x, y, id);
      row.OnSecondaryMouseButtonUpWpf = (x, y, id) => this.OnItemSecondaryMouseButtonUp(...event, x, y, id);
    } else {
      row.OnLongPressGesture = () => this.OnItemLongPressed(...event);
    }
  }

  // The editors' host

  CommitPropertyValue(record: PropertyRecord, description: PropertyDescription, value: unknown): void {
    this._OnPropertyValueChanged(record, description, value);
    this.Reload(true);
  }

  private _OnPropertyValueChanged(record: PropertyRecord, description: PropertyDescription, value: unknown): void {
    if (!this.OnPropertyValueChanged(record, description, value)) storeCommittedValue(record, description, value);
  }

  SetPopupPropertyEditor(editor: PropertyEditor | null): void {
    this.m_popupEditor.Set(editor);
  }
}

/** After a failed request a header or row keeps what it shows. */
function keepAsItIs(): void {}
