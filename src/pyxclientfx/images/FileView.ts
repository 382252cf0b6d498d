import type { ViewContext } from '../core/contexts/ViewContext';
import type { HostObject } from '../core/hostFunctions';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { View } from '../views/View';
import { FileViewCaching } from './FileViewCaching';
import type { LoadOptions } from './ImageLoadOptions';
import type { CacheDescriptor, CacheRecord } from './ImageObjectCache';
import type { Path } from './paths/Path';

export interface FileViewMethods {
  SetAbsolutePath(path: string, options: string): void;
  SetAssetPath(path: string, options: string): void;
  SetResourcePath(path: string, options: string): void;
  SetURL(url: string, options: string): void;
  IsModifiedAbsolutePath(path: string, lastModified: number): boolean;
  IsModifiedAssetPath(path: string, lastModified: number): boolean;
  IsModifiedResourcePath(path: string, lastModified: number): boolean;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends FileViewMethods {}
}

/** What the host reports about a loaded file. */
export interface FileInfo {
  width?: number;
  height?: number;
  /** The host's own time stamp; scripts only pass it back to the host. */
  lastModified?: number;
  isLoadedFromCache?: boolean;
}

/** Why a file was not loaded: 1 = wrong kind of path, 2 = file not found, 3 = no path was set. */
export interface LoadFailure {
  id: number;
}

/** The base class of views that show a file. The host loads the file and reports the result asynchronously. */
export class FileView extends View {
  static override readonly ViewType: number = 27;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiFile';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiFile$PortableUiFileProxy';
  public static readonly Caching = FileViewCaching;

  m_pathObj: Path | null;
  m_options: LoadOptions | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_pathObj = null;
    this.m_options = null;
  }

  constructor(
    viewType: number | null = FileView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = FileView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /** Creates a cache of loaded pictures for a list of thumbnails. Load options refer to it by its id. */
  static CreateImageObjectCache(cacheId: string, cacheSize?: number): void {
    FileViewCaching.CreateImageObjectCache(cacheId, cacheSize);
  }

  static DeleteImageObjectCache(cacheId: string): void {
    FileViewCaching.DeleteImageObjectCache(cacheId);
  }

  /** Called once the file is shown: before `SetPath` returns for a cached picture, otherwise later. */
  OnPathSetSuccess(_fileInfo: FileInfo): void {}

  /** Called when the file could not be loaded. Return true to keep the failure out of the log. */
  OnPathSetFailure(_failure: LoadFailure): boolean {
    return false;
  }

  /** Shows the file at the path. Without a path the view shows nothing. */
  SetPath(pathObject?: Path | null, options?: LoadOptions | false | null): void {
    this.m_pathObj = pathObject ?? null;
    this.m_options = pathObject ? options || {} : null;
    if (!pathObject) {
      this._CancelLoadingTask();
      this._ClearFile();
      return;
    }
    if (this._ShowCachedImage()) return;
    this._CancelLoadingTask();
    pathObject._SetPath(this);
  }

  GetPathObject(): Path | null {
    return this.m_pathObj;
  }

  _SetAbsolutePath(path: string): void {
    PlatformViewProxy.SetAbsolutePath(this, path, this._GetOptionsText());
  }

  _SetAssetPath(path: string): void {
    PlatformViewProxy.SetAssetPath(this, path, this._GetOptionsText());
  }

  _SetResourcePath(path: string): void {
    PlatformViewProxy.SetResourcePath(this, path, this._GetOptionsText());
  }

  _SetURL(path: string): void {
    PlatformViewProxy.SetURL(this, path, this._GetOptionsText());
  }

  _IsModifiedAbsolutePath(path: string, lastModified: number): boolean {
    return Boolean(PlatformViewProxy.IsModifiedAbsolutePath(this, path, lastModified));
  }

  _IsModifiedAssetPath(path: string, lastModified: number): boolean {
    return Boolean(PlatformViewProxy.IsModifiedAssetPath(this, path, lastModified));
  }

  _IsModifiedResourcePath(path: string, lastModified: number): boolean {
    return Boolean(PlatformViewProxy.IsModifiedResourcePath(this, path, lastModified));
  }

  /** The host's report of a loaded file, as JSON text. */
  _OnPathSetSuccess(fileInfoText: string): void {
    this.OnPathSetSuccess(JSON.parse(fileInfoText));
  }

  /** The host's report of a failed load, as JSON text. */
  _OnPathSetFailure(failureText: string): void {
    this.OnPathSetFailure(JSON.parse(failureText));
  }

  /** Cancels a load in progress. The base class has nothing to cancel. */
  _CancelLoadingTask(): void {}

  /** Returns the host's picture that the view shows, for caching; null if the view doesn't support caching. */
  _ObtainSystemImageObject(): HostObject | null {
    return null;
  }

  /** Shows a picture from a cache. */
  _ConsumeCachedSystemImageObject(_imageObject: HostObject | null): void {}

  /** Clears the native view: an empty resource name means no file. */
  _ClearFile(): void {
    this._SetResourcePath('');
  }

  /** Caches the loaded picture, unless the cache already holds an up-to-date one. */
  _CacheSystemImageObject(fileInfo: FileInfo): void {
    if (!this.m_options?.cacheSystemImageObject) return;
    const descriptor = this._CreateCacheDescriptor();
    if (!descriptor) return;
    const record = FileViewCaching.GetObject(descriptor);
    if (record && !this._IsOutdated(record)) return;
    const imageObject = this._ObtainSystemImageObject();
    if (!imageObject) return;
    fileInfo.isLoadedFromCache = true;
    FileViewCaching.StoreObject(descriptor, { imageObject, fileInfo });
  }

  /** Shows the cached picture of the file. Returns false if there is no up-to-date one. */
  _ShowCachedImage(): boolean {
    if (!this.m_options?.cacheSystemImageObject) return false;
    const record = FileViewCaching.GetObject(this._CreateCacheDescriptor());
    if (!record || this._IsOutdated(record)) return false;
    this._CancelLoadingTask();
    this._ConsumeCachedSystemImageObject(record.imageObject);
    this.OnPathSetSuccess(record.fileInfo);
    return true;
  }

  private _CreateCacheDescriptor(): CacheDescriptor | null {
    if (!this.m_pathObj || !this.m_options) return null;
    return FileViewCaching.CreateDescriptor(this.m_pathObj, this.m_options, this.GetWidth(), this.GetHeight());
  }

  /** Whether the file changed since the record was made. A file without a time stamp counts as unchanged. */
  private _IsOutdated({ fileInfo }: CacheRecord): boolean {
    if (fileInfo.lastModified == null) return false;
    return this.m_pathObj?._IsModified(this, fileInfo.lastModified) ?? false;
  }

  private _GetOptionsText(): string {
    return JSON.stringify(this.m_options ?? {});
  }

  override _OnDestroy(): void {
    this.m_pathObj = null;
    this.m_options = null;
    super._OnDestroy();
  }
}

export function declareFileViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(FileView, 'SetAbsolutePath', 'java.lang.String, java.lang.String');
  PlatformViewProxy.DeclareFunction(FileView, 'SetAssetPath', 'java.lang.String, java.lang.String');
  PlatformViewProxy.DeclareFunction(FileView, 'SetResourcePath', 'java.lang.String, java.lang.String');
  PlatformViewProxy.DeclareFunction(FileView, 'SetURL', 'java.lang.String, java.lang.String');
  PlatformViewProxy.DeclareFunction(FileView, 'IsModifiedAbsolutePath', 'java.lang.String, long', null, 'boolean');
  PlatformViewProxy.DeclareFunction(FileView, 'IsModifiedAssetPath', 'java.lang.String, long', null, 'boolean');
  PlatformViewProxy.DeclareFunction(FileView, 'IsModifiedResourcePath', 'java.lang.String, long', null, 'boolean');
}
