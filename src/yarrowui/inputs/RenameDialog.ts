/*
 * Extends a dialog that already holds a name and a description input by a save button below them.
 * A press on the button reads both inputs and then either stops at an alert or hands the texts to
 * the caller's callback and closes the dialog.
 */
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { TessivaneBasicTextButton } from '../buttons/TessivaneBasicTextButton';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';
import { NameAndDescriptionDialog } from './NameAndDescriptionDialog';

const SIZE = { width: 400, height: 230, heightOnWpf: 200 };
const SAVE_BUTTON = { width: 100, height: 30, gap: 20 };

/** Asks for a name and a description, and refuses an empty name. The caller presents it. */
export class RenameDialog extends NameAndDescriptionDialog {
  /** The callback gets both texts trimmed. */
  constructor(
    readonly m_onSaveCallback: (name: string, description: string) => void,
    dialogTitle?: string | null,
    existingName?: string | null,
    existingDesc?: string | null,
  ) {
    // Worked out before `super`, which takes the finished size: 400 by 200 on WPF, 400 by 230
    // elsewhere. An empty title falls back to the rename label, just as null does.
    const height = uiContext().IsWpfPlatform() ? SIZE.heightOnWpf : SIZE.height;
    super(dialogTitle || l10n.LABEL_Rename, { width: SIZE.width, height }, existingName, existingDesc);
    this._AddSaveButton();
  }

  private _AddSaveButton(): void {
    const button = new TessivaneBasicTextButton(() => this._Save(), null, l10n.BUTTON_Save);
    button.SetDimensions(SAVE_BUTTON.width, SAVE_BUTTON.height);
    button.AlignTopToBottom(this.m_inputDesc, SAVE_BUTTON.gap);
    button.HorizontalAxisCenterline().Align(this.m_dialogContentContainer.HorizontalAxisCenterline());
    this.m_dialogContentContainer.AddView(button);
  }

  private _Save(): void {
    // Trimmed before the check, so a name of blanks counts as empty.
    const name = this.m_inputName.GetText().trim();
    if (!name) {
      Dialog.Alert(l10n.YARROW_NameIsRequired, null, l10n.LABEL_Alert);
      return;
    }
    // Runs before `Dismiss`, so a callback that throws leaves the dialog open with its texts.
    this.m_onSaveCallback(name, this.m_inputDesc.GetText().trim());
    this.Dismiss();
  }
}
