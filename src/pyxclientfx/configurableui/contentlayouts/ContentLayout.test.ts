/*
 * Runs configured content layouts through the manager and a simulated host, and checks where the
 * panes of a stage end up. The tests share one host, manager and stage, so each starts by opening
 * the stage and the layout 'Three' again. A layout change travels to the host and back as
 * messages, which is why frames and borders are read only after the host has settled.
 */
import { beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { ConfiguredUi } from '../../../../host/ui/ConfiguredUi';
import { startFramework } from '../../../../test/startFramework';
import { ConfigurableUiCustomContentControl } from '../items/ConfigurableUiCustomContentControl';
import { ConfigurableUiManager } from '../manager/ConfigurableUiManager';
import type { FrontstageImpl } from '../stages/FrontstageImpl';

const host = startFramework({ width: 1016, height: 816 });
const manager = ConfigurableUiManager.GetManager();

class Pane extends ConfigurableUiCustomContentControl {
  borders = 0;
  override OnOuterBordersChanged(borders: number): void {
    this.borders = borders;
  }
}
manager.RegisterControl('Pane', Pane);

const half = { defaultPercentage: 0.5 };
const rightColumn = { splitType: 'Horizontal', ...half, topIndex: 1, bottomIndex: 2 };
/**
 * 'Odd' has a split type that s_createSplit does not know, and 'TooMany' refers to position 7
 * although the stage has three panes.
 */
const ui = new ConfiguredUi(host, {
  layouts: [
    { id: 'Three', priority: 5, rootSplit: { splitType: 'Vertical', ...half, leftIndex: 0, rightSplit: rightColumn } },
    { id: 'Outer', priority: 10, rootSplit: { splitType: 'Horizontal', ...half, topIndex: 0, bottomIndex: 2 } },
    { id: 'Single', priority: 5 },
    { id: 'Odd', rootSplit: { splitType: 'Diagonal', ...half } },
    { id: 'TooMany', rootSplit: { splitType: 'Vertical', ...half, leftIndex: 7, rightIndex: 1 } },
  ],
  stages: [
    {
      id: 'Panes',
      activeContent: 'b',
      // They are placed by index, not in the order in which they are configured.
      contents: ['b', 'c', 'a'].map((id) => ({ id, classId: 'Pane', defaultLayoutIndex: 'abc'.indexOf(id) })),
    },
  ],
});

function stage(): FrontstageImpl {
  return manager.Frontstage('Panes') as FrontstageImpl;
}

/** What each pane covers, and its outer borders. */
function panes(): Record<string, number[]> {
  const entries = stage().GetContentControls() as Pane[];
  return Object.fromEntries(
    entries.map((pane) => {
      const { left, top, width, height } = host.nativeOf(pane).frame;
      expect(pane.IsVisible()).toBe(true);
      return [pane.GetConfigurableUiControlId(), [left, top, width, height, pane.borders]];
    }),
  );
}

/**
 * Open only sends a request; the layout becomes active when the host's 'opened' message arrives,
 * hence the wait.
 */
async function open(id: string): Promise<void> {
  manager.ContentLayout(id)!.Open();
  await host.settle();
}

beforeAll(async () => {
  ui.start();
  await host.settle();
});

beforeEach(async () => {
  ui.openStage('Panes');
  await open('Three');
});

test('layouts are offered by priority, and report how many controls they take', () => {
  const facts = manager.GetAllContentLayouts().map((l) => [l.GetContentLayoutId(), l.GetSize(), l.GetMaxUsedIndex()]);
  expect(facts).toEqual([
    ['Outer', 2, 2],
    ['Three', 3, 2],
    ['Single', 1, 0],
    ['Odd', 1, 0],
    ['TooMany', 2, 7],
  ]);
  expect(manager.ContentLayout('')).toBe(manager.ContentLayout('Three'));
});

// Splitters are 16 wide. Borders: left 1, top 2, right 4, bottom 8.
test('the panes share the area, and know which of their sides lie outside', () => {
  // The first side gives up the splitter's width: 1016 * 0.5 = 508, so a is 508 - 16 = 492 wide
  // and the right column starts at 508. Each split clears the inner edge from the borders: a has
  // 15 - 4 = 11, the column 15 - 1 = 14, of which b keeps 14 - 8 = 6 and c 14 - 2 = 12.
  expect(panes()).toEqual({ a: [0, 0, 492, 816, 11], b: [508, 0, 508, 392, 6], c: [508, 408, 508, 408, 12] });
});

test('panes without a place are removed, and return with a layout that has a place for them', async () => {
  expect(stage().GetActiveContent()).toBe(stage().GetControl('b'));
  await open('Outer');
  expect(panes()).toEqual({ a: [0, 0, 1016, 392, 7], c: [0, 408, 1016, 408, 13] });
  // The active pane was b, at position 1, which 'Outer' does not use.
  expect(stage().GetActiveContent()).toBeNull();
  await open('Single');
  expect(panes()).toEqual({ a: [0, 0, 1016, 816, 15] });
  // Counted while 'Single' is open, and the loop ends on 'Single' too, so a higher count would
  // mean that a change of layout left views behind.
  const liveViews = host.views.size;
  for (const id of ['Three', 'Single', 'Outer', 'Single']) await open(id);
  expect(host.views.size).toBe(liveViews);
  await open('Three');
  expect(Object.keys(panes())).toEqual(['a', 'b', 'c']);
});

describe('configuration errors', () => {
  test('an unknown kind of split shows the first pane alone', async () => {
    await open('Odd');
    expect(panes()).toEqual({ a: [0, 0, 1016, 816, 15] });
  });

  test('a place without a pane stays empty', async () => {
    await open('TooMany');
    // No control exists at position 7, so createView fills the left side with an empty container;
    // b still loses its left border, 15 - 1 = 14.
    expect(panes()).toEqual({ b: [508, 0, 508, 816, 14] });
  });
});

test('a layout that closes leaves none active; a stage then shows its first pane', async () => {
  // No 'opened' message follows this one, so the active layout stays null.
  host.send('PyxClientFx.Message.IConfigurable', {
    uniqueId: 'layouts/Odd',
    message: 'notification',
    notification: 'closed',
  });
  await host.settle();
  expect(manager.ContentLayout()).toBeNull();
  stage().Close();
  await host.settle();
  stage().Open();
  await host.settle();
  expect(panes()).toEqual({ a: [0, 0, 1016, 816, 15] });
});
