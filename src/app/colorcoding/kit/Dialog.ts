/*
 * Gives the shared button dialog the colour coding's own background, toolbar and buttons, and
 * otherwise passes the caller's arguments on unchanged.
 */
import {
  type ButtonDialogArguments,
  ButtonDialogBase,
  type DialogLook,
} from '../../../yarrowui/dialogs/ButtonDialogBase';
import { BasicTextButton, TextToolButton } from './buttons';
import { Toolbar } from './Toolbar';
import { Theme } from './theme';

const look: DialogLook = {
  // As a function, it reads the colour when called, not when the module loads.
  background: () => Theme.bottomDrawerPaneBackgroundColor,
  Toolbar,
  TextButton: BasicTextButton,
  ToolButton: TextToolButton,
};

/** The dialog of the colour coding. */
export class Dialog extends ButtonDialogBase {
  constructor(...args: ButtonDialogArguments) {
    super(look, ...args);
  }
}
