import type { Button, PressedHandler } from '../../controls/buttons/Button';
import { fetchTextFor } from '../../core/facade/fetchTextFor';
import { uiContext } from '../../core/shared';
import { DialogContainerView } from '../../popups/DialogContainerView';
import { TypeConverterManager } from '../../properties/converters/TypeConverterManager';
import { CONTROL_STRINGS } from '../../properties/strings';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { ContainerView } from '../../views/ContainerView';
import { moveInsideParent } from '../../views/helpers/keepInsideParent';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import type { View } from '../../views/View';
import { TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';
import type { FilterableColumn } from '../columns/FilterableColumn';
import { recordOf } from '../rows/cells';
import type { TableDataProvider } from '../rows/TableDataProvider';
import { TableUtilities } from '../rows/TableUtilities';
import { CHECK_BOX_INSET } from './checkBoxes';
import { createDialogButton } from './createDialogButton';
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
  readonly m_distinctValues: DistinctValuesSection | null = null;
  readonly m_fieldFilters: FieldFiltersSection | null = null;
  readonly m_filterButton: Button;
  private readonly m_clearFilterButton: Button;
  private m_onFilterPressedHandler: PressedHandler | null = null;
  private m_onClearFilterPressedHandler: PressedHandler | null = null;

  constructor(
    private readonly m_column: FilterableColumn,
    dataProvider: TableDataProvider | null,
  ) {
    super('', null, null, null, null, false, true);
    const isBoolean = TypeConverterManager.GetConverter(m_column.FilterMemberType).IsBooleanType();
    if (m_column.ShowDistinctValueFilters) this.m_distinctValues = new DistinctValuesSection(m_column);
    if (m_column.ShowFieldFilters && !isBoolean) {
      this.m_fieldFilters = new FieldFiltersSection(m_column, findSample(m_column, dataProvider));
    }
    this.m_filterButton = createButton('LABEL_Filter', (...press) => this._OnFilterButtonPressed(...press));
    this.m_clearFilterButton = createButton('LABEL_ClearFilter', (...press) =>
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

  private _OnFilterButtonPressed(button: Button, isTouch: boolean): void {
    this.m_filterButton.SetFocus();
    this.m_distinctValues?.Apply();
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
    const list = this.m_distinctValues?.List;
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
    const sections = [this.m_distinctValues?.List, this.m_fieldFilters].filter((section) => !!section);
    if (this.m_distinctValues)
      content.FillH([this.m_distinctValues.SelectAllBox], CHECK_BOX_INSET, CHECK_BOX_INSET, null, null);
    content.FillV([sections[0], SECTION_GAP, sections[1], GAP_ABOVE_BUTTONS, buttons], null, TOP_INSET, null, null);
    // At its full height, a list that stands alone would push the buttons out of the dialog.
    if (sections.length === 1) sections[0].SetHeight(sizes.SectionContainerHeight - HEIGHT_DIFFERENCE);
    const missingHeight = (2 - sections.length) * sizes.SectionContainerHeight;
    const titleBarExcess = uiContext().GetApplicationStatusBarHeightIos();
    this.SetDimensions(sizes.DefaultControlWidth, sizes.DefaultDialogHeight - missingHeight + titleBarExcess);
    this.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    this.SetContentView(content);
  }
}

/** Returns the column's record in the first row, if the column holds records and there is such a row. */
function findSample(column: FilterableColumn, provider: TableDataProvider | null) {
  if (column.ColumnDescription.type !== TABLE_COLUMN_TYPE.PROPERTY) return undefined;
  const row = provider?.GetLoadedRow(0, true);
  return recordOf(TableUtilities.GetCellFromRowWithKey(row, column.ColumnIndex, column.FilterMember));
}

function createButton(labelKey: string, onPressed: PressedHandler): Button {
  const sizes = LayoutScheme.Current.Filter;
  const button = createDialogButton(sizes.ConfirmButtonWidth, sizes.ConfirmButtonHeight, onPressed);
  button.SetBorderWidth(sizes.ControlBorderWidth);
  button.SetBorderColor(ColorScheme.Current.PropertyPaneButtonBorder);
  button.SetLocalizedLabel(labelKey, CONTROL_STRINGS);
  return button;
}
