import { DatePickerControl } from '../../../pyxclientfx/controls/native/DatePickerControl';
import { destroyView } from '../../../pyxclientfx/views/helpers/destroyView';
import { alignEdges } from '../../../pyxclientfx/views/helpers/edges';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { inputControlClass } from '../controlClasses';
import type { TextControl } from './textControlClass';

/** The native date picker that stands in for a text control with a date on the Windows desktop host. */
export class DatePicker extends inputControlClass(DatePickerControl, 'DatePicker') {
  private readonly m_textBox: TextControl;

  /** The picker sends its changes under the binding and the element id of the text control. */
  constructor(builder: FormBuilderApi, textBox: TextControl) {
    super();
    this.m_builder = builder;
    this.m_textBox = textBox;
    this.Binding = textBox.Binding;
    this.id = textBox.id;
    this.SetBackgroundColor(textBox.GetBackgroundColor());
    this.SetBorderColor(textBox.GetBorderColor());
    this.SetBorderWidth(textBox.GetBorderWidth());
    textBox.m_coveringPicker = this;
  }

  /** Returns the picker of a text control. The first call lays it over the control, and hides the control. */
  static Cover(builder: FormBuilderApi, textBox: TextControl): DatePicker {
    if (textBox.m_coveringPicker) return textBox.m_coveringPicker;
    const picker = new DatePicker(builder, textBox);
    alignEdges(picker, textBox);
    textBox.GetParent()?._AddView(picker);
    textBox.Hide();
    builder.HideQuickTextButton(textBox);
    return picker;
  }

  /** A native picker cannot be given "no date", so one that has a date is replaced. */
  Reset(): void {
    const { m_builder: builder, m_textBox: textBox } = this;
    if (!builder || !this.m_date) return;
    const isValid = textBox.m_valid;
    textBox.m_coveringPicker = undefined;
    destroyView(this);
    // The new picker takes over the usual border, and only then turns red.
    textBox.SetValid(true);
    DatePicker.Cover(builder, textBox);
    textBox.SetValid(isValid);
  }

  /** A cleared date is sent as null. */
  override SubmitChanges(): void {
    this.containerRecord = this.m_textBox.containerRecord;
    this._SendValue(this.m_date);
  }

  override OnDateSelected(_date: Date | null): void {
    this.SubmitChanges();
    this._RunScripts(this.ChangeEvents);
  }
}
