/*
 * Turns the host's file messages into status lines, questions and answers to the peer. Sending
 * runs from the chosen path to a request; receiving runs from an offer through the user's answer
 * and the save path to an acceptance. Both directions share one progress line and the attachments
 * button, which is disabled while a file is under way. A transfer that ends with a status line
 * goes through _End, which clears that shared state.
 */
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { CollaborationAlertDialogs } from '../CollaborationAlertDialogs';
import { readFileOffer, readMember } from '../records';
import { session } from '../session';
import { l10n, withValue } from '../strings';
import type { ChatContext } from './ChatContext';
import type { ChatMessage } from './ChatMessage';
import { SingleConfirmation } from './SingleConfirmation';

const NOT_SUPPORTED = { title: 'File Transfer', message: 'Sending file data to mobile devices not supported.' };

/** The offers, answers and progress of files that the host carries. */
export class FileTransfer {
  /**
   * Stays false until WhenSupported finds file dialogs; an accepted offer then takes one of the
   * branches without a save dialog.
   */
  private m_hasFileDialogs = false;
  /** The status line that shows the progress of the current transfer. */
  private m_progressLine: ChatMessage | null = null;
  /**
   * Separate from the one in ViewSharing, so a new offer replaces an older offer but not an open
   * question about the view.
   */
  private readonly m_confirmation = new SingleConfirmation();

  constructor(private readonly m_chat: ChatContext) {
    m_chat.Lifetime.Add(() => this.DismissFileTransferAlertDialog());
  }

  /** Calls back if the host can pick and save files: the desktop host, and any other that says that it can. */
  WhenSupported(callback: () => void): void {
    // Sets the flag before the callback, so that the callback already finds file dialogs enabled.
    const enable = () => {
      this.m_hasFileDialogs = true;
      callback();
    };
    if (uiContext().IsWpfPlatform()) {
      enable();
      return;
    }
    // A missing state and a failed read both count as false; then the callback never runs.
    const hasPicker = PyxClientFx.AbstractUiState.GetValue('Tessivane.State.HasFilePicker', false).Catch(() => false);
    this.m_chat.Lifetime.Guard(hasPicker).Then((has) => has && enable());
  }

  /** Forgets the transfer and any unanswered offer, without a message to the peer. */
  Reset(): void {
    this.m_progressLine = null;
    this.DismissFileTransferAlertDialog();
  }

  private DismissFileTransferAlertDialog(): void {
    this.m_confirmation.Dismiss();
  }

  // Sending

  OnFileSelected(filePath: string): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    // Blocks a second file until _AllowNextFile runs.
    this.m_chat.attachmentsButton.SetEnabled(false);
    const { jid, resource } = peer;
    sendWithoutReply('Tessivane.Message.Collabration.SendFileRequest', { jid, filePath, resource });
  }

  OnFileLargeWarning(text: string): void {
    const sizeLimit = readMember(text, 'sizeLimit');
    if (sizeLimit !== null) this._End(withValue(l10n.TEXT_WarningFileTooLarge, sizeLimit));
  }

  OnFileTransferNotSupported(): void {
    CollaborationAlertDialogs.Alert(NOT_SUPPORTED.title, NOT_SUPPORTED.message);
    this._AllowNextFile();
  }

  OnSentFileRequestRejected(): void {
    this._End(l10n.TEXT_FileTransferRequestRejected);
  }

  OnFileSent(): void {
    this._End(l10n.TEXT_StatusFileSent);
  }

  // Receiving

  OnFileRequestReceived(text: string): void {
    // An unreadable offer gives null and asks the user nothing.
    const offer = readFileOffer(text);
    if (!offer) return;
    this.m_confirmation.Ask(
      l10n.TITLE_AttachmentRequest,
      withValue(l10n.TEXT_AllowReceivingFile, offer.from),
      (isAccepted) =>
        isAccepted ? this.ReceivingFileRequestAccept(offer.fileName) : this.ReceivingFileRequestReject(),
      l10n.TITLE_AcceptButton,
      l10n.TITLE_RejectButton,
    );
  }

  private ReceivingFileRequestAccept(fileName: string): void {
    this.m_progressLine = null;
    // Accepting sends the peer nothing yet: the answer follows in OnSavedFilePath, once the user
    // has chosen a place.
    if (this.m_hasFileDialogs) {
      sendToUiThread('Tessivane.Message.SaveFile', { fileName });
    } else if (uiContext().IsIosPlatform()) {
      sendToUiThread('Tessivane.Message.FileTransferNotSupported', '');
    } else {
      // Without an answer the sender would wait for ever.
      this.ReceivingFileRequestReject();
      CollaborationAlertDialogs.Alert(NOT_SUPPORTED.title, NOT_SUPPORTED.message);
    }
  }

  private ReceivingFileRequestReject(): void {
    sendWithoutReply('Tessivane.Message.Collabration.FileRequestRejected', '');
  }

  OnSavedFilePath(path: string): void {
    // An empty path means that the save dialog was cancelled, so the peer gets a rejection.
    if (!path) {
      this.ReceivingFileRequestReject();
      return;
    }
    this.m_chat.attachmentsButton.SetEnabled(false);
    sendWithoutReply('Tessivane.Message.Collabration.FileRequestAccepted', path);
  }

  OnFileReceieved(): void {
    this._End(l10n.TEXT_StatusFileReceived);
  }

  // Both directions

  OnFileSharingResponse(text: string): void {
    const progress = readMember(text, 'progress');
    if (progress === null) return;
    const status = withValue(l10n.TEXT_StatusFileProgress, progress);
    // The returned line is kept for the next report: 10 and then 90 leave one line that shows 90%.
    this.m_progressLine = this.m_chat.msgListView.RewriteStatus(this.m_progressLine, status);
  }

  /**
   * Forgetting the progress line leaves its last percentage in the chat and makes the next
   * transfer start a line of its own.
   */
  private _End(status: string): void {
    this.m_chat.AddNewMessage(status);
    this.m_progressLine = null;
    this._AllowNextFile();
  }

  private _AllowNextFile(): void {
    // The session may have ended before the transfer did; then the button stays disabled.
    this.m_chat.attachmentsButton.SetEnabled(session.isInSession);
  }
}
