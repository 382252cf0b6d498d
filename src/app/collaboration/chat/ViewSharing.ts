import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { SyncViewRequest } from '../constants';
import { l10n, withValue } from '../strings';
import type { ChatContext } from './ChatContext';
import { SingleConfirmation } from './SingleConfirmation';

export const SHARE_SCREEN = 'share_screen.png';
export const END_SHARE = 'end_share.png';

/** The chat's share button, and the requests and answers by which one side's view follows the other's. */
export class ViewSharing {
  /** Counts as accepted from the moment of asking: either way, the next press stops the sharing. */
  syncViewRequestStatus = SyncViewRequest.None;
  readonly syncViewButton = new IconToolButton(() => this.OnSyncView(), SHARE_SCREEN, l10n.TOOLTIP_SyncView, true);
  private readonly m_confirmation = new SingleConfirmation();

  constructor(private readonly m_chat: ChatContext) {
    m_chat.Lifetime.Add(() => this.DismissSyncViewAlertDialog());
  }

  /** Forgets the sharing and any unanswered request, without a message to the peer. */
  Reset(): void {
    this.ChangeIcon(SHARE_SCREEN);
    this.DismissSyncViewAlertDialog();
  }

  DismissSyncViewAlertDialog(): void {
    this.m_confirmation.Dismiss();
  }

  /** The state follows the icon. The button is kept, so that it keeps the keyboard focus. */
  ChangeIcon(icon: typeof SHARE_SCREEN | typeof END_SHARE): void {
    const isSharing = icon === END_SHARE;
    this.syncViewButton.SetIconName(icon);
    this.syncViewButton.SetTooltip(isSharing ? l10n.TOOLTIP_EndSyncView : l10n.TOOLTIP_SyncView);
    this.syncViewRequestStatus = isSharing ? SyncViewRequest.Accepted : SyncViewRequest.None;
  }

  OnSyncView(): void {
    if (this.syncViewRequestStatus === SyncViewRequest.None) {
      this.SendSyncViewRequest();
      return;
    }
    this.StopSyncView();
    this._Report(l10n.TEXT_ViewSyncStopped);
  }

  SendSyncViewRequest(): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    sendWithoutReply('Tessivane.Message.Collabration.SyncView', peer.jid);
    this.ChangeIcon(END_SHARE);
    this._Report(l10n.TEXT_ViewSyncRequestSent);
  }

  StopSyncView(): void {
    const peer = this.m_chat.selectedUser;
    if (peer) sendWithoutReply('Tessivane.Message.Collabration.StopSyncView', peer.jid);
    this.ChangeIcon(SHARE_SCREEN);
  }

  OnSyncViewRequestAccepted(isAccepted: boolean): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    this._Report(isAccepted ? l10n.TEXT_ShareRequestAccepted : withValue(l10n.TEXT_EndedViewSync, peer.name));
    if (isAccepted) this.ChangeIcon(END_SHARE);
    else this.Reset();
  }

  /** The button goes on offering to stop. */
  OnSyncViewRequestRejected(): void {
    if (this.m_chat.selectedUser) this._Report(l10n.TEXT_ShareRequestRejected);
  }

  OnSyncViewRequestReceive(requesterName: string): void {
    const peer = this.m_chat.selectedUser;
    if (!peer) return;
    this._Report(l10n.TEXT_ViewSyncRequestReceived);
    this.m_confirmation.Ask(
      l10n.TITLE_SyncView,
      withValue(l10n.TEXT_AllowSynchronization, requesterName),
      (isAllowed) => (isAllowed ? this._Follow(peer.name) : this.StopSyncView()),
    );
  }

  private _Follow(peerName: string): void {
    sendWithoutReply('Tessivane.Message.Collabration.SyncViewReqAccept', '');
    this._Report(withValue(l10n.TEXT_YourTessivaneIsBeingControlledBy, peerName));
    this.ChangeIcon(END_SHARE);
  }

  private _Report(status: string): void {
    this.m_chat.msgListView.AddNewMessage(status);
  }
}
