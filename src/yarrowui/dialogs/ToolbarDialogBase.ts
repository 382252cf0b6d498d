import type { View } from '../../pyxclientfx/views/View';
import type { ToolbarArguments, ToolbarBase, ToolbarItems } from '../bars/ToolbarBase';
import { type EscapeRule, TitledDialog } from './TitledDialog';

/** What tells the toolbar dialogs of the widget kits apart. */
interface ToolbarDialogLook<Bar extends ToolbarBase> {
  Toolbar: new (...args: ToolbarArguments) => Bar;
  isDraggable: boolean;
  escapeRule: EscapeRule;
}

export type ToolbarDialogArguments = [
  title?: string | null,
  contentView?: View | null,
  leftControls?: ToolbarItems | null,
  rightControls?: ToolbarItems | null,
];

/**
 * A toolbar with the caller's controls above a content view that already has its size. A subclass that builds its own
 * content calls the constructor without arguments, and `_SetUp` once the content exists.
 */
export class ToolbarDialogBase<Bar extends ToolbarBase> extends TitledDialog<Bar> {
  private readonly m_look: ToolbarDialogLook<Bar>;

  constructor(look: ToolbarDialogLook<Bar>, ...[title, contentView, left, right]: ToolbarDialogArguments) {
    super(look.escapeRule);
    this.m_look = look;
    if (contentView) this._SetUp(title, contentView, left, right);
  }

  protected _SetUp(
    title: string | null | undefined,
    contentView: View,
    leftControls?: ToolbarItems | null,
    rightControls?: ToolbarItems | null,
  ): void {
    const toolbar = new this.m_look.Toolbar(title, leftControls, rightControls);
    if (this.m_look.isDraggable) toolbar.EnableDragHandlers();
    this._Arrange(toolbar, contentView, toolbar.GetHeight());
  }
}
