/*
 * Checks through the page's messages that cancelling, or starting another search, ends the one
 * that runs. A fake thread, whose first run settles only when it is ended, takes the place of a
 * real one.
 */
import { expect, test, vi } from 'vitest';
import { askerOf } from '../../../test/features/askEngine';
import { startFramework } from '../../../test/startFramework';
import { readTestModel } from '../model/testModel';

test.each(['Tessivane.Message.CancelSearch', 'Tessivane.Message.ExecuteSearch'] as const)(
  '%s ends the thread on which a search runs',
  async (type) => {
    const host = startFramework();
    const ask = askerOf(host);
    host.engine.open(await readTestModel(), { srcPath: '/store/test.kelvra', isSample: false });
    let end!: (reason: unknown) => void;
    const endless = new Promise<never>((_, reject) => {
      end = reject;
    });
    const run = vi.fn().mockReturnValueOnce(endless).mockResolvedValue([]);
    const thread = { hasEnded: false, started: Promise.resolve(), run, end: (reason: unknown) => end(reason) };
    host.evaluator.threads = { prepare: async () => {}, start: () => thread };
    // The expectation is set up before the next message, since that message makes the search
    // reject. Both reasons, the cancellation and the new search, contain "search was".
    const search = expect(ask('Tessivane.Message.ExecuteSearch', { queryGroups: [] })).rejects.toThrow('search was');
    await ask(type, { queryGroups: [] });
    await search;
    await expect(endless).rejects.toThrow('search was');
  },
);
