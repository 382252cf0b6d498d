import type { StoredValues, Stores } from '../platform/Stores';

const ITEM = 'tessivane';

/** What an earlier visit to the page has stored. */
export function readStored(): Partial<StoredValues> {
  try {
    return JSON.parse(localStorage.getItem(ITEM) ?? '{}');
  } catch {
    return {};
  }
}

/** Keeps the stores of the host over a reload of the page. */
export function keepStored(stores: Stores): void {
  stores.persist = ({ localState, abstractState }) => {
    localStorage.setItem(ITEM, JSON.stringify({ localState, abstractState }));
  };
}
