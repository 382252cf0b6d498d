/*
 * Runs the chat side of a session. Host messages arrive through the widget's lifetime; the shared
 * `session` decides whether an answer or a stop concerns the current peer, and helpers handle view
 * sharing and file transfer. A chat starts empty with a new peer, and shows once the model's
 * frontstage is open. When the widget is destroyed during a session, it leaves its lines and state
 * in `session`, from which the next widget restores them while it sets itself up.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { StageType, WidgetState, ZoneState } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { ConfigurableUiZone } from '../../../pyxclientfx/configurableui/zones/ConfigurableUiZone';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import type { TextField } from '../../../pyxclientfx/text/TextField';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import type { Toolbar } from '../../kit/bars/Toolbar';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { MODEL_STAGE } from '../../kit/stageIds';
import { Theme } from '../../kit/theme/Theme';
import { SyncViewRequest } from '../constants';
import type { CollaborationUser, ServiceMessage } from '../messages';
import { readMember } from '../records';
import { type ChatStep, session } from '../session';
import { l10n, withValue } from '../strings';
import type { ChatContext } from './ChatContext';
import type { ChatList } from './ChatList';
import { type ChatMessage, MessageType } from './ChatMessage';
import { addAttachButton, addField, addInputBar, addList, addToolbar, createNameLabel } from './chatLayout';
import { FileTransfer } from './FileTransfer';
import { Icons } from './icons';
import { subscribeToChatMessages } from './subscribeToChatMessages';
import { shareTooltip, ViewSharing } from './ViewSharing';

type Stage = Pick<FrontstageImpl, 'GetFrontstageId'>;

/** This side of a session: the peer's name, the chat, and the buttons that share the view, send a file and end it. */
export class CollaborationChatWidget extends FullHeightWidget implements ChatContext {
  static readonly CacheThumbnails = false;
  static readonly CacheSize = 30;

  public readonly Icons = Icons;
  /** The peer. It stays after a refusal and after the peer has left, until the user closes the chat. */
  selectedUser: CollaborationUser | null = null;
  /** The chat is to be shown when the model's frontstage next opens. */
  private pendingOpenCollabWidget = false;
  nameLabel: TextView;
  toolBar: Toolbar;
  private endSessionButton: IconToolButton;
  syncViewButton: IconToolButton;
  attachmentsButton: IconToolButton;
  private messageTextBoxView: ContainerView;
  msgTextbox: TextField;
  msgListView: ChatList;
  private m_viewSharing: ViewSharing;
  private m_fileTransfer: FileTransfer;
  /**
   * The status line that says the request waits. The answer replaces its text on hosts other than
   * Android.
   */
  private m_waitingLine: ChatMessage | null = null;
  /** A click opens no on-screen keyboard, and a request to close it would only take the focus from the field. */
  private m_isFieldClicked = false;

  override _Initialize(): void {
    super._Initialize();
    this.SetupContent();
  }

  /**
   * The order matters. The helpers exist before a chat can begin, the buttons and the field before
   * `DisableContent` switches them, and a waiting chat is taken over last because its steps touch
   * all of these.
   */
  SetupContent(): void {
    this._ListenToSession();
    session.incomingDialogMap.clear();
    session.chatWidget = this;
    this.m_viewSharing = new ViewSharing(this);
    this.m_fileTransfer = new FileTransfer(this);
    this.SetBackgroundColor(Theme.toolbarBackgroundColor);
    this._AddToolbar();
    this._AddListAndInputBar();
    this.DisableContent();
    this._TakeOverWaitingChat();
  }

  /** A session outlasts a visit to another page: the next widget takes it over. */
  override OnDestroy(): void {
    // If another widget has registered meanwhile, the session belongs to that one, and this widget
    // must neither clear nor end it.
    if (session.chatWidget === this) {
      session.chatWidget = null;
      const peer = this.selectedUser;
      // Saved before `super.OnDestroy`, because the step reads the state of this widget's button
      // and list. Without a peer or an engaged session there is nothing to hand over, and the
      // session ends.
      if (peer && session.IsEngaged) session.waitingChat = { peer, wasShown: true, steps: [this._SaveChat()] };
      else session.End();
    }
    super.OnDestroy();
  }

  private EnableContent(): void {
    this._SetContentEnabled(true);
  }

  private DisableContent(): void {
    this._SetContentEnabled(false);
  }

  // The session

  /** Begins an empty chat with a peer. */
  private OnCollabWidgetVisibility(message: Message<'Tessivane.Message.InvokeChatWindow'>): void {
    Analytics.log('CollaborationChatWidget');
    this._BeginChat(message.GetData());
    this.pendingOpenCollabWidget = true;
    // Shows the chat at once if the model's frontstage is already open. Otherwise the flag set
    // above waits for a frontstage event.
    this.ShowChatWidgetOnFrontstageOpen(getManager().Frontstage());
  }

  /**
   * Keeps the new line so that `ShowAnswer` can find it later, and blocks the controls until the
   * answer enables them.
   */
  OnDisableChatWindowContent(): void {
    this.m_waitingLine = this.AddNewMessage(l10n.TEXT_WaitingForSessionResponse);
    this.DisableContent();
  }

  private OnSessionRequestAccepted(): void {
    if (session.TakeAnswer(this.selectedUser, true)) this.ShowAnswer(true);
  }

  private OnSessionRequestRejected(): void {
    if (session.TakeAnswer(this.selectedUser, false)) this.ShowAnswer(false);
  }

  /** Android adds a line; the other hosts replace the one that says that the request waits. */
  ShowAnswer(isAccepted: boolean): void {
    const text = isAccepted ? l10n.TEXT_RequestAccepted : l10n.TEXT_RequestRejected;
    this.msgListView.RewriteStatus(uiContext().IsAndroidPlatform() ? null : this.m_waitingLine, text);
    if (isAccepted) this.EnableContent();
    else this.DisableContent();
  }

  /** The peer has ended the session, or another user has withdrawn a request. */
  private OnSessionStoppedResponse(message: ServiceMessage<'SessionStoppedResponse'>): void {
    // `TakeStop` judges by the peer and the message's data whether this chat is meant, as a stop
    // can also concern another user's request.
    if (session.TakeStop(this.selectedUser, message.GetData())) this.ShowPeerStopped();
  }

  ShowPeerStopped(): void {
    this.AddNewMessage(withValue(l10n.TEXT_ClosedSession, this.selectedUser?.name ?? ''));
    this._ResetExchanges();
    this.DisableContent();
  }

  private OnEndSessionButtonPress(): void {
    this.EndSession();
  }

  private OnCollaborationProjectChanged(): void {
    this.EndSession();
  }

  private OnUserDisconnected(): void {
    this.EndSession(false);
  }

  /**
   * The jid is read before `selectedUser` is cleared. After a disconnection, `session.End` gets
   * null in its place. Clearing the pending flag keeps an ended chat from opening when the user
   * later goes to the model.
   */
  private EndSession(notifyOther = true): void {
    session.End(notifyOther ? this.selectedUser?.jid : null);
    this.selectedUser = null;
    this.pendingOpenCollabWidget = false;
    this._ResetExchanges();
    this.SetChatWidgetVisibility(false);
    this.DisableContent();
  }

  // The chat

  get messages(): ChatMessage[] {
    return this.msgListView.messages;
  }

  AddNewMessage(text: string, type = MessageType.Status): ChatMessage {
    return this.msgListView.AddNewMessage(text, type);
  }

  /**
   * A text of nothing but spaces is neither sent nor removed from the field. Otherwise the field
   * is emptied and the line added before the host replies. If sending fails, the outgoing line
   * stays and a status line follows it.
   */
  OnReturnKeyPress(): boolean {
    const message = this.msgTextbox.GetText().trim();
    if (!message) return true;
    if (!this.m_isFieldClicked) this.msgTextbox.RequestKeyboardClose();
    this.msgTextbox.SetText('');
    this.AddNewMessage(message, MessageType.Outgoing);
    // On Android, the field stays open when the session has ended.
    this.Lifetime.Send('Tessivane.Message.Collabration.SendMsg', { message }).Catch(() => {
      this.AddNewMessage(l10n.TEXT_MessageNotSent);
    });
    return true;
  }

  OnRecvdMsg(message: ServiceMessage<'RecvdMsg'>): void {
    const text = readMember(message.GetData(), 'message');
    // A message without a readable text adds no line.
    if (text !== null) this.AddNewMessage(text, MessageType.Incoming);
  }

  // The shared view

  private CreateSyncViewButton(icon: string): IconToolButton {
    return new IconToolButton(() => this.OnSyncView(), icon, shareTooltip(icon), true);
  }
  /**
   * The handlers from here to the files section pass plain data to a helper, which keeps the state
   * of the exchange. `_ResetExchanges` is the one place that resets both helpers.
   */
  public OnSyncView(): void {
    this.m_viewSharing.OnSyncView();
  }
  OnSyncViewRequestReceive(message: ServiceMessage<'SyncViewReqRecv'>): void {
    this.m_viewSharing.OnSyncViewRequestReceive(message.GetData());
  }
  OnSyncViewRequestRejected(): void {
    this.m_viewSharing.OnSyncViewRequestRejected();
  }
  OnSyncViewRequestAccepted(message: ServiceMessage<'SyncViewReqAccepted'>): void {
    this.m_viewSharing.OnSyncViewRequestAccepted(message.GetData());
  }

  // Files

  private CreateAddAttachmentButton(): IconToolButton {
    return new IconToolButton(() => this.OnAddAttachmentButtonPress(), Icons.ATTACH_FILE, l10n.TOOLTIP_Attach, true);
  }
  private OnAddAttachmentButtonPress(): void {
    // Nothing is awaited here; a chosen file comes in through `OnFileSelected`.
    sendToUiThread('Tessivane.Message.SelectFile', '');
  }
  OnFileSelected(message: Message<'Tessivane.Message.FileSelected'>): void {
    this.m_fileTransfer.OnFileSelected(message.GetData());
  }
  OnSavedFilePath(message: Message<'Tessivane.Message.SavedFilePath'>): void {
    this.m_fileTransfer.OnSavedFilePath(message.GetData());
  }
  OnFileRequestReceived(message: ServiceMessage<'FileRequestReceived'>): void {
    this.m_fileTransfer.OnFileRequestReceived(message.GetData());
  }
  OnFileSharingResponse(message: ServiceMessage<'FileSharingResponse'>): void {
    this.m_fileTransfer.OnFileSharingResponse(message.GetData());
  }
  OnFileLargeWarning(message: ServiceMessage<'FileLargeWarning'>): void {
    this.m_fileTransfer.OnFileLargeWarning(message.GetData());
  }
  OnFileTransferNotSupported(): void {
    this.m_fileTransfer.OnFileTransferNotSupported();
  }
  OnSentFileRequestRejected(): void {
    this.m_fileTransfer.OnSentFileRequestRejected();
  }
  /** Nothing shows until the first progress arrives. */
  OnFileTransferStarted(): void {}
  OnFileSent(): void {
    this.m_fileTransfer.OnFileSent();
  }
  OnFileReceieved(): void {
    this.m_fileTransfer.OnFileReceieved();
  }

  // Showing and hiding

  /** The widget has no zone while its frontstage is closed. */
  private SetChatWidgetVisibility(isShown: boolean): void {
    const zone = this.GetZone();
    if (!isShown) {
      zone?.ChangeZoneState(ZoneState.Minimized);
      this.ChangeWidgetState(WidgetState.Off);
      return;
    }
    // The widget is opened and put into a stack before it becomes the active one, and the zone
    // opens last. `zone` was read before these changes, so if there was none, the last two steps
    // do nothing.
    this.ChangeWidgetState(WidgetState.Open);
    (this.GetZone(true) as ConfigurableUiZone | null)?.GetWidgetStack()?.AddWidget(this);
    zone?.GetWidgetStack()?.ChangeActiveWidget(this);
    zone?.ChangeZoneState(ZoneState.Open);
  }

  public OnFrontstageOpened(stage: Stage): void {
    this.ShowChatWidgetOnFrontstageOpen(stage);
  }

  private OnFrontstageClosed(closed: FrontstageImpl, replacing?: Stage | null): void {
    // Closing a modal stage can bring the model's stage back into view, so a pending chat is tried
    // against the stage that replaces it.
    if (closed.Type === StageType.Modal) this.ShowChatWidgetOnFrontstageOpen(replacing);
  }

  private ShowChatWidgetOnFrontstageOpen(stage?: Stage | null): void {
    if (!this.pendingOpenCollabWidget || stage?.GetFrontstageId() !== MODEL_STAGE) return;
    // Cleared before showing, so that one request opens the chat once. Later visits to the model
    // leave a chat that the user has minimized as it is.
    this.pendingOpenCollabWidget = false;
    this.SetChatWidgetVisibility(true);
  }

  private _ListenToSession(): void {
    // Bound because the method is called on its own below, and would lose its `this` otherwise.
    const on = this.Lifetime.OnWholeMessage.bind(this.Lifetime);
    // The helper names the message types and what to do for each; this callback ties them to this
    // widget and its lifetime.
    subscribeToChatMessages((type, show) => on(type, (message) => show(this, message)));
    on('Tessivane.Message.InvokeChatWindow', (message) => this.OnCollabWidgetVisibility(message));
    on('Tessivane.Message.Collabration.InitSessionRequestAccepted', () => this.OnSessionRequestAccepted());
    on('Tessivane.Message.Collabration.InitSessionRequestRejected', () => this.OnSessionRequestRejected());
    on('Tessivane.Message.Collabration.SessionStoppedResponse', (message) => this.OnSessionStoppedResponse(message));
    on('Tessivane.Message.Collabration.UserDisconnected', () => this.OnUserDisconnected());
    on('Tessivane.Message.Collabration.EndSessionOnProjectClose', () => this.OnCollaborationProjectChanged());
    this.Lifetime.Listen(getManager(), 'frontstage_opened', (stage) => this.OnFrontstageOpened(stage));
    this.Lifetime.Listen(getManager(), 'frontstage_closed', (closed, replacing) =>
      this.OnFrontstageClosed(closed, replacing),
    );
  }

  /** The widget's frontstage is still opening, so the chat shows when it has opened. */
  private _TakeOverWaitingChat(): void {
    const chat = session.waitingChat;
    if (!chat) return;
    // Emptied at once, so that the same chat can't be taken over twice.
    session.waitingChat = null;
    // Must come before the steps: it empties the list and enables the controls, which would undo
    // what they restore.
    this._BeginChat(chat.peer);
    this.pendingOpenCollabWidget = true;
    for (const step of chat.steps) step(this);
  }

  /** Returns the step that gives another widget the lines and the state of this one. */
  private _SaveChat(): ChatStep {
    // These values are read now and not inside the step, since the step runs after this widget is
    // gone and the session may have changed by then.
    const { m_waitingLine: waitingLine, messages } = this;
    const { isInSession } = session;
    const isSharing = this.m_viewSharing.syncViewRequestStatus !== SyncViewRequest.None;
    const canAttach = this.attachmentsButton.IsEnabled();
    return (chat) => {
      chat.m_waitingLine = waitingLine;
      // The array itself is handed over, with the waiting line in it. `RewriteStatus` looks for
      // that very object, so copied lines would make it add a second one.
      chat.msgListView.SetMessages(messages);
      if (isInSession) chat.EnableContent();
      else chat.DisableContent();
      chat.m_viewSharing.ChangeIcon(isSharing ? Icons.END_SHARE : Icons.SHARE_SCREEN);
      // Comes after `EnableContent`, which switches this button on. During a transfer `canAttach`
      // is false, and the button has to stay off in the new widget too.
      chat.attachmentsButton.SetEnabled(canAttach);
    };
  }

  /**
   * Without a peer, the chat is still emptied and enabled, but the former peer and name stay.
   */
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
    this.m_viewSharing.Reset();
    this.m_fileTransfer.Reset();
  }

  private _SetContentEnabled(isEnabled: boolean): void {
    this.syncViewButton.SetEnabled(isEnabled);
    // Both buttons follow the session on all hosts. The field is left alone on Android, so a
    // message can still be typed there and its sending may fail.
    this.attachmentsButton.SetEnabled(isEnabled);
    if (uiContext().IsAndroidPlatform()) return;
    this.msgTextbox.SetEditable(isEnabled);
    this.msgTextbox.SetEnabled(isEnabled);
  }

  private _AddToolbar(): void {
    const end = () => this.OnEndSessionButtonPress();
    this.nameLabel = createNameLabel();
    this.endSessionButton = new IconToolButton(end, Icons.CLOSE, l10n.TOOLTIP_EndSession, true);
    this.syncViewButton = this.CreateSyncViewButton(Icons.SHARE_SCREEN);
    this.toolBar = addToolbar(this, this.nameLabel, this.syncViewButton, this.endSessionButton);
  }

  private _AddListAndInputBar(): void {
    this.msgListView = addList(this);
    this.messageTextBoxView = addInputBar(this);
    this.msgTextbox = addField(this.messageTextBoxView);
    this.msgTextbox.OnReturnKeyPress = () => this.OnReturnKeyPress();
    // A touch leaves the flag false, so Return closes the on-screen keyboard. After a mouse click
    // it is true, and the field keeps the focus for the next message.
    this.msgTextbox.OnPointerUp = (_x, _y, _pointerId, isTouch) => {
      this.m_isFieldClicked = !isTouch;
      return false;
    };
    // Owned by the lifetime because the button joins the input bar only when file transfer is
    // supported. Until then no parent view would destroy it, yet other methods already switch it
    // on and off.
    this.attachmentsButton = this.Lifetime.Own(this.CreateAddAttachmentButton());
    this.m_fileTransfer.WhenSupported(() =>
      addAttachButton(this.messageTextBoxView, this.msgTextbox, this.attachmentsButton),
    );
  }
}
