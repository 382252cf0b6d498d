/*
 * Tests the side menu against one running app that all tests share, so the drawer's state carries
 * over from test to test and some begin by closing it. The first group uses the app's own entries.
 * The last group replaces the host's answers with a small list of commands, then changes, delays
 * or refuses them to check how the menu follows. Time moves only as far as a test settles the
 * host.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { readTestModel } from '../../../host/engine/model/testModel';
import { signIn } from '../../../test/features/signIn';
import { startApp } from '../../../test/startApp';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { getManager } from '../configurableui/getManager';
import type { Backstage } from './Backstage';
import type { BackstageItem } from './BackstageItem';
import type { BackstageItemData, BackstageList } from './messages';

/**
 * Has to cover the drawer's whole slide, since IsOpen() stays false until the slide has ended.
 */
const SLIDING_TIME = 500;

const host = startApp();
const { ui } = host;
const backstage = () => getManager().Backstage() as Backstage;
const texts = () => visibleTexts(host, backstage());
/**
 * Counts since the log was last emptied. Tests set host.sent.length to 0 to start afresh.
 */
const countOf = (requestId: string) => host.sent.filter(({ data }) => data?.requestId === requestId).length;

async function openDrawer(): Promise<void> {
  backstage().Open();
  await host.settle(SLIDING_TIME);
}

describe("the app's menu", () => {
  test('a tab opens its page with one request, closes the drawer and is marked active', async () => {
    ui.openStage('qsg');
    await openDrawer();
    expect(texts()).toEqual(['Open', 'Sign In', 'Settings', 'Quick Start Guide', 'Help', 'News', 'Community', 'About']);
    expect(backstage()._GetItemControl('qsg')?.IsActive()).toBe(true);

    // Drops the requests made by opening the drawer, so the count of 1 below covers just what the
    // tap caused.
    host.sent.length = 0;
    tapText(host, 'Sign In');
    await host.settle(SLIDING_TIME);
    expect([getManager().Frontstage()?.GetFrontstageId(), backstage().IsOpen(), countOf('open')]).toEqual([
      'weftline',
      false,
      1,
    ]);
    expect(['qsg', 'weftline'].map((id) => backstage()._GetItemControl(id)?.IsActive())).toEqual([false, true]);
  });

  test('the entries follow the sign-in and the open model', async () => {
    await signIn(host);
    host.engine.open(await readTestModel());
    ui.openStage('3dModel');
    await host.settle();
    host.viewing.viewports.open(host.viewing.viewports.all[0], '0');
    await host.settle();
    ui.openStage('help');
    await openDrawer();
    const names = { model: host.engine.model?.facts.name, user: host.cloud.session.user?.name };
    expect(texts()).toEqual(expect.arrayContaining(['Model', names.model, 'Profile', names.user]));
    expect(texts()).not.toContain('Sign In');

    // The drawer stays open here, so the entry has to vanish from a menu that is already showing.
    host.engine.close();
    await host.settle();
    expect(texts()).not.toContain('Model');
  });

  test('an opening callback runs once, and at once if the drawer is open', async () => {
    const [early, late] = [vi.fn(), vi.fn()];
    // The test before leaves the drawer open, and then the first callback would run at once
    // instead of waiting.
    backstage().Close();
    await host.settle(SLIDING_TIME);
    backstage().Open(early);
    expect(early).not.toHaveBeenCalled();
    await host.settle(SLIDING_TIME);
    backstage().Open(late);
    expect(late).toHaveBeenCalledOnce();
    backstage().Close();
    await host.settle(SLIDING_TIME);
    // Opening once more shows that both callbacks were dropped after their first run.
    await openDrawer();
    expect([early.mock.calls.length, late.mock.calls.length]).toEqual([1, 1]);
  });
});

test('the drawer opens as usual after it was opened and closed in one moment', async () => {
  backstage().Close();
  await host.settle(SLIDING_TIME);
  // No time passes between the two calls. If the state stayed at Opening after this, the next
  // opening would be ignored as already under way.
  backstage().Open();
  backstage().Close();
  await host.settle(SLIDING_TIME);
  await openDrawer();
  expect(backstage().IsOpen()).toBe(true);
});

describe("the host's list", () => {
  let list: BackstageList;
  let extra: Partial<BackstageItemData>;
  const topOf = (id: string) => backstage()._GetItemControl(id)?.GetTopPosition();
  const getItem = (id: string) => new Promise<BackstageItem | null>((resolve) => backstage().GetItem(id, resolve));

  /** Lists the commands A, B and C. */
  async function show(visible: string, separators: number[] = []): Promise<void> {
    list = {
      items: [...'ABC'].map((id) => ({ id, isVisible: visible.includes(id), isEnabled: id !== 'C' })),
      separators,
    };
    backstage().Update();
    await host.settle(100);
  }

  beforeEach(async () => {
    extra = {};
    list = {};
    ui.refused.clear();
    ui.delays.clear();
    // The handlers read list and extra when a request comes in, so a test changes the answers by
    // assigning to these variables.
    ui.onRequest('getItemsList', () => list);
    ui.onRequest('getItem', ({ id }) => ({ item: { id, type: 'Command', label: id, subtitle: '', ...extra } }));
    // Makes the menu discard its cached items, which may still carry the data of the test before.
    // The empty list then clears the entries.
    ui.notify('backstage', 'itemsListChanged', { action: 'fullUpdate' });
    await openDrawer();
    host.sent.length = 0;
  });

  // A row takes 48 and a separator adds 8. With A, B and C and a separator at 1, B starts at 56
  // and C at 104. With A and C and a separator at 2, the separator goes under A, the nearest shown
  // entry, so C starts at 56. For B and C, those at 0 and 1 have no shown entry before them and
  // are dropped, and the one at 3 lies under C and moves nothing.
  test.each([
    ['ABC', [1], [0, 56, 104]],
    ['AC', [2], [0, undefined, 56]],
    ['BC', [0, 1, 3], [undefined, 0, 48]],
  ])('entries %s with separators %j lie at %j', async (visible, separators, tops) => {
    // Starting from C alone makes A and B go in before an existing entry, and the earlier
    // separators must leave no trace in the final positions.
    await show('C', [3]);
    await show('ABC', [2]);
    await show(visible, separators);
    expect([...'ABC'].map(topOf)).toEqual(tops);
  });

  test('updates during an update are coalesced, and their callbacks run in order', async () => {
    const calls: number[] = [];
    ui.delays.set('getItem', 10);
    list = { items: [{ id: 'A', isVisible: true }] };
    for (const call of [1, 2, 3, 4]) backstage().Update(() => calls.push(call));
    backstage().GetItem('A', () => calls.push(0));
    await host.settle(100);
    // The first call asks for the list and the other three share one repeat, hence two list
    // requests. The item is fetched once for both rounds and the extra GetItem().
    expect([calls, countOf('getItemsList'), countOf('getItem')]).toEqual([[1, 2, 3, 4, 0], 2, 1]);
  });

  test.each(['getItemsList', 'getItem'])(
    'a refused "%s" keeps the entries and does not block later updates',
    async (request) => {
      await show('A');
      ui.refused.add(request);
      ui.notify('backstage', 'itemsListChanged', { action: 'fullUpdate' });
      host.run();
      await show('AB');
      // If the list is refused, nothing is applied. If the items are refused, the list arrives but
      // each item is null, so A keeps its control and B gets none.
      expect(texts()).toEqual(['A']);
      ui.refused.clear();
      await show('AB');
      expect(texts()).toEqual(['A', 'B']);
    },
  );

  test('an entry removed while its item is being fetched does not appear', async () => {
    ui.delays.set('getItem', 10);
    list = { items: [{ id: 'A', isVisible: true }] };
    backstage().Update();
    host.run();
    list = { items: [{ id: 'B', isVisible: true }] };
    // The first list still names A and its item is on the way, so the removal has to outlast both
    // replies.
    ui.notify('backstage', 'itemsListChanged', { action: 'removed', itemId: 'A' });
    await host.settle(100);
    expect(texts()).toEqual(['B']);
  });

  test('a command keeps its handler when its data changes, and a disabled one does not run', async () => {
    await show('ABC');
    const handler = vi.fn();
    // C is disabled but gets the handler too, so that a run of C would show up in the count.
    for (const id of ['A', 'C'])
      getManager()
        .Backstage()
        .GetItem(id, (item) => item?.OnExecuted?.(handler));
    extra = { subtitle: 'first', iconPath: 'backstage_help.png' };
    ui.delays.set('getItem', 10);
    ui.notify('backstage', 'itemsListChanged', { action: 'fullUpdate' });
    // Arrives while the full update is still fetching the items again, so it must not disturb that
    // fetch or cost A its handler.
    ui.notify('backstage', 'itemChanged', { id: 'A', subtitle: 'early' });
    await host.settle(100);
    ui.notify('backstage', 'itemChanged', { id: 'A', subtitle: 'second' });
    expect(texts()).toEqual(['A', 'second', 'B', 'first', 'C', 'first']);
    tapText(host, 'A');
    tapText(host, 'C');
    await host.settle(SLIDING_TIME);
    // One call means that A ran and C didn't. A command leaves the drawer open, whereas a tab
    // closes it.
    expect([handler.mock.calls.length, backstage().IsOpen()]).toEqual([1, true]);
  });

  test('an item announces only real changes', async () => {
    const item = await getItem('A');
    const changed = vi.fn();
    item?.RegisterMessageListener('Changed', changed);
    // Five values are set but three notices come, so two of them count as equal to what was there
    // before.
    for (const size of ['1', 1, true, null, 0]) item?._CloneProperties({ size });
    expect(changed).toHaveBeenCalledTimes(3);
  });
});
