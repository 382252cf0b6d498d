import type { PortableUiEditTextView } from '../../views/text/PortableUiEditTextView';
import type { NativeRegion } from '../regions/NativeRegion';
import { InputDelegate } from './InputDelegate';

/** The delegate of a password field, which has a single line in its middle. */
export class PasswordDelegate extends InputDelegate {
  constructor(region: NativeRegion<PortableUiEditTextView>) {
    super(region);
    this.native.setSingleLine(true);
  }

  SetSecureTextEntry(isSecure: boolean): void {
    this.native.View_TextInputViewSetSecureTextEntry(isSecure);
  }

  IsSecureTextEntrySet(): boolean {
    return this.native.isSecure;
  }

  /** A padding at the top is meant for controls whose text begins there. */
  override SetTextPadding(left: number, _top: number, right: number, _bottom: number): void {
    super.SetTextPadding(left, 0, right, 0);
  }
}
