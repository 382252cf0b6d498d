import { sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import type { View } from '../../pyxclientfx/views/View';
import type { CollaborationUser } from './messages';

/** A chat that began while there was no widget to show it. */
interface WaitingChat {
  peer: CollaborationUser;
  incomingLines: string[];
}

/** What the collaboration dialog, the request dialogs and the chat widget share. The flags are never both true. */
class Session {
  /** This user has asked for a session, and waits for the answer. */
  isRequestSent = false;
  isInSession = false;
  /** The newest unanswered request dialog of each requester, by `jid`. */
  readonly incomingDialogMap = new Map<string, View>();
  /** The widget exists only while its frontstage does. */
  chatWidget: View | null = null;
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

  /** Closes the dialog of a request that its sender has withdrawn, without an answer. */
  CloseRequestOf(jid: string): void {
    this.incomingDialogMap.get(jid)?.Dismiss();
    this.incomingDialogMap.delete(jid);
  }
}

export const session = new Session();
