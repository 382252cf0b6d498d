import { type HostObject, host } from '../core/hostFunctions';
import { LOGE } from '../core/log';
import { shared } from '../core/shared';
import type { FileInfo } from './FileView';
import type { LoadOptions } from './ImageLoadOptions';
import type { Path } from './paths/Path';

/** Identifies a cached picture: its file and size (`id`), its cache, and its index in the list. */
export interface CacheDescriptor {
  id: string;
  cacheId: string;
  index: number;
}

export interface CacheRecord {
  imageObject: HostObject | null;
  fileInfo: FileInfo;
}

/** Caches the loaded pictures of one list. When full, it evicts the one farthest from the index stored last. */
export class _ImageObjectCache {
  /** The descriptors of all entries, in ascending order of their index. */
  CacheRegistry: CacheDescriptor[];
  private CachedObjects: Map<string, CacheRecord>;
  private DefaultMaxSize: number;
  Size: number;

  constructor(size?: number) {
    this.CacheRegistry = [];
    this.CachedObjects = new Map();
    this.DefaultMaxSize = 50;
    this.Size = this._IsNumber(size) && Number(size) >= 1 ? Number(size) : this.DefaultMaxSize;
  }

  /** Returns the key of the picture that a view of this size loads. Logs and returns null if the index is invalid. */
  CreateDescriptor(
    pathObject: Path,
    options: LoadOptions,
    viewWidth: number,
    viewHeight: number,
  ): CacheDescriptor | null {
    if (!this._IsNumber(options.cacheIndex)) {
      LOGE('cacheIndex value must be a valid integer in image loading options object');
      return null;
    }
    const [width, height] = this._GetLoadedSize(options, viewWidth, viewHeight);
    return {
      id: `T=${pathObject.m_pathTypeName}_P=${pathObject.GetPath()}_W=${width}_H=${height}`,
      cacheId: options.cacheId ?? '',
      index: Number(options.cacheIndex),
    };
  }

  GetObject(descriptor?: CacheDescriptor | null): CacheRecord | null {
    return (descriptor && this.CachedObjects.get(descriptor.id)) ?? null;
  }

  /** Stores a record. An earlier record with the same id is released, and the new one takes its position. */
  StoreObject(descriptor: CacheDescriptor | null, record: CacheRecord): void {
    if (!descriptor) return;
    const previous = this.CachedObjects.get(descriptor.id);
    if (previous) this._ReleaseNativeOjbect(previous);
    else this._InsertRegister(descriptor);
    this.CachedObjects.set(descriptor.id, record);
    this._ValidateCacheSize(descriptor);
  }

  private _GetLoadedSize(
    options: LoadOptions,
    viewWidth: number,
    viewHeight: number,
  ): [number | string, number | string] {
    const original: [string, string] = ['ORIGINAL', 'ORIGINAL'];
    if (options.simpleLoad && shared.s_context?.IsIosPlatform()) return original;
    const { width = 0, height = 0 } = options;
    if (width > 0 && height > 0) return [width, height];
    if (!options.ignoreViewDimensions && viewWidth > 0 && viewHeight > 0) return [viewWidth, viewHeight];
    return original;
  }

  private _IsNumber(value: unknown): boolean {
    if (typeof value === 'string') return value.trim() !== '' && Number.isFinite(Number(value));
    return Number.isFinite(value);
  }

  /** Inserts by binary search, before any descriptors with the same index. */
  private _InsertRegister(descriptor: CacheDescriptor): void {
    let left = 0;
    let right = this.CacheRegistry.length;
    while (left < right) {
      const middle = (left + right) >> 1;
      if (this.CacheRegistry[middle].index < descriptor.index) left = middle + 1;
      else right = middle;
    }
    this.CacheRegistry.splice(left, 0, descriptor);
  }

  /** Evicts entries from the end that is farther from the added one. On a tie, the lowest index is evicted. */
  private _ValidateCacheSize(added: CacheDescriptor): void {
    const registry = this.CacheRegistry;
    while (registry.length > this.Size) {
      const fromFirst = added.index - registry[0].index;
      const fromLast = registry[registry.length - 1].index - added.index;
      // Among equal indexes the newest comes first, so the last one is the oldest.
      if (fromFirst > 0 && fromFirst >= fromLast) this._ShiftObject();
      else this._PopObject();
    }
  }

  private _PopObject(): void {
    this._DeleteObject(this.CacheRegistry.pop());
  }

  private _ShiftObject(): void {
    this._DeleteObject(this.CacheRegistry.shift());
  }

  private _DeleteObject(descriptor?: CacheDescriptor): void {
    const record = this.GetObject(descriptor);
    if (!descriptor || !record) return;
    this._ReleaseNativeOjbect(record);
    this.CachedObjects.delete(descriptor.id);
  }

  /** Releases the host's handle. A view that shows the picture keeps showing it. */
  _ReleaseNativeOjbect(record: CacheRecord): void {
    if (!record.imageObject) return;
    host.releaseV8NativeObjectWrapper(record.imageObject);
    record.imageObject = null;
  }
}
