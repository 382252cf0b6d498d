import { createHost } from '../../host/createHost';
import { Message } from '../../src/pyxclientfx/core/bridge/Message';
import { PyxClientFx } from '../../src/pyxclientfx/core/facade/PyxClientFx';
import { Promise as FrameworkPromise } from '../../src/pyxclientfx/core/Promise';
import { type Figure, timeOf, timeOfAsync } from './support/figure';

declare module '../../src/pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    Echo: { request: object[]; reply: object[] };
  }
}

const REQUESTS = 500;
/** The number of requests in flight at a time. */
const BATCH = 10;

/** Compares a request whose data and reply are 10 KB each with only serializing and parsing that much. */
export default async function measure(): Promise<Figure[]> {
  const payload = makePayload(10_000);
  const host = createHost();
  host.bridge.isRecording = false;
  host.onWork('Echo', (data) => data);

  const throughBridge = await timeOfAsync(async () => {
    for (let sent = 0; sent < REQUESTS; sent += BATCH) {
      const replies = Array.from({ length: BATCH }, () => PyxClientFx.Messages.Send(new Message('Echo', payload)));
      host.run();
      await null;
      host.run();
      await FrameworkPromise.All(replies);
    }
  });
  const jsonAlone = timeOf(() => {
    for (let i = 0; i < REQUESTS; i++) JSON.parse(JSON.stringify(JSON.parse(JSON.stringify(payload))));
  });

  return [
    {
      what: `${REQUESTS} requests with 10 KB there and back`,
      value: throughBridge,
      unit: 'ms',
      beside: { what: 'writing and reading the same texts', value: jsonAlone },
      aim: 2,
    },
  ];
}

/** Creates records like those an element query returns, up to a given text length. */
function makePayload(length: number): object[] {
  const records: object[] = [];
  while (JSON.stringify(records).length < length) {
    const id = records.length;
    records.push({ id: `0x${(id + 4096).toString(16)}`, label: `Pipe ${id}`, level: id % 7, isVisible: id % 2 === 0 });
  }
  return records;
}
