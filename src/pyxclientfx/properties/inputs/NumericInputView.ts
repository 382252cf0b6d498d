import { normalizeNumber } from '../../core/locale';
import { TypedEntry } from './TypedEntry';
import { ValidatingInputView } from './ValidatingInputView';

/**
 * A field for numbers. It accepts any input and reports after each change whether the text is valid. When the user is
 * done, it completes the text to a whole number or a fraction.
 */
export abstract class NumericInputView extends ValidatingInputView {
  /** The text whose validity is being reported right now, otherwise null. */
  private m_announcedText: string | null;
  private readonly m_entry: TypedEntry;

  constructor() {
    super();
    this.m_announcedText = null;
    this.m_entry = new TypedEntry(this);
    this.OnChange = () => this._AnnounceValidity();
  }

  /** The text as numbers are stored and sent: with a decimal point, and with digits of normal width. */
  GetNumberText(): string {
    return normalizeNumber(this.GetText());
  }

  /** Returns the completed form of the text, for when the user has finished editing. */
  abstract _CompleteText(text: string): string;

  override _OnReturnKeyPress(): boolean {
    this._Complete();
    return this.OnReturnKeyPress();
  }

  override _OnBlur(): boolean {
    if (this.__destroyed) return false;
    this._Complete();
    return super._OnBlur();
  }

  private _Complete(): void {
    this.m_entry.Forget();
    this.SetText(this._CompleteText(this.GetText()));
  }

  /** Guards against endless recursion when a hook restores a text that is also invalid. */
  private _AnnounceValidity(): boolean {
    if (!this.m_entry.Resume()) return true;
    const text = this.GetText();
    if (text === this.m_announcedText) return true;
    const outerText = this.m_announcedText;
    this.m_announcedText = text;
    try {
      return this.IsValid() ? this._OnValidChange() : this.m_entry.Refuse(() => this._OnInvalidChange());
    } finally {
      this.m_announcedText = outerText;
    }
  }
}
