/*
 * Shows a labelled text field, optionally filled with a starting text, and passes the entered text
 * to a callback. The OK button follows the field: it is enabled only while the field has text. On
 * confirmation the text is compared with the starting one, so that only a real change is reported.
 */
import type { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { BaseDialog } from '../components/BaseDialog';
import { bodySize } from '../components/parts';
import { createNameRow, onTextChange } from './dialogParts';

const WIDTH = 300;

/** Asks for one text, which cannot be empty. */
export class TextFieldDialog extends BaseDialog {
  readonly m_textInput: TextInputView;

  /** The callback is not called if the text is confirmed unchanged. */
  constructor(
    title: string,
    public readonly m_labelText: string,
    private readonly m_callback: (text: string) => void,
    private readonly m_textInputValue?: string | null,
  ) {
    super(title);
    const { SmallMargin, MediumMargin } = LayoutScheme.Current;
    const height = bodySize() + MediumMargin;
    const { row, field } = createNameRow(m_labelText, { height, top: SmallMargin, gap: 0, right: SmallMargin });
    this.m_textInput = field;
    this.SetContentView(row);
    if (m_textInputValue) {
      field.SetText(m_textInputValue);
      // Selects the whole starting text, so that typing replaces it.
      field.SetTextSelectionIndices(0, m_textInputValue.length);
    }
    onTextChange(field, () => this.SetOkButtonEnabled(field.GetText() !== ''));
    // The change handler is attached after the field has been filled, so the first button state is
    // set here from the starting text.
    this.SetOkButtonEnabled(Boolean(m_textInputValue));
    this._SetSize(WIDTH, height);
    this.SetResizable(false);
  }

  HandleOk(): boolean {
    const text = this.m_textInput.GetText();
    // Without a starting text the comparison is with null or undefined, which no string equals, so
    // the callback runs.
    if (text !== this.m_textInputValue) this.m_callback(text);
    return true;
  }
}
