/*
 * Drives the manager through its message handler, as the host does, and checks where the menu
 * lands, which command a pick sends and when no menu opens. The manager is a singleton that all
 * the tests share, so the setup registers a new control under the same id before each of them.
 */
import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { Message } from '../../core/bridge/Message';
import { untypedMessageType } from '../../core/bridge/messageTypes';
import { allViews } from '../../core/shared';
import { View } from '../../views/View';
import type { ContextMenu } from './ContextMenu';
import { ContextMenuManager } from './ContextMenuManager';

const app = startWidgets();
app.bridge.acknowledge([untypedMessageType('Plant.Rename')]);
const manager = ContextMenuManager.GetInstance();
const ITEMS = [
  { Title: 'Isolate', MessageName: 'Plant.Isolate' },
  { Title: 'Rename', MessageName: 'Plant.Rename', MessageParameter: { id: 7 } },
];

/**
 * The manager reads only the data of the message, so its type plays no part here.
 */
const ask = (ControlId: string, Items: object[] = ITEMS) =>
  manager.m_onShowContextMenuHandler(
    new Message(untypedMessageType(''), { Items, ControlId, Position: { x: 10, y: 20 } }),
  );

beforeEach(() => {
  rootView().RemoveAllViews();
  const control = new View();
  control.SetLeftPosition(100);
  control.SetTopPosition(100);
  control.SetDimensions(300, 300);
  rootView().AddView(control);
  manager.RegisterViewForContextMenu('tree', control);
  app.run();
});

test('the host opens a menu over a control and gets the command that the user picks', async () => {
  expect(ask('tree')).toBe(true);
  app.run();
  const menu = rootView().GetViews().at(-1) as ContextMenu;
  // The control starts at (100, 100) and the request asks for (10, 20) inside it. No arrow is
  // switched on, so the menu's top left corner is the point itself.
  expect([menu.GetLeftPosition(), menu.GetTopPosition()]).toEqual([110, 120]);
  const sentBefore = app.sent.length;
  app.input.tap(menu.GetMenuContext()!.GetButton(1)!);
  await app.settle();
  const sent = app.sent.slice(sentBefore);
  expect(sent).toHaveLength(1);
  expect(sent[0]).toMatchObject({ type: 'Plant.Rename', data: { id: 7 } });
  expect(menu.__destroyed).toBe(true);
});

test('no menu opens for an unknown control, a destroyed one or without items', () => {
  const before = allViews().length;
  expect([ask('list'), ask('tree', [])]).toEqual([false, false]);
  // The manager refuses before it creates a menu, so not even a hidden view is added.
  expect(allViews()).toHaveLength(before);
  rootView().RemoveAllViews();
  expect(ask('tree')).toBe(false);
  manager.UnregisterView('tree');
  // A second removal of the same id does nothing.
  manager.UnregisterView('tree');
  expect(ask('tree')).toBe(false);
});
