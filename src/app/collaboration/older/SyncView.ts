/*
 * Tracks whether the view is being shared with the partner and tells the user so. Either side can
 * ask: this user's request waits for an answer, while a partner's request arrives here already
 * decided by the user. Each outcome sets the status text, the stop button and the request state
 * together, and that state keeps a second request from going out while one is pending or running.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { SyncViewRequest } from '../constants';
import { createWrappingLabel } from '../messageDialogs';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { INSET } from './shared';

const STATUS_HEIGHT = 60;

/** The state of the shared view, and the button that stops it. */
export class SyncView extends ContainerView {
  /**
   * Goes from None to Sent to Accepted for an own request, and straight to Accepted for a
   * partner's. A refusal or a stop leads back to None, which is the only state that allows a new
   * request.
   */
  private m_requestStatus = SyncViewRequest.None;
  private readonly m_status = createWrappingLabel();
  private readonly m_stopButton = new TessivaneBasicTextButton(() => this._OnStopPressed(), null, 'Stop Sync');

  constructor(private readonly m_selectedUser: CollaborationUser) {
    super();
    this.m_status.Configure({ id: 'statusLabel', height: STATUS_HEIGHT, text: { padding: [INSET, 0, INSET, 0] } });
    this.FillH([this.m_status], 0, 0, 0, null);
    this.m_stopButton.UnsetGetWidthFromPlatformTarget();
    // Starts below the status label, whose height is part of the top offset.
    this.FillH([this.m_stopButton], INSET, STATUS_HEIGHT + INSET, INSET, null);
    this.m_stopButton.Hide();
  }

  private UpdateSyncViewStatus(text: string): void {
    this.m_status.SetText(text);
  }

  SendSyncViewRequest(): void {
    // Without this check, each press of the toolbar button would send the partner another request.
    if (this.m_requestStatus !== SyncViewRequest.None) return;
    const { jid, name } = this.m_selectedUser;
    sendWithoutReply('Tessivane.Message.Collabration.SyncView', jid);
    this.UpdateSyncViewStatus(`Your request for sync view has been sent to ${name}. Please wait for response. `);
    this.m_requestStatus = SyncViewRequest.Sent;
  }

  /** The partner has answered this user's request. */
  OnSyncViewRequestAccepted(message: ServiceMessage<'SyncViewReqAccepted'>): void {
    const { name } = this.m_selectedUser;
    // Only the boolean true counts as consent. Any other data is treated as a refusal and returns
    // the state to None, so the user can ask again.
    if (message.GetData() === true)
      this._SetSharing(true, `Sync view request accepted. Current Tessivane view being shared with ${name}`);
    else this._SetSharing(false, `Sync view request rejected by ${name}. Please try later.`);
  }

  /** The user has allowed the partner's request. */
  OnSyncViewRequestReceive(): void {
    sendWithoutReply('Tessivane.Message.Collabration.SyncViewReqAccept', '');
    // The state becomes Accepted here too, so the user's own "Sync View" button sends no request
    // while the partner is in control.
    this._SetSharing(true, `Your Tessivane Viewer is being controlled by ${this.m_selectedUser.name}`);
  }

  /** The user has refused the partner's request. */
  OnSyncViewRequestRejected(): void {
    // A refusal uses the same message as the end of a shared view, so the host hears StopSyncView
    // in both cases.
    this._Stop();
  }

  private _OnStopPressed(): void {
    this._Stop();
    // Leaves the area below the toolbar empty until the side pane sets a mode again.
    this.Hide();
  }

  private _Stop(): void {
    sendWithoutReply('Tessivane.Message.Collabration.StopSyncView', '');
    this.m_requestStatus = SyncViewRequest.None;
  }

  /**
   * Keeps text, button and state in step. A consent shows the button and sets Accepted, and a
   * refusal hides the button and sets None.
   */
  private _SetSharing(isSharing: boolean, status: string): void {
    this.UpdateSyncViewStatus(status);
    setShown(this.m_stopButton, isSharing);
    this.m_requestStatus = isSharing ? SyncViewRequest.Accepted : SyncViewRequest.None;
  }
}
