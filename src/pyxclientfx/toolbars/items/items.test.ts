/*
 * Checks commands, toggles, the history of nested groups and the item factory against a started
 * framework. The host is shared by the whole file and records what is sent, so the command test
 * empties that record before it starts an item.
 */
import { expect, test, vi } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { untypedMessageType } from '../../core/bridge/messageTypes';
import { ToolbarHistoryManager } from '../history/ToolbarHistoryManager';
import { createInlineGroup, createRootedProvider, ROOT_GROUP_ID } from './fixedItems';
import { ToolbarCommandItem } from './ToolbarCommandItem';
import { ToolbarItem } from './ToolbarItem';
import { ToolbarItemsFactory } from './ToolbarItemsFactory';
import { ToolbarToggleItem } from './ToolbarToggleItem';

const host = startFramework();
host.onWork(untypedMessageType('Test.Ping'), () => null);

// An id with one colon starts a tool by namespace and name, and a message id is sent as it stands.
// Three parts, no colon or a null id send nothing, yet the start still succeeds.
test.each([
  ['PyxClientFxTools:Select', false, [['PyxClientFx.Message.StartTool', { ns: 'PyxClientFxTools', id: 'Select' }]]],
  ['Test.Ping', true, [['Test.Ping', {}]]],
  ['a:b:c', false, []],
  ['Select', false, []],
  [null, true, []],
])('starting the command %s succeeds and sends what its id names', async (id, isMessageId, expected) => {
  const item = new ToolbarCommandItem(id, isMessageId);
  const refreshed = vi.fn();
  item.RegisterMessageListener('Refresh', refreshed);
  host.sent.length = 0;
  expect(await item.Start()).toBe(true);
  expect(host.sent.map(({ type, data }) => [type, data])).toEqual(expected);
  // A command does not stay active, but its start still raises one Refresh.
  expect([item.IsActive(), refreshed.mock.calls.length]).toEqual([false, 1]);
});

test('a toggle is active from its start to its end', async () => {
  const item = new ToolbarToggleItem();
  await item.Start();
  expect(item.IsActive()).toBe(true);
  await item.End();
  expect(item.IsActive()).toBe(false);
});

test('a group and its ancestors remember the four newest items, each once', () => {
  const provider = createRootedProvider();
  const [outer, inner] = ['outer', 'inner'].map((id) => createInlineGroup(id, { label: id, icon: 'ok.png' }));
  provider.AddChildItem(ROOT_GROUP_ID, outer);
  provider.AddChildItem('outer', inner);
  const items = [...'abcde'].map((id) => new ToolbarCommandItem(id));
  for (const item of items) provider.AddChildItem('inner', item);
  const history = new ToolbarHistoryManager(provider);
  // After a to e the newest four are e, d, c, b. Adding c again moves it to the front instead of
  // repeating it, which gives c, e, d, b.
  for (const item of [...items, items[2]]) history.AddHistory(item);
  for (const group of [inner, outer, provider.GetRootGroup()!]) {
    expect(history.GetHistory(group)?.map((item) => item.GetItemId())).toEqual([...'cedb']);
  }
  // The overall history is not cut to four: it holds all five items, with c counted once.
  expect(history.GetOverallHistory()).toHaveLength(5);
  expect(history.GetHistory(items[0])).toBeNull();
});

test('the factory creates a plain item for a type that nobody registered', () => {
  const factory = ToolbarItemsFactory.GetInstance();
  factory.Register('toggle', ToolbarToggleItem);
  expect(factory.CreateToolbarItem('toggle')).toBeInstanceOf(ToolbarToggleItem);
  // The name is one that every plain object inherits, so a lookup in an object literal would find
  // a constructor here; the factory's Map does not.
  expect(factory.CreateToolbarItem('constructor')).toBeInstanceOf(ToolbarItem);
});
