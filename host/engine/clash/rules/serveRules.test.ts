/*
 * Inserts, changes and deletes rules through the messages of the rule screens, and runs the same
 * job after each step to see what its results become. The steps build on each other: each starts
 * from the rules that the former ones left in the store.
 */
import { expect, test } from 'vitest';
import type { RuleParameters } from '../../../../src/clashdetection/rules/values';
import { askerOf } from '../../../../test/features/askEngine';
import { startFramework } from '../../../../test/startFramework';
import { readTestModel } from '../../model/testModel';
import { jobFrom } from '../sampleJobs';
import { ResultStatus } from '../store/schema';

const { Open, Accepted } = ResultStatus;

test('stored rules decide what the next run of their job reports', async () => {
  const host = startFramework();
  const ask = askerOf(host);
  host.engine.open(await readTestModel());
  // Three cubes stand on the floor, and two pairs of them are within the clearance.
  const sets = { setA: { categories: ['Cubes'], selfCheck: true, clearance: 2.5 }, setB: { models: ['Structure'] } };
  const jobId = await host.clashes.use((space) => space.store.add('Job', jobFrom({ name: 'Job', ...sets }, space)));
  const insert = async (definition: string, parameters: RuleParameters, job = jobId) => {
    const rule = { definition, isActive: true, parameters, summary: definition };
    await ask('ClashDetection.Message.InsertClashRule', { rule, jobId: job });
    // Relies on the store listing the newest rule last.
    return host.clashes.use(({ store }) => store.list('Rule').at(-1)!.QxInstanceId);
  };
  // Returns the statuses sorted, so the order in which clashes are found doesn't matter.
  const run = async () => {
    await ask('ClashDetection.Message.ProcessClashJob', { jobId });
    return host.clashes.use(({ store }) =>
      store
        .list('Result')
        .map((result) => result.ResultStatus)
        .sort(),
    );
  };

  // The job finds five clashes without rules. This rule keeps two pairs out of the detection, so
  // three remain.
  const ruleId = await insert('SameCategory', {});
  expect(await run()).toEqual([Open, Open, Open]);
  await ask('ClashDetection.Message.UpdateClashRule', { ruleId, rule: { isActive: false } });
  expect(await run()).toEqual([Open, Open, Open, Open, Open]);

  const property = { relationshipPath: 'Test:Cube', propertyName: 'Weight' };
  const comparison = await insert('ComparePropertyValuesSuppressionRule', { property, operator: { value: '!=' } });
  // Accepted clashes stay among the results, so there are still five, unlike with a rule that
  // ignores pairs.
  expect(await run()).toEqual([Open, Open, Open, Accepted, Accepted]);
  await ask('ClashDetection.Message.DeleteClashRule', { ruleId: comparison });
  expect(await run()).toEqual([Open, Open, Open, Open, Open]);

  // The class doesn't exist, so the statement fails. The run must go on without the rule and tell
  // the user why.
  await insert('UnaryQxSqlSuppressionRule', { statement: { value: 'SELECT id FROM pyx.Nothing' } });
  expect(await run()).toEqual([Open, Open, Open, Open, Open]);
  const messages = await ask('ClientNotificationsManager.Messages.QueryMessageDetails', { maxMessages: 1 });
  expect(messages?.[0].briefMsg).toBe(
    'Clash job "Job": The rule "UnaryQxSqlSuppressionRule" was left out, because its statement failed. There is no class pyx.Nothing.',
  );

  // No job has this id, so the rule must be refused.
  await expect(insert('SameModel', {}, 999)).rejects.toThrow('no longer exists');
});
