import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { FormBuilderApi } from '../FormBuilderApi';
import { parentControlClass } from './controlClasses';
import { controlsIn, type FormControl } from './FormControl';

/** A box that holds a label and, after it, one control. */
export class LabeledControl extends parentControlClass(ContainerView, 'LabeledControl') {
  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
  }

  /** Returns the second child, if there is one. */
  GetControl(): FormControl | undefined {
    return controlsIn(this)[1];
  }
}
