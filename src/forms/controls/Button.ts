import type { ScriptEntry } from '../definitions';
import type { FormBuilderApi } from '../FormBuilderApi';
import { formControlClass } from './controlClasses';
import { GestureButton, styleFilledButton } from './presses';

/** A push button that runs form scripts, also in a read-only form. */
export class Button extends formControlClass(GestureButton, 'Button') {
  ClickEvents: ScriptEntry[] = [];
  /** The index of the data-structure row that holds the button, or -1. */
  private DataStructureGroupPosition = -1;

  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
    this.SetLabel('');
    styleFilledButton(this, this.GetLabelView()!);
  }

  private OnButtonClicked(): void {
    this._RunScripts(this.ClickEvents, this.DataStructureGroupPosition);
  }

  override OnPressGesture(): void {
    this.OnButtonClicked();
  }
}
