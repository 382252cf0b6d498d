/*
 * Exercises `JobManager` from both ends: the tests call its methods, then check the messages that
 * reach a test host and the texts and dialogs that the user would see. One host serves the whole
 * run, so its handlers, its record of sent messages and the view settings are shared. The record
 * is emptied before each test, while boxes, dialogs and settings must be put back by the test that
 * changed them. Work is asynchronous, so a call is followed by `settle` before its effects are
 * checked.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { appUser } from '../../../test/appUser';
import { startClashes } from '../../../test/startClashes';
import { visibleTexts } from '../../../test/visibleTexts';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import { StateKey } from '../core/stateKeys';
import { JobViewSettings, ResultViewSettings } from '../kit/viewSettings';
import { describeDuration } from './describeDuration';
import { JobManager } from './JobManager';

const host = await startClashes();
const user = appUser(host);
/**
 * Gives the data of the messages of one type, in the order sent since the last `beforeEach`.
 */
const sent = (name: string) =>
  host.sent.filter(({ type }) => type === `ClashDetection.Message.${name}`).map(({ data }) => data);

host.onWork('ClashDetection.Message.UpdateClashJob', () => null);
host.onWork('ClashDetection.Message.HiliteClashJobs', () => null);
host.onWork('ClashDetection.Message.HiliteClashResults', () => null);

beforeEach(() => {
  // Empties the array in place, as `host` holds this very array.
  host.sent.length = 0;
});

describe('running a job', () => {
  // Set when the host receives the request, so a test must settle after `ProcessJob` before it
  // calls this. Until then it is undefined or belongs to the previous run.
  let endRun: (statusCode: number | Error) => void;
  host.onWork('ClashDetection.Message.ProcessClashJob', async () => {
    const statusCode = await new Promise<number | Error>((resolve) => {
      endRun = resolve;
    });
    // Makes the request itself fail, unlike a status code, which arrives in a normal reply.
    if (statusCode instanceof Error) throw statusCode;
    return { statusCode, resultCount: 0 };
  });

  async function report(timeRemaining?: number): Promise<string[]> {
    host.send('ClashDetection.Progress.Message', {
      percentComplete: 40,
      issueCount: 3,
      status: 'Testing',
      timeRemaining,
    });
    await host.settle();
    return visibleTexts(host);
  }

  test('the box shows the progress, passes on a cancellation and leaves nothing behind', async () => {
    const childCount = () => host.nativeOf(screenContainer()).children.length;
    const before = childCount();
    // The name holds a percent sign and a placeholder, to show that it is put into the text
    // verbatim.
    JobManager.ProcessJob(1, '100% %s');
    await host.settle();
    // The limit lies between these two calls: 500 leaves the status bare, 501 adds the time left.
    expect(await report(500)).toEqual(['Processing 100% %s', '40% complete, clashes found: 3', 'Testing', 'Cancel']);
    expect(await report(501)).toContain('Testing (a few seconds left)');

    await user.press('Cancel');
    expect(visibleTexts(host)).toContain(l10n.TEXT_CancelRequested);
    expect(host.stores.abstractState[StateKey.RequestCancel]).toBe(true);
    endRun(5);
    await host.settle();
    // The request to cancel must not outlive its run, or the flag would still be set when the next
    // job starts.
    expect(host.stores.abstractState[StateKey.RequestCancel]).toBe(false);
    expect([childCount(), host.dialogs.topmost?.message]).toEqual([before, l10n.TEXT_ProcessingAborted]);
    await user.press('OK');
  });

  // A null key stands for no dialog at all. Even a failed request fulfils the promise, so callers
  // can't tell the outcome from a rejection.
  test.each([
    [new Error('refused'), 'TEXT_ErrorProcessingJob'],
    [3, 'TEXT_ErrorProcessingJobInvalidInput'],
    [6, 'TEXT_ProcessingAbortedTooManyIssues'],
    [9, 'TEXT_StatusUnknown'],
    [0, null],
  ] as const)('of the outcome %s the user is told %s, and the promise is fulfilled', async (outcome, key) => {
    const ended = vi.fn();
    JobManager.ProcessJob(1, 'Pipes').Then(ended);
    await host.settle();
    endRun(outcome);
    await host.settle();
    expect(ended).toHaveBeenCalled();
    expect(host.dialogs.topmost?.message).toBe(key ? l10n[key] : undefined);
    if (key) await user.press('OK');
    expect(visibleTexts(host)).toEqual([]);
  });

  // The values sit at or near the steps between wordings: 44 s and 45 s differ, 150,000 ms is 2.5
  // minutes and rounds up to 3, and 50 minutes already read as an hour.
  test.each([
    [44_000, 'a few seconds'],
    [45_000, 'a minute'],
    [150_000, '3 minutes'],
    [50 * 60_000, 'an hour'],
    [72 * 3_600_000, '3 days'],
  ])('%i ms read as "%s"', (milliseconds, text) => {
    expect(describeDuration(milliseconds)).toBe(text);
  });
});

describe('the criteria of a set', () => {
  const none = { categoryIds: [], modelIds: [], search: '', searchMetaData: '' };

  test('become one statement of models, categories and the search, in that order', async () => {
    // The long id is a string because it exceeds 2^53, beyond which a number can't hold every
    // integer exactly.
    const criteria = { ...none, categoryIds: ['0x1f'], modelIds: [7, '720575940379279361'], search: 'SELECT 1' };
    JobManager.UpdateJobSetCriteria(4, ElementSet.SetB, criteria);
    JobManager.UpdateJobSetCriteria(4, ElementSet.SetA, none);
    await host.settle();
    const [full, empty] = sent('UpdateClashJob');
    expect(full.ElementSetB.ProjectQxSql).toMatch(
      /^SELECT .* model\.QxInstanceId IN \(7,720575940379279361\) UNION .* cat\.QxInstanceId IN \(0x1f\) UNION SELECT 1$/,
    );
    // Without criteria the statement is empty rather than left out, and the criteria themselves
    // are still stored as JSON.
    expect(empty).toEqual({ jobId: 4, ElementSetA: { ExtendedData: JSON.stringify(none), ProjectQxSql: '' } });
  });

  test('are refused if an id could change the statement', async () => {
    const refused = vi.fn();
    // Inside `IN (…)` this id would read `IN (1) OR (1)` and become a condition of its own. The
    // promise must reject and nothing may be sent.
    JobManager.UpdateJobSetCriteria(4, ElementSet.SetA, { ...none, modelIds: ['1) OR (1'] }).Catch(refused);
    await host.settle();
    expect([refused.mock.calls.length, sent('UpdateClashJob')]).toEqual([1, []]);
  });
});

describe('hilites', () => {
  test('a job hilite goes out after half a second, unless it is cleared first', async () => {
    JobManager.HiliteJobs([1]);
    await host.settle(499);
    // Comes 1 ms before job 1 would go out. The list expected below has two entries, so a late
    // hilite of job 1 would fail the test.
    JobManager.ClearHilitedJobs();
    JobManager.HiliteJobs([2]);
    await host.settle(500);
    expect(sent('HiliteClashJobs')).toMatchObject([{ stopHilite: true }, { jobIds: [2], setA: { color: 0x004646dc } }]);
  });

  test('isolating a result hides only the background of result hilites', async () => {
    ResultViewSettings.showBackground = false;
    JobManager.HiliteResult(0, ['1', '2'], true);
    // Restored before `settle`, for later tests and as a check: the first message is still hidden,
    // so the setting must be read during the call.
    ResultViewSettings.showBackground = true;
    JobManager.HiliteResult(1, ['1', '2'], false);
    await host.settle();
    const [isolated, plain] = sent('HiliteClashResults');
    expect(isolated).toMatchObject({ background: { isHidden: true }, results: [{ idA: '1', idB: '2', isHard: true }] });
    // The first argument decides `isHard` (0 gives true, 1 gives false), and the last decides
    // whether the message has a `zoom` at all.
    expect([plain.results[0].isHard, 'zoom' in plain, 'zoom' in isolated]).toEqual([false, false, true]);
    expect(JobViewSettings.showBackground).toBe(true);
  });
});
