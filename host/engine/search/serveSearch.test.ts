import { expect, test } from 'vitest';
import { askerOf } from '../../../test/features/askEngine';
import { startFramework } from '../../../test/startFramework';
import { readTestModel } from '../model/testModel';

test('cancelling a search ends the thread on which it runs', async () => {
  const host = startFramework();
  const ask = askerOf(host);
  host.engine.open(await readTestModel(), { srcPath: '/store/test.kelvra', isSample: false });
  let end!: (reason: unknown) => void;
  const endless = new Promise<never>((_, reject) => {
    end = reject;
  });
  const thread = { hasEnded: false, run: () => endless, end: (reason: unknown) => end(reason) };
  host.evaluator.threads = { prepare: async () => {}, start: () => thread };
  const search = expect(ask('Tessivane.Message.ExecuteSearch', { queryGroups: [] })).rejects.toThrow('cancelled');
  await ask('Tessivane.Message.CancelSearch', {});
  await search;
  await expect(endless).rejects.toThrow('cancelled');
});
