import { TextInputView } from '../../text/TextInputView';

/**
 * A field for numbers. It accepts any input and reports after each change whether the text is valid. When the user is
 * done, it completes the text to a whole number or a fraction.
 */
export abstract class NumericInputView extends TextInputView {
  /** The text whose validity is being reported right now, otherwise null. */
  m_announcedText: string | null;

  /** Callers override `OnValidChange` and `OnInvalidChange`. Replacing `OnChange` on a view disables both. */
  constructor() {
    super();
    this.m_announcedText = null;
    this.OnChange = () => this._AnnounceValidity();
  }

  /** Whether the field's text is a number that the field accepts, or the beginning of one. */
  abstract IsValid(): boolean;

  /** Returns the completed form of the text, for when the user has finished editing. */
  abstract _CompleteText(text: string): string;

  OnValidChange(): boolean {
    return false;
  }

  _OnValidChange(): boolean {
    return this.OnValidChange();
  }

  OnInvalidChange(): boolean {
    return false;
  }

  _OnInvalidChange(): boolean {
    return this.OnInvalidChange();
  }

  override _OnReturnKeyPress(): boolean {
    this.SetText(this._CompleteText(this.GetText()));
    return this.OnReturnKeyPress();
  }

  override _OnBlur(): boolean {
    if (this.__destroyed) return false;
    this.SetText(this._CompleteText(this.GetText()));
    return this.OnBlur();
  }

  /** Guards against endless recursion when a hook restores a text that is also invalid. */
  _AnnounceValidity(): boolean {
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
