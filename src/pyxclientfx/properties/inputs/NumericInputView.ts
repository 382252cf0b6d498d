import { TextInputView } from '../../text/TextInputView';

/**
 * A field for numbers. It refuses no input: after each change it tells whether the text is valid, and when the user is
 * done it completes the text to a whole number or fraction.
 */
export abstract class NumericInputView extends TextInputView {
  /** The text whose validity is being told, null otherwise. */
  m_announcedText: string | null;

  /** Callers follow `OnValidChange` and `OnInvalidChange`; who replaces `OnChange` on a view switches both off. */
  constructor() {
    super();
    this.m_announcedText = null;
    this.OnChange = () => this._AnnounceValidity();
  }

  /** Whether the field's text is a number that the field accepts, or the beginning of one. */
  abstract IsValid(): boolean;

  /** The text as it stands once the user is done with it. */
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

  /** A hook that puts back a text which is invalid too would be called for it again and again: once is enough. */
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
