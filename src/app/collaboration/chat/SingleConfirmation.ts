import type { Dialog } from '../../kit/dialogs/Dialog';
import { CollaborationAlertDialogs } from '../CollaborationAlertDialogs';

/** Keeps at most one question open. An older one, answered late, would decide about another request or partner. */
export class SingleConfirmation {
  private m_dialog: Dialog | null = null;

  Ask(...args: Parameters<typeof CollaborationAlertDialogs.Confirm>): void {
    this.Dismiss();
    const dialog = CollaborationAlertDialogs.Confirm(...args);
    dialog.DidDismiss = () => {
      this.m_dialog = null;
    };
    this.m_dialog = dialog;
  }

  /** Closes the question without an answer. */
  Dismiss(): void {
    this.m_dialog?.Dismiss();
  }
}
