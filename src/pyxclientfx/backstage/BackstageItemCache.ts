import type { BackstageItem } from './BackstageItem';
import type { BackstageItemData } from './messages';

export type ItemCallback = (item: BackstageItem | null) => void;

/** Where the cache gets its items. */
export interface ItemSource {
  /** Calls back at once or later, with null if the host has no such item or the request fails. */
  Fetch(id: string, callback: (data: BackstageItemData | null) => void): void;
  Create(data: BackstageItemData): BackstageItem | null;
}

interface CacheEntry {
  item: BackstageItem | null;
  /** A request for the item is under way. */
  _loading: boolean;
  /** The item's data is stale. */
  _invalid: boolean;
}

/** Holds one item per id, and has at most one request per id under way. */
export class BackstageItemCache {
  private readonly m_map = new Map<string, CacheEntry>();
  private readonly m_getItemCallbacks = new Map<string, ItemCallback[]>();

  constructor(private readonly m_source: ItemSource) {}

  /** Calls back at once if the item is fresh, and otherwise when it has been fetched. */
  Get(id: string, callback: ItemCallback): void {
    this.m_getItemCallbacks.set(id, [...(this.m_getItemCallbacks.get(id) ?? []), callback]);
    const entry = this._GetEntry(id);
    if (entry._loading) return;
    if (entry.item && !entry._invalid) {
      this._Deliver(id, entry.item);
      return;
    }
    entry._loading = true;
    this.m_source.Fetch(id, (data) => {
      entry._loading = false;
      this._Deliver(id, data && this.Store(data, id));
    });
  }

  /** Copies the data into the cached item, or creates the item. */
  Store(data: BackstageItemData, id = data.id): BackstageItem | null {
    const entry = this._GetEntry(id);
    entry._loading = false;
    entry._invalid = false;
    if (entry.item) entry.item._CloneProperties(data);
    else entry.item = this.m_source.Create(data);
    return entry.item;
  }

  /** Like `Store`, but ignores data for an item that is not cached. */
  Refresh(data: BackstageItemData): void {
    if (this.m_map.get(data.id)?.item) this.Store(data);
  }

  Invalidate(id: string): void {
    this._GetEntry(id)._invalid = true;
  }

  InvalidateAll(): void {
    for (const entry of this.m_map.values()) entry._invalid = true;
  }

  Clear(): void {
    this.m_map.clear();
    this.m_getItemCallbacks.clear();
  }

  private _GetEntry(id: string): CacheEntry {
    const entry = this.m_map.get(id) ?? { item: null, _loading: false, _invalid: false };
    this.m_map.set(id, entry);
    return entry;
  }

  private _Deliver(id: string, item: BackstageItem | null): void {
    const callbacks = this.m_getItemCallbacks.get(id) ?? [];
    this.m_getItemCallbacks.delete(id);
    for (const callback of callbacks) callback(item);
  }
}
