/*
 * Connects message types to the methods of the chat widget through the function that the caller
 * passes in. Nothing is handled or stored here: the caller decides when a handler runs and with
 * which widget. Handlers without a message parameter react to the mere arrival.
 */
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import type { EventType } from '../../../pyxclientfx/core/bridge/messageTypes';
import type { CollaborationChatWidget } from './CollaborationChatWidget';

/**
 * The type parameter ties the message to its type, so a handler that expects other data does not
 * compile.
 */
type Subscribe = <Type extends EventType>(
  type: Type,
  show: (chat: CollaborationChatWidget, message: Message<Type>) => void,
) => void;

/**
 * Lists the messages that only the chat widget can act on, each with its handler. The widget handles them at once, and
 * while there is none they are kept for the next.
 */
export function subscribeToChatMessages(on: Subscribe): void {
  on('Tessivane.Message.DisableChatWindowContent', (chat) => chat.OnDisableChatWindowContent());
  on('Tessivane.Message.Collabration.RecvdMsg', (chat, message) => chat.OnRecvdMsg(message));

  // A request from the peer, then the two answers to a request of our own; an acceptance also
  // carries false, when the peer stops sharing.
  on('Tessivane.Message.Collabration.SyncViewReqRecv', (chat, message) => chat.OnSyncViewRequestReceive(message));
  on('Tessivane.Message.Collabration.SyncViewReqRejected', (chat) => chat.OnSyncViewRequestRejected());
  on('Tessivane.Message.Collabration.SyncViewReqAccepted', (chat, message) => chat.OnSyncViewRequestAccepted(message));

  // The host's dialogs answer with these two: a file to send, and a place to save an accepted one.
  on('Tessivane.Message.FileSelected', (chat, message) => chat.OnFileSelected(message));
  on('Tessivane.Message.SavedFilePath', (chat, message) => chat.OnSavedFilePath(message));
  on('Tessivane.Message.Collabration.FileRequestReceived', (chat, message) => chat.OnFileRequestReceived(message));
  // Progress has to be delivered before the message that ends its transfer, or it would start a
  // new line.
  on('Tessivane.Message.Collabration.FileSharingResponse', (chat, message) => chat.OnFileSharingResponse(message));
  on('Tessivane.Message.Collabration.FileLargeWarning', (chat, message) => chat.OnFileLargeWarning(message));
  on('Tessivane.Message.Collabration.FileTransferNotSupported', (chat) => chat.OnFileTransferNotSupported());
  on('Tessivane.Message.Collabration.SentFileRequestRejected', (chat) => chat.OnSentFileRequestRejected());
  on('Tessivane.Message.Collabration.StatusFileTransferStarted', (chat) => chat.OnFileTransferStarted());
  on('Tessivane.Message.Collabration.StatusFileSent', (chat) => chat.OnFileSent());
  on('Tessivane.Message.Collabration.StatusFileReceived', (chat) => chat.OnFileReceieved());
}
