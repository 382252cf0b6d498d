/*
 * Holds the memory store and the IndexedDB store to the same behaviour, then covers a browser that
 * refuses blobs or denies the database. Those last tests replace browser methods that all stores
 * share, so they restore them at the end.
 */
import 'fake-indexeddb/auto';
import { describe, expect, test, vi } from 'vitest';
import { IndexedDbStore } from './IndexedDbStore';
import { MemoryStore } from './MemoryStore';
import { Storage } from './Storage';

/**
 * Both tabs need this one instance to see each other's records. Two IndexedDB stores meet in the
 * default database instead.
 */
const memory = new MemoryStore();

describe.each([
  ['memory', () => memory],
  ['IndexedDB', () => new IndexedDbStore()],
])('storage in %s', (_, openStore) => {
  const [tab, otherTab] = [new Storage(openStore()), new Storage(openStore())];

  test('a collection lists only its own records, in the order of their keys', async () => {
    const notes = tab.collection<string>('notes');
    await Promise.all([notes.put('b', 'B'), notes.put('a', 'A'), notes.put('c', 'C')]);
    // The name begins with `notes`, so a lookup by prefix would wrongly list this record.
    await tab.collection('notes2').put('a', 'other');
    await notes.delete('c');
    expect(await otherTab.collection('notes').entries()).toEqual([
      ['a', 'A'],
      ['b', 'B'],
    ]);
  });

  test('updates of one record from two tabs are both kept', async () => {
    const append = (storage: Storage, name: string) =>
      storage.collection<string[]>('lists').update('names', (names = []) => [...names, name]);
    // Both updates start before either ends, so a read apart from its write could lose a name.
    // Their order isn't fixed, hence the sort.
    await Promise.all([append(tab, 'one'), append(otherTab, 'two')]);
    expect((await tab.collection<string[]>('lists').get('names'))?.sort()).toEqual(['one', 'two']);
  });

  test('a write that fails halfway changes nothing, and a full storage says so', async () => {
    const files = tab.collection<number>('files');
    // IndexedDB has already put `a` when this throws, and the abort takes it back. The memory
    // store computes all values before it keeps the first.
    const overflow = () => {
      throw new DOMException('', 'QuotaExceededError');
    };
    await expect(
      tab.write(
        files.change('a', () => 1),
        files.change('b', overflow),
      ),
    ).rejects.toThrow(/is full/);
    expect(await files.entries()).toEqual([]);
  });
});

test('the content of a file stays a blob, unless the browser refuses those', async () => {
  const storage = new Storage(new IndexedDbStore());
  const content = new Blob(['a']);
  expect(await storage.storable(content)).toBe(content);
  // Makes the trial in `refusesBlobs` fail, so `storable` returns bytes: the text `a` is the
  // single byte 97.
  const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('', 'UnknownError');
  });
  expect(await storage.storable(content)).toEqual(new Uint8Array([97]));
  put.mockRestore();
});

test('a browser that denies the database has no records and refuses writes', async () => {
  // Throws at once, but inside the async `#connect`, so it still arrives as a rejection that reads
  // turn into empty results.
  const open = vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new DOMException('', 'SecurityError');
  });
  const notes = new Storage(new IndexedDbStore()).collection('notes');
  expect([await notes.get('a'), await notes.entries()]).toEqual([undefined, []]);
  await expect(notes.put('a', 'A')).rejects.toThrow(/Nothing can be saved/);
  open.mockRestore();
});
