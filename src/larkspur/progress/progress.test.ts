/*
 * Tests the progress manager and the bars against a test host. `signal` sends a progress message
 * as the host would, `follow` records what an item's callbacks receive, and `place` puts a bar of
 * 200 by 4 into the root view. The framework and the manager are created once and shared, so
 * progress that one test leaves behind stays in the manager, and the tests keep apart by using
 * different item ids.
 */
import { describe, expect, test } from 'vitest';
import { rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import type { View } from '../../pyxclientfx/views/View';
import type { ProgressSignal } from '../messages';
import { IndeterminateProgressBar } from './IndeterminateProgressBar';
import { ProgressBar } from './ProgressBar';
import { createProgressManager, type ProgressPair } from './ProgressManager';

const host = startFramework();
/**
 * The manager's constructor adds its handler to `PyxClientFx.Messages`, so the framework is
 * started first.
 */
const manager = createProgressManager();

function signal(Id: string, Action: string, Progress: ProgressSignal['Progress']): void {
  host.send('QM.ProgressHandler.Progress', { Data: { Id, Action, Progress } });
  host.run();
}

function follow(itemId: string): string[] {
  const seen: string[] = [];
  manager.RegisterCallbacks(
    itemId,
    (pair: ProgressPair) => seen.push(pair.join(' ')),
    () => seen.push('finished'),
  );
  return seen;
}

function place<Bar extends View>(bar: Bar): Bar {
  bar.SetDimensions(200, 4);
  rootView().AddView(bar);
  host.run();
  return bar;
}

describe('the progress manager', () => {
  test.each<[string, [string, ProgressSignal['Progress']][], string[]]>([
    [
      'hides a lower action',
      [
        ['Retrieve', 0.2],
        ['Sync', 0.5],
        ['Sync', 'Finalize'],
      ],
      ['Retrieve 0.2'],
    ],
    [
      'lets a higher action take over',
      [
        ['Sync', 0.5],
        ['Favorite', 0.1],
        ['Sync', 0.6],
      ],
      ['Sync 0.5', 'Favorite 0.1'],
    ],
    [
      'returns to the lower action',
      [
        ['Retrieve', null],
        ['Sync', 0.5],
        ['Retrieve', 'Finalize'],
        ['Sync', 0.6],
      ],
      ['Retrieve 0', 'finished', 'Sync 0.6'],
    ],
    [
      'ignores unknown actions and ends',
      [
        ['Upload', 0.5],
        ['Retrieve', 'Finalize'],
      ],
      [],
    ],
  ])('%s', (itemId, signals, expected) => {
    // The case's title doubles as the item id. In the third case null counts as 0, and the 0.5 of
    // Sync is stored silently because Retrieve outranks it. Sync is first heard at 0.6, after
    // Retrieve has ended.
    const seen = follow(itemId);
    for (const [action, progress] of signals) signal(itemId, action, progress);
    expect(seen).toEqual(expected);
  });

  test('replays a progress of 0, and survives a callback that unregisters itself', () => {
    signal('item', 'Retrieve', 0);
    // Registered ahead of the recorder, so it leaves the list while that list is being called. A
    // plain loop over the live array would then skip the recorder, and 'finished' would be
    // missing.
    const leave = () => manager.UnregisterCallbacks('item', null, leave);
    manager.RegisterCallbacks('item', null, leave);
    const seen = follow('item');
    signal('item', 'Retrieve', 'Finalize');
    expect(seen).toEqual(['Retrieve 0', 'finished']);
  });
});

describe('the bars', () => {
  test('a task bar shows while any task runs, and each task ends once', () => {
    const bar = place(IndeterminateProgressBar.CreateWithProgressManagerTasksListener());
    expect(bar.GetViews()).toHaveLength(0);
    const [endFirst, endSecond] = [manager.StartTask(), manager.StartTask()];
    endFirst();
    // The repeated call must not count: the tasks go from 2 to 1, not to 0, so the bar keeps its
    // views.
    endFirst();
    expect(bar.GetViews()).toHaveLength(6);
    endSecond();
    expect(bar.GetViews()).toHaveLength(0);
  });

  test('a tick is centred at half phase, also after a restart, and frames end with the bar', () => {
    const bar = place(new IndeterminateProgressBar());
    bar.Hide();
    bar.Show();
    host.advance(99 * 20);
    const { left, width } = host.nativeOf(bar._ticks[0]).frame;
    expect(width).toBeCloseTo(16);
    expect(left).toBeCloseTo((200 - 16) / 2);
    rootView().RemoveView(bar);
    host.advance(100);
    // The bar has left the root view before the last advance, so its phase must stay where it was.
    expect(bar._state).toBeCloseTo(0.5);
  });

  test('the fill follows the progress, and the ticks return without one', () => {
    const bar = place(new ProgressBar());
    const fillAt = (progress: number) => {
      bar.SetProgress(progress);
      return bar._mainBar._progressBar.GetWidth();
    };
    // At a width of 200, 0.25 gives 50, 1.5 is cut to 1 and gives 200, and 0 gives an empty fill.
    // Since 0 is a known progress, it doesn't bring back the ticks.
    expect([0.25, 1.5, 0].map(fillAt)).toEqual([50, 200, 0]);
    expect(bar._indeterminateProgressBar._isShown).toBe(false);
    bar.Reset();
    bar.Show();
    expect([bar._mainBar.IsVisible(), bar._indeterminateProgressBar._isShown]).toEqual([false, true]);
  });
});
