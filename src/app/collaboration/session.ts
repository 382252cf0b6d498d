import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import type { View } from '../../pyxclientfx/views/View';
import type { CollaborationChatWidget } from './chat/CollaborationChatWidget';
import type { CollaborationUser } from './messages';

export type ChatStep = (chat: CollaborationChatWidget) => void;

/** A chat that has no widget to show it. */
interface WaitingChat {
  peer: CollaborationUser;
  /** False for one that began without a widget. */
  wasShown: boolean;
  /** Run in order, they bring a new widget up to date. */
  steps: ChatStep[];
}

/** What the collaboration dialog, the request dialogs and the chat widget share. The flags are never both true. */
class Session {
  /** This user has asked for a session, and waits for the answer. */
  isRequestSent = false;
  isInSession = false;
  /** The newest unanswered request dialog of each requester, by `jid`. */
  readonly incomingDialogMap = new Map<string, View>();
  /** The widget exists only while its frontstage does. */
  chatWidget: CollaborationChatWidget | null = null;
  waitingChat: WaitingChat | null = null;

  get IsEngaged(): boolean {
    return this.isInSession || this.isRequestSent;
  }

  /** Ends the session or the request, if there is one, and notifies the given user. */
  End(notifiedJid?: string | null): void {
    if (this.IsEngaged && notifiedJid) {
      sendWithoutReply('Tessivane.Message.Collabration.SessionStopped', { jid: notifiedJid, sessionReqStatus: true });
    }
    this.isInSession = false;
    this.isRequestSent = false;
    this.waitingChat = null;
  }

  /** Records the answer to this user's request. Returns false for one that comes after the request was withdrawn. */
  TakeAnswer(peer: CollaborationUser | null, isAccepted: boolean): boolean {
    if (!this.isRequestSent || !peer) return false;
    this.isRequestSent = false;
    this.isInSession = isAccepted;
    if (isAccepted) sendWithoutReply('Tessivane.Message.Collabration.AddUserToRecent', peer.jid);
    return true;
  }

  /** Returns true if the peer has ended the session. Any other stop withdraws a request, whose dialog closes. */
  TakeStop(peer: CollaborationUser | null, jid: string): boolean {
    if (this.isInSession && jid === peer?.jid) {
      this.isInSession = false;
      return true;
    }
    this.incomingDialogMap.get(jid)?.Dismiss();
    this.incomingDialogMap.delete(jid);
    return false;
  }
}

export const session = new Session();
