/*
 * Checks how stored values pass between tabs, with plain objects in place of the browser's storage
 * and window. Tabs share one record, and the test itself delivers the storage events, so it
 * decides which tab hears of a change.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Stores } from '../platform/Stores';
import { keepStored } from './stored';

const NAMESPACE = 'Vantrel.Tessivane';
const UNIT = 'AppSettings.Message.MasterUnits';
const CACHE = 'AppSettings.Message.CacheSize';

afterEach(() => vi.unstubAllGlobals());

/** Starts a page of the browser whose storage this is. Returns its values, and what tells it of another tab's change. */
function startTab(storage: Record<string, string>) {
  // Does nothing until keepStored registers its listener, which then takes its place.
  let tell = (_event: { key: string; newValue: string }) => {};
  const setItem = (key: string, value: string) => {
    storage[key] = value;
  };
  // The tab reads a copy from its start but writes to the shared record. Defined this way, setItem
  // isn't enumerable and so doesn't appear among the stored keys.
  vi.stubGlobal('localStorage', Object.defineProperty({ ...storage }, 'setItem', { value: setItem }));
  vi.stubGlobal('window', { addEventListener: (_type: string, listener: typeof tell) => (tell = listener) });
  const stores = new Stores({}, {});
  keepStored(stores);
  const read = () => [UNIT, CACHE, 'Marks'].map((key) => stores.getLocal(NAMESPACE, key));
  return { stores, read, tell: (event: Parameters<typeof tell>[0]) => tell(event) };
}

test('a unit that another tab chooses waits until the page starts again, and other values arrive at once', () => {
  const storage: Record<string, string> = {};
  const first = startTab(storage);
  const second = startTab(storage);
  for (const [key, value] of Object.entries({ [UNIT]: 1100, [CACHE]: 7, Marks: 'a' })) {
    second.stores.setLocal(NAMESPACE, key, value);
  }
  for (const [key, newValue] of Object.entries(storage)) first.tell({ key, newValue });
  // The unit stays unset in the running tab, while a tab started afterwards reads 1100.
  expect(first.read()).toEqual([undefined, 7, 'a']);
  expect(startTab(storage).read()).toEqual([1100, 7, 'a']);
});
