import { Button as FrameworkButton } from '../../../pyxclientfx/controls/buttons/Button';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { pressByKeyboard } from '../../../yarrowui/helpers/pressByKeyboard';
import type { ItemTemplateDefinition, WrappedElement } from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { isRecord, memberOf } from '../../values';
import { Checkbox } from '../Checkbox';
import { parentControlClass, rowPropertyOf } from '../controlClasses';
import { controlsIn, type FormControl, isFormControl } from '../FormControl';
import { Panel } from '../Panel';
import { DatePicker } from '../text/DatePicker';
import { TextField } from '../text/TextField';
import { flowFieldsOf } from './strips';

const COVER_COLORS = { selected: 0xa9a9a9aa, unselected: 0xdcdcdcaa };
const FILL_DELAY = 5;

/** One row of a data structure. The list reuses it for other records. */
export class ItemTemplate extends parentControlClass(ContainerView, 'ItemTemplate') {
  readonly columns: WrappedElement[];
  /** Lies over the controls in select mode, and takes the presses. */
  readonly m_cover: Panel;
  m_isReadOnly = false;

  private readonly m_filling = new LatestRequest(this.Lifetime);

  constructor(builder: FormBuilderApi, definition: ItemTemplateDefinition) {
    super();
    this.m_builder = builder;
    Object.assign(this, flowFieldsOf(definition));
    this.columns = definition.Columns ?? [];

    const cover = new Panel(builder);
    cover.RegisterPlatformTargetPressGestureListener();
    pressByKeyboard(cover, () => cover.OnPressGesture());
    cover.Hide();
    cover.FitInView(this);
    this.m_cover = cover;
  }

  /** Builds the row's controls for a width. */
  SetAbsoluteWidth(width: number | undefined): void {
    this.absoluteWidth = width;
    this.m_builder?.BuildForm(this.columns, this);
    super.SetReadOnly(this.m_isReadOnly);
  }

  /** Names the controls after their columns, whose titles are too far away for screen readers to find them. */
  NameCells(columnTitles: readonly string[]): void {
    const cells = controlsIn(this).filter((control) => control !== this.m_cover);
    // A header may have one title for several columns.
    const titles = columnTitles.length === cells.length ? columnTitles : [];
    cells.forEach((cell, column) => {
      if (cell.Binding) setAccessibleName(cell, titles[column] || rowPropertyOf(cell.Binding));
    });
  }

  override SetReadOnly(readOnly?: unknown): void {
    if (readOnly != null) this.m_isReadOnly = Boolean(readOnly);
    super.SetReadOnly(readOnly);
  }

  override SubmitChanges(): void {}

  /** Like `Clear`, but keeps the captions and pictures of the definition, which no record would bring back. */
  ClearValues(): void {
    clearValuesIn(this);
  }

  ShowCover(position: number, isSelected: boolean, onPress: () => void): void {
    this.m_cover.SetBackgroundColor(isSelected ? COVER_COLORS.selected : COVER_COLORS.unselected);
    this.m_cover.OnPressGesture = onPress;
    this.m_cover._Describe = () => ({ role: 'checkbox', name: String(position + 1), isChecked: isSelected });
    this.m_cover.BringToFront();
    this.m_cover.Show();
  }

  /** Fills the row once the list has shown it, unless it has been given another record by then. */
  FillSoon(fill: () => void): void {
    this.m_filling.Begin().Delay(FILL_DELAY, fill);
  }

  SetData(rowBinding: string, record: unknown, position: number): void {
    this.SetViewData(this.GetViews(), rowBinding, record, position);
  }

  /** Fills the bound controls among the views and their descendants, and unfreezes them. */
  private SetViewData(views: readonly View[], rowBinding: string, record: unknown, position: number): void {
    for (const view of [...views]) {
      if (view instanceof FrameworkButton) Object.assign(view, { DataStructureGroupPosition: position });
      // The rows of a nested data structure show records of their own.
      if (!(view instanceof ItemTemplate)) this.SetViewData(view.m_views, rowBinding, record, position);
      if (isFormControl(view) && view.Binding) this._Fill(view, view.Binding, rowBinding, record);
    }
  }

  private _Fill(control: FormControl, binding: string, rowBinding: string, record: unknown): void {
    const builder = this.m_builder;
    if (!builder) return;
    const name = rowPropertyOf(binding);
    control.containerBinding = rowBinding;
    control.containerRecord = isRecord(record) ? record : undefined;
    control.SetValid(!(isRecord(record) && builder.m_refusedCells.Has(record, name)));

    const value = memberOf(record, name);
    const dataType = builder.m_bindingDataTypeDic.get(builder.ConvertToFullBinding(binding));
    control.FreezeChanges();
    if (value != null && value !== '') builder.SetDataOnElement(control, value, dataType);
    else prepareEmptyControl(builder, control, dataType);
    control.UnfreezeChanges();
  }
}

function clearValuesIn(parent: View): void {
  for (const control of controlsIn(parent)) {
    const type = control.formControlType;
    const isFixed = type === 'Image' || (type === 'Label' && !control.Binding);
    if (type === 'Panel' || type === 'LabeledControl') clearValuesIn(control);
    else if (!isFixed) control.Clear();
  }
}

/** A control without a value must still take input of its data type, and show nothing of the row's former record. */
function prepareEmptyControl(builder: FormBuilderApi, control: FormControl, dataType: string | undefined): void {
  if (control.formControlType === 'DataStructureContainer') builder.SetDataOnElement(control, [], undefined);
  if (control instanceof Checkbox) control.isBoolean = dataType === 'Boolean';
  if (!(control instanceof TextField) || control.isReadOnly) return;
  if (dataType !== 'Date') {
    // This gives a number its keyboard.
    builder.SetDataOnElement(control, '', dataType);
  } else if (uiContext().IsWpfPlatform()) {
    DatePicker.Cover(builder, control);
  } else {
    control.IsDate = true;
    control.ChangeToDatePicker();
  }
}
