import { TextInputView } from '../../text/TextInputView';

/**
 * A field that reports after each change whether its text is valid. Callers override `OnValidChange` and
 * `OnInvalidChange`. Replacing `OnChange` on a view disables both.
 */
export abstract class ValidatingInputView extends TextInputView {
  /** Whether the field accepts its text, if only as the beginning of a value. */
  abstract IsValid(): boolean;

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
}
