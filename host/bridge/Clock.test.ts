/*
 * Checks when and in what order `Clock` runs its tasks, first with time advanced by hand, then
 * with real time.
 */
import { expect, test } from 'vitest';
import { Clock } from './Clock';

function clockWith(...delays: number[]) {
  const clock = new Clock();
  const ran: string[] = [];
  // An entry joins the task's index and its time: '3@5' is the fourth delay, run at 5.
  for (const [i, delay] of delays.entries()) clock.schedule(delay, () => ran.push(`${i}@${clock.now}`));
  return { clock, ran };
}

test('tasks run when they are due, in the order in which they were queued', () => {
  const { clock, ran } = clockWith(10, 0, 10, 5);
  clock.run();
  expect(ran).toEqual(['1@0']);
  // Time 9 reaches the task due at 5 but not the two due at 10.
  clock.advance(9);
  expect(ran).toEqual(['1@0', '3@5']);
  clock.advance(1);
  expect(ran.slice(2)).toEqual(['0@10', '2@10']);
});

test('a task queued by another task runs later in the same run', () => {
  const { clock, ran } = clockWith();
  clock.schedule(0, () => {
    clock.schedule(0, () => ran.push('inner'));
    ran.push('outer');
  });
  clock.run();
  expect(ran).toEqual(['outer', 'inner']);
});

test('promise handlers run between two tasks', async () => {
  const { clock, ran } = clockWith();
  clock.schedule(0, () => void Promise.resolve().then(() => ran.push('handler')));
  clock.schedule(0, () => ran.push('second task'));
  // `run` would finish both tasks before the handler; `settle` awaits handlers after each task.
  await clock.settle();
  expect(ran).toEqual(['handler', 'second task']);
});

test('tasks also run when the clock follows real time', async () => {
  const { clock, ran } = clockWith(5, 0);
  clock.followRealTime();
  await new Promise<void>((resolve) => clock.schedule(10, resolve));
  // Real times vary, so only the leading index is compared.
  expect(ran.map((entry) => entry[0])).toEqual(['1', '0']);
});
