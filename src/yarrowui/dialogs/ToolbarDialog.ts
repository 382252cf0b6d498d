import type { View } from '../../pyxclientfx/views/View';
import { Toolbar } from '../bars/Toolbar';
import { type ToolbarDialogArguments, ToolbarDialogBase } from './ToolbarDialogBase';

/** The library's toolbar dialog. It is draggable only after `GetToolbar().EnableDragHandlers()`. */
export class ToolbarDialog extends ToolbarDialogBase<Toolbar> {
  constructor(...args: ToolbarDialogArguments) {
    super({ Toolbar, isDraggable: false, escapeRule: 'ignore' }, ...args);
  }

  public GetToolbar(): Toolbar {
    return this.toolbar;
  }

  public GetContentView(): View {
    return this.contentView;
  }
}
