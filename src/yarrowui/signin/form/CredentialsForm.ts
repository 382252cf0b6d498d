import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import { DeviceIsPhone } from '../../helpers/device';
import { signInStrings } from '../strings';
import { SignInFields } from './SignInFields';

const TOP_INSET = 30;

/** The form of the sign-in dialog's credentials mode. */
export class CredentialsForm extends VerticalScrollView {
  readonly fields = new SignInFields(this, signInStrings.Texts);

  constructor(signIn: () => void) {
    super();
    const { email, password, showPasswordButton, signInButton, buttonRow } = this.fields;
    email.OnReturnKeyPress = () => {
      password.SetFocus();
      return true;
    };
    password.OnReturnKeyPress = () => {
      signIn();
      return true;
    };
    actOnPointerDown(showPasswordButton, () => this.fields.ToggleShowPassword());
    actOnPointerDown(signInButton, signIn);
    signInButton.AlignLeftToLeft(buttonRow);
    signInButton.AlignRightToRight(buttonRow);
  }

  Attach(dialog: VerticalScrollView): void {
    dialog.AddView(this);
    this.HorizontalAxisCenterline().Align(dialog.HorizontalAxisCenterline());
    this.AlignTopToTop(dialog, DeviceIsPhone() ? 0 : TOP_INSET);
  }
}

/** The button never enters its pressed state by pointer, so the press handler serves Enter and Space only. */
function actOnPointerDown(button: Button, action: () => void): void {
  button.OnPointerDown = () => {
    action();
    return true;
  };
  button.OnPressed(action);
}
