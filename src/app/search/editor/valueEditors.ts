/*
 * Builds the controls in which the value of a search condition is entered, and turns what they
 * hold into the fields of a PropertyValue. A value comes from typed text, from a picked entry or
 * from the coordinate fields of a point, and each way of storing it writes Value and DisplayValue
 * together. ValueType records whether text or a pick was stored last; storing a point leaves it
 * alone. Picks are stored as strings, so finding the entry again compares text.
 */
import { DropDownControl } from '../../../pyxclientfx/controls/dropdown/DropDownControl';
import { HorizontalAlignment, TextFieldReturnKeyType, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { withDecimalSign } from '../../../pyxclientfx/core/locale';
import { readTypedNumber } from '../../../pyxclientfx/core/typed/readTypedNumber';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { createPlainRow, frameOptions, type OptionRow } from '../../../yarrowui/inputs/filterOptionRows';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import type { Query } from '../query/Query';
import {
  isPicked,
  NONE,
  type PointValue,
  type PropertyValue,
  PropertyValueType,
  type RawValue,
  type StandardValue,
} from '../query/records';
import { AdvancedSearchUi, SearchUi } from '../strings';
import { CONTROL_HEIGHT } from './editorLayout';

export const VISIBLE_OPTIONS = 5;
const MAX_TEXT_LENGTH = 500;
const TEXT_SIZE = 14;
const CORNER_RADIUS = 3;
const COORDINATE = { labelWidth: 20, gap: 10, fieldWidth: 70 };

export type Axis = keyof PointValue;

/** Holds one field for each coordinate. */
export class PointBox extends ContainerView {
  /**
   * A Map keeps its insertion order, so the fields come back in the order of the axes given to the
   * constructor.
   */
  private readonly m_fields = new Map<Axis, TextField>();

  constructor(axes: Axis[], start: PointValue, availableWidth: number, onChange: () => void) {
    super();
    this.SetHeight(LayoutScheme.tableRowHeight);
    const { labelWidth, gap, fieldWidth } = COORDINATE;
    // Each axis gets an equal share, less its label and gap, up to the full field width. With
    // three axes, 300 gives 100 - 20 - 10 = 70, while 240 gives 80 - 30 = 50.
    const width = Math.min(fieldWidth, Math.floor(availableWidth / axes.length) - labelWidth - gap);
    const views = axes.flatMap((axis) => {
      const name = { x: AdvancedSearchUi.LABEL_X, y: AdvancedSearchUi.LABEL_Y, z: AdvancedSearchUi.LABEL_Z }[axis];
      const label = new TextView();
      const placement = { alignment: HorizontalAlignment.Right, verticalAlignment: VerticalAlignment.Middle };
      label.Configure({ width: labelWidth, height: CONTROL_HEIGHT, text: { text: name, ...placement } });
      // A missing coordinate leaves its field empty, while a coordinate of 0 is shown as 0.
      const field = createValueField(withDecimalSign(String(start[axis] ?? '')), onChange);
      field.SetWidth(width);
      setAccessibleName(field, name);
      this.m_fields.set(axis, field);
      return [label, gap, field];
    });
    this.FillH(views, 0, null, null, null);
  }

  get Fields(): TextField[] {
    return [...this.m_fields.values()];
  }

  /** An empty field reads as 0, and other text that is no number as NaN. */
  Store(value: PropertyValue): void {
    const texts = this.Fields.map((field) => field.GetText());
    // Coordinates are taken by position, so the axes must have been given as x, y or x, y, z. The
    // texts "1" and "" are stored as { x: 1, y: 0 } but displayed as "(1, )".
    const [x, y, z] = texts.map((text) => (text.trim() ? readTypedNumber(text) : 0));
    value.Value = this.m_fields.has('z') ? { x, y, z } : { x, y };
    value.DisplayValue = `(${texts.join(', ')})`;
  }
}

export function createValueField(text: string, onChange: () => void): TextField {
  const field = new TextField();
  const { DropDownBackgroundColor: background, ForegroundColor } = ColorScheme.Current;
  // It looks like the selectors beside it.
  const look = { background, border: { width: 1, color: ForegroundColor }, corner: { radius: CORNER_RADIUS } };
  field.Configure({ height: CONTROL_HEIGHT, ...look, text: { text, size: TEXT_SIZE } });
  field.SetUserInputCharacterLimit(MAX_TEXT_LENGTH);
  field.DisableSystemViewAutoCorrection();
  field.SetReturnKeyType(TextFieldReturnKeyType.Done);
  field.OnReturnKeyPress = () => {
    DismissKeyboard();
    return true;
  };
  field.OnChange = () => {
    onChange();
    return false;
  };
  return field;
}

export function createValueDropDown(entries: StandardValue[], onSelected: (index: number) => void): DropDownControl {
  const dropDown = new DropDownControl();
  dropDown.SetOptionHeight(LayoutScheme.tableRowHeight);
  frameOptions(dropDown.GetOptionsContainer()!);
  dropDown.OnCreateOptionView = createPlainRow;
  // The entry is looked up when its row is configured, but the count is set once, so the array
  // must keep its length and order while the drop-down uses it.
  dropDown.OnConfigureOptionView = (row: OptionRow, position) => row.label.SetText(entries[position]?.DisplayLabel);
  dropDown.OnOptionSelected = onSelected;
  dropDown.SetVisibleOptionRowsCount(VISIBLE_OPTIONS);
  dropDown.SetOptionCount(entries.length);
  return dropDown;
}

/**
 * The values are 1 and 0 because findPickedEntry turns true and false into these numbers before it
 * compares.
 */
export function booleanEntries(): StandardValue[] {
  return [
    { DisplayLabel: SearchUi.TEXT_True, Value: 1 },
    { DisplayLabel: SearchUi.TEXT_False, Value: 0 },
  ];
}

/** A number from find similar is in the model's unit, but typed text is read in the unit that the user sees. */
export function editableValueOf({ Value, DisplayValue }: PropertyValue): RawValue {
  // A number without a display text is returned as it is, and so is a value that is no number.
  return typeof Value === 'number' && DisplayValue ? DisplayValue : Value;
}

export function storeTypedText(value: PropertyValue, text: string): void {
  // This must come before ValueType is overwritten below, as the old type tells whether a picked
  // position has to be cleared.
  if (value.ValueType === PropertyValueType.DropDown) value.ValueIndex = NONE;
  value.Value = text;
  value.DisplayValue = text;
  value.ValueType = PropertyValueType.TextBox;
  delete value.InOwnUnits;
}

/** A number that was typed in another unit than the one that the field is about to show gets its unit behind it. */
export function keepTypedUnit({ QxProperty: property, PropertyValue: value }: Query, shown?: string): void {
  // The unit is read from the property, so this must run while the property still carries the unit
  // in which the text was typed. With "5" typed in m and mm about to be shown, the value becomes
  // "5 m".
  const { Unit: typedIn } = property;
  if (typeof value.Value !== 'string' || isPicked(property, value) || Number.isNaN(readTypedNumber(value.Value)))
    return;
  if (typedIn && shown && typedIn !== shown) storeTypedText(value, `${value.Value} ${typedIn}`);
}

export function storePickedEntry(value: PropertyValue, entry: StandardValue | undefined, index: number): void {
  value.ValueIndex = index;
  // Without an entry, the value and its display text become empty, though the index is stored as
  // given.
  value.Value = String(entry?.Value ?? '');
  value.DisplayValue = entry?.DisplayLabel ?? '';
  value.ValueType = PropertyValueType.DropDown;
}

/** The stored position is not trusted: in another model, another entry may stand there. */
export function findPickedEntry(entries: StandardValue[], { Value }: PropertyValue): number {
  // Both sides are compared as text, so a stored "3" finds an entry with the number 3, and true
  // finds the entry with 1. Among entries with equal values the first wins, and without a match
  // the result is -1.
  const wanted = String(typeof Value === 'boolean' ? Number(Value) : Value);
  return entries.findIndex((entry) => String(entry.Value) === wanted);
}
