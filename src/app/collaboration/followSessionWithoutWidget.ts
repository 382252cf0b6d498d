import type { EventData, EventType } from '../../pyxclientfx/core/bridge/messageTypes';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { readMember } from './records';
import { session } from './session';

/**
 * A user can accept a request on a page that has no chat widget. Until a widget is set up, this keeps the peer and
 * what they write, and notices when they leave.
 */
export function followSessionWithoutWidget(owner: Lifetime): void {
  const on = <Type extends EventType>(type: Type, handler: (data: EventData<Type>) => void) =>
    owner.OnMessage(type, (data) => {
      if (!session.chatWidget) handler(data);
    });
  const waitingPeer = () => session.waitingChat?.peer ?? null;

  on('Tessivane.Message.InvokeChatWindow', (peer) => {
    if (peer) session.waitingChat = { peer, incomingLines: [] };
  });
  on('Tessivane.Message.Collabration.RecvdMsg', (text) => {
    const line = readMember(text, 'message');
    if (line !== null) session.waitingChat?.incomingLines.push(line);
  });
  on('Tessivane.Message.Collabration.InitSessionRequestAccepted', () => session.TakeAnswer(waitingPeer(), true));
  on('Tessivane.Message.Collabration.InitSessionRequestRejected', () => {
    if (session.isRequestSent) session.End();
  });
  on('Tessivane.Message.Collabration.SessionStoppedResponse', (jid) => {
    if (session.isInSession && jid === waitingPeer()?.jid) session.End();
    else session.CloseRequestOf(jid);
  });
  on('Tessivane.Message.Collabration.UserDisconnected', () => session.End());
}
