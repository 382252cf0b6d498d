import { StageType, WidgetState, ZoneState } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { ConfigurableUiWidgetControl } from '../../../pyxclientfx/configurableui/widgets/ConfigurableUiWidgetControl';
import type { ConfigurableUiZone } from '../../../pyxclientfx/configurableui/zones/ConfigurableUiZone';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { Toolbar } from '../../kit/bars/Toolbar';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { Theme } from '../../kit/theme/Theme';
import { SyncViewRequest } from '../constants';
import type { CollaborationUser } from '../messages';
import { readMember } from '../records';
import { type ChatStep, session } from '../session';
import { l10n, withValue } from '../strings';
import type { ChatContext } from './ChatContext';
import { ChatList } from './ChatList';
import { type ChatMessage, MessageType } from './ChatMessage';
import { FileTransfer } from './FileTransfer';
import { subscribeToChatMessages } from './subscribeToChatMessages';
import { END_SHARE, SHARE_SCREEN, ViewSharing } from './ViewSharing';

const MODEL_STAGE = '3dModel';
const NAME = { width: 300, height: 25, textSize: 17, padding: 10, paddingOnAndroid: 35 };
const BORDER = 1;
const IOS_RIGHT_INSET = 10;
const LIST_TOP = 50;
const INPUT = { height: 40, textPadding: 10, attachButtonRoom: 50 };

/** This side of a session: the peer's name, the chat, and the buttons that share the view, send a file and end it. */
export class CollaborationChatWidget extends ConfigurableUiWidgetControl implements ChatContext {
  static readonly CacheThumbnails = false;
  static readonly CacheSize = 30;

  /** The peer. It stays after a refusal and after the peer has left, until the user closes the chat. */
  selectedUser: CollaborationUser | null = null;
  /** The chat is to be shown when the model's frontstage next opens. */
  pendingOpenCollabWidget = false;
  nameLabel: TextView;
  toolBar: Toolbar;
  endSessionButton: IconToolButton;
  messageTextBoxView: ContainerView;
  msgTextbox: TextField;
  msgListView: ChatList;
  viewSharing: ViewSharing;
  fileTransfer: FileTransfer;
  private m_waitingLine: ChatMessage | null = null;
  /** A mouse opens no on-screen keyboard, and closing one all the same would take the focus from the field. */
  private m_isFieldClicked = false;

  override _Initialize(): void {
    super._Initialize();
    this.SetupContent();
  }

  override GetRequestedWidth(): number {
    return LayoutScheme.Current.WidgetAppDefaultWidth;
  }

  override GetRequestedHeight(): number {
    return LayoutScheme.Current.WidgetSizeFillAvailable;
  }

  SetupContent(): void {
    this._ListenToSession();
    session.incomingDialogMap.clear();
    session.chatWidget = this;
    this.viewSharing = new ViewSharing(this);
    this.fileTransfer = new FileTransfer(this);
    this.SetBackgroundColor(Theme.toolbarBackgroundColor);
    this._AddToolbar();
    this._AddListAndInputBar();
    this.DisableContent();
    this._TakeOverWaitingChat();
  }

  /** A session outlasts a visit to another page: the next widget takes it over. */
  override OnDestroy(): void {
    if (session.chatWidget === this) {
      session.chatWidget = null;
      const peer = this.selectedUser;
      if (peer && session.IsEngaged) session.waitingChat = { peer, wasShown: true, steps: [this._SaveChat()] };
      else session.End();
    }
    super.OnDestroy();
  }

  EnableContent(): void {
    this._SetContentEnabled(true);
  }

  DisableContent(): void {
    this._SetContentEnabled(false);
  }

  // The session

  /** Begins an empty chat with a peer. */
  OnCollabWidgetVisibility(peer: CollaborationUser | null): void {
    this._BeginChat(peer);
    this.pendingOpenCollabWidget = true;
    this.ShowChatWidgetOnFrontstageOpen(getManager().Frontstage());
  }

  OnDisableChatWindowContent(): void {
    this.m_waitingLine = this.msgListView.AddNewMessage(l10n.TEXT_WaitingForSessionResponse);
    this.DisableContent();
  }

  OnSessionRequestAccepted(): void {
    if (session.TakeAnswer(this.selectedUser, true)) this.ShowAnswer(true);
  }

  OnSessionRequestRejected(): void {
    if (session.TakeAnswer(this.selectedUser, false)) this.ShowAnswer(false);
  }

  /** Android adds a line; the other hosts replace the one that says that the request waits. */
  ShowAnswer(isAccepted: boolean): void {
    const text = isAccepted ? l10n.TEXT_RequestAccepted : l10n.TEXT_RequestRejected;
    this.msgListView.RewriteStatus(uiContext().IsAndroidPlatform() ? null : this.m_waitingLine, text);
    this._SetContentEnabled(isAccepted);
  }

  /** The peer has ended the session, or another user has withdrawn a request. */
  OnSessionStoppedResponse(jid: string): void {
    if (session.TakeStop(this.selectedUser, jid)) this.ShowPeerStopped();
  }

  ShowPeerStopped(): void {
    this.msgListView.AddNewMessage(withValue(l10n.TEXT_ClosedSession, this.selectedUser?.name ?? ''));
    this._ResetExchanges();
    this.DisableContent();
  }

  OnEndSessionButtonPress(): void {
    this.EndSession();
  }

  OnCollaborationProjectChanged(): void {
    this.EndSession();
  }

  OnUserDisconnected(): void {
    this.EndSession(false);
  }

  EndSession(notifyOther = true): void {
    session.End(notifyOther ? this.selectedUser?.jid : null);
    this.selectedUser = null;
    this.pendingOpenCollabWidget = false;
    this._ResetExchanges();
    this.SetChatWidgetVisibility(false);
    this.DisableContent();
  }

  // The chat

  OnReturnKeyPress(): boolean {
    const message = this.msgTextbox.GetText().trim();
    if (!message) return true;
    if (!this.m_isFieldClicked) this.msgTextbox.RequestKeyboardClose();
    this.msgTextbox.SetText('');
    sendWithoutReply('Tessivane.Message.Collabration.SendMsg', { message });
    this.msgListView.AddNewMessage(message, MessageType.Outgoing);
    return true;
  }

  OnRecvdMsg(text: string): void {
    const message = readMember(text, 'message');
    if (message !== null) this.msgListView.AddNewMessage(message, MessageType.Incoming);
  }

  // Showing and hiding

  /** The widget has no zone while its frontstage is closed. */
  SetChatWidgetVisibility(isShown: boolean): void {
    const zone = this.GetZone();
    if (!isShown) {
      zone?.ChangeZoneState(ZoneState.Minimized);
      this.ChangeWidgetState(WidgetState.Off);
      return;
    }
    this.ChangeWidgetState(WidgetState.Open);
    (this.GetZone(true) as ConfigurableUiZone | null)?.GetWidgetStack()?.AddWidget(this);
    zone?.GetWidgetStack()?.ChangeActiveWidget(this);
    zone?.ChangeZoneState(ZoneState.Open);
  }

  ShowChatWidgetOnFrontstageOpen(stage: { GetFrontstageId(): string } | null): void {
    if (!this.pendingOpenCollabWidget || stage?.GetFrontstageId() !== MODEL_STAGE) return;
    this.pendingOpenCollabWidget = false;
    this.SetChatWidgetVisibility(true);
  }

  private _ListenToSession(): void {
    const on = this.Lifetime.OnMessage.bind(this.Lifetime);
    subscribeToChatMessages((type, show) => on(type, (data) => show(this, data)));
    on('Tessivane.Message.InvokeChatWindow', (peer) => this.OnCollabWidgetVisibility(peer));
    on('Tessivane.Message.Collabration.InitSessionRequestAccepted', () => this.OnSessionRequestAccepted());
    on('Tessivane.Message.Collabration.InitSessionRequestRejected', () => this.OnSessionRequestRejected());
    on('Tessivane.Message.Collabration.SessionStoppedResponse', (jid) => this.OnSessionStoppedResponse(jid));
    on('Tessivane.Message.Collabration.UserDisconnected', () => this.OnUserDisconnected());
    on('Tessivane.Message.Collabration.EndSessionOnProjectClose', () => this.OnCollaborationProjectChanged());
    this.Lifetime.Listen(getManager(), 'frontstage_opened', (stage) => this.ShowChatWidgetOnFrontstageOpen(stage));
    this.Lifetime.Listen(getManager(), 'frontstage_closed', (closed, replacing) => {
      if (closed.Type === StageType.Modal) this.ShowChatWidgetOnFrontstageOpen(replacing);
    });
  }

  /** The widget's frontstage is still opening, so the chat shows when it has opened. */
  private _TakeOverWaitingChat(): void {
    const chat = session.waitingChat;
    if (!chat) return;
    session.waitingChat = null;
    this._BeginChat(chat.peer);
    this.pendingOpenCollabWidget = true;
    for (const step of chat.steps) step(this);
  }

  /** Returns the step that gives another widget the lines and the state of this one. */
  private _SaveChat(): ChatStep {
    const { m_waitingLine: waitingLine } = this;
    const { isInSession } = session;
    const { messages } = this.msgListView;
    const isSharing = this.viewSharing.syncViewRequestStatus !== SyncViewRequest.None;
    const canAttach = this.fileTransfer.attachmentsButton.IsEnabled();
    return (chat) => {
      chat.m_waitingLine = waitingLine;
      chat.msgListView.SetMessages(messages);
      chat._SetContentEnabled(isInSession);
      chat.viewSharing.ChangeIcon(isSharing ? END_SHARE : SHARE_SCREEN);
      chat.fileTransfer.attachmentsButton.SetEnabled(canAttach);
    };
  }

  private _BeginChat(peer: CollaborationUser | null): void {
    this.msgListView.SetMessages([]);
    if (peer) {
      this.selectedUser = peer;
      this.nameLabel.SetText(peer.name);
    }
    this._ResetExchanges();
    this.EnableContent();
  }

  private _ResetExchanges(): void {
    this.viewSharing.Reset();
    this.fileTransfer.Reset();
  }

  private _SetContentEnabled(isEnabled: boolean): void {
    this.viewSharing.syncViewButton.SetEnabled(isEnabled);
    this.fileTransfer.attachmentsButton.SetEnabled(isEnabled);
    if (uiContext().IsAndroidPlatform()) return;
    this.msgTextbox.SetEditable(isEnabled);
    this.msgTextbox.SetEnabled(isEnabled);
  }

  private _AddToolbar(): void {
    const padding = uiContext().IsAndroidPlatform() ? NAME.paddingOnAndroid : NAME.padding;
    this.nameLabel = new TextView();
    this.nameLabel.Configure({
      width: NAME.width,
      height: NAME.height,
      text: { size: NAME.textSize, weight: FontWeight.Bold, padding: [padding, 0, 0, 0] },
    });
    this.toolBar = new Toolbar(null, [this.nameLabel]);
    this.endSessionButton = new IconToolButton(
      () => this.OnEndSessionButtonPress(),
      'close.png',
      l10n.TOOLTIP_EndSession,
      true,
    );
    const rightInset = uiContext().IsIosPlatform() ? IOS_RIGHT_INSET : 0;
    this.endSessionButton.RightEdgeMidpoint().Align(this.toolBar.RightEdgeMidpoint(), rightInset);
    const shareButton = this.viewSharing.syncViewButton;
    shareButton.RightEdgeMidpoint().Align(this.endSessionButton.LeftEdgeMidpoint());
    this.toolBar.AddView(this.endSessionButton);
    this.toolBar.AddView(shareButton);
    this.FillH([this.toolBar], BORDER, BORDER, BORDER, null);
  }

  private _AddListAndInputBar(): void {
    const bar = new ContainerView();
    const field = new TextField();
    this.messageTextBoxView = bar;
    this.msgTextbox = field;
    this.msgListView = new ChatList();
    this.msgListView.SetBackgroundColor(Theme.contentBackgroundColor);
    this.msgListView.FitInView(this, BORDER, LIST_TOP, BORDER, INPUT.height + BORDER);
    bar.SetHeight(INPUT.height);
    this.FillH([bar], BORDER, null, BORDER, BORDER);

    field.SetIsMultiline(true);
    field.SetBackgroundColor(Theme.contentBackgroundColor);
    field.SetDisabledBackground(Theme.inactiveContentBackgroundColor);
    field.SetPlaceholderText(l10n.TEXT_ChatTxtBoxPlaceholder);
    field.SetTextPadding(INPUT.textPadding, 0, INPUT.textPadding, 0);
    field.SetTextVerticalAlignment(VerticalAlignment.Middle);
    setAccessibleName(field, l10n.TEXT_ChatTxtBoxPlaceholder);
    field.OnReturnKeyPress = () => this.OnReturnKeyPress();
    field.OnPointerUp = (_x, _y, _pointerId, isTouch) => {
      this.m_isFieldClicked = !isTouch;
      return false;
    };
    field.FitInView(bar);

    const attachButton = this.Lifetime.Own(this.fileTransfer.attachmentsButton);
    this.fileTransfer.WhenSupported(() => {
      field.AlignRightToRight(bar, INPUT.attachButtonRoom);
      attachButton.SetDimensions(INPUT.attachButtonRoom, INPUT.height);
      attachButton.RightBottomCorner().Align(bar.RightBottomCorner());
      bar.AddView(attachButton);
    });
  }
}
