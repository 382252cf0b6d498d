/*
 * Tests how storage recovers when its database is damaged, deleted or blocked, and what the user
 * is told. Each tab is a `Storage` with a connection of its own, and tabs with the same database
 * name share their data. A raw connection from `occupy` plays the program that gets in the way.
 */
import 'fake-indexeddb/auto';
import { promisifyRequest } from 'idb-keyval';
import { expect, test, vi } from 'vitest';
import { IndexedDbStore } from './IndexedDbStore';
import { Storage } from './Storage';

/**
 * Gives each test a new database, since the fake IndexedDB keeps the earlier ones.
 */
let count = 0;

/** A tab with a note in the database `name`, and what its user is told. */
function openTab(name = `tessivane ${++count}`) {
  const report = vi.fn<(problem: string) => void>();
  const notes = new Storage(new IndexedDbStore(report, name)).collection<string>('notes');
  return { name, notes, reports: () => report.mock.calls.map(([problem]) => problem) };
}

/** Opens a database as some other program does, which never gives way. */
async function occupy(name: string, storeName?: string): Promise<IDBDatabase> {
  const request = indexedDB.open(name);
  // Runs only when the database is new. Without a store name it stays at version 1 with no store.
  request.onupgradeneeded = () => storeName && request.result.createObjectStore(storeName);
  return promisifyRequest(request);
}

test('an ordinary first start says nothing', async () => {
  const { notes, reports } = openTab();
  await notes.put('a', 'A');
  expect([await notes.get('a'), reports()]).toEqual(['A', []]);
});

test('a database without its store is repaired, says so, and keeps what else it holds', async () => {
  const { name, notes, reports } = openTab();
  // Comes before the tab's first read, which is what opens its connection. Closing at once lets
  // the repair raise the version from 1 to 2.
  (await occupy(name, 'other')).close();
  expect(await notes.entries()).toEqual([]);
  await notes.put('a', 'A');
  expect(await openTab(name).notes.get('a')).toBe('A');
  expect(reports()).toEqual([expect.stringContaining('repaired')]);
  const database = await occupy(name);
  expect([...database.objectStoreNames]).toEqual(['other', 'records']);
  database.close();
});

test('a database that is deleted while two tabs are open says so in both, and they save again', async () => {
  const tab = openTab();
  const otherTab = openTab(tab.name);
  await tab.notes.put('a', 'A');
  // Makes the second tab connect, so that it is open too when the deletion comes.
  await otherTab.notes.get('a');
  await promisifyRequest(indexedDB.deleteDatabase(tab.name));
  await tab.notes.put('b', 'B');
  expect(await otherTab.notes.entries()).toEqual([['b', 'B']]);
  for (const { reports } of [tab, otherTab]) expect(reports()).toEqual([expect.stringContaining('has been deleted')]);
});

test('a tab that is blocked starts without its records, says so, and works once the other tab has closed', async () => {
  const { name, notes, reports } = openTab();
  // Holds an empty database open at version 1, so the upgrade to version 2 has to wait.
  const blocker = await occupy(name);
  expect(await notes.entries()).toEqual([]);
  // The rejected opening is kept, so this write fails at once and without a second report.
  await expect(notes.put('a', 'A')).rejects.toThrow(/another tab.*Close the other tabs/);
  expect(reports()).toEqual([expect.stringContaining('holds up its repair')]);
  blocker.close();
  // The waiting upgrade now goes through, and the late connection replaces the rejected one.
  await vi.waitFor(() => expect(reports()[1]).toContain('repaired'));
  await notes.put('a', 'A');
  expect(await notes.get('a')).toBe('A');
});

test('a value that the browser has lost hides no other, and can be deleted', async () => {
  const { notes } = openTab();
  for (const key of ['a', 'b', 'c']) await notes.put(key, key.toUpperCase());
  const { get } = IDBObjectStore.prototype;
  const fail = (): IDBRequest => {
    const request = new EventTarget() as IDBRequest;
    // A plain EventTarget doesn't call `onerror` by itself. The microtask leaves the caller time
    // to set it.
    queueMicrotask(() => request.onerror?.(new Event('error')));
    return request;
  };
  const spies = [
    vi.spyOn(IDBObjectStore.prototype, 'getAll').mockImplementation(fail),
    vi.spyOn(IDBObjectStore.prototype, 'get').mockImplementation(function (this: IDBObjectStore, key) {
      // Stored keys are pairs of collection and key, so index 1 is the note's own key.
      return (key as string[])[1] === 'b' ? fail() : get.call(this, key);
    }),
  ];
  expect(await notes.allEntries()).toEqual([
    ['a', 'A'],
    ['b', undefined],
    ['c', 'C'],
  ]);
  expect(await notes.values()).toEqual(['A', 'C']);
  // Works although `b` can't be read, because a deletion is a replacement and skips the `get`.
  await notes.delete('b');
  for (const spy of spies) spy.mockRestore();
  // With the real methods back, this shows that `b` is gone and not just left out as unreadable.
  expect(await notes.values()).toEqual(['A', 'C']);
});
