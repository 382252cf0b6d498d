/*
 * Carries file offers in both directions between the user, the host and the partner. For an
 * outgoing file, the host reports a path after the user has picked a file or saved a redline, and
 * that path is sent on with the partner's address. For an incoming file, acceptance first asks for
 * a place to save it, and only the returned path starts the transfer. A single label shows the
 * progress texts.
 */
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { callAppDelegate } from '../../kit/callAppDelegate';
import { Theme } from '../../kit/theme/Theme';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { readFileOffer } from '../records';
import { INSET } from './shared';

const STATUS = { height: 36, textSize: 18 };

/** Offers the partner each file that the user picks and each redline that they save, and shows the host's status. */
export class FileTransferView extends ContainerView {
  private readonly m_status = new TextView();

  constructor(private readonly m_selectedUser: CollaborationUser) {
    super();
    this.m_status.Configure({
      id: 'statusLabel',
      height: STATUS.height,
      text: { size: STATUS.textSize, color: Theme.foregroundColor, padding: [INSET, 0, INSET, 0] },
    });
    this.FillH([this.m_status], 0, 0, 0, null);
    const on = this.Lifetime.OnWholeMessage.bind(this.Lifetime);
    on('Tessivane.Message.FileSelected', (message) => this.SendFileRequest(message));
    on('Tessivane.Method.SaveRedline', (message) => this.SendFileRequest(message));
    on('Tessivane.Message.SavedFilePath', (message) => this.FileRequestAccepted(message));
    // OnMessage hands over the data itself, here the status text, where OnWholeMessage hands over
    // an object that is read with GetData.
    this.Lifetime.OnMessage('Tessivane.Message.Collabration.FileSharingResponse', (status) =>
      this.UpdateProgressBarStatus(status),
    );
  }

  private UpdateProgressBarStatus(text: string): void {
    this.m_status.SetText(text);
  }

  /**
   * Returns nothing, because the choice is made outside this view. A chosen path arrives later as
   * a FileSelected message and goes to SendFileRequest. On platforms other than these two, nothing
   * happens.
   */
  SelectFile(): void {
    if (uiContext().IsWpfPlatform()) sendToUiThread('Tessivane.Message.SelectFile', '');
    else if (uiContext().IsIosPlatform()) callAppDelegate('selectPhoto');
  }

  /**
   * Serves both a picked file and a saved redline, since the data of either message is sent on as
   * the path.
   */
  SendFileRequest(message: Message<'Tessivane.Message.FileSelected' | 'Tessivane.Method.SaveRedline'>): void {
    const filePath = message.GetData();
    const { jid, resource } = this.m_selectedUser;
    sendWithoutReply('Tessivane.Message.Collabration.SendFileRequest', { jid, filePath, resource });
  }

  /**
   * The user's consent does not yet accept the file at the host. On the desktop a save dialog
   * comes first, and its SavedFilePath message leads to FileRequestAccepted. On iOS the UI thread
   * is told that the transfer is not supported.
   */
  FileRequestAccept(message: ServiceMessage<'FileRequestReceived'>): void {
    const offer = readFileOffer(message.GetData());
    if (!offer) return;
    if (uiContext().IsWpfPlatform()) sendToUiThread('Tessivane.Message.SaveFile', { fileName: offer.fileName });
    else if (uiContext().IsIosPlatform()) sendToUiThread('Tessivane.Message.FileTransferNotSupported', '');
  }

  /** An empty path means that the user cancelled the save dialog. */
  FileRequestAccepted(message: Message<'Tessivane.Message.SavedFilePath'>): void {
    const path = message.GetData();
    if (!path) {
      this.FileRequestReject();
      return;
    }
    sendWithoutReply('Tessivane.Message.Collabration.FileRequestAccepted', path);
    // Stays on screen until a FileSharingResponse brings the next status.
    this.UpdateProgressBarStatus('File transfer in progress...');
  }

  /**
   * Reached in two ways: the user declines the offer in the side pane, or accepts it and then
   * cancels the save dialog.
   */
  FileRequestReject(): void {
    sendToUiThread('Tessivane.Message.FileRequestRejected', '');
  }
}
