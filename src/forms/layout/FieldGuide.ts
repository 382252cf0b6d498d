/*
 * Remembers one field while the form that contains it is being brought up, then scrolls to it and
 * marks it. `Show` stores the field and either goes straight on or has the collection's list
 * select the right form. In the second case the field waits until `OnFormFilled` is called for
 * that form.
 */
import { isShown } from '../../pyxclientfx/views/helpers/closableViews';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../pyxclientfx/views/View';
import type { FormControl, FormControlType } from '../controls/FormControl';
import { LabeledControl } from '../controls/LabeledControl';
import { DataStructureContainer } from '../controls/rows/DataStructureContainer';
import { isTextControl } from '../controls/text/textControlClass';
import type { FormBuilder } from '../FormBuilder';
import type { FieldPlace } from '../messages';

/** A new form is laid out after the current work. */
const LAYOUT_DELAY_MS = 50;
/** What stays visible above the field. */
const MARGIN = 8;
const FIELD_TYPES: FormControlType[] = ['TextBox', 'SelectList', 'Checkbox', 'DatePicker'];

/** Leads the user to a field that has to be put right. */
export class FieldGuide {
  private m_field: FieldPlace | null = null;

  constructor(private readonly m_builder: FormBuilder) {}

  /** Shows the field's form first if the collection shows another one. */
  Show(field: FieldPlace): void {
    // Stored before the comparison, because `OnFormFilled` takes the field from here on both
    // paths.
    this.m_field = field;
    const { formId, instanceNumber } = this.m_builder.GetFormAddress();
    if (formId === field.formId && instanceNumber === field.instanceNumber) this.OnFormFilled();
    else this.m_builder.m_formList?.SelectForm(field);
  }

  /** To be called when a form has its data. */
  OnFormFilled(): void {
    const field = this.m_field;
    // Cleared at once, so that filling a form again later does not lead the user back to the same
    // field.
    this.m_field = null;
    if (field) this.m_builder.m_formLifetime.Delay(LAYOUT_DELAY_MS, () => this._Reveal(field));
  }

  FocusFirst(): void {
    const isOffered = (control: FormControl) =>
      FIELD_TYPES.includes(control.formControlType) && isShown(control) && !control.IsDisablePointerEventsSet();
    const field = [...this.m_builder.m_elementDic.values()].find(isOffered);
    field?.SetFocus();
    if (!isTextControl(field)) return;
    const { length } = field.GetText();
    // Equal indices select nothing and put the caret behind the last character.
    field.SetTextSelectionIndices(length, length);
  }

  private _Reveal({ Binding, Section, Row }: FieldPlace): void {
    const builder = this.m_builder;
    const survey = Section === undefined ? null : builder.m_elements.m_surveyControl;
    const element = survey ?? this._Find(Binding);
    if (!element) return;
    // The whole labelled control is scrolled to, not just its inner control, so the label counts
    // as part of what must be visible.
    scrollTo(element);
    const control = element instanceof LabeledControl ? element.GetControl() : element;
    // Without a row the field itself is at fault. With one, the row belongs to a container or is a
    // question of the survey, and `survey` is set only if `Section` is.
    if (Row === undefined) {
      control?.SetValid(false);
      if (isTextControl(control)) control.Focus();
    } else if (control instanceof DataStructureContainer) control.m_body.ScrollItemIntoView(Row);
    else survey?.ShowQuestion(Section!, Row);
  }

  private _Find(fullBinding: string): FormControl | undefined {
    const builder = this.m_builder;
    return [...builder.m_elementDic.values()].find(
      ({ Binding, containerBinding }) =>
        Binding !== undefined && !containerBinding && builder.ConvertToFullBinding(Binding) === fullBinding,
    );
  }
}

function scrollTo(view: View): void {
  // Scroll views can be nested, so the walk goes on to the outermost parent. A view 700 below the
  // top of a 600 high parent scrolled by 100 is out of sight, and the new offset is 100 + 700 - 8
  // = 792.
  for (let parent = view.GetParent(); parent; parent = parent.GetParent()) {
    if (!(parent instanceof VerticalScrollView)) continue;
    const top = view.GetTopPositionRelativeToScreen() - parent.GetTopPositionRelativeToScreen();
    const isSeen = top >= 0 && top + view.GetHeight() <= parent.GetHeight();
    if (!isSeen) parent.ScrollToVerticalOffset(Math.max(0, parent.GetScrollOffset() + top - MARGIN));
  }
}
