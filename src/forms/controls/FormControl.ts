import type { View } from '../../pyxclientfx/views/View';
import type { DataRecord, ScriptEntry } from '../definitions';
import type { FormBuilderApi } from '../FormBuilderApi';
import type { PlacedFields } from '../layout/layoutTypes';

/** Both text controls have the type "TextBox", so that scripts treat them alike. */
export type FormControlType =
  | 'Panel'
  | 'Label'
  | 'LabeledControl'
  | 'QuickTextButton'
  | 'SelectList'
  | 'TextBox'
  | 'Survey'
  | 'Button'
  | 'Checkbox'
  | 'DatePicker'
  | 'Image'
  | 'ImageSelector'
  | 'DataStructureContainer'
  | 'DataStructureGroup'
  | 'ItemTemplate';

/** The scripts of a control, by event. A control starts with an empty list for each event that it raises. */
interface ScriptLists {
  ChangeEvents?: ScriptEntry[];
  FocusEvents?: ScriptEntry[];
  BlurEvents?: ScriptEntry[];
  LoadEvents?: ScriptEntry[];
  UnloadEvents?: ScriptEntry[];
  ClickEvents?: ScriptEntry[];
}

/** What the builder and the containers may rely on in every control of a form. */
export interface FormControlMembers extends PlacedFields, ScriptLists {
  readonly formControlType: FormControlType;
  /** Null once the control is destroyed. */
  m_builder: FormBuilderApi | null;
  /** The key in the builder's element table. */
  id?: string;
  Binding?: string;
  /** In a row of a data structure: the row's binding, and the record that the row shows. */
  containerBinding?: string;
  containerRecord?: DataRecord;

  /** Blanks the control without reporting a change. */
  Clear(): void;
  /** An input that was made read-only stays so. A call without a value changes nothing. */
  SetReadOnly(readOnly?: unknown): void;
  /** A frozen control sends no changes and runs no change scripts. Inputs start frozen. */
  FreezeChanges(): void;
  UnfreezeChanges(): void;
  /** Shows whether the host accepted the control's last change. */
  SetValid(valid: boolean): void;
  /** Sends the value of a bound control. A check box takes the value to send, and a select list an option's index. */
  SubmitChanges(value?: unknown): void;

  OnLoad?(): void;
  OnUnload?(): void;
  /** Called when a data property that the control's list query names has changed. */
  OnDependentDataChange?(): void;
  /** Called when the return key is pressed in the text field before this control. */
  Focus?(): void;
}

export type FormControl = View & FormControlMembers;

export function isFormControl(view: View | null | undefined): view is FormControl {
  return view != null && 'formControlType' in view;
}

/** Returns a copy of the list of a view's children that are form controls. */
export function controlsIn(view: View): FormControl[] {
  return view.m_views.filter(isFormControl);
}
