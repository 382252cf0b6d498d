/*
 * Checks the legend's rules through a DisplayObjectClone, either by calling its methods directly
 * or by sending reports through a simulated host. All tests share that one host, so beforeEach
 * installs a new clone, resets the answers to the two queries and empties the log of sent
 * messages. Tests that go through the host have to await settle before they look at the lists.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { startApp } from '../../../../test/startApp';
import { Message } from '../../../pyxclientfx/core/bridge/Message';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { ViewedItem } from '../messages';
import { type DisplayItem, HiddenObjects, LegendMode } from './DisplayItem';
import { DisplayObjectClone } from './DisplayObjectClone';
import { getItemText } from './itemTexts';
import { LegendData, REPORTS } from './LegendData';

const host = startApp();
const CATEGORIES = 'CnM.Message.GetViewedCategories';
const MODELS = 'CnM.Message.GetViewedModels';
const LOOK = { colorSet: true, colorValue: 0xff0000ff, transparencySet: false, transparencyValue: 0 };

let clone: DisplayObjectClone;
const names = (rows: DisplayItem[]) => rows.map(({ name }) => name);
/**
 * The label "Pump" becomes the name only for a single id; two or more are named by their count.
 */
const group = (...elementIds: string[]) => ({ elementIds, objectCount: elementIds.length, instanceLabel: 'Pump' });
/**
 * The ids double as parent ids, so that the count in an older row's name can be worked out.
 */
const recolor = (...ids: string[]) =>
  new Message(REPORTS.OnElementsAppearanceUpdated, { ...group(...ids), ...LOOK, parentElementIds: ids });
const item = (id: string | null, name: string, isDisplayed: boolean): ViewedItem => ({ id, name, isDisplayed });
/**
 * Keeps the last part of each type, so "ItemDisplay.Messages.HideLegend" becomes "HideLegend".
 */
const legendMessages = () =>
  host.sent.filter(({ type }) => type.startsWith('ItemDisplay.')).map(({ type }) => type.split('.').at(-1));

async function openModel(srcPath: string): Promise<void> {
  host.send('Tessivane.FrontStage.Message.ModelOpened', { modelInfo: { srcPath } as ModelInfo });
  await host.settle();
}

beforeEach(() => {
  clone = new DisplayObjectClone();
  TessivaneUi.DisplayObjectClone = clone;
  // Only Pipes should be listed from this answer: Valves is displayed, and the last entry has no
  // id. The models below reuse the ids 1 and 2, so mixing up the two kinds would show.
  host.onWork(CATEGORIES, () => ({
    categoryList: [item('1', 'Pipes', false), item('2', 'Valves', true), item(null, 'Nameless', false)],
  }));
  host.onWork(MODELS, () => ({ modelList: [item('1', 'Civil', true), item('2', 'Steel', false)] }));
  // Cleared last, so that nothing sent during the setup counts in a test.
  host.sent.length = 0;
});

it.each([
  [1, 'Pump', 'Pump'],
  [1, '', '1 item from selection'],
  [3, 'Pump', '3 items from selection'],
  [0, 'Pump', '0 items from selection'],
])('%i objects labelled "%s" are listed as "%s"', (count, label, text) => expect(getItemText(count, label)).toBe(text));

describe('appearance rows', () => {
  it('list an element only under its newest override', () => {
    clone.OnElementsAppearanceUpdated(recolor('a', 'b', 'c'));
    clone.OnElementsAppearanceUpdated(recolor('a'));
    expect(clone.appearanceItems).toMatchObject([{ ids: ['b', 'c'], name: '2 items from selection' }, { ids: ['a'] }]);
    // After this undo the map still leads from a to the removed row. The next override of a must
    // cope with that and add one new row, which makes two again.
    clone.Remove(LegendMode.Appearance, clone.appearanceItems[1]);
    clone.OnElementsAppearanceUpdated(recolor('a'));
    expect(clone.appearanceItems).toHaveLength(2);
    // This empties the oldest row, which goes, while the row for a stays and moves to the front.
    clone.OnElementsAppearanceUpdated(recolor('b', 'c'));
    expect(clone.appearanceItems.map(({ ids }) => ids)).toEqual([['a'], ['b', 'c']]);
  });

  it("from the host's own data give way to a newer override too", () => {
    const row = { type: HiddenObjects.Element, name: 'Old', ids: ['a'] };
    // The round trip through JSON turns the row in the map and the row in the list into two
    // separate objects, as data from the host would be.
    const data = LegendData.FromHost(JSON.parse(JSON.stringify({ appearanceItems: [row], appearanceMap: { a: row } })));
    data.OnElementsAppearanceUpdated(recolor('a'));
    expect(names(data.appearanceItems)).toEqual(['Pump']);
    expect(LegendData.FromHost(null).HaveItems()).toBe(false);
  });

  it('outlast another view of the model, but not another model', async () => {
    await openModel('/a');
    clone.OnElementsAppearanceUpdated(recolor('a'));
    await openModel('/a');
    expect(clone.appearanceItems).toHaveLength(1);
    await openModel('/b');
    // The map is checked too, because entries left in it would tie the new model to rows of the
    // old one.
    expect([clone.appearanceItems.length, clone.appearanceMap.size]).toEqual([0, 0]);
  });
});

describe('with no legend open', () => {
  it('groups shrink and go as the host shows their elements again', async () => {
    host.send(REPORTS.OnElementsHidden, group('a', 'b'));
    host.send(REPORTS.OnElementsIsolated, group('x'));
    host.send(REPORTS.OnElementsIsolated, { ...group('c', 'd'), grayed: true });
    host.send(REPORTS.OnUnhideElements, { elementIds: ['a'] });
    await host.settle();
    // The name still says 2 because a group that shrinks keeps its text; only its ids change.
    expect(clone.hiddenItems).toMatchObject([{ ids: ['b'], name: '2 items from selection' }]);
    expect(clone.isolatedItems).toMatchObject([{ ids: ['c', 'd'], isGrayed: true }]);
    host.send(REPORTS.OnElementsShowHidden, {});
    host.send(REPORTS.OnUnisolateElements, { elementIds: ['c', 'd'] });
    await host.settle();
    // With both lists empty again, the last legend message has to be the one that hides the
    // button.
    expect([clone.HaveItems(), legendMessages().at(-1)]).toEqual([false, 'HideLegend']);
  });

  it('two overlapping refreshes list each hidden category and model once', async () => {
    // Not awaited, so the queries it starts can still be under way when the model opens and starts
    // its own.
    host.send('Tessivane.Message.OnViewOpened', {});
    await openModel('/a');
    expect(names(clone.hiddenItems)).toEqual(['Pipes', 'Steel']);
  });

  it('a view that opens keeps the groups, and switches tell categories from models', async () => {
    host.send(REPORTS.OnElementsHidden, group('a'));
    host.send('Tessivane.Message.OnViewOpened', {});
    await host.settle();
    // Before this switch the rows are Pump, Pipes and Steel. Models 1 and 2 are switched on, which
    // removes Steel but not Pipes, although Pipes has the id 1 as a category.
    host.send(REPORTS.OnItemsDisplayChanged, { categories: false, onOff: true, ids: ['1', '2'] });
    // Category 2 adds Valves at the end, and the unknown id adds nothing.
    host.send(REPORTS.OnItemsDisplayChanged, { categories: true, onOff: false, ids: ['2', 'unknown'] });
    await host.settle();
    expect(names(clone.hiddenItems)).toEqual(['Pump', 'Pipes', 'Valves']);
  });

  it('a refused query leaves the other one to finish', async () => {
    // Replaces the answer from beforeEach for this test only, since the next setup registers it
    // again.
    host.onWork(CATEGORIES, () => Promise.reject(new Error('Refused')));
    await openModel('/a');
    expect(names(clone.hiddenItems)).toEqual(['Steel']);
  });
});
