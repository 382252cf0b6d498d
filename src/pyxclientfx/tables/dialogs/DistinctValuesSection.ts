/*
 * Lists the values of one column with check boxes and turns the ticks into the column's distinct
 * filter. The constructor sets up the list and Select All at once, then requests the values, and
 * the rows follow when these arrive. Until Apply runs, the choices live in the boxes and in the
 * remembered Select All press, and the filter is only read. That memory also carries a press made
 * before the values arrive over to the rows created later.
 */
import type { CheckBoxControl } from '../../controls/CheckBoxControl';
import { CheckBoxState } from '../../core/enums';
import { fetchTextFor } from '../../core/facade/fetchTextFor';
import { LOGW } from '../../core/log';
import { whenTextsArrive } from '../../properties/converters/whenTextsArrive';
import { CONTROL_STRINGS } from '../../properties/strings';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { MAXIMUM_DISTINCT_VALUES } from '../columns/DistinctValues';
import type { FilterableColumn } from '../columns/FilterableColumn';
import type { ColumnFilteringDialog } from './ColumnFilteringDialog';
import { addCheckBoxRow, isChecked, setChecked } from './checkBoxes';

/** The filter dialog's list of a column's values, with a check box for each and one for all. */
export class DistinctValuesSection {
  readonly List = new VerticalScrollView();
  /**
   * Reads a parameter property, so it depends on those being assigned before the field
   * initialisers run.
   */
  readonly SelectAllBox = this.m_dialog.CreateCheckBox();
  /**
   * Keyed by box and not by value, so each row keeps its own entry. It stays empty until the
   * values arrive, and also if listing them fails.
   */
  private readonly m_boxes = new Map<CheckBoxControl, unknown>();
  /** The state in which the last press left Select All. */
  private m_selectAll?: boolean;

  constructor(
    private readonly m_dialog: ColumnFilteringDialog,
    private readonly m_column: FilterableColumn,
  ) {
    const { List, SelectAllBox } = this;
    const sizes = LayoutScheme.Current.Filter;
    List.SetDimensions(sizes.SectionContainerWidth, sizes.SectionContainerHeight);
    List.SetBorderWidth(sizes.ControlBorderWidth);
    List.SetBorderColor(ColorScheme.Current.DefaultControlBorder);
    List.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    SelectAllBox.SetCheckedState(CheckBoxState.Partial);
    SelectAllBox.m_labelTextView.SetHeight(SelectAllBox.GetHeight());
    SelectAllBox.TakePressesOf(SelectAllBox.m_labelTextView);
    SelectAllBox.OnPressed(() => this._SetAll(isChecked(SelectAllBox)));
    fetchTextFor(SelectAllBox, CONTROL_STRINGS, 'LABEL_SelectAll', (text) => SelectAllBox.SetLabel(text));
    List.Lifetime.Guard(m_column.GetDistinctValues(MAXIMUM_DISTINCT_VALUES)).Then(
      (values) => this._Fill(values),
      () => LOGW('The values of a column could not be listed.'),
    );
  }

  /** Writes the ticked values into the column's filter. */
  Apply(): void {
    const filter = this.m_column.ColumnFilterDescriptor.DistinctFilter;
    // `every` is true for an empty list, so without the size check a dialog applied before its
    // values arrive could count as fully ticked and clear the filter.
    const areAllTicked = this.m_boxes.size > 0 && [...this.m_boxes.keys()].every(isChecked);
    // A filter that holds all listed values would hide the rows whose values are not listed.
    const passesAll = areAllTicked && this.m_column.m_hasUnlistedValues;
    // After a Select All press the filter is rebuilt from nothing, which also drops entries for
    // values outside the list. Without such a press those entries stay, and the loop below changes
    // just the listed values.
    if (passesAll || this.m_selectAll !== undefined) filter.Clear();
    if (passesAll) return;
    // Must come before the loop, which takes single values out again: Select All followed by
    // unticking b in a, b, c leaves b removed.
    if (this.m_selectAll) this.m_dialog.AddAllDistinctToFilter();
    for (const [box, value] of this.m_boxes) {
      if (isChecked(box)) filter.AddDistinctValue(value);
      else filter.RemoveDistinctValue(value);
    }
  }

  private _Fill(values: readonly unknown[]): void {
    this.m_dialog.m_distinctValues = values;
    const filter = this.m_column.ColumnFilterDescriptor.DistinctFilter;
    // An inactive filter holds no value to look up, yet it lets the rows pass, so the boxes start
    // ticked.
    const passesAll = !filter.IsActive;
    for (const [row, value] of values.entries()) {
      const box = this.m_dialog.CreateCheckBox();
      // An earlier Select All press wins over the filter. The `??` matters here, because a
      // remembered false must untick the rows and not fall through to the filter.
      setChecked(box, this.m_selectAll ?? (passesAll || filter.TryFindDescriptor(value) !== undefined));
      box.OnPressed(() => this.SelectAllBox.SetCheckedState(CheckBoxState.Partial));
      addCheckBoxRow(this.List, box, row);
      this.m_boxes.set(box, value);
    }
    this._ShowLabels();
    // Some labels may depend on texts that load later. Only the labels are written again, so ticks
    // made in the meantime survive.
    whenTextsArrive(this.List.Lifetime, this.m_column.FilterMemberType, () => this._ShowLabels());
  }

  private _ShowLabels(): void {
    const description = this.m_column.ColumnDescription.propertyDescription;
    for (const [box, value] of this.m_boxes) box.SetLabel(this.m_dialog.GetLabelForProperty(description, value));
  }

  private _SetAll(isOn: boolean): void {
    this.m_selectAll = isOn;
    for (const box of this.m_boxes.keys()) setChecked(box, isOn);
  }
}
