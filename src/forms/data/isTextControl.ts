import type { View } from '../../pyxclientfx/views/View';
import { isFormControl } from '../controls/FormControl';
import type { TextControl } from '../controls/text/textControlClass';

/** True for both the single-line and the multi-line text control. */
export function isTextControl(view: View | undefined): view is TextControl {
  return isFormControl(view) && view.formControlType === 'TextBox';
}
