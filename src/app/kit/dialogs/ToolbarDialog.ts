import { type ToolbarDialogArguments, ToolbarDialogBase } from '../../../yarrowui/dialogs/ToolbarDialogBase';
import { Toolbar } from '../bars/Toolbar';

/** A draggable dialog with the app's `Toolbar` above its content. */
export class ToolbarDialog extends ToolbarDialogBase<Toolbar> {
  constructor(...args: ToolbarDialogArguments) {
    super({ Toolbar, isDraggable: true, escapeRule: 'closeAndClaim' }, ...args);
  }

  DisableTitleTextSelection(): void {
    this.toolbar.DisableTitleTextSelection();
  }
}
