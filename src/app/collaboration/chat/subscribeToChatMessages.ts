import type { EventData, EventType } from '../../../pyxclientfx/core/bridge/messageTypes';
import type { CollaborationChatWidget } from './CollaborationChatWidget';
import type { FileTransfer } from './FileTransfer';

type Subscribe = <Type extends EventType>(
  type: Type,
  show: (chat: CollaborationChatWidget, data: EventData<Type>) => void,
) => void;

/**
 * Lists the messages that only the chat widget can act on, each with its handler. The widget handles them at once, and
 * while there is none they are kept for the next.
 */
export function subscribeToChatMessages(on: Subscribe): void {
  on('Tessivane.Message.DisableChatWindowContent', (chat) => chat.OnDisableChatWindowContent());
  on('Tessivane.Message.Collabration.RecvdMsg', (chat, text) => chat.OnRecvdMsg(text));

  on('Tessivane.Message.Collabration.SyncViewReqRecv', (chat, name) => chat.viewSharing.OnSyncViewRequestReceive(name));
  on('Tessivane.Message.Collabration.SyncViewReqRejected', (chat) => chat.viewSharing.OnSyncViewRequestRejected());
  on('Tessivane.Message.Collabration.SyncViewReqAccepted', (chat, isAccepted) =>
    chat.viewSharing.OnSyncViewRequestAccepted(isAccepted),
  );

  const onFile = <Type extends EventType>(type: Type, show: (files: FileTransfer, data: EventData<Type>) => void) =>
    on(type, (chat, data) => show(chat.fileTransfer, data));
  onFile('Tessivane.Message.FileSelected', (files, path) => files.OnFileSelected(path));
  onFile('Tessivane.Message.SavedFilePath', (files, path) => files.OnSavedFilePath(path));
  onFile('Tessivane.Message.Collabration.FileRequestReceived', (files, text) => files.OnFileRequestReceived(text));
  onFile('Tessivane.Message.Collabration.FileSharingResponse', (files, text) => files.OnFileSharingResponse(text));
  onFile('Tessivane.Message.Collabration.FileLargeWarning', (files, text) => files.OnFileLargeWarning(text));
  onFile('Tessivane.Message.Collabration.FileTransferNotSupported', (files) => files.OnFileTransferNotSupported());
  onFile('Tessivane.Message.Collabration.SentFileRequestRejected', (files) => files.OnSentFileRequestRejected());
  onFile('Tessivane.Message.Collabration.StatusFileSent', (files) => files.OnFileSent());
  onFile('Tessivane.Message.Collabration.StatusFileReceived', (files) => files.OnFileReceieved());
}
