import { type ToolbarDialogArguments, ToolbarDialogBase } from '../../../yarrowui/dialogs/ToolbarDialogBase';
import { TessivaneToolbar } from '../bars/TessivaneToolbar';

/** A draggable dialog with a `TessivaneToolbar` above its content. */
export class TessivaneToolbarDialog extends ToolbarDialogBase<TessivaneToolbar> {
  constructor(...args: ToolbarDialogArguments) {
    super({ Toolbar: TessivaneToolbar, isDraggable: true, escapeRule: 'closeAndPassOn' }, ...args);
  }
}
