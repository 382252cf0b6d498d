import { TextInputView } from '../../text/TextInputView';
import { ColorScheme } from '../../theming/ColorScheme';
import { NumericInputView } from '../inputs/NumericInputView';
import type { PropertyDescription } from '../PropertyDescription';
import type { PropertyRecord } from '../PropertyRecord';
import { PropertyUtilities } from '../PropertyUtilities';
import { styleEditorBox, styleEditorText } from './editorLooks';
import { PropertyEditor, type PropertyEditorHost } from './PropertyEditor';

/** An editor's field. Its text is committed only when it differs from `m_unchangedText`. */
export type EditorInput<Input extends TextInputView = TextInputView> = Input & { m_unchangedText?: string };

/** Edits a value as text, and commits it on Return and when the field loses the focus. It ignores `IsReadonly`. */
export class BasicPropertyEditor<Input extends TextInputView = TextInputView> extends PropertyEditor {
  protected readonly m_textbox: EditorInput<Input>;
  private m_hasFocus = false;
  private m_commit: (() => void) | null = null;

  constructor() {
    super();
    this.m_textbox = this.Lifetime.Own(this.CreateInputView());
  }

  /** Commits the field's text if it has changed. A number is committed with a decimal point. */
  static handleCommit(
    input: EditorInput,
    host: PropertyEditorHost,
    record: PropertyRecord,
    description: PropertyDescription,
  ): void {
    const text = input.GetText();
    if (text === input.m_unchangedText) return;
    // Set first: the host may destroy the editor, which then checks again.
    input.m_unchangedText = text;
    host.CommitPropertyValue(record, description, input instanceof NumericInputView ? input.GetNumberText() : text);
  }

  /** Called once, during construction. */
  CreateInputView(): Input {
    return new TextInputView() as Input;
  }

  GetTextbox(): Input {
    return this.m_textbox;
  }

  override PerformEditorLayout(
    host: PropertyEditorHost,
    description: PropertyDescription,
    record: PropertyRecord,
  ): void {
    if (this.__destroyed) return;
    const input = this.m_textbox;
    const border = this.GetBorderWidth();
    input.AlignLeftToLeft(this, border);
    input.AlignTopToTop(this, border);
    input.AlignRightToRight(this, border);
    input.AlignBottomToBottom(this, border);
    styleEditorBox(input);
    styleEditorText(input);
    input.SetDisabledBackground(ColorScheme.Current.ForegroundColorInverted);
    PropertyEditor.SetPropertyEditorTextPadding(input);
    this._ShowValue(description, record);
    input.m_unchangedText = input.GetText();
    this.m_commit = () => BasicPropertyEditor.handleCommit(input, host, record, description);
    this._HandleInputEvents(input);
    this.AddView(input);
  }

  protected _ShowValue(description: PropertyDescription, record: PropertyRecord): void {
    this.m_textbox.SetText(PropertyUtilities.GetDisplayValue(description, record));
  }

  private _HandleInputEvents(input: EditorInput): void {
    input.OnFocus = () => {
      input.m_unchangedText = input.GetText();
      this.m_hasFocus = true;
      return true;
    };
    input.OnBlur = () => {
      this.m_commit?.();
      this.m_hasFocus = false;
      return true;
    };
    input.OnReturnKeyPress = () => {
      this.m_commit?.();
      return true;
    };
  }

  override Activate(): void {
    this.ShowEditor();
    this.m_textbox.SetFocus();
    this.SelectAllText();
  }

  public SelectAllText(): void {
    const { length } = this.m_textbox.GetText();
    if (length > 0) this.m_textbox.SetTextSelectionIndices(0, length);
  }

  override CommitPendingText(): void {
    if (!this.m_textbox.__destroyed) this.m_commit?.();
  }

  /** What the user typed reaches the host even if the editor is removed while it has the focus. */
  override OnDestroy(): void {
    if (this.m_hasFocus) this.CommitPendingText();
  }

  override _RefreshStyle(): void {
    this.m_textbox.SetEnabled(this.IsEnabled());
  }
}
