/*
 * Puts an icon button at the right end of a text control and opens the pop-up with the canned
 * texts from it. The constructor registers the button with its control, and the pop-up later
 * reaches the control and the builder through the button. The pop-up sets _popUpVisible when it
 * opens and resets it when it closes; the button itself just checks it before opening another.
 */
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { paintState } from '../../../yarrowui/buttons/stateColors';
import type { FormBuilderApi } from '../../FormBuilderApi';
import { formControlClass } from '../controlClasses';
import { GestureButton } from '../presses';
import { QuickTextPopUp } from './QuickTextPopUp';
import { TEXT_PADDING, type TextControl } from './textControlClass';

const SIZE = 48;
const RIGHT_INSET = -4;
const ICON = { name: 'quick_strings_24.png', size: 24 };
const ICON_COLORS = { normal: 0x000000ff, pressed: 0x677480ff, active: 0x677480ff, mouseOver: 0x4d575fff };

/** The button at the right end of a text control that offers the builder's canned texts. */
export class QuickTextButton extends formControlClass(GestureButton, 'QuickTextButton') {
  readonly m_textBox: TextControl;
  _popUpVisible = false;

  constructor(builder: FormBuilderApi, textBox: TextControl) {
    super();
    this.m_builder = builder;
    this.m_textBox = textBox;
    this.SetIcon(new ResourcePath(ICON.name), ICON_COLORS.normal, ICON.size);
    this.SetDimensions(SIZE, SIZE);
    this.RightEdgeMidpoint().Align(textBox.RightEdgeMidpoint(), RIGHT_INSET);
    this.OnApplyStyle((state) => {
      paintState(ICON_COLORS, state, (color) => this.GetIconView()?.SetIconColor(color));
      return false;
    });
    textBox.m_quickTextButton = this;
  }

  override SetReadOnly(readOnly?: unknown): void {
    // Nothing but the exact value true has an effect. A later call with false does not bring the
    // button back.
    if (readOnly !== true) return;
    this.Hide();
    this.m_textBox.SetTextPadding(TEXT_PADDING, TEXT_PADDING, TEXT_PADDING, TEXT_PADDING);
  }

  OnLoad(): void {}

  OnUnload(): void {}

  override OnPressGesture(): void {
    this._OnPressed();
  }

  /** One click can arrive as two presses; the second must not open another pop-up. */
  override _OnPressed(): void {
    // No reference is kept: the pop-up adds itself to the screen and sets the flag within its
    // constructor.
    if (!this._popUpVisible) new QuickTextPopUp(this);
  }
}
