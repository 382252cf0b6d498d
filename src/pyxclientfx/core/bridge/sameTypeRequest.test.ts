/*
 * Drives three requests of one type against a host that holds them back, so that the test decides
 * in which order the answers and the refusal arrive.
 */
import { expect, test } from 'vitest';
import { createHost } from '../../../../host/createHost';
import { untypedMessageType } from './messageTypes';
import { sendSameTypeRequest } from './sameTypeRequest';

const TYPE = 'Issues.Message.GetIssueComments';

test('a refusal that arrives after the next answer leaves every later request with its own answer', async () => {
  const host = createHost();
  host.bridge.hold(TYPE);
  const send = () => sendSameTypeRequest(TYPE, { issueId: { $QxInstanceId: '', $QxClassKey: '' } });
  const answer = (Text: string) => host.send(untypedMessageType(TYPE), { comments: [{ $QxInstanceId: '', Text }] });
  const results = [send(), send(), send()];
  answer('second');
  answer('third');
  await host.settle();
  // The first request has already taken 'second' and the second one 'third', so this late refusal
  // makes the queue pass 'third' on to the request still waiting.
  host.bridge.refuse(host.sent[0]);
  await host.settle();
  results.push(send());
  answer('fourth');
  await host.settle();
  const [, , third, fourth] = await Promise.all(results);
  expect([third, fourth].map(({ comments }) => comments[0].Text)).toEqual(['third', 'fourth']);
});
