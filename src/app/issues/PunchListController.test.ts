/*
 * Drives the controller against a host whose answers are held back, so that each test decides when
 * a step is answered, refused or interrupted. The helpers start a run, count the requests that
 * were sent and deliver answers one by one. Every test gets a new host and controller, while the
 * two callback mocks are shared and cleared beforehand.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { Host } from '../../../host/createHost';
import { startFramework } from '../../../test/startFramework';
import { untypedMessageType } from '../../pyxclientfx/core/bridge/messageTypes';
import { PunchListController } from './PunchListController';
import { compareIssueValues } from './records';

/**
 * The order matters: the controller sends each request only after the previous answer, and the
 * tests answer in this order.
 */
const STEPS = ['RetrieveFormDefinitions', 'GetFormDefinitions', 'SyncIssues', 'GetIssues'] as const;

let host: Host;
let controller: PunchListController;
const [onIssues, onDone] = [vi.fn(), vi.fn()];

const sync = (isAutomatic = false) => controller.Sync(isAutomatic, () => {}, onIssues, onDone);
const requests = (name: string) => host.sent.filter(({ type }) => type === `Issues.Message.${name}`);

/**
 * One payload serves all steps: without withNetworkError the first step counts as successful, and
 * only the last one reads the issues. Settling after each answer lets the next request go out
 * before it is answered.
 */
async function answer(...names: string[]): Promise<void> {
  for (const name of names) {
    host.send(untypedMessageType(`Issues.Message.${name}`), { issues: [] });
    await host.settle();
  }
}

beforeEach(async () => {
  vi.clearAllMocks();
  host = startFramework();
  host.bridge.hold(...[...STEPS, 'GetIssueComments' as const].map((name) => `Issues.Message.${name}` as const));
  controller = new PunchListController();
  // Lets the startup setting, which the constructor asks for, arrive before a test begins.
  await host.settle();
  // Vitest runs the returned function after the test. It reads the variable then, so a controller
  // that a test has put in its place is the one destroyed.
  return () => controller.Destroy();
});

it('gives each answer to the oldest request of any controller, and skips a refused one', async () => {
  const other = new PunchListController();
  const [refused, first, second] = [vi.fn(), vi.fn(), vi.fn()];
  controller.GetIssueComments({}, refused);
  other.GetIssueComments({}, first);
  controller.GetIssueComments({}, second);
  // Destroying a controller does not withdraw its awaited answers. With the refused request out of
  // the queue, "a" therefore still goes to this one and "b" to the request behind it.
  other.Destroy();

  host.bridge.refuse(requests('GetIssueComments')[0]);
  for (const Text of ['a', 'b'])
    host.send(untypedMessageType('Issues.Message.GetIssueComments'), { comments: [{ Text }] });
  await host.settle();

  expect([refused, first, second].map(({ mock }) => mock.calls)).toEqual([
    [],
    [[[{ Text: 'a' }]]],
    [[[{ Text: 'b' }]]],
  ]);
});

it('runs one synchronization at a time, and stays busy while it reports the end', async () => {
  // This nested start is ignored because the busy flag is cleared only after the callback returns,
  // hence one request per step below.
  onDone.mockImplementationOnce(() => sync());
  sync();
  sync();
  await answer(...STEPS);

  expect(STEPS.map((name) => requests(name).length)).toEqual([1, 1, 1, 1]);
  expect(onDone.mock.calls).toEqual([[true]]);
  expect(controller.IsSyncInAction()).toBe(false);
});

it.each([false, true])(
  'involves the cloud in an automatic run if the setting was on at its creation (%s)',
  async (isOn) => {
    controller.SetSyncOnStartup(isOn);
    await host.settle();
    controller.Destroy();
    // The setting is read only in the constructor, so the new value needs a new controller.
    controller = new PunchListController();
    await host.settle();

    sync(true);
    // With the setting off, GetIssues is requested straight after the form definitions, and the
    // SyncIssues answer finds nobody waiting.
    await answer(...STEPS);
    expect(requests('SyncIssues')).toHaveLength(Number(isOn));
    expect(onIssues).toHaveBeenCalledOnce();
  },
);

it.each([
  [
    'a network error',
    () => host.send(untypedMessageType('Issues.Message.RetrieveFormDefinitions'), { withNetworkError: true }),
  ],
  ['a refusal', () => host.bridge.refuse(requests('RetrieveFormDefinitions')[0])],
])('ends a synchronization as failed after %s', async (_name, fail) => {
  // A network error arrives as a normal answer and a refusal as a rejection, yet both must report
  // false once and free the controller.
  sync();
  fail();
  await host.settle();

  expect(onDone.mock.calls).toEqual([[false]]);
  expect(requests('GetFormDefinitions')).toEqual([]);
  expect(controller.IsSyncInAction()).toBe(false);
});

it('withdraws the run that an error interrupted when the next one starts', async () => {
  sync();
  host.send('Issues.Message.OnError', { error: 2, message: 'Gone' });
  await host.settle();
  // The error has cleared the busy flag but left the old first step waiting. Starting again
  // withdraws it, otherwise both runs would go on to ask for the form definitions.
  sync();
  await answer(...STEPS);

  expect(requests('GetFormDefinitions')).toHaveLength(1);
  expect(onDone.mock.calls).toEqual([[true]]);
});

it('lets only the last step complete once the handlers are removed', async () => {
  const onRemoved = vi.fn();
  controller.AddOnSyncRemoveFunction(onRemoved);
  sync();
  await answer(...STEPS.slice(0, 3));
  // Only GetIssues is awaited by now, and removal spares that step, so this run still reports its
  // end.
  controller.RemoveSyncHandler();
  await answer('GetIssues');
  sync();
  // This run is still at its first step, so it is withdrawn without an end and the busy flag stays
  // set. The removal callback was used up by the first call.
  controller.RemoveSyncHandler();
  await answer(...STEPS);

  expect(onDone).toHaveBeenCalledOnce();
  expect(onRemoved).toHaveBeenCalledOnce();
  expect(controller.IsSyncInAction()).toBe(true);
});

it('orders numbers within texts by their value', () => {
  // By plain characters A-10 would come before A-9. Here 9 is less than 10 both inside texts and
  // between a text and a number.
  expect(['A-10', 'B-1', 'A-9', 10, '9'].sort(compareIssueValues)).toEqual(['9', 10, 'A-9', 'A-10', 'B-1']);
});
