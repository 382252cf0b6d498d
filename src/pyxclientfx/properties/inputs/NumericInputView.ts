import { isUnfinishedNumber, withDecimalPoint } from '../../core/locale';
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
    return withDecimalPoint(this.GetText());
  }

  /** Returns the completed form of the text, for when the user has finished editing. */
  abstract _CompleteText(text: string): string;

  /**
   * Called when the user has finished. The number is not to be taken if it is unfinished, can mean two things, or lacks
   * digits that were typed and refused.
   */
  OnEntryEnd(_isClear: boolean): void {}

  override _OnReturnKeyPress(): boolean {
    this.Complete();
    return this.OnReturnKeyPress();
  }

  override _OnBlur(): boolean {
    if (this.__destroyed) return false;
    this.Complete();
    return super._OnBlur();
  }

  /** Ends the entry, as Return does. */
  Complete(): void {
    const text = this.GetText();
    const isClear = !this.m_entry.HasLostDigits && !isUnfinishedNumber(text);
    this.m_entry.Forget();
    if (isClear) this.SetText(this._CompleteText(text));
    this.OnEntryEnd(isClear);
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
