import { belongsToPage } from '../engine/settings/appSettings';
import type { Stores } from '../platform/Stores';
import type { TabSignIn } from '../services/identity/Session';

/** Each value has an item of its own, so that two tabs don't overwrite each other's values. */
const ITEM_PREFIX = 'tessivane.localState:';
const SIGN_IN_ITEM = 'tessivane.signIn';

/** Keeps the local state over a reload of the page, and follows what other tabs write to it, except for the settings. */
export function keepStored(stores: Stores): void {
  stores.persist = (namespace, key, value) => {
    localStorage.setItem(itemOf(namespace, key), JSON.stringify({ value }));
  };
  window.addEventListener('storage', ({ key, newValue }) => adopt(stores, key, newValue, belongsToPage));
  for (const [item, text] of storedItems()) adopt(stores, item, text);
}

/** Reads a value of the local state before there is a host. Returns undefined if there is none. */
export function readStored(namespace: string, key: string): unknown {
  try {
    return JSON.parse(localStorage.getItem(itemOf(namespace, key)) ?? '{}').value;
  } catch {
    return undefined;
  }
}

/** Kept in the session storage, which belongs to one tab. Without it, a reload returns to the device's last sign-in. */
export const tabSignIn: TabSignIn = {
  get current() {
    try {
      return JSON.parse(sessionStorage.getItem(SIGN_IN_ITEM) ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  },
  set current(signIn) {
    try {
      sessionStorage.setItem(SIGN_IN_ITEM, JSON.stringify(signIn));
    } catch {
      console.warn('The sign-in of this tab could not be stored');
    }
  },
};

function itemOf(namespace: string, key: string): string {
  return ITEM_PREFIX + JSON.stringify([namespace, key]);
}

function storedItems(): [string, string][] {
  try {
    return Object.entries(localStorage);
  } catch {
    // The browser denies this page any storage. The app starts with its defaults, and every write is refused.
    return [];
  }
}

function adopt(stores: Stores, item: string | null, text: string | null, isLeftOut?: typeof belongsToPage): void {
  if (!item?.startsWith(ITEM_PREFIX)) return;
  try {
    const [namespace, key] = JSON.parse(item.slice(ITEM_PREFIX.length));
    if (!isLeftOut?.(namespace, key)) stores.adoptLocal(namespace, key, JSON.parse(text ?? '{}').value);
  } catch {
    console.warn(`The stored item ${item} is damaged and was ignored`);
  }
}
