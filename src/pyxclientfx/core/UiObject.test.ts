/*
 * Checks that a broadcast works on a snapshot of its listeners, while a listener tied to a
 * lifetime falls silent as soon as that lifetime ends.
 */
import { expect, test, vi } from 'vitest';
import { Lifetime } from './lifetime/Lifetime';
import { createMessageHandler } from './UiObject';

test('a listener that is removed during a broadcast is still called by it, unless its owner has ended', () => {
  const source = createMessageHandler();
  const owner = new Lifetime();
  const [removed, owned, added] = [vi.fn(), vi.fn(), vi.fn()];
  // Must be registered first, so that its changes happen while the other listeners are still
  // waiting their turn.
  source.RegisterMessageListener('CSC', () => {
    source.UnregisterMessageListener('CSC', removed);
    source.RegisterMessageListener('CSC', added);
    owner.End();
  });
  source.RegisterMessageListener('CSC', removed);
  owner.Listen(source, 'CSC', owned);
  source.BroadcastMessage('CSC', [1, 2]);
  expect([removed, owned, added].map(({ mock }) => mock.calls)).toEqual([[[1, 2]], [], []]);
});
