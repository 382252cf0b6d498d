/*
 * Defines the two sets of background, title bar and button classes that the dialogs and alerts are
 * built from. A dialog passes one set to its base class, which creates the parts itself, so a
 * dialog and its alert stay alike by sharing one object.
 */
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import type { DialogLook } from '../../../yarrowui/dialogs/ButtonDialogBase';
import { TessivaneToolbar } from '../bars/TessivaneToolbar';
import { Toolbar } from '../bars/Toolbar';
import { BasicTextButton } from '../buttons/BasicTextButton';
import { TessivaneTextToolButton } from '../buttons/TessivaneTextToolButton';
import { TextToolButton } from '../buttons/TextToolButton';
import { Theme } from '../theme/Theme';

/** The look of `Dialog` and `Alert`. */
export const dialogLook: DialogLook = {
  // A function, so that the colour is read when a dialog asks for it and not once when this module
  // loads.
  background: () => Theme.bottomDrawerPaneBackgroundColor,
  Toolbar,
  TextButton: BasicTextButton,
  ToolButton: TextToolButton,
};

/** The look of `TessivaneDialog` and `TessivaneAlert`. */
export const tessivaneDialogLook: DialogLook = {
  // `Current` is looked up at each call, so a dialog gets the scheme in force at that time.
  background: () => ColorScheme.Current.BackgroundColor,
  Toolbar: TessivaneToolbar,
  TextButton: TessivaneBasicTextButton,
  ToolButton: TessivaneTextToolButton,
};
