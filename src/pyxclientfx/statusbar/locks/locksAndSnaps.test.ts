/*
 * Drives the lock and snap fields through a simulated host and checks both directions: gestures
 * have to reach the drawing aids, and values sent by the host have to reach the buttons, the
 * popups and the snap icon. The tests share one host and its aids, while the status bar is opened
 * anew before each of them. Changes travel through the host, so most steps wait for it to settle
 * before they look at the result.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { Host } from '../../../../host/createHost';
import { findViews } from '../../../../test/screen';
import { startFramework } from '../../../../test/startFramework';
import { tapText, visibleTexts } from '../../../../test/visibleTexts';
import { serveStatusBarStage } from '../../../../test/widgets/statusBar';
import { QxIconButton } from '../../toolsettings/controls/QxIconButton';
import { QxLockableToggleButton } from '../../toolsettings/controls/QxLockableToggleButton';
import type { View } from '../../views/View';
import { StatusFieldDialog } from '../StatusFieldDialog';
import { LockManagerContainer } from './LockManagerContainer';
import { LockManagerDialog } from './LockManagerDialog';
import type { ButtonEntry } from './messages';
import { SnapManagerContainer } from './SnapManagerContainer';

const host = startFramework();
const { open } = serveStatusBarStage(host);
const { aids } = host.viewing;

let locks: LockManagerContainer;
let snaps: SnapManagerContainer;

beforeEach(async () => {
  // Some tests search the whole screen for buttons, and would also find those of a popup left
  // open.
  for (const dialog of findViews(StatusFieldDialog)) dialog.Dismiss();
  const bar = await open({ fields: ['LockManager', 'SnapManager'] });
  [locks] = findViews(LockManagerContainer, bar);
  [snaps] = findViews(SnapManagerContainer, bar);
});

function entriesOf(itemType: string, count: number): ButtonEntry[] {
  const looks = { itemType, iconPath: 'ok.png', toolTip: 'Tip', label: 'Label', value: false };
  // The entries differ only in their property names: a count of 2 gives group.item0 and
  // group.item1.
  return Array.from({ length: count }, (_, index) => ({ ...looks, propertyName: `group.item${index}` }));
}

async function statesOf(within: View): Promise<boolean[]> {
  await host.settle();
  return findViews(QxIconButton, within).map((button) => button.IsActive());
}

test('the titles that arrive after the first layout are shown', () => {
  expect([...visibleTexts(host, locks), ...visibleTexts(host, snaps)]).toEqual(['Locks', 'Snaps']);
  expect(snaps.GetWidth()).toBeGreaterThan(50);
  // The titles change the width of the fields after the first layout, so the right edge tells
  // whether the bar has placed them again.
  expect(snaps.GetRightPosition()).toBeCloseTo(host.screen.width - 16);
});

describe('locks', () => {
  test('a lock reaches the engine, and the footer row and a popup both follow it', async () => {
    host.input.tap(locks.m_buttonContainer!.GetViewForProperty('locks', 'grid')!);
    await host.settle();
    expect([...aids.locks]).toEqual(['grid']);

    const dialog = new LockManagerDialog('Locks', 'locks', locks.m_lockProperties);
    dialog.ShowAboveField(locks);
    // The grid lock, switched on in the row before this popup existed, is the second button.
    expect(await statesOf(dialog)).toEqual([false, true]);
    tapText(host, 'Axis lock');
    await host.settle();
    // The tap went to the popup, so the row shows the axis lock only if it follows the change.
    expect(await statesOf(locks)).toEqual([true, true]);
  });

  test('five locks make a row, and more make a button whose popup has even columns', async () => {
    locks.SetAvailableLocks(entriesOf('QxToggleButton', 5));
    // The first element belongs to another instance and has to be ignored. If it were applied,
    // item0 would be on as well.
    host.send('PyxClientFx.Locks.SyncValues', {
      instances: [{ other: { group: { item0: true } } }, { locks: { group: { item1: true } } }],
    });
    expect(await statesOf(locks)).toEqual([false, true, false, false, false]);

    locks.SetAvailableLocks(entriesOf('QxToggleButton', 11));
    await host.settle();
    host.input.tap(locks.m_lockManagerButton!);
    await host.settle();
    const lefts = findViews(QxIconButton).map((button) => button.GetLeftPosition());
    // A column holds at most ten, so 11 entries need ceil(11 / 10) = 2 columns with ceil(11 / 2) =
    // 6 rows. That gives 6 and 5 buttons instead of 10 and 1.
    expect(lefts.filter((left) => left === lefts[0])).toHaveLength(6);
    expect(new Set(lefts).size).toBe(2);
  });
});

describe('snaps', () => {
  test('a press chooses one snap, a long press adds one, and the last one cannot be switched off', async () => {
    // The spy still runs the real method, and its last call tells which icon was set most
    // recently.
    const setIcon = vi.spyOn(snaps.m_snapManagerButton, 'SetButtonIcon');
    tapText(host, 'Snaps');
    await host.settle();
    const dialog = snaps.m_SnapManagerDialog!;
    tapText(host, 'Midpoint');
    await host.settle();
    // The second press hits the snap that is already on, and has to leave it on.
    tapText(host, 'Midpoint');
    await host.settle();
    expect(await statesOf(dialog)).toEqual([false, true, false, false]);
    expect(setIcon.mock.lastCall?.[0]?.GetPath()).toContain('snapmidpoint');

    const longPress = (name: string) => dialog.GetViewForProperty('snaps', name)!.OnLongPressGesture();
    // Midpoint is the only active snap here, so the long press must not switch it off. The one on
    // nearest adds a second snap, which brings up the icon for several.
    longPress('midpoint');
    expect(await statesOf(dialog)).toEqual([false, true, false, false]);
    longPress('nearest');
    await host.settle();
    expect([...aids.snaps]).toEqual(['midpoint', 'nearest']);
    expect(setIcon.mock.lastCall?.[0]?.GetPath()).toContain('snapmultione');
  });

  test('a press uses the lockable snap for one point, and a long press until the next press', async () => {
    // Gives the test a known snap to start from, the one that has to come back when the lockable
    // snap is released.
    aids.setSnaps(new Set(['midpoint']));
    tapText(host, 'Snaps');
    await host.settle();
    const button = findViews(QxLockableToggleButton)[0];
    // Runs one step and reads the outcome as a single list: whether the button is on, whether it
    // is locked, and then the snaps in the engine.
    const stateAfter = async (action: () => unknown) => {
      action();
      await host.settle();
      return [button.IsActive(), button.m_locked, ...aids.snaps];
    };
    const press = () => host.input.tap(button);
    const hold = () => button.OnLongPressGesture();
    const placePoint = () => aids.pointPlaced();
    expect(await stateAfter(press)).toEqual([true, false, 'center']);
    expect(await stateAfter(placePoint)).toEqual([false, false, 'midpoint']);
    expect(await stateAfter(hold)).toEqual([true, true, 'center']);
    // The same point that ended the unlocked use two steps earlier changes nothing while the snap
    // is locked.
    expect(await stateAfter(placePoint)).toEqual([true, true, 'center']);
    expect(await stateAfter(press)).toEqual([false, false, 'midpoint']);
    expect(await stateAfter(press)).toEqual([true, false, 'center']);
    // Choosing another snap also ends the one-time use, but midpoint does not come back: keypoint
    // takes its place.
    expect(await stateAfter(() => tapText(host, 'Key point'))).toEqual([false, false, 'keypoint']);
  });

  test('a lockable snap gets its whole value, and counts for the icon only while it is on', async () => {
    const setIcon = vi.spyOn(snaps.m_snapManagerButton, 'SetButtonIcon');
    // Set before the popup opens, because the press hands over the entries that the field holds at
    // that moment.
    snaps.m_snapProperties = entriesOf('QxLockableToggleButton', 2);
    tapText(host, 'Snaps');
    await host.settle();
    // The dot is part of the key here, since the field looks up a snap's whole property name as
    // one key. The lock values above are nested instead.
    const values = { 'group.item0': { Locked: true, Value: true }, 'group.item1': { Locked: false, Value: false } };
    host.send('PyxClientFx.Snaps.SyncValues', { instances: [{ snaps: values }] });
    await host.settle();
    expect(findViews(QxLockableToggleButton).map((button) => button.m_locked)).toEqual([true, false]);
    // Only item0 has a Value that is on, so its own icon is expected. If each object counted as
    // on, the icon for several would appear.
    expect(setIcon.mock.lastCall?.[0]?.GetPath()).toContain('ok');
  });
});

test('locks and snaps survive a reload', () => {
  aids.setLock('grid', false);
  aids.setLock('axis', true);
  aids.setSnaps(new Set(['center', 'nearest']));
  // The new host gets nothing but the local state of the old one, so the aids it reports must have
  // been stored there.
  const reloaded = new Host({ stores: { localState: host.stores.localState } }).viewing.aids;
  expect([...reloaded.locks, ...reloaded.snaps]).toEqual(['axis', 'center', 'nearest']);
});

test('the field takes no room until its locks arrive', async () => {
  // Holds back the reply with the entries, so that the width is read while the field has none.
  host.bridge.hold(LockManagerContainer.MESSAGE_QueryControlData);
  const bar = await open({ fields: ['LockManager', 'SnapManager'] });
  expect(findViews(LockManagerContainer, bar)[0].GetWidth()).toBe(0);
});
