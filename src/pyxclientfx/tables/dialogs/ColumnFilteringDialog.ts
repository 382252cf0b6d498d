import type { Button, PressedHandler } from '../../controls/buttons/Button';
import type { CheckBoxControl } from '../../controls/CheckBoxControl';
import type { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { fetchTextFor } from '../../core/facade/fetchTextFor';
import { uiContext } from '../../core/shared';
import { DialogContainerView } from '../../popups/DialogContainerView';
import { isNothing, toText } from '../../properties/converters/comparison';
import { TypeConverterManager } from '../../properties/converters/TypeConverterManager';
import type { PropertyDescription } from '../../properties/PropertyDescription';
import { CONTROL_STRINGS } from '../../properties/strings';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { moveInsideParent } from '../../views/helpers/keepInsideParent';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import type { View } from '../../views/View';
import { TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';
import type { FilterableColumn } from '../columns/FilterableColumn';
import { FilterOperator, type FilterOperatorName } from '../filters/FilterOperator';
import { recordOf } from '../rows/cells';
import type { TableDataProvider } from '../rows/TableDataProvider';
import { TableUtilities } from '../rows/TableUtilities';
import { CHECK_BOX_INSET, createCheckBox } from './checkBoxes';
import { createDialogButton, styleDialogButton } from './createDialogButton';
import { createFieldDropDown } from './createFieldDropDown';
import { DistinctValuesSection } from './DistinctValuesSection';
import { FieldFiltersSection, HEIGHT_DIFFERENCE } from './FieldFiltersSection';

/** Leaves room for Select All. */
const TOP_INSET = 25;
const SECTION_GAP = 5;
const GAP_ABOVE_BUTTONS = 8;
const BUTTON_GAP = 5;
const MINIMUM_LIST_HEIGHT = 50;

/** Edits the filter of one column. The filter changes only when Filter or Clear Filter is pressed. */
export class ColumnFilteringDialog extends DialogContainerView {
  /** The values that the list shows; null until they arrive. */
  m_distinctValues: readonly unknown[] | null = null;
  m_distinctSection: DistinctValuesSection | null = null;
  m_fieldFilters: FieldFiltersSection | null = null;
  readonly m_filterButton: Button;
  private readonly m_clearFilterButton: Button;
  private m_onFilterPressedHandler: PressedHandler | null = null;
  private m_onClearFilterPressedHandler: PressedHandler | null = null;

  constructor(
    private readonly m_column: FilterableColumn,
    private readonly m_dataProvider: TableDataProvider | null,
  ) {
    super('', null, null, null, null, false, true);
    const isBoolean = TypeConverterManager.GetConverter(m_column.FilterMemberType).IsBooleanType();
    if (m_column.ShowDistinctValueFilters) this.SetupDistinctValuesContainer();
    if (m_column.ShowFieldFilters && !isBoolean) this.SetupFieldValuesContainer();
    this.m_filterButton = this._CreateButton('LABEL_Filter', (...press) => this._OnFilterButtonPressed(...press));
    this.m_clearFilterButton = this._CreateButton('LABEL_ClearFilter', (...press) =>
      this._OnClearFilterButtonPressed(...press),
    );
    this._LayOut();
    fetchTextFor(this, CONTROL_STRINGS, 'TITLE_ColumnFiltering', (title) => this.SetTitle(title ?? ''));
  }

  /** The handler runs after the column's filter has been changed. It applies the filters and dismisses the dialog. */
  OnFilterButtonPressed(handler: PressedHandler | null): void {
    this.m_onFilterPressedHandler = handler;
  }
  OnClearFilterButtonPressed(handler: PressedHandler | null): void {
    this.m_onClearFilterPressedHandler = handler;
  }

  /** Shows the dialog, modal, below a header cell, or as near to that as the screen allows. */
  ShowBelowHeader(header: View): void {
    this.ShowBelow(null, header.LeftBottomCorner(), true, ColorScheme.Current.DialogPresentationBackingColor);
    const container = this.GetParent();
    if (!container) return;
    // An alignment with the cell would ignore how far the table is scrolled.
    const top = header.GetTopPositionRelativeToScreen() + header.GetHeight();
    this.AlignLeftToLeft(
      container,
      header.GetLeftPositionRelativeToScreen() - container.GetLeftPositionRelativeToScreen(),
    );
    this.AlignTopToTop(container, top - container.GetTopPositionRelativeToScreen());
    this._ShortenTo(container.GetHeight());
    moveInsideParent(this);
  }

  // What the sections are built with

  /** Adds every listed value, ticked or not. */
  AddAllDistinctToFilter(): void {
    const filter = this.m_column.ColumnFilterDescriptor.DistinctFilter;
    for (const value of this.m_distinctValues ?? []) filter.AddDistinctValue(value);
  }

  /** Returns the value as the column's cells show it. */
  GetLabelForProperty(description: PropertyDescription | undefined, value: unknown): string {
    if (isNothing(value)) return '';
    return toText(TypeConverterManager.GetConverter(description?.Typename).ConvertPropertyToString(description, value));
  }

  CreateCheckBox(): CheckBoxControl {
    return createCheckBox();
  }

  /** Returns 0 for an operator that is not among the options. */
  GetIndexOfOperator(operator: FilterOperator, options: readonly FilterOperatorName[]): number {
    const index = options.findIndex((name) => FilterOperator[name] === operator);
    return Math.max(0, index);
  }

  /** The handler gets the position of the option that was selected, by the user or by code. */
  CreateFieldDropdown(options: readonly string[], selectedHandler?: (position: number) => void): DropDownControl {
    return createFieldDropDown(options, selectedHandler);
  }

  /** Styles the case buttons and the two buttons at the bottom. */
  CaseButtonStyleHandler(button: Button): boolean {
    return styleDialogButton(button);
  }

  private SetupDistinctValuesContainer(): void {
    this.m_distinctSection = new DistinctValuesSection(this, this.m_column);
  }

  private SetupFieldValuesContainer(): void {
    const sample = findSample(this.m_column, this.m_dataProvider);
    this.m_fieldFilters = new FieldFiltersSection(this, this.m_column, sample);
  }

  private _OnFilterButtonPressed(button: Button, isTouch: boolean): void {
    this.m_filterButton.SetFocus();
    this.m_distinctSection?.Apply();
    this.m_fieldFilters?.Apply();
    this.m_onFilterPressedHandler?.(button, isTouch);
  }

  private _OnClearFilterButtonPressed(button: Button, isTouch: boolean): void {
    this.m_column.ColumnFilterDescriptor.Clear();
    this.m_onClearFilterPressedHandler?.(button, isTouch);
  }

  /** On a low screen the list of values gets shorter. If that is not enough, the content scrolls. */
  private _ShortenTo(height: number): void {
    const excess = this.GetHeight() - height;
    if (excess <= 0 || height <= 0) return;
    const list = this.m_distinctSection?.List;
    list?.SetHeight(Math.max(MINIMUM_LIST_HEIGHT, list.GetHeight() - excess));
    this.SetHeight(height);
  }

  private _LayOut(): void {
    const sizes = LayoutScheme.Current.Filter;
    const content = new VerticalScrollView();
    content.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    const buttons = new ContainerView();
    buttons.SetDimensions(2 * sizes.ConfirmButtonWidth + BUTTON_GAP, sizes.ConfirmButtonHeight);
    buttons.FillH([this.m_filterButton, BUTTON_GAP, this.m_clearFilterButton], 0, 0, null, 0);
    const sections = [this.m_distinctSection?.List, this.m_fieldFilters].filter((section) => !!section);
    if (this.m_distinctSection)
      content.FillH([this.m_distinctSection.SelectAllBox], CHECK_BOX_INSET, CHECK_BOX_INSET, null, null);
    content.FillV([sections[0], SECTION_GAP, sections[1], GAP_ABOVE_BUTTONS, buttons], null, TOP_INSET, null, null);
    // At its full height, a list that stands alone would push the buttons out of the dialog.
    if (sections.length === 1) sections[0].SetHeight(sizes.SectionContainerHeight - HEIGHT_DIFFERENCE);
    const missingHeight = (2 - sections.length) * sizes.SectionContainerHeight;
    const titleBarExcess = uiContext().GetApplicationStatusBarHeightIos();
    this.SetDimensions(sizes.DefaultControlWidth, sizes.DefaultDialogHeight - missingHeight + titleBarExcess);
    this.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    this.SetContentView(content);
  }

  private _CreateButton(labelKey: string, onPressed: PressedHandler): Button {
    const { ConfirmButtonWidth, ConfirmButtonHeight, ControlBorderWidth } = LayoutScheme.Current.Filter;
    const button = createDialogButton(ConfirmButtonWidth, ConfirmButtonHeight, onPressed, (styled) =>
      this.CaseButtonStyleHandler(styled),
    );
    button.SetBorderWidth(ControlBorderWidth);
    button.SetBorderColor(ColorScheme.Current.PropertyPaneButtonBorder);
    button.SetLocalizedLabel(labelKey, CONTROL_STRINGS);
    return button;
  }
}

/** Returns the column's record in the first row, if the column holds records and there is such a row. */
function findSample(column: FilterableColumn, provider: TableDataProvider | null) {
  if (column.ColumnDescription.type !== TABLE_COLUMN_TYPE.PROPERTY) return undefined;
  const row = provider?.GetLoadedRow(0, true);
  return recordOf(TableUtilities.GetCellFromRowWithKey(row, column.ColumnIndex, column.FilterMember));
}
