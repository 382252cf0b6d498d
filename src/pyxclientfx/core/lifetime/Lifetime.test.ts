import { expect, test, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { destroyView } from '../../views/helpers/destroyView';
import { View } from '../../views/View';
import { untypedMessageType } from '../bridge/messageTypes';
import { StringTable } from '../facade/StringTable';
import { Promise } from '../Promise';
import { BusyCover } from './BusyCover';
import { LatestRequest } from './LatestRequest';
import { Lifetime } from './Lifetime';
import { SingleOpening } from './SingleOpening';

const host = startFramework();
const ECHO = untypedMessageType('Test.Echo');
host.onWork(ECHO, (data) => data);

test('a destroyed view gets no more messages, callbacks or replies, and the views it owns are destroyed', async () => {
  const view = rootView().AddView(new View())!;
  const popup = view.Lifetime.Own(rootView().AddView(new View())!);
  const called = vi.fn();
  view.Lifetime.OnMessage(ECHO, called);
  view.Lifetime.Delay(10, called);
  view.Lifetime.Send(ECHO, 1).Then(called);
  host.send(ECHO, 2);
  destroyView(view);
  await host.settle(20);
  expect(called).not.toHaveBeenCalled();
  expect(popup.__destroyed).toBe(true);
  expect(rootView().GetViews()).not.toContain(popup);
});

test('everything is released even if one release fails, and later additions are released at once', () => {
  const lifetime = new Lifetime();
  const released: string[] = [];
  lifetime.Add(() => released.push('first'));
  lifetime.Add(() => {
    throw new Error('broken');
  });
  expect(() => lifetime.End()).toThrow('broken');
  lifetime.Add(() => released.push('late'));
  expect(released).toEqual(['first', 'late']);
});

test('only the reply to the newest request is delivered', async () => {
  const request = new LatestRequest(new Lifetime());
  const replies: unknown[] = [];
  for (const text of ['old', 'new']) request.Send(ECHO, text).Then((reply) => replies.push(reply));
  await host.settle();
  expect(replies).toEqual(['new']);
});

test('what opens after an answer opens once, again after a failure, and not at all if it is cancelled', async () => {
  const owner = new Lifetime();
  const opening = new SingleOpening(owner);
  const opened: unknown[] = [];
  const press = (text: string) => opening.Send(ECHO, text).Then((reply) => opened.push(reply));
  for (const text of ['first', 'second']) press(text);
  await host.settle();
  await expect(opening.Run(() => Promise.Reject('refused')).m_impl).rejects.toBe('refused');
  press('third');
  await host.settle();
  press('cancelled');
  opening.Cancel();
  press('fourth');
  await host.settle();
  press('too late');
  owner.End();
  await host.settle();
  expect(opened).toEqual(['first', 'third', 'fourth']);
});

test('one cover stays until all work has succeeded or failed, or the owner is destroyed', async () => {
  const owner = new Lifetime();
  let covers = 0;
  const cover = new BusyCover(owner, () => {
    covers++;
    return () => covers--;
  });
  cover.While(Promise.Resolve());
  cover.While(Promise.Reject()).Catch(() => {});
  expect(covers).toBe(1);
  await host.settle();
  expect(covers).toBe(0);
  cover.Begin();
  owner.End();
  expect(covers).toBe(0);
});

test('a string table keeps its built-in texts when the host fails, and takes those that the host has', async () => {
  const loaded = new StringTable('pyxClientControls_msg', { COMMON_OK: 'Fine' });
  await loaded.Load();
  host.onAction('getLocalizedStringsRequest', () => {
    throw new Error('No strings');
  });
  const failed = new StringTable('pyxClientControls_msg', { COMMON_OK: 'Fine' });
  await failed.Load();
  expect([loaded.Texts.COMMON_OK, failed.Texts.COMMON_OK]).toEqual(['OK', 'Fine']);
});
