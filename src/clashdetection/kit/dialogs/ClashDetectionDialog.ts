/*
 * Gives the general button dialog a look: its background, and the classes for its title bar and
 * buttons. The class adds no behaviour; its arguments go to the base unchanged, after the look.
 */
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import {
  type ButtonDialogArguments,
  ButtonDialogBase,
  type DialogLook,
} from '../../../yarrowui/dialogs/ButtonDialogBase';
import { ClashDetectionBasicTextButton } from '../ClashDetectionBasicTextButton';
import { ClashDetectionTextToolButton } from '../ClashDetectionTextToolButton';
import { ClashDetectionToolbar } from '../ClashDetectionToolbar';

const look: DialogLook = {
  // A function, so the colour comes from the scheme that is current when it is called, not when
  // the module loads.
  background: () => ColorScheme.Current.BackgroundColor,
  Toolbar: ClashDetectionToolbar,
  TextButton: ClashDetectionBasicTextButton,
  ToolButton: ClashDetectionTextToolButton,
};

/** The general dialog with the clash kit's title bar and buttons. */
export class ClashDetectionDialog extends ButtonDialogBase {
  constructor(...args: ButtonDialogArguments) {
    super(look, ...args);
  }
}
