import { withoutDecimalSign } from '../../core/locale';
import { ValidatingInputView } from './ValidatingInputView';

/**
 * A field for numbers. It accepts any input and reports after each change whether the text is valid. When the user is
 * done, it completes the text to a whole number or a fraction.
 */
export abstract class NumericInputView extends ValidatingInputView {
  /** The text whose validity is being reported right now, otherwise null. */
  private m_announcedText: string | null;

  constructor() {
    super();
    this.m_announcedText = null;
    this.OnChange = () => this._AnnounceValidity();
  }

  /** The text as numbers are stored and sent: with a decimal point, and with digits of normal width. */
  GetNumberText(): string {
    return withoutDecimalSign(this.GetText());
  }

  /** Returns the completed form of the text, for when the user has finished editing. */
  abstract _CompleteText(text: string): string;

  override _OnReturnKeyPress(): boolean {
    this.SetText(this._CompleteText(this.GetText()));
    return this.OnReturnKeyPress();
  }

  override _OnBlur(): boolean {
    if (this.__destroyed) return false;
    this.SetText(this._CompleteText(this.GetText()));
    return super._OnBlur();
  }

  /** Guards against endless recursion when a hook restores a text that is also invalid. */
  private _AnnounceValidity(): boolean {
    const text = this.GetText();
    if (text === this.m_announcedText) return true;
    const outerText = this.m_announcedText;
    this.m_announcedText = text;
    try {
      return this.IsValid() ? this._OnValidChange() : this._OnInvalidChange();
    } finally {
      this.m_announcedText = outerText;
    }
  }
}
