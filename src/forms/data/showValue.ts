/*
 * Hands a value to the setter that suits the class of the control, once a labelled control has
 * been unwrapped to the control inside it. A control bound to a custom attribute takes a separate
 * path, on which type and value come from the builder's full data instead of the arguments. Text
 * controls are split again by data type, because a date needs a picker or a readable text
 * depending on the platform and on the box.
 */
import { TextFieldKeyboardType } from '../../pyxclientfx/core/enums';
import { LOGE } from '../../pyxclientfx/core/log';
import { uiContext } from '../../yarrowui/core/uiContext';
import { Checkbox } from '../controls/Checkbox';
import type { FormControl } from '../controls/FormControl';
import { Label } from '../controls/Label';
import { LabeledControl } from '../controls/LabeledControl';
import { DataStructureContainer } from '../controls/rows/DataStructureContainer';
import { SelectList } from '../controls/SelectList';
import { DatePicker } from '../controls/text/DatePicker';
import { formatDate, parseDate } from '../controls/text/dates';
import { TextField } from '../controls/text/TextField';
import type { TextControl } from '../controls/text/textControlClass';
import { isTextControl } from '../controls/text/textControlClass';
import type { FormBuilder } from '../FormBuilder';
import { memberOf, readNumber, shownTextOf, textOf } from '../values';

/**
 * A type without an entry leaves the control's keyboard as it is.
 */
const KEYBOARDS = new Map<string | undefined, TextFieldKeyboardType>([
  ['Number', TextFieldKeyboardType.Numbers],
  ['Integer', TextFieldKeyboardType.Numbers],
  ['Double', TextFieldKeyboardType.Decimal],
]);

/** The data types of custom attributes, by their type codes. */
const CUSTOM_TYPES = new Map<unknown, string>([
  [4, 'Date'],
  [5, 'Boolean'],
]);

/** Puts a value that the host delivered into a control. It is not sent back. */
export function showValue(
  builder: FormBuilder,
  element: FormControl,
  value: unknown,
  dataType?: string,
  readOnly?: boolean,
): void {
  const control = element instanceof LabeledControl ? element.GetControl() : element;
  // With nothing to show, the request still has to be counted off before leaving.
  if (dataType === 'Hidden' || !control) {
    builder.DecrementRequests();
    return;
  }
  // The binding "custom_12" gives the prefix "custom" and the number "12". Without an underscore,
  // or without a binding, `number` is undefined and the ordinary path is taken.
  const [prefix, number] = control.Binding?.split('_') ?? [];
  if (prefix === 'custom' && number !== undefined) {
    showCustomAttribute(builder, control, number);
    return;
  }
  // Null and undefined become an empty text here, so the branches below never receive either of
  // them.
  showByKind(builder, control, value ?? '', dataType);
  if (readOnly !== undefined) control.SetReadOnly(readOnly);
}

function showCustomAttribute(builder: FormBuilder, control: FormControl, number: string): void {
  const { custom_attributes: attributes, custom_properties: properties } = builder.m_fullData;
  // `custom_properties` is consulted only if `custom_attributes` is null or undefined. An empty
  // record of attributes still wins.
  const entry = memberOf(attributes ?? properties, number);
  builder.DisplayLabeledView(control, CUSTOM_TYPES.get(readNumber(memberOf(entry, 'type'))), memberOf(entry, 'value'));
}

/**
 * The first matching branch wins, so the date test has to stay ahead of the general one for text
 * controls. A control of another kind ignores the value.
 */
function showByKind(builder: FormBuilder, control: FormControl, value: unknown, dataType?: string): void {
  if (control instanceof Label) builder.DisplayLabeledView(control, dataType, value);
  else if (control instanceof SelectList) control.SetSelection(value);
  else if (control instanceof Checkbox) showState(control, value, dataType);
  else if (control instanceof DataStructureContainer) control.SetData(dataType === 'Array' ? parseRows(value) : value);
  else if (isTextControl(control) && dataType === 'Date') showDate(builder, control, value);
  else if (isTextControl(control)) showText(control, value, dataType);
}

function showState(checkbox: Checkbox, value: unknown, dataType?: string): void {
  // The mark is only ever set here. A later value of another type does not clear it.
  if (dataType === 'Boolean') checkbox.isBoolean = true;
  checkbox.SetState(readNumber(value) === 1 || value === 'true' || value === 'True');
}

/** A text that is not JSON is returned as it is, and the container reports it. */
function parseRows(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  try {
    // An empty text means no rows. `JSON.parse` would throw on it.
    return value === '' ? [] : JSON.parse(value);
  } catch {
    return value;
  }
}

function showText(control: TextControl, value: unknown, dataType?: string): void {
  const keyboard = KEYBOARDS.get(dataType);
  if (keyboard !== undefined && control instanceof TextField) control.SetKeyboardType(keyboard);
  // A refused value is shown as it was typed.
  control.SetText(control.m_valid ? shownTextOf(value, dataType) : textOf(value));
}

function showDate(builder: FormBuilder, control: TextControl, value: unknown): void {
  const date = parseDate(value);
  // The log names the control, because the value is the user's.
  if (!date && textOf(value).trim() !== '') LOGE(`Date conversion failed on the value of ${control.id}`);
  // An editable box on the desktop gets a picker over it and skips the steps below. A read-only
  // one goes on like those of other platforms.
  if (uiContext().IsWpfPlatform() && !control.isReadOnly) {
    const picker = DatePicker.Cover(builder, control);
    if (date) picker.SetCurrentDate(date);
    return;
  }
  // A multi-line box has no date pop-up. It sends its text, which has to be readable as a date in any language.
  if (!(control instanceof TextField)) {
    control.SetText(date?.toDateString());
    return;
  }
  control.IsDate = true;
  // The control is handed the raw value, while its text shows the formatted date, or nothing if
  // the value could not be read.
  control.Date = value;
  control.ChangeToDatePicker();
  control.SetText(date ? formatDate(date) : '');
}
