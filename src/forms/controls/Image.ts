import { ImageView } from '../../pyxclientfx/images/ImageView';
import type { FormBuilderApi } from '../FormBuilderApi';
import { formControlClass } from './controlClasses';

/** A picture of the form's definition. The builder has the host load it. */
export class Image extends formControlClass(ImageView, 'Image') {
  constructor(builder: FormBuilderApi) {
    super();
    this.m_builder = builder;
  }

  override Clear(): void {
    this.SetPath(null);
  }
}
