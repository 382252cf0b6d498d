import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { SyncViewRequest } from '../constants';
import { l10n, withValue } from '../strings';
import type { ChatContext } from './ChatContext';
import { Icons } from './icons';
import { SingleConfirmation } from './SingleConfirmation';

/** The tooltip of the share button says what a press does. */
export function shareTooltip(icon: string): string {
  return icon === Icons.SHARE_SCREEN ? l10n.TOOLTIP_SyncView : l10n.TOOLTIP_EndSyncView;
}

/** The requests and answers by which one side's view follows the other's. */
export class ViewSharing {
  /** Counts as accepted from the moment of asking: either way, the next press stops the sharing. */
  syncViewRequestStatus = SyncViewRequest.None;
  private readonly m_confirmation = new SingleConfirmation();

  constructor(private readonly m_chat: ChatContext) {
    m_chat.Lifetime.Add(() => this.DismissSyncViewAlertDialog());
  }

  /** Forgets the sharing and any unanswered request, without a message to the peer. */
  Reset(): void {
    this.ChangeIcon(Icons.SHARE_SCREEN);
    this.DismissSyncViewAlertDialog();
  }

  private DismissSyncViewAlertDialog(): void {
    this.m_confirmation.Dismiss();
  }

  /** The state follows the icon. The button is kept, so that it keeps the keyboard focus. */
  ChangeIcon(icon: string): void {
    this.m_chat.syncViewButton.SetIconName(icon);
    this.m_chat.syncViewButton.SetTooltip(shareTooltip(icon));
    this.syncViewRequestStatus = icon === Icons.END_SHARE ? SyncViewRequest.Accepted : SyncViewRequest.None;
  }

  OnSyncView(): void {
    if (this.syncViewRequestStatus === SyncViewRequest.None) {
      this.SendSyncViewRequest();
      return;
    }
    this.StopSyncView();
    this.m_chat.AddNewMessage(l10n.TEXT_ViewSyncStopped);
  }

  private SendSyncViewRequest(): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    sendWithoutReply('Tessivane.Message.Collabration.SyncView', peer.jid);
    this.ChangeIcon(Icons.END_SHARE);
    this.m_chat.AddNewMessage(l10n.TEXT_ViewSyncRequestSent);
  }

  StopSyncView(): void {
    const peer = this.m_chat.selectedUser;
    if (peer) sendWithoutReply('Tessivane.Message.Collabration.StopSyncView', peer.jid);
    this.ChangeIcon(Icons.SHARE_SCREEN);
  }

  OnSyncViewRequestAccepted(isAccepted: boolean): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    this.m_chat.AddNewMessage(
      isAccepted ? l10n.TEXT_ShareRequestAccepted : withValue(l10n.TEXT_EndedViewSync, peer.name),
    );
    if (isAccepted) this.ChangeIcon(Icons.END_SHARE);
    else this.Reset();
  }

  /** The button goes on offering to stop. */
  OnSyncViewRequestRejected(): void {
    if (this.m_chat.selectedUser) this.m_chat.AddNewMessage(l10n.TEXT_ShareRequestRejected);
  }

  OnSyncViewRequestReceive(requesterName: string): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    this.m_chat.AddNewMessage(l10n.TEXT_ViewSyncRequestReceived);
    this.m_confirmation.Ask(
      l10n.TITLE_SyncView,
      withValue(l10n.TEXT_AllowSynchronization, requesterName),
      (isAllowed) => (isAllowed ? this._Follow(peer.name) : this.StopSyncView()),
    );
  }

  private _Follow(peerName: string): void {
    sendWithoutReply('Tessivane.Message.Collabration.SyncViewReqAccept', '');
    this.m_chat.AddNewMessage(withValue(l10n.TEXT_YourTessivaneIsBeingControlledBy, peerName));
    this.ChangeIcon(Icons.END_SHARE);
  }
}
