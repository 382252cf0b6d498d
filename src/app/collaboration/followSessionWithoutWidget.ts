import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { EventData, EventType } from '../../pyxclientfx/core/bridge/messageTypes';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { OPEN_STAGE } from '../kit/stageIds';
import { subscribeToChatMessages } from './chat/subscribeToChatMessages';
import { type ChatStep, session } from './session';

/**
 * Pages other than the model's have no chat widget. While one of them shows, this keeps the state of the session
 * current, and records what the next widget has to show.
 */
export function followSessionWithoutWidget(owner: Lifetime): void {
  const on = <Type extends EventType>(type: Type, handler: (data: EventData<Type>) => void) =>
    owner.OnMessage(type, (data) => {
      if (!session.chatWidget) handler(data);
    });
  const peer = () => session.waitingChat?.peer ?? null;
  const later = (step: ChatStep) => session.waitingChat?.steps.push(step);
  const takeAnswer = (isAccepted: boolean) => {
    if (session.TakeAnswer(peer(), isAccepted)) later((chat) => chat.ShowAnswer(isAccepted));
  };
  // A user who accepts a request on another page may still have to open the model that it is about.
  const endWithModel = () => {
    if (session.waitingChat?.wasShown) session.End(peer()?.jid);
  };

  subscribeToChatMessages((type, show) =>
    owner.OnWholeMessage(type, (message) => {
      if (!session.chatWidget) later((chat) => show(chat, message));
    }),
  );
  on('Tessivane.Message.InvokeChatWindow', (user) => {
    if (user) session.waitingChat = { peer: user, wasShown: false, steps: [] };
  });
  on('Tessivane.Message.Collabration.InitSessionRequestAccepted', () => takeAnswer(true));
  on('Tessivane.Message.Collabration.InitSessionRequestRejected', () => takeAnswer(false));
  on('Tessivane.Message.Collabration.SessionStoppedResponse', (jid) => {
    if (session.TakeStop(peer(), jid)) later((chat) => chat.ShowPeerStopped());
  });
  on('Tessivane.Message.Collabration.UserDisconnected', () => session.End());
  on('Tessivane.Message.Collabration.EndSessionOnProjectClose', endWithModel);
  // The widget of the stage before has been destroyed by then.
  owner.Listen(getManager(), 'frontstage_opened', (stage) => {
    // Other pages, such as the settings and the help, keep the model open.
    if (stage.GetFrontstageId() === OPEN_STAGE) endWithModel();
  });
}
