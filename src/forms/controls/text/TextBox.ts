import { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { textControlClass } from './textControlClass';

/** The multi-line text control. It has no date pop-up and no keyboard types. */
export class TextBox extends textControlClass(TextInputView) {
  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
    this.SetIsMultiline(true);
    this._ApplyLook();
  }
}
