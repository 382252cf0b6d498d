/*
 * Shows a date picker, or plain text for a read-only record, and passes each accepted choice
 * straight to the host. The last date is kept in the layout closure, not in a field.
 */
import { DatePickerControl } from '../../../controls/native/DatePickerControl';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { addReadOnlyText } from '../addReadOnlyText';
import { styleEditorBox } from '../editorLooks';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';

/** Edits a date with the host's date picker. It commits the picked date, or null when the user clears it. */
export class DatePropertyEditor extends PropertyEditor {
  private m_datePicker: DatePickerControl | null = null;

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    if (record.IsReadonly) {
      addReadOnlyText(this, host, description, record);
      return;
    }
    let current = toDate(record.Value);
    const picker = new DatePickerControl();
    styleEditorBox(picker);
    // Without a usable date the picker starts at today, but nothing is committed until the user
    // chooses.
    picker.SetCurrentDate(current ?? new Date());
    picker.OnDateSelected = (date) => {
      // Clearing an already empty date is not a change, so it is not committed.
      if (!date && !current) return;
      current = date;
      host.CommitPropertyValue(record, description, date);
    };
    this.m_datePicker = picker;
    this.AddView(picker);
  }

  override _RefreshStyle(): void {
    this.m_datePicker?.SetEnabled(this.IsEnabled());
  }
}

/**
 * A text such as "abc" parses to a date whose time is NaN, and so gives null, as do numbers and
 * undefined.
 */
function toDate(value: unknown): Date | null {
  const date = typeof value === 'string' ? new Date(value) : value;
  return date instanceof Date && !Number.isNaN(date.getTime()) ? date : null;
}
