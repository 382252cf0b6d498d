import type { Host } from '../../host/createHost';
import { Spoiler } from './Spoiler';

const SHORTEST_MS = 20;
const USUAL_MS = 300;
const LONGEST_MS = 3000;

interface Entrances {
  __onPyxClientFxMessageReceived(type: string, text: string): void;
  __sendMessageToUiThread(type: string, text: string): void;
}

/**
 * Until the returned function is called, the host's replies and messages arrive late, as from the work thread of a native
 * host. They keep their order. What the scripts send to one another arrives at once.
 */
export function answerLate(host: Host, seed: number): () => void {
  const scope = globalThis as typeof globalThis & Entrances;
  const { __onPyxClientFxMessageReceived: receive, __sendMessageToUiThread: send } = scope;
  const random = new Spoiler(seed);
  const echoes: string[] = [];
  let lastDue = 0;

  scope.__sendMessageToUiThread = (type, text) => {
    echoes.push(type + text);
    send(type, text);
  };
  scope.__onPyxClientFxMessageReceived = (type, text) => {
    const echo = echoes.indexOf(type + text);
    if (echo >= 0) {
      echoes.splice(echo, 1);
      receive(type, text);
      return;
    }
    const { now } = host.clock;
    const longest = random.chance(0.6) ? USUAL_MS : LONGEST_MS;
    lastDue = Math.max(lastDue, now + SHORTEST_MS + random.number() * (longest - SHORTEST_MS));
    host.clock.schedule(lastDue - now, () => receive(type, text));
  };
  return () => Object.assign(scope, { __onPyxClientFxMessageReceived: receive, __sendMessageToUiThread: send });
}
