import { beforeEach, expect, it, vi } from 'vitest';
import { FakePortableHost } from '../../../../test/widgets/FakePortableHost';
import { DelayedCallbackQueue } from './DelayedCallbackQueue';

let host: FakePortableHost;
let queue: DelayedCallbackQueue;
let ran: string[];

function post(name: string, delay: number, then?: () => void): number {
  const callback = () => {
    ran.push(name);
    then?.();
  };
  return queue.Post({ callback, delay });
}

beforeEach(() => {
  vi.useFakeTimers();
  host = new FakePortableHost();
  queue = new DelayedCallbackQueue();
  ran = [];
  host.context.OnDispatchQueueCallback = () => queue.HandleDispatchQueueCallback();
  Object.assign(globalThis, { VantrelApi: host.VantrelApi, __loge: host.context.LogError });
  return () => vi.useRealTimers();
});

it('runs each callback when its delay has passed, and asks for no extra dispatch', () => {
  expect([post('late', 100), post('early', 0)]).toEqual([0, 1]);
  vi.advanceTimersByTime(99);
  expect([ran, vi.getTimerCount()]).toEqual([['early'], 1]);
  vi.advanceTimersByTime(1);
  expect([ran, vi.getTimerCount()]).toEqual([['early', 'late'], 0]);
});

it('lets callbacks cancel and post during a dispatch', () => {
  const own: number = post('a', 0, () => queue.Cancel(own));
  post('b', 0, () => queue.Cancel(cancelled));
  const cancelled = post('cancelled', 0);
  post('c', 0, () => [post('at once', 0), post('later', 5)]);
  queue.HandleDispatchQueueCallback();
  expect(ran).toEqual(['a', 'b', 'c', 'at once']);
});

it('runs a callback with a delay of a fraction of a millisecond', () => {
  post('fraction', 0.1);
  queue.HandleDispatchQueueCallback();
  expect(ran).toEqual(['fraction']);
});

it('delays a callback by its own delay at most when the clock is set back', () => {
  post('slow', 10_000);
  post('quick', 50);
  vi.setSystemTime(Date.now() - 3_600_000);
  vi.advanceTimersByTime(100);
  expect(ran).toEqual(['quick']);
  vi.advanceTimersByTime(20_000);
  expect(ran).toEqual(['quick', 'slow']);
});

it('logs a failing callback once and runs the others', () => {
  post('failing', 0, () => JSON.parse('{'));
  post('next', 0);
  vi.runAllTimers();
  expect([ran, host.errors.length]).toEqual([['failing', 'next'], 1]);
});

it('runs nothing once it is disposed, not even the rest of a dispatch', () => {
  post('disposing', 0, () => queue.Dispose());
  post('dropped', 0);
  vi.runAllTimers();
  queue.Cancel(post('too late', 0));
  expect([ran, vi.getTimerCount()]).toEqual([['disposing'], 0]);
});
