import { LayoutScheme as KitLayoutScheme } from '../../../../app/kit/theme/LayoutScheme';
import { DropDownControl } from '../../../../pyxclientfx/controls/dropdown/DropDownControl';
import { VerticalAlignment } from '../../../../pyxclientfx/core/enums';
import { withDecimalSign } from '../../../../pyxclientfx/core/locale';
import { explainAmbiguity } from '../../../../pyxclientfx/properties/inputs/explainAmbiguity';
import { TypedEntry } from '../../../../pyxclientfx/properties/inputs/TypedEntry';
import type { TextField } from '../../../../pyxclientfx/text/TextField';
import { TextView } from '../../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../../pyxclientfx/theming/LayoutScheme';
import type { ContainerView } from '../../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../../pyxclientfx/views/helpers/setAccessibleName';
import type { View } from '../../../../pyxclientfx/views/View';
import { l10n } from '../../../core/l10n';
import type { PropertyInfo } from '../../messages';
import { RuleUiHelper } from '../../RuleUiHelper';
import type { PrimitiveValue } from '../../values';
import { isUnfinishedValue, readTypedValue, type ValueType } from '../typedValue';
import { createValueField } from '../valueField';

const TEXT_BOX_WIDTH = 250;
const DROP_DOWN = { width: 200, visibleRows: 5, textSize: 14, rowColor: 0xffffffff };

export interface TypedProperty extends ValueType {
  /** The standard values, or null if a value is typed. */
  enumeratedValues: NonNullable<PropertyInfo['EnumeratedValues']> | null;
}

/** Is notified of what the user chooses or types. */
interface ValueListener {
  OnValueSelected(index: number): void;
  OnValueTextChanged(): void;
}

/** The value of a property expression: a drop-down for a property with standard values, and else a text box. */
export class ValueInput {
  /** Null while no value is asked for, or while the text is not yet a valid value. */
  held: { value: PrimitiveValue; label: string } | null = null;
  readonly textBox: TextField;
  readonly dropDown = new DropDownControl();
  private m_property: TypedProperty | null = null;
  private m_allowedText = '';
  private readonly m_entry: TypedEntry;

  /** Adds both views, hidden, to the right of the operator button. */
  constructor(content: ContainerView, operatorButton: View, listener: ValueListener) {
    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    const placeholder = l10n.TEXT_ClashRulePropertyExpressionEnterValue;
    this.textBox = createValueField(TEXT_BOX_WIDTH, placeholder);
    this.m_entry = new TypedEntry(this.textBox);
    this.textBox.LeftEdgeMidpoint().Align(operatorButton.RightEdgeMidpoint(), MediumMargin);
    this.textBox.OnChange = () => {
      listener.OnValueTextChanged();
      return false;
    };
    this._SetUpDropDown();
    this.textBox.OnBlur = () => {
      this.m_entry.Forget();
      return false;
    };
    this.dropDown.LeftEdgeMidpoint().Align(operatorButton.RightEdgeMidpoint(), SmallMargin);
    this.dropDown.OnOptionSelected = (index) => listener.OnValueSelected(index);
    content.AddView(this.dropDown);
    content.AddView(this.textBox);
    this.Reset(null);
  }

  /** What to type instead of a text that is not, or not yet, a value. Null if there is no such text. */
  get correction(): string | null {
    const text = this.textBox.GetText();
    if (this.held || !this.textBox.IsVisible() || !text.trim()) return null;
    return explainAmbiguity(text) ?? l10n.TEXT_ClashRulePropertyExpressionEnterValue;
  }

  /** `room` is the width that is left beside the operator button. In a stack of lines the value takes all of it. */
  FitInto(room: number, isStacked: boolean): void {
    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    const limit = (width: number, gap: number) => (isStacked ? room - gap : Math.min(width, room - gap));
    this.textBox.SetWidth(limit(TEXT_BOX_WIDTH, MediumMargin));
    this.dropDown.SetWidth(limit(DROP_DOWN.width, SmallMargin));
  }

  /** Forgets the held value and hides both views. The next value belongs to this property. */
  Reset(property: TypedProperty | null): void {
    this.m_property = property;
    this.held = null;
    this.textBox.Hide();
    this.dropDown.Hide();
  }

  ShowTextBox(): void {
    this.m_allowedText = '';
    this.textBox.SetText('');
    this.textBox.Show();
  }

  ShowDropDown(): void {
    const count = this.m_property?.enumeratedValues?.length ?? 0;
    const { dropDown } = this;
    dropDown.ClearCurrentOptionView();
    dropDown.SetPlaceholderText(l10n.TEXT_ClashRulePropertyExpressionPickValue);
    dropDown.SetVisibleOptionRowsCount(Math.min(DROP_DOWN.visibleRows, count));
    dropDown.SetOptionCount(count);
    dropDown.ReloadOptions();
    dropDown.Show();
    if (count > 0) dropDown.SelectOption(0);
  }

  /** Shows a stored value. A standard value that is no longer offered leaves the first one selected. */
  ShowValue(value: PrimitiveValue | null | undefined): void {
    if (!this.m_property || value == null) return;
    const { enumeratedValues, propertyType } = this.m_property;
    if (enumeratedValues) {
      const index = enumeratedValues.findIndex(({ Value }) => Value === value);
      if (index >= 0) this.dropDown.SelectOption(index);
    } else {
      const text = RuleUiHelper.PrimitiveTypeToString(value, propertyType);
      this.textBox.SetText(typeof value === 'number' ? withDecimalSign(text) : text);
      this.HoldText();
    }
  }

  HoldChoice(index: number): void {
    const choice = this.m_property?.enumeratedValues?.[index];
    if (choice) this.held = { value: choice.Value, label: choice.DisplayLabel };
  }

  /** Unfinished text stays and counts as no value. Text that can never become a value is undone. */
  HoldText(): void {
    if (!this.m_entry.Resume()) return;
    const text = this.textBox.GetText();
    const type = this.m_property ?? {};
    const value = readTypedValue(text, type);
    if (value === null && !isUnfinishedValue(text, type)) {
      if (text !== this.m_allowedText) this.m_entry.Refuse(() => this.textBox.SetText(this.m_allowedText));
      return;
    }
    this.m_allowedText = text;
    this.held = value === null ? null : { value, label: text };
  }

  private _SetUpDropDown(): void {
    const { dropDown } = this;
    dropDown.SetOptionHeight(KitLayoutScheme.tableRowHeight);
    dropDown.Configure({ width: DROP_DOWN.width, background: ColorScheme.Current.BackgroundColor });
    setAccessibleName(dropDown, l10n.TEXT_ClashRulePropertyExpressionPickValue);
    dropDown.OnCreateOptionView = createChoiceRow;
    dropDown.OnConfigureOptionView = (row: TextView, index) =>
      row.SetText(this.m_property?.enumeratedValues?.[index]?.DisplayLabel);
  }
}

function createChoiceRow(): TextView {
  const margin = LayoutScheme.Current.MediumMargin;
  const row = new TextView();
  row.Configure({
    background: DROP_DOWN.rowColor,
    text: { size: DROP_DOWN.textSize, verticalAlignment: VerticalAlignment.Middle, padding: [margin, 0, margin, 0] },
  });
  return row;
}
