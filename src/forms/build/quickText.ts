/*
 * Adds a quick-text button for a text control and keeps the control's padding in step with the
 * button's visibility.
 */
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../pyxclientfx/views/View';
import { QuickTextButton } from '../controls/text/QuickTextButton';
import { isTextControl, TEXT_PADDING } from '../controls/text/textControlClass';
import type { FormBuilder } from '../FormBuilder';
import type { FormParent } from '../layout/layoutTypes';

/** Keeps the text clear of the button. */
const PADDING_BESIDE_BUTTON = 32;

export function addQuickTextButton(builder: FormBuilder, control: View, parent: FormParent): void {
  if (!isTextControl(control)) return;
  parent.AddView(new QuickTextButton(builder, control));
  // The starting visibility is set once the button has been created and added.
  if (control.isReadOnly) builder.HideQuickTextButton(control);
  else builder.ShowQuickTextButton(control);
}

/** Does nothing for a control without a quick-text button. */
export function setQuickTextButtonVisible(control: View, isVisible: boolean): void {
  if (!isTextControl(control) || !control.m_quickTextButton) return;
  setShown(control.m_quickTextButton, isVisible);
  // The third padding grows to 32 while the button shows and returns to TEXT_PADDING when it is
  // hidden, which gives the text its space back.
  control.SetTextPadding(TEXT_PADDING, TEXT_PADDING, isVisible ? PADDING_BESIDE_BUTTON : TEXT_PADDING, TEXT_PADDING);
}
