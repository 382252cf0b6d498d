/*
 * Both tests drive a status bar field through the test host: a message is sent over the host's
 * bridge, and the texts visible in the field are then compared. They share one host, started
 * before either test is defined, and each test creates and loads its own field.
 */
import { expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startClashes } from '../../../../test/startClashes';
import { visibleTexts } from '../../../../test/visibleTexts';
import { StatusBarLayout } from '../../../pyxclientfx/statusbar/StatusField';
import { ClashDetectionJobState } from './ClashDetectionJobState';
import { ClashDetectionStatusCount } from './ClashDetectionStatusCount';

const host = await startClashes();

test('the count field shows the open, resolved and accepted results, in this order', () => {
  const field = new ClashDetectionStatusCount();
  field.OnLoad();
  rootView().AddView(field);
  expect(visibleTexts(host, field)).toEqual(['View']);
  // The two counts that must not appear are the largest, so a mix-up would show in the text.
  const clashStatusCount = { open: 5, accepted: 1, followup: 8, resolved: 2, notinitialized: 9 };
  host.bridge.send('ClashDetection.Messages.StatusCount', { clashStatusCount });
  expect(visibleTexts(host, field)).toEqual(['Open: 5  Resolved: 2  Accepted: 1']);

  field.OnStatusBarLayoutChanged(StatusBarLayout.Footer);
  const usualWidth = field.GetWidth();
  const showCounts = (count: number) => {
    const counts = { open: count, accepted: count, followup: 0, resolved: count, notinitialized: 0 };
    host.bridge.send('ClashDetection.Messages.StatusCount', { clashStatusCount: counts });
    host.run();
    return field.GetWidth();
  };
  expect(showCounts(123_456)).toBeGreaterThan(usualWidth);
  // Going back to one-digit counts must restore the exact width, so a field that can grow but not
  // shrink fails here.
  expect(showCounts(1)).toBe(usualWidth);
});

test('a job name that arrives before the field is loaded is shown, and is not read as a format', () => {
  const field = new ClashDetectionJobState();
  // Sent before OnLoad on purpose: a field that missed the name until it was loaded would fail.
  host.bridge.send('ClashDetection.Message.UpdateStatusBarJobName', { jobName: '100%s' });
  host.run();
  field.OnLoad();
  rootView().AddView(field);
  expect(visibleTexts(host, field)).toEqual(['Job: 100%s']);
});
