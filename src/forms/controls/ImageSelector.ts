import type { FormBuilderApi } from '../FormBuilderApi';
import { formControlClass } from './controlClasses';
import { GestureButton, styleFilledButton } from './presses';

/** The button through which pictures and videos are attached to a field. The builder labels it and handles presses. */
export class ImageSelector extends formControlClass(GestureButton, 'ImageSelector') {
  /** The label without the file name or the count that follows it. */
  displayLabel = '';
  isSingleImage = true;
  /** The index of the data-structure row that holds the selector, or -1. */
  public DataStructureGroupPosition = -1;

  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
    this.SetLabel('');
    styleFilledButton(this, this.GetLabelView()!);
  }
}
