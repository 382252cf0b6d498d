/*
 * Builds a container that places a text field under its label and hands the focus to the field
 * when a pointer is released on it. The constructor sets the size and lays out both children;
 * Configure can restyle them later. The field's focus and blur handlers keep one flag, and the
 * pointer path reads it so that a field already being edited is left alone.
 */
import { focusWithoutKeyboard } from '../../pyxclientfx/text/focusWithoutKeyboard';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { TextViewConfiguration, ViewConfiguration } from '../extensions/configure';

/**
 * The top margin of 2, the gap of 2 and the field's 32 take 36 of these 64, which leaves 28 for
 * the label.
 */
const HEIGHT = 64;
/** With a background the whole widget receives presses, not only the field. */
const BACKGROUND = 0xfffffffe;

interface LabeledTextFieldConfiguration extends ViewConfiguration {
  label?: TextViewConfiguration;
  input?: TextViewConfiguration;
}

/** A label above a bordered text field. A press anywhere on it focuses the field; that of a mouse opens no keyboard. */
export class LabeledTextField extends ContainerView {
  private readonly m_topMargin = 2;
  private readonly m_labelTextSize = 14;
  private readonly m_inputHeight = 32;
  private readonly m_inputTopSpace = 2;
  /**
   * The constant assertion keeps this a tuple of four, so that it can be spread into the four
   * parameters of SetTextPadding.
   */
  private readonly m_inputPadding = [3, 6, 3, 3] as const;
  private readonly m_inputCornerRadius = 4;
  private readonly m_label = new TextView();
  private readonly m_textField = new TextField();
  m_isFocused = false;

  constructor() {
    super();
    super.Configure({ height: HEIGHT, background: BACKGROUND });
    this._AddLabel();
    this._AddField();
  }

  /**
   * A part that is absent leaves its child as it is. Settings in `input` are applied after those
   * of _AddField, so they can replace its height, border and corner.
   */
  override Configure(args: LabeledTextFieldConfiguration): void {
    super.Configure(args);
    if (args.label) this.m_label.Configure(args.label);
    if (args.input) this.m_textField.Configure(args.input);
  }

  GetTextField(): TextField {
    return this.m_textField;
  }

  GetLabelView(): TextView {
    return this.m_label;
  }

  override OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this._OnActivateTextInput(x, y, pointerId, isTouch);
    return false;
  }

  _OnFocus(): boolean {
    this.m_isFocused = true;
    return false;
  }

  _OnBlur(): boolean {
    this.m_isFocused = false;
    return false;
  }

  /**
   * Without the last argument the press counts as a touch and opens the keyboard.
   */
  private _OnActivateTextInput(_x: number, _y: number, _pointerId: number, isTouch = true): void {
    if (this.m_isFocused) return;
    if (isTouch) this.m_textField.RequestKeyboardOpen();
    else focusWithoutKeyboard(this.m_textField);
  }

  private _AddLabel(): void {
    const label = this.m_label;
    label.SetTextSize(this.m_labelTextSize);
    label.AlignLeftToLeft(this);
    label.AlignTopToTop(this, this.m_topMargin);
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    this.AddView(label);
  }

  private _AddField(): void {
    const field = this.m_textField;
    field.Configure({ height: this.m_inputHeight, border: { width: 1 }, corner: { radius: this.m_inputCornerRadius } });
    field.SetTextPadding(...this.m_inputPadding);
    field.AlignLeftToLeft(this.m_label);
    field.AlignTopToBottom(this.m_label, this.m_inputTopSpace);
    field.AlignRightToRight(this);
    // These handlers keep m_isFocused true to the field. Code that gets the field from
    // GetTextField and assigns its own would take their place, and the flag would no longer
    // follow.
    field.OnFocus = () => this._OnFocus();
    field.OnBlur = () => this._OnBlur();
    this.AddView(field);
  }
}
