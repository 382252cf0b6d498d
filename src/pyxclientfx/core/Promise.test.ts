/*
 * Checks the framework's promise wrapper: how it chains, how it combines lists, and when it logs a
 * rejection that nobody handles. The wrapper takes the name of the built-in promise here, so the
 * built-in one is reached through `globalThis`. The logging tests replace the host's warning
 * function with a mock and wait one timer turn before they look at it, because the wrapper decides
 * in a later microtask whether a handler exists.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { host } from './hostFunctions';
import { Promise } from './Promise';

/**
 * A timer fires after the pending microtasks have run, so the check for an unhandled rejection is
 * over by then.
 */
const nextTurn = () => new globalThis.Promise<void>((resolve) => setTimeout(resolve));

describe('Promise', () => {
  it('chains with Then and Catch, adopts inner promises and never runs a callback synchronously', async () => {
    const steps: unknown[] = [];
    // The first callback returns a wrapper, which the engine adopts through its `then` method, so
    // the next callback receives 3 and not a promise.
    const chain = Promise.Resolve(2)
      .Then((n) => Promise.Resolve(n + 1))
      .Then((n) => {
        steps.push(n);
        throw new Error('broken');
      })
      .Catch((failure) => failure.message as string);
    steps.push('registered');
    expect(await chain).toBe('broken');
    expect(steps).toEqual(['registered', 3]);
  });

  it('rejects when the executor throws', async () => {
    const failure = new Error('no host');
    const caught = new Promise<number>(() => {
      throw failure;
    }).Catch((reason) => reason);
    expect(await caught).toBe(failure);
  });

  it('resolves All with the results in list order, plain values included', async () => {
    const late = new Promise<string>((resolve) => setTimeout(() => resolve('late')));
    const [first, second, third] = await Promise.All([late, 5, Promise.Resolve(true)]);
    expect([first.length, second, third]).toEqual([4, 5, true]);
    expect(await Promise.All([])).toEqual([]);
  });

  it('resolves Any with the first fulfilment, even after earlier rejections', async () => {
    const five = new Promise<number>((resolve) => setTimeout(() => resolve(5)));
    // A rejected member is replaced by a promise that stays pending, so it cannot win the race
    // against the later 5.
    expect(await Promise.Any([Promise.Reject<number>('no'), five])).toBe(5);
  });

  it('rejects Any with all reasons in the order of arrival', async () => {
    const slow = new Promise<number>((_, reject) => setTimeout(() => reject('slow')));
    // The second member rejects first, so its reason leads. The race is rejected only when the
    // number of reasons equals the number of members, here 2.
    expect(await Promise.Any([slow, Promise.Reject<number>('quick')]).Catch((reasons) => reasons)).toEqual([
      'quick',
      'slow',
    ]);
  });
});

describe('an unhandled rejection', () => {
  const log = vi.fn();
  // Runs while the tests are being collected. The wrapper logs only if the host has this function.
  host.__logw = log;
  afterEach(() => log.mockClear());

  it('is logged once, without the error message', async () => {
    // `Then` marks the rejected promise as handled, but the promise it returns rejects too and has
    // no handler, so one warning is due and not two.
    Promise.Reject(new SyntaxError('Unexpected token in "password"')).Then(() => 1);
    await nextTurn();
    expect(log).toHaveBeenCalledTimes(1);
    expect(log.mock.calls[0][1]).toMatch(/^Unhandled rejection: SyntaxError\n\s+at /);
    expect(log.mock.calls[0][1]).not.toContain('password');
  });

  // A plain object is described by its message or, lacking one, by its member names without
  // values. This TypeError keeps its message, which names only a member.
  it.each([
    [
      "the host's refusal",
      { message: 'The file is locked', path: 'secret' },
      /^Unhandled rejection: The file is locked$/,
    ],
    ['a refusal without a message', { status: 3 }, /^Unhandled rejection: { status }$/],
    [
      'a missing member',
      new TypeError("Cannot read properties of null (reading 'Key')"),
      /TypeError: Cannot .*'Key'\)\n/,
    ],
  ])('tells the reason if that quotes no data: %s', async (_, reason, line) => {
    Promise.Reject(reason);
    await nextTurn();
    expect(log.mock.calls[0][1]).toMatch(line);
  });

  it.each<[string, () => Promise<unknown>]>([
    ['by Catch', () => Promise.Reject(1)],
    ['through a callback that returns it', () => Promise.Resolve().Then(() => Promise.Reject(1))],
    ['as a member of a list', () => Promise.All([Promise.Reject(1)])],
    ['as a value', () => Promise.Resolve(Promise.Reject(1))],
    ['inside an async function', () => new Promise((async () => await Promise.Reject(1))())],
  ])('counts as handled when a handler is attached %s', async (_, make) => {
    make().Catch(() => {});
    await nextTurn();
    expect(log).not.toHaveBeenCalled();
  });
});
