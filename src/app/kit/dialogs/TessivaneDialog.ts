import { type ButtonDialogArguments, ButtonDialogBase } from '../../../yarrowui/dialogs/ButtonDialogBase';
import { tessivaneDialogLook } from './dialogLooks';

/** The general dialog with the large title and buttons of the app's pages. */
export class TessivaneDialog extends ButtonDialogBase {
  constructor(...args: ButtonDialogArguments) {
    super(tessivaneDialogLook, ...args);
  }
}
