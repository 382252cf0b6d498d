import { Host } from '../../host/createHost';
import { readTestModel } from '../../host/engine/model/testModel';
import type { Channel } from '../../host/services/collaboration/Channel';
import type { Account } from '../../host/services/identity/accounts';
import type { RecordStore } from '../../host/storage/RecordStore';
import type { RequestData, RequestType } from '../../src/pyxclientfx/core/bridge/messageTypes';
import { signIn } from './signIn';

export const PREFIX = 'Tessivane.Message.Collabration.';
/** Enough for a request, its answer and what follows from that. */
const ROUND_TRIPS = 4;

type ShortName<Type> = Type extends `${typeof PREFIX}${infer Name}` ? Name : never;

/**
 * Starts the host of another user, online and showing the test model. Only one host in a process can have scripts, so
 * the test plays theirs: it sends their requests and reads what they would hear.
 */
export async function startColleague(account: Account, channel: Channel, records?: RecordStore) {
  const host = new Host({ channel, records });
  const heard: [type: string, data: unknown][] = [];
  host.bridge.send = (type, data) => void heard.push([type.replace(PREFIX, ''), data]);
  const request = <Type extends RequestType>(type: Type, data: RequestData<Type>) =>
    host.bridge.receiveWork(type, JSON.stringify({ __pyxclientfx_message_id: null, __pyxclientfx_message_data: data }));

  host.engine.open(await readTestModel());
  const { viewports } = host.viewing;
  viewports.open(
    viewports.create(() => ({ width: 1024, height: 768 })),
    'Front',
  );
  await signIn(host, account);
  await host.cloud.session.acceptTerms();

  return {
    host,
    channel,
    jid: account.email,
    request,
    say: <Name extends ShortName<RequestType>>(name: Name, data: RequestData<`${typeof PREFIX}${Name}`>) =>
      request(`${PREFIX}${name}` as RequestType, data as never),
    /** Returns and forgets the data of the messages of one type. */
    take(name: string): unknown[] {
      const taken = heard.filter(([type]) => type === name);
      for (const message of taken) heard.splice(heard.indexOf(message), 1);
      return taken.map(([, data]) => data);
    },
  };
}

export type Colleague = Awaited<ReturnType<typeof startColleague>>;

/** Runs the hosts in turn, until they have nothing more to say to each other. */
export async function settleAll(...hosts: Host[]): Promise<void> {
  for (let trip = 0; trip < ROUND_TRIPS; trip++) for (const host of hosts) await host.settle();
}

/** Answers the newest invitation that a colleague has received. */
export function answerInvitation(colleague: Colleague, sessionReqStatus: boolean): void {
  const { userinfo, sessionId } = JSON.parse(String(colleague.take('InitSessionRequestReceive').at(-1)));
  colleague.say('InitSessionRequestResponse', { jid: userinfo.jid, sessionReqStatus, sessionId });
}
