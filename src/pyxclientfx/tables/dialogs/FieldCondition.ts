import type { Button } from '../../controls/buttons/Button';
import type { CheckBoxControl } from '../../controls/CheckBoxControl';
import type { DropDownControl } from '../../controls/dropdown/DropDownControl';
import { parseCommittedValue } from '../../properties/committedValues';
import { ShortDateTypeConverter } from '../../properties/converters/ShortDateTypeConverter';
import { TypeConverterManager } from '../../properties/converters/TypeConverterManager';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { TypeEditorControl } from '../../properties/TypeEditorControl';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ContainerView } from '../../views/ContainerView';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import type { View } from '../../views/View';
import type { FilterableColumn } from '../columns/FilterableColumn';
import { FilterDescriptor } from '../filters/FilterDescriptor';
import { FilterOperator } from '../filters/FilterOperator';
import { isUnary, supportedOperators } from '../filters/operators';
import { tableStrings } from '../strings';
import type { ColumnFilteringDialog } from './ColumnFilteringDialog';
import { isChecked, setChecked } from './checkBoxes';
import { createDialogButton } from './createDialogButton';

export const ROW_GAP = 4;
const CASE_BUTTON_GAP = 2;

/** The controls for one condition in the filter dialog. The filter stays unchanged until `Apply`. */
export class FieldCondition {
  readonly ActiveBox: CheckBoxControl;
  readonly OperatorDropDown: DropDownControl;
  readonly Editor: TypeEditorControl;
  /** Only in text columns. */
  readonly CaseButton: Button | null;
  private m_operator: FilterOperator = FilterOperator.IsEqualTo;
  private m_value: unknown;

  /** The sample is a record of the column. It gives the editor its options, and a value to start from. */
  constructor(
    dialog: ColumnFilteringDialog,
    column: FilterableColumn,
    private readonly m_filter: FilterDescriptor,
    sample: PropertyRecord | undefined,
  ) {
    const converter = TypeConverterManager.GetConverter(column.FilterMemberType);
    const names = supportedOperators(converter);
    this.m_value = m_filter.Value === FilterDescriptor.UnsetValue ? sample?.Value : m_filter.Value;
    // An untouched editor stands for what it shows: an empty text, or today.
    if (converter.IsStringType()) this.m_value ??= '';
    if (converter instanceof ShortDateTypeConverter) this.m_value ??= new Date(new Date().setHours(0, 0, 0, 0));
    this.ActiveBox = dialog.CreateCheckBox();
    this.Editor = this._CreateEditor(column, sample);
    this.CaseButton = converter.IsStringType() ? createCaseButton(dialog, m_filter.IsCaseSensitive) : null;
    this.OperatorDropDown = dialog.CreateFieldDropdown(names, (index) =>
      this._SetOperator(FilterOperator[names[index]]),
    );
    this.OperatorDropDown.SelectOption(m_filter.IsActive ? dialog.GetIndexOfOperator(m_filter.Operator, names) : 0);
  }

  /** Adds the operator below a view, and the value below it. The check box stands beside `boxNeighbour`. */
  AddTo(section: ContainerView, above: View, gap: number, boxNeighbour: View = this.OperatorDropDown): void {
    const { ActiveBox, OperatorDropDown, Editor, CaseButton } = this;
    OperatorDropDown.AlignTopToBottom(above, gap);
    OperatorDropDown.AlignRightToRight(section);
    ActiveBox.RightEdgeMidpoint().Align(boxNeighbour.LeftEdgeMidpoint(), CASE_BUTTON_GAP);
    Editor.AlignTopToBottom(OperatorDropDown, ROW_GAP);
    Editor.AlignLeftToLeft(OperatorDropDown);
    if (CaseButton) Editor.AlignRightToLeft(CaseButton, CASE_BUTTON_GAP);
    else Editor.AlignRightToRight(OperatorDropDown);
    CaseButton?.AlignTopToBottom(OperatorDropDown, ROW_GAP);
    CaseButton?.AlignRightToRight(OperatorDropDown);
    const controls = [...new Set([boxNeighbour, OperatorDropDown, Editor, CaseButton])].filter((view) => view !== null);
    for (const view of [ActiveBox, ...controls]) section.AddView(view);

    const enableControls = () => {
      for (const control of controls) control.SetEnabled(isChecked(ActiveBox));
    };
    setChecked(ActiveBox, this.m_filter.IsActive);
    ActiveBox.OnStateChanged(enableControls);
    enableControls();
  }

  /** Names the controls for screen readers, as no label stands beside them. */
  SetName(name: string): void {
    setAccessibleName(this.ActiveBox, name);
    setAccessibleName(this.OperatorDropDown, `${name}: ${tableStrings.Texts.LABEL_ConditionOperator}`);
    nameInputs(this.Editor, `${name}: ${tableStrings.Texts.LABEL_ConditionValue}`);
    if (this.CaseButton) setAccessibleName(this.CaseButton, `${name}: ${tableStrings.Texts.LABEL_MatchCase}`);
  }

  /** Writes the condition into the filter, or unsets the filter if the check box is off. */
  Apply(): void {
    // The editor may learn too late that it has lost the focus.
    this.Editor.GetTypeEditor()?.CommitPendingText();
    const filter = this.m_filter;
    const isOn = isChecked(this.ActiveBox);
    filter.Operator = isOn ? this.m_operator : FilterOperator.IsEqualTo;
    filter.Value = isOn ? this.m_value : FilterDescriptor.UnsetValue;
    if (this.CaseButton) filter.IsCaseSensitive = this.CaseButton.IsActive();
  }

  private _CreateEditor(column: FilterableColumn, sample: PropertyRecord | undefined): TypeEditorControl {
    const description = column.ColumnDescription.propertyDescription;
    // A read-only column can be filtered too, so the record is never read-only.
    const record = { ...editorOptionsOf(sample), Value: this.m_value, Property: description, IsReadonly: false };
    const height = LayoutScheme.Current.Filter.FieldControlHeight;
    // With the focus, the field of a condition that is off would accept text that Filter then ignores.
    const editor = new TypeEditorControl(description ?? null, record, height, this.m_filter.IsActive);
    editor.OnPropertyValueChanged = (_record, _description, value) => {
      this.m_value = parseCommittedValue(description, value);
      return true;
    };
    return editor;
  }

  private _SetOperator(operator: FilterOperator): void {
    this.m_operator = operator;
    for (const view of [this.Editor, this.CaseButton]) {
      if (isUnary(operator)) view?.Hide();
      else view?.Show();
    }
  }
}

/** Names whatever takes the value in an editor of any type. Its buttons keep their own names. */
function nameInputs(view: View, name: string): void {
  if (view._Describe().role === 'button') return;
  setAccessibleName(view, name);
  for (const child of view.m_views) nameInputs(child, name);
}

function editorOptionsOf(sample: PropertyRecord = {}): PropertyRecord {
  const { Description, Unit, minValue, maxValue, intervals, numButtons, vertical, WeightCount, Alignment } = sample;
  return { Description, Unit, minValue, maxValue, intervals, numButtons, vertical, WeightCount, Alignment };
}

function createCaseButton(dialog: ColumnFilteringDialog, isCaseSensitive: boolean): Button {
  const { CaseButtonSize, ControlBorderWidth } = LayoutScheme.Current.Filter;
  const button = createDialogButton(
    CaseButtonSize,
    CaseButtonSize,
    () => button.SetActive(!button.IsActive()),
    (styled) => dialog.CaseButtonStyleHandler(styled),
  );
  button.SetLabel('Aa');
  button.SetBorderWidth(ControlBorderWidth);
  button.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
  button.SetActive(isCaseSensitive);
  return button;
}
