/*
 * Shows modal questions and alerts, and carries an incoming session request from the question to
 * the answer. Accepting and refusing both end in the same reply to the host, which also takes the
 * dialog out of the map that the session keeps by user. Accepting does more: it ends the session
 * with the user engaged before, asks for a chat window through a message, and closes the
 * collaboration dialog. The static helpers need no instance.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { BasicTextButton } from '../kit/buttons/BasicTextButton';
import { Dialog } from '../kit/dialogs/Dialog';
import { MODEL_STAGE } from '../kit/stageIds';
import { TessivaneUi } from '../shell/TessivaneUi';
import {
  createAlertContent,
  createQuestionContent,
  MESSAGE_HEIGHT,
  presentModally,
  presentQuestion,
} from './messageDialogs';
import type { CollaborationUser, IncomingSessionRequest } from './messages';
import { session } from './session';
import { l10n, withValue } from './strings';

const WHITE = 0xffffffff;
const REQUEST_HEIGHT = 75;

/** Asks the user about incoming session requests, and offers the other screens a question and an alert. The view is not shown. */
export class CollaborationAlertDialogs extends ContainerView {
  /** The user who was asked last, or whose request was accepted last. */
  private engagedUserJid: string | null = null;

  constructor() {
    super();
    // The host can name the engaged user too, so that a request accepted later ends the session
    // with that user.
    this.Lifetime.OnWholeMessage('Tessivane.Message.SetEngagedUserJid', (message) => this.OnSetEngagedUserJid(message));
  }

  /** Accepting calls back before the dialog closes, and refusing afterwards. `Dismiss` doesn't call back. */
  static Confirm(
    title: string,
    message: string,
    callback?: ((isAccepted: boolean) => void) | null,
    acceptLabel?: string | null,
    closeLabel?: string | null,
  ): Dialog {
    const content = createQuestionContent(message, WHITE, MESSAGE_HEIGHT);
    // A null or empty label falls back to the localized default.
    const labels = { close: closeLabel || l10n.TITLE_CancelButton, accept: acceptLabel || l10n.TITLE_OKButton };
    return presentQuestion({ Dialog, Button: BasicTextButton }, title, content, labels, callback);
  }

  static Alert(title: string, message: string, callback?: (() => void) | null): void {
    presentModally(new Dialog(title, createAlertContent(message), l10n.TITLE_OKButton, null, false, callback));
  }

  private OnSetEngagedUserJid(message: Message<'Tessivane.Message.SetEngagedUserJid'>): void {
    this.engagedUserJid = message.GetData();
  }

  ShowIncomingRequestDialog(request: IncomingSessionRequest): void {
    const { jid, name } = request.userinfo;
    const content = createQuestionContent(withValue(requestText(), name), WHITE, REQUEST_HEIGHT);
    // The callback names `dialog` before its declaration. That works because it runs on a press,
    // when the constant has long been set.
    const acceptButton = new BasicTextButton(() => this._Accept(request, dialog), null, l10n.TITLE_AcceptButton);
    const refuse = () => answer(request, false);
    const dialog: Dialog = new Dialog(
      l10n.TITLE_UserRequest,
      content,
      l10n.TITLE_RejectButton,
      [acceptButton],
      false,
      refuse,
    );
    presentModally(dialog);
    // Kept by the user's jid, the same key with which `answer` removes the entry after either
    // choice.
    session.incomingDialogMap.set(jid, dialog);
  }

  public ShowChatWindow(user: CollaborationUser): void {
    sendToUiThread('Tessivane.Message.InvokeChatWindow', user);
  }

  /**
   * The old session ends first, while `engagedUserJid` still names its user. `isInSession` is set
   * last, after that ending. `Dismiss` doesn't call back, so closing the dialog here doesn't send
   * a refusal after the acceptance.
   */
  private _Accept(request: IncomingSessionRequest, dialog: Dialog): void {
    session.End(this.engagedUserJid);
    this.engagedUserJid = request.userinfo.jid;
    this.ShowChatWindow(request.userinfo);
    answer(request, true);
    dialog.Dismiss();
    TessivaneUi.CollabDialog?.Dismiss();
    session.isInSession = true;
  }
}

function answer({ userinfo: { jid }, sessionId, device }: IncomingSessionRequest, sessionReqStatus: boolean): void {
  const response = { jid, sessionReqStatus, sessionId, device };
  sendWithoutReply('Tessivane.Message.Collabration.InitSessionRequestResponse', response);
  session.incomingDialogMap.delete(jid);
}

/**
 * Picks one of four texts. With a session running and another frontstage than the model's open,
 * for example, it gives TEXT_AlreadyInSessionBut3dModelNotActive. Without any frontstage, the
 * model counts as not active.
 */
function requestText(): string {
  const isAtModel = getManager().Frontstage()?.GetFrontstageId() === MODEL_STAGE;
  if (session.isInSession)
    return isAtModel ? l10n.TEXT_AlreadyInSession : l10n.TEXT_AlreadyInSessionBut3dModelNotActive;
  return isAtModel ? l10n.TEXT_WantsToConnect : l10n.TEXT_WantsToConnectBut3dModelNotActive;
}
