import { LOGE } from '../core/log';
import type { LoadOptions } from './ImageLoadOptions';
import { _ImageObjectCache, type CacheDescriptor, type CacheRecord } from './ImageObjectCache';
import type { Path } from './paths/Path';

/** The image object caches by id, one for each list of thumbnails. */
export class FileViewCaching {
  private static SystemImageCachesPool = new Map<string, _ImageObjectCache>();

  /** If the cache already exists, it keeps its content and its size. */
  static CreateImageObjectCache(cacheId: string, cacheSize?: number): void {
    if (!cacheId) {
      LOGE('cacheId not specified');
      return;
    }
    const pool = FileViewCaching.SystemImageCachesPool;
    if (!pool.has(cacheId)) pool.set(cacheId, new _ImageObjectCache(cacheSize));
  }

  static DeleteImageObjectCache(cacheId: string): void {
    FileViewCaching.SystemImageCachesPool.delete(cacheId);
  }

  /** Returns a picture's key in the cache given by its options. Logs and returns null if there is no such cache. */
  static CreateDescriptor(
    pathObject: Path,
    loadOptions: LoadOptions,
    viewWidth: number,
    viewHeight: number,
  ): CacheDescriptor | null {
    const { cacheId } = loadOptions;
    if (!cacheId) {
      LOGE('cacheId not specified in image loading options');
      return null;
    }
    const cache = FileViewCaching.SystemImageCachesPool.get(cacheId);
    if (!cache) {
      LOGE(`Cache with id '${cacheId}' does not exist`);
      return null;
    }
    return cache.CreateDescriptor(pathObject, loadOptions, viewWidth, viewHeight);
  }

  static GetObject(descriptor?: CacheDescriptor | null): CacheRecord | null {
    return FileViewCaching._GetCache(descriptor)?.GetObject(descriptor) ?? null;
  }

  static StoreObject(descriptor: CacheDescriptor | null, record: CacheRecord): void {
    FileViewCaching._GetCache(descriptor)?.StoreObject(descriptor, record);
  }

  private static _GetCache(descriptor?: CacheDescriptor | null): _ImageObjectCache | undefined {
    return descriptor ? FileViewCaching.SystemImageCachesPool.get(descriptor.cacheId) : undefined;
  }
}
