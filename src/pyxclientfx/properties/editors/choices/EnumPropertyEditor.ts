/*
 * Lays out a drop-down from the description's choices, or a fixed text if the record is read-only.
 * The record's value is first turned into a position in the choices, which decides what the closed
 * control shows. A pick then goes the other way, from position to value, into the record and on to
 * the host.
 */
import { TextView } from '../../../text/TextView';
import { areEqual, toText } from '../../converters/comparison';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { addReadOnlyText } from '../addReadOnlyText';
import { styleEditorText } from '../editorLooks';
import { PropertyEditor, type PropertyEditorHost } from '../PropertyEditor';
import { DropDownPropertyEditor } from './DropDownPropertyEditor';

/** Offers the choices of the property's description. A value that is not one of them is shown as plain text. */
export class EnumPropertyEditor extends DropDownPropertyEditor {
  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    const choices = description.Choices ?? [];
    // A value whose text is "2" finds the third choice. Without a match the position is -1, and
    // the raw value is shown instead.
    const position = choices.findIndex((_, index) => String(index) === toText(record.Value));
    if (record.IsReadonly) {
      addReadOnlyText(this, host, description, record, () => choices[position]?.Label ?? record.Value);
      return;
    }
    const height = this._GetValueHeight();
    const dropDown = this._AddDropDown(host, choices.length, height);
    dropDown.OnCreateOptionView = createOption;
    dropDown.OnConfigureOptionView = (option: TextView, index) => {
      option.SetHeight(height);
      option.SetText(choices[index].Label);
    };
    if (position >= 0) dropDown.SelectOption(position);
    else dropDown.SetPlaceholderText(toText(record.Value));

    // Set after the initial selection above, so that selecting the current choice during layout
    // cannot commit it.
    dropDown.OnOptionSelected = (index) => {
      // A choice without a `Value` of its own commits its position; a `Value` of 0 is kept.
      const value = choices[index].Value ?? index;
      if (record.Value !== '' && areEqual(value, record.Value)) return;
      // Updated before the commit, because the host may destroy the editor during that call.
      record.Value = value;
      host.CommitPropertyValue(record, description, value);
    };
  }
}

function createOption(): TextView {
  const option = new TextView();
  styleEditorText(option);
  PropertyEditor.SetPropertyEditorTextPadding(option);
  return option;
}
