/*
 * Checks how the evaluator shares one thread among queued evaluations, and when it gives that
 * thread up. Held threads stand in for real ones, so each test decides when work finishes, and the
 * names and end state recorded by them show which evaluation ran where.
 */
import { beforeEach, expect, test } from 'vitest';
import { Clock } from '../../bridge/Clock';
import { Engine } from '../Engine';
import { readTestModel } from '../model/testModel';
import type { Evaluation, EvaluationThread } from './Evaluation';
import { Evaluator } from './Evaluator';

/** A thread that finishes its work when the test says so. */
class HeldThread implements EvaluationThread {
  hasEnded = false;
  started = Promise.resolve();
  readonly names: string[] = [];
  finish!: (result: unknown) => void;
  #fail!: (reason: unknown) => void;

  /**
   * Keeps the promise's two callbacks, so that the work stays pending until a test calls finish or
   * the evaluator calls end.
   */
  run({ name }: { name: string }): Promise<unknown> {
    this.names.push(name);
    return new Promise((resolve, reject) => {
      this.finish = resolve;
      this.#fail = reject;
    });
  }

  /**
   * Needs an earlier run, which sets #fail. After finish the rejection has no effect, as when a
   * thread is ended because it ran scripts.
   */
  end(reason: unknown): void {
    this.hasEnded = true;
    this.#fail(reason);
  }
}

const evaluationOf = (name: string, runsScripts = false): Evaluation<null, unknown> => ({
  name,
  tooLong: '',
  runsScripts,
  // Makes a test fail if the evaluator does the work itself instead of handing it to the thread.
  load: () => Promise.reject(new Error('Only the thread loads it')),
});
/**
 * A timer fires after the pending promise callbacks, which gives the queue time to reach the
 * thread's run.
 */
const turn = () => new Promise((resolve) => setTimeout(resolve));

let engine: Engine;
let evaluator: Evaluator;
let threads: HeldThread[];

beforeEach(async () => {
  threads = [];
  engine = new Engine();
  evaluator = new Evaluator({ engine, clock: new Clock() });
  const start = () => {
    threads.push(new HeldThread());
    return threads.at(-1)!;
  };
  evaluator.threads = { prepare: async () => {}, start };
  engine.open(await readTestModel());
});

test('an evaluation that is cancelled while it waits leaves alone the one that runs', async () => {
  const cancellation = new AbortController();
  const running = evaluator.run(evaluationOf('running'), null);
  const waiting = evaluator.run(evaluationOf('waiting'), null, { signal: cancellation.signal });
  await turn();
  cancellation.abort(new Error('Cancelled'));
  await expect(waiting).rejects.toThrow('Cancelled');
  threads[0].finish('result');
  expect(await running).toBe('result');
  // A single thread that knows only the first name proves that the waiting evaluation never
  // reached it.
  expect(threads.map(({ names, hasEnded }) => [names, hasEnded])).toEqual([[['running'], false]]);
});

test('a thread that is still starting when its evaluation is cancelled runs the next one', async () => {
  evaluator.startAhead();
  let start!: () => void;
  // Replaced before the first run, which awaits this promise before it passes any work to the
  // thread.
  threads[0].started = new Promise((resolve) => {
    start = resolve;
  });
  const cancellation = new AbortController();
  const cancelled = evaluator.run(evaluationOf('cancelled'), null, { signal: cancellation.signal });
  const next = evaluator.run(evaluationOf('next'), null);
  await turn();
  cancellation.abort(new Error('Cancelled'));
  await expect(cancelled).rejects.toThrow('Cancelled');
  start();
  await turn();
  threads[0].finish('result');
  expect(await next).toBe('result');
  // The cancelled evaluation stops right after the start, before its name could be recorded, and
  // the thread lives on for the next.
  expect(threads.map(({ names, hasEnded }) => [names, hasEnded])).toEqual([[['next'], false]]);
});

test('a thread ends when its evaluation is cancelled, has run scripts or has lost its model', async () => {
  const cancellation = new AbortController();
  const cancelled = evaluator.run(evaluationOf('cancelled'), null, { signal: cancellation.signal });
  await turn();
  cancellation.abort(new Error('Cancelled'));
  await expect(cancelled).rejects.toThrow('Cancelled');

  const scripts = evaluator.run(evaluationOf('scripts', true), null);
  await turn();
  // The cancelled evaluation ended the first thread, so the scripts run on a second.
  threads[1].finish(null);
  await scripts;

  const orphans = ['running', 'waiting'].map((name) => evaluator.run(evaluationOf(name), null));
  await turn();
  // Closing ends the thread of the running evaluation. The waiting one then finds its model gone
  // before it asks for a thread, so no fourth is started.
  engine.close();
  for (const orphan of orphans) await expect(orphan).rejects.toThrow('The model was closed.');
  expect(threads.map(({ names, hasEnded }) => [names, hasEnded])).toEqual([
    [['cancelled'], true],
    [['scripts'], true],
    [['running'], true],
  ]);
});
