/*
 * Holds a running or requested session with one partner and switches between chat, file transfer
 * and view sharing. Incoming messages either bring the matching mode to the front or raise a
 * question whose answer does so, and the mode views then send the replies to the host. While the
 * partner has not yet accepted, the name, the stop button and the toolbar give way to a waiting
 * text. The pane does not remove itself: that is left to the users pane that created it.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { TessivaneBasicTextButton } from '../../../yarrowui/buttons/TessivaneBasicTextButton';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { TessivaneIconToolButton } from '../../kit/buttons/TessivaneIconToolButton';
import { callAppDelegate } from '../../kit/callAppDelegate';
import { TessivaneUiUtils } from '../../kit/TessivaneUiUtils';
import { Theme } from '../../kit/theme/Theme';
import { createWrappingLabel } from '../messageDialogs';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { readFileOffer } from '../records';
import { ChatView } from './ChatView';
import { CollaborationDialog } from './CollaborationDialog';
import { FileTransferView } from './FileTransferView';
import { SyncView } from './SyncView';
import { CollabrationMode, DeviceContext, INSET, ROW_HEIGHT } from './shared';

const NAME_SIZE = 24;
const WAITING = { top: 30, height: 100 };

/** One session with one partner, in the right drawer: the name, a toolbar of modes, and the view of the chosen mode. */
export class CollaborationSidePane extends ContainerView {
  private readonly m_chatView: ChatView;
  private readonly m_fileTransferView: FileTransferView;
  private readonly m_syncView: SyncView;
  private readonly m_nameLabel = new TextView();
  private readonly m_stopButton = new TessivaneBasicTextButton(() => this._AskToStop(), null, 'Stop Session');
  private readonly m_toolbar = new ContainerView();
  /**
   * Kept in a field, unlike the other tools, because SetDeviceContext shows and hides it. The
   * transfer view is assigned later, in the constructor, which is early enough since it is read
   * only on a press.
   */
  private readonly m_shareFileButton = toolButton('attachment.png', 'Share File', () => {
    this.SetMode(CollabrationMode.FileTransfer);
    this.m_fileTransferView.SelectFile();
  });
  private m_waitingLabel?: TextView;

  constructor(readonly m_selectedUser: CollaborationUser) {
    super();
    this.Configure({
      id: 'collaborationPane',
      background: Theme.toolbarBackgroundColor,
      drawerIcon: 'user.png',
      drawerTooltip: 'Collaboration',
    });
    // Must come before the mode views, because _AddModeView places each of them below the toolbar
    // that is laid out here.
    this._AddHead();
    this.m_chatView = this._AddModeView(new ChatView(m_selectedUser));
    this.m_fileTransferView = this._AddModeView(new FileTransferView(m_selectedUser));
    this.m_syncView = this._AddModeView(new SyncView(m_selectedUser));

    // The method is used detached from its object, so it has to be bound to the Lifetime.
    const on = this.Lifetime.OnWholeMessage.bind(this.Lifetime);
    on('Tessivane.Message.Collabration.RecvdMsg', (message) => {
      // An incoming line brings the chat to the front, whatever mode the user was in.
      this.SetMode(CollabrationMode.Chat);
      this.m_chatView.DisplayMessage(message);
    });
    // The same message carries a refusal as well. The sync view tells the two apart by the data,
    // so its mode is opened in both cases.
    on('Tessivane.Message.Collabration.SyncViewReqAccepted', (message) => {
      this.SetMode(CollabrationMode.SyncView);
      this.m_syncView.OnSyncViewRequestAccepted(message);
    });
    on('Tessivane.Message.Collabration.SyncViewReqRecv', (message) => this._AskToFollow(message.GetData()));
    on('Tessivane.Message.Collabration.FileRequestReceived', (message) => this._AskToReceive(message));
  }

  /**
   * At most one mode view is visible at a time. All three start hidden, so the space below the
   * toolbar stays empty until the first call.
   */
  SetMode(mode: CollabrationMode): void {
    setShown(this.m_chatView, mode === CollabrationMode.Chat);
    setShown(this.m_fileTransferView, mode === CollabrationMode.FileTransfer);
    setShown(this.m_syncView, mode === CollabrationMode.SyncView);
  }

  /**
   * Used only when this user has asked for the session. A pane opened by accepting a partner's
   * request skips it and shows its toolbar from the start. ShowToolBar ends the waiting state.
   */
  WaitForSession(userName: string): void {
    this.HideToolBar();
    const text = `Session initiation request sent to ${userName}. Please wait for acceptance...`;
    this.m_waitingLabel = createWrappingLabel(text);
    this.m_waitingLabel.SetHeight(WAITING.height);
    this.FillH([this.m_waitingLabel], INSET, WAITING.top, INSET, null);
  }

  ShowToolBar(): void {
    // The label exists only after WaitForSession, hence the optional call.
    this.m_waitingLabel?.Hide();
    this._SetHeadShown(true);
  }

  private HideToolBar(): void {
    this._SetHeadShown(false);
  }

  /** Only a partner on Windows can receive files. */
  public SetDeviceContext(device: DeviceContext): void {
    setShown(this.m_shareFileButton, device === DeviceContext.Windows);
  }

  private _SetHeadShown(isShown: boolean): void {
    for (const view of [this.m_nameLabel, this.m_stopButton, this.m_toolbar]) setShown(view, isShown);
  }

  /** A question can outlive the pane. Its answer must not then apply to the next partner. */
  private _Confirm(title: string, message: string, callback: (isAccepted: boolean) => void): void {
    CollaborationDialog.Confirm(title, message, this.Lifetime.Bind(callback));
  }

  private _AskToStop(): void {
    this._Confirm('Stop Session', 'Are you sure you want to stop this session.', (isAccepted) => {
      const { jid } = this.m_selectedUser;
      // Agreeing only tells the host. The pane stays until the users pane receives
      // SessionStoppedResponse and removes it. Declining changes nothing.
      if (isAccepted)
        sendWithoutReply('Tessivane.Message.Collabration.SessionStopped', { jid, sessionReqStatus: true });
    });
  }

  private _AskToFollow(name: string): void {
    const question = `${name} has requested to initiate a view synchronization session. Do you want to allow?`;
    this._Confirm('Sync View', question, (isAllowed) => {
      // A refusal still has to reach the host, so the sync view sends it. The mode that the user
      // was in stays visible.
      if (!isAllowed) return this.m_syncView.OnSyncViewRequestRejected();
      this.SetMode(CollabrationMode.SyncView);
      this.m_syncView.OnSyncViewRequestReceive();
    });
  }

  private _AskToReceive(message: ServiceMessage<'FileRequestReceived'>): void {
    const offer = readFileOffer(message.GetData());
    // Data that cannot be read as an offer raises no question.
    if (!offer) return;
    const question = `${offer.from} wants to send you a file ${offer.fileName}. Do you want to accept it?`;
    this._Confirm('File', question, (isAccepted) => {
      if (!isAccepted) return this.m_fileTransferView.FileRequestReject();
      this.SetMode(CollabrationMode.FileTransfer);
      // The whole message is handed on, and the transfer view reads the offer from it again to get
      // the file name.
      this.m_fileTransferView.FileRequestAccept(message);
    });
  }

  private _AddHead(): void {
    const margin = [INSET, 0, INSET, 0] as const;
    const text = { text: this.m_selectedUser.name, size: NAME_SIZE, color: Theme.listItemForegroundColor };
    this.m_nameLabel.Configure({ margin, text });
    this.m_nameLabel.GetHeightFromPlatformTarget();
    this.m_stopButton.Configure({ margin });
    this.m_toolbar.Configure({ height: ROW_HEIGHT, background: Theme.toolbarBackgroundColor });
    // The buttons are created here, during the constructor. Their handlers read the mode views
    // only when pressed, so it does no harm that those views do not exist yet.
    this.m_toolbar.FillH(this._CreateTools(), INSET, null, INSET, null);
    // The three views are stacked from the top, starting below the margin that the right pane
    // needs.
    this.FillV(
      [this.m_nameLabel, this.m_stopButton, this.m_toolbar],
      0,
      TessivaneUiUtils.GetRightPaneTopMargin(),
      0,
      null,
    );
  }

  private _CreateTools(): TessivaneIconToolButton[] {
    const tools = [
      toolButton('sync_view_24x24.png', 'Sync View', () => {
        this.SetMode(CollabrationMode.SyncView);
        // Pressing the button again while a request is pending or accepted only brings the view
        // back, because SendSyncViewRequest then does nothing.
        this.m_syncView.SendSyncViewRequest();
      }),
      toolButton('chat_24x24.png', 'Chat', () => this.SetMode(CollabrationMode.Chat)),
    ];
    // The two capture tools call into the native app and are offered on iOS only. The button for
    // sharing files comes last on every platform.
    if (uiContext().IsIosPlatform()) {
      tools.push(
        toolButton('device_desktop_48.png', 'Capture Screenshot', () => callAppDelegate('capturePyxViewport')),
        toolButton('camera.png', 'Capture Photo', () => callAppDelegate('capturePhoto')),
      );
    }
    return [...tools, this.m_shareFileButton];
  }

  /**
   * Fills the pane first and then moves the top edge to below the toolbar. The type parameter
   * hands back the concrete class, so the constructor can assign the result to its typed fields.
   */
  private _AddModeView<ModeView extends ContainerView>(view: ModeView): ModeView {
    view.FitInView(this, INSET, 0, INSET, 0);
    view.AlignTopToBottom(this.m_toolbar);
    view.Hide();
    return view;
  }
}

export function toolButton(icon: string, tooltip: string, onPressed: () => void): TessivaneIconToolButton {
  return new TessivaneIconToolButton(onPressed, icon, tooltip, true);
}
