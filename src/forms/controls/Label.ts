/*
 * Shows a piece of text, wrapped over several lines and centred vertically; the constructor fixes
 * that layout once, and clearing only empties the text.
 */
import { VerticalAlignment } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import type { FormBuilderApi } from '../FormBuilderApi';
import { formControlClass } from './controlClasses';

/** A fixed or bound text. */
export class Label extends formControlClass(TextView, 'Label') {
  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
    this.SetIsMultiline(true);
    this.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }

  override Clear(): void {
    this.SetText('');
  }
}
