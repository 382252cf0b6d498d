import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { View } from '../../pyxclientfx/views/View';
import type { CentredTitleToolbar } from '../bars/CentredTitleToolbar';
import type { BasicTextButtonArguments } from '../buttons/BasicTextButtonBase';
import type { TextToolButtonArguments } from '../buttons/TextToolButtonBase';
import { addButtonRow, ownUnshownButtons } from './buttonRow';
import { TitledDialog } from './TitledDialog';

export const BUTTON_ROW_HEIGHT = 64;
const BUTTON_GAP = 10;
const SIDE_INSET_WITHOUT_CLOSE_BUTTON = 15;
const TITLE_BAR_BUTTON_INSET = 10;

/** The colour and the classes from which a widget kit builds its dialogs and alerts. */
export interface DialogLook {
  background(): PackedColor;
  Toolbar: new (title?: string | null) => CentredTitleToolbar;
  TextButton: new (...args: BasicTextButtonArguments) => View;
  ToolButton: new (...args: TextToolButtonArguments) => View;
}

export type ButtonDialogArguments = [
  title: string | null | undefined,
  /** It must already have its size. */
  contentView: View,
  /** Without it the dialog shows no buttons at all. */
  closeButtonTitle?: string | null,
  /** Any list, even an empty one, makes room for the button row. Otherwise the close button lies over the content. */
  otherButtons?: readonly View[] | null,
  placeCloseInTitlebar?: boolean | null,
  /** Runs after the close button or Escape has closed the dialog, but not after any other `Dismiss`. */
  onCloseCallback?: (() => void) | null,
];

/** A draggable dialog with a title bar, the caller's content, a close button and a row of further buttons. */
export class ButtonDialogBase extends TitledDialog<CentredTitleToolbar> {
  private readonly m_onClose: (() => void) | null | undefined;
  private readonly m_resizeButtons?: () => void;

  constructor(look: DialogLook, ...args: ButtonDialogArguments) {
    const [title, contentView, closeButtonTitle, otherButtons, placeCloseInTitlebar, onCloseCallback] = args;
    super('closeAndPassOn');
    this.m_onClose = onCloseCallback;
    this.SetBackgroundColor(look.background());
    const toolbar = new look.Toolbar(title);
    toolbar.EnableDragHandlers();
    this._Arrange(toolbar, contentView, toolbar.GetHeight() + (otherButtons ? BUTTON_ROW_HEIGHT : 0));

    const close = () => this._Close();
    if (!closeButtonTitle) {
      ownUnshownButtons(this, otherButtons);
    } else if (placeCloseInTitlebar) {
      this._AddToTitleBar(new look.ToolButton(close, closeButtonTitle));
      this.m_resizeButtons = addButtonRow(this, otherButtons ?? [], BUTTON_GAP, SIDE_INSET_WITHOUT_CLOSE_BUTTON);
    } else {
      const buttons = [new look.TextButton(close, null, closeButtonTitle), ...(otherButtons ?? [])];
      this.m_resizeButtons = addButtonRow(this, buttons, BUTTON_GAP);
    }
    this.RequestLayoutChangedCallback();
  }

  override _OnLayoutChanged(...frame: Parameters<View['_OnLayoutChanged']>): void {
    super._OnLayoutChanged(...frame);
    this.m_resizeButtons?.();
  }

  override OnEscape(): void {
    this._Close();
  }

  private _AddToTitleBar(button: View): void {
    button.RightEdgeMidpoint().Align(this.toolbar.RightEdgeMidpoint(), TITLE_BAR_BUTTON_INSET);
    this.AddView(button);
  }

  private _Close(): void {
    this.Dismiss();
    this.m_onClose?.();
  }
}
