import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import type { TextToolButtonArguments } from '../../../yarrowui/buttons/TextToolButtonBase';
import { TessivaneTextToolButton } from './TessivaneTextToolButton';

/** The app's text button for toolbar rows, with its label in the platform's body style. */
export class TextToolButton extends TessivaneTextToolButton {
  constructor(...args: TextToolButtonArguments) {
    super(...args);
    this.GetLabelView()?.SetStyle(PlatformTextStyles.Current.Body1);
  }
}
