import type { ViewContext } from '../core/contexts/ViewContext';
import { ImageStretchMode } from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import { LOGE, VaAssert } from '../core/log';
import { createAndroidStyleFilePath } from '../core/paths';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared } from '../core/shared';
import type { ThemeListName } from '../theming/themes/themeState';
import type { View } from '../views/View';
import { FileView, type LoadFailure } from './FileView';
import * as native from './nativeImages';

export interface ImageViewMethods {
  GetBitmap(): HostObject | null;
  SetBitmap(picture: HostObject | null): void;
  FillImage(): void;
  StretchImage(): void;
  FitImage(): void;
  CancelPendingTask(): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends ImageViewMethods {}
}

/** A full-colour picture. It uses the image object cache given in its load options. */
export class ImageView extends FileView {
  static override readonly ViewType: number = 7;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiImageView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiImageView$PortableUiImageViewProxy';
  static override readonly PortableUiAdapter: string = 'ImageView';
  static override readonly ThemeList: ThemeListName = 's_imageViewThemes';

  /** The image's path, if it was set as a string. */
  private m_imagePath: string;

  override _InitFields(): void {
    super._InitFields();
    this.m_imagePath = '';
  }

  constructor(
    viewType: number | null = ImageView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ImageView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /** Stretches the picture to the view, fills the view with it or fits it in. Other values change nothing. */
  SetImageStretchMode(mode: ImageStretchMode): void {
    if (mode === ImageStretchMode.Stretch) PlatformViewProxy.StretchImage(this);
    else if (mode === ImageStretchMode.Fill) PlatformViewProxy.FillImage(this);
    else if (mode === ImageStretchMode.Fit) PlatformViewProxy.FitImage(this);
  }

  /** Parses twice: the cached copy gets `isLoadedFromCache: true`, but this fresh load must report false. */
  override _OnPathSetSuccess(fileInfoText: string): void {
    this._CacheSystemImageObject(JSON.parse(fileInfoText));
    this.OnPathSetSuccess({ ...JSON.parse(fileInfoText), isLoadedFromCache: false });
  }

  override _OnPathSetFailure(failureText: string): void {
    const failure: LoadFailure = JSON.parse(failureText);
    if (this.OnPathSetFailure(failure)) return;
    const path = `"${this.m_pathObj?.GetPath() ?? ''}"`;
    if (failure.id === 1) LOGE(`Specified path ${path} is not ${this.m_pathObj?.m_pathTypeName ?? ''}.`);
    else if (failure.id === 2) LOGE(`Image: ${path} - not found!`);
    else if (failure.id === 3) LOGE(`Image: ${path} - not set!`);
  }

  override _ObtainSystemImageObject(): HostObject | null {
    return PlatformViewProxy.GetBitmap(this) ?? null;
  }

  override _ConsumeCachedSystemImageObject(bitmap: HostObject | null): void {
    PlatformViewProxy.SetBitmap(this, bitmap);
  }

  override _CancelLoadingTask(): void {
    PlatformViewProxy.CancelPendingTask(this);
  }

  override _ClearFile(): void {
    native.showBitmap(this, null);
  }

  /** Drops the picture; the next `SetPath` loads again. */
  override _ReleaseResources(): void {
    this._CancelLoadingTask();
    this._ClearFile();
    super._ReleaseResources();
  }

  // Images given by a string instead of a `Path`

  /** @deprecated Use `SetPath`. */
  SetImagePath(path: string, setDimensionsFromImage = false): void {
    VaAssert(false, 'SetImagePath is deprecated. Use SetPath instead.');
    this.m_imagePath = path;
    native.showResource(this, shared.s_imageViewPathPrefix + path);
    if (setDimensionsFromImage) this._SetDimensionsFromImage();
  }

  /** @deprecated Use `SetPath`. */
  SetImagePathAbsolute(path: string, setDimensionsFromImage = false): void {
    VaAssert(false, 'SetImagePathAbsolute is deprecated. Use SetPath instead.');
    this.m_imagePath = createAndroidStyleFilePath(path);
    native.showFile(this, this.m_imagePath);
    if (setDimensionsFromImage) this._SetDimensionsFromImage();
  }

  /**
   * The insets have no effect on this host.
   * @deprecated Use `SetPath`.
   */
  public SetStretchableImagePath(path: string, ..._insets: number[]): void {
    VaAssert(false, 'SetStretchableImagePath is deprecated.');
    this.SetImagePath(path);
  }

  /** @deprecated Use `GetPathObject`. */
  GetImagePath(): string {
    VaAssert(false, 'GetImagePath is deprecated.');
    return this.m_imagePath;
  }

  private _SetDimensionsFromImage(): void {
    VaAssert(false, '_SetDimensionsFromImage is deprecated.');
    this.GetHeightFromPlatformTarget();
    this.GetWidthFromPlatformTarget();
  }

  /** @deprecated Use `SetPath`. */
  SetBitmap(path: string): void {
    VaAssert(false, 'SetBitmap is deprecated. Use SetPath instead.');
    native.showBitmap(this, ImageView.CreateBitmap(path));
  }

  /** @deprecated Use `SetPath`. */
  public SetBitmapCached(path: string): void {
    VaAssert(false, 'SetBitmapCached is deprecated.');
    native.showBitmap(this, ImageView.CreateBitmapCached(path));
  }

  /** @deprecated Use `SetPath`. */
  public static CreateBitmap(path: string): HostObject | null {
    VaAssert(false, 'CreateBitmap is deprecated.');
    return native.loadBitmap(path);
  }

  /**
   * Returns the bitmap of an image, which is loaded on the first call and then cached.
   * @deprecated Use `SetPath`.
   */
  static CreateBitmapCached(path: string): HostObject | null {
    VaAssert(false, 'CreateBitmapCached is deprecated.');
    const cache = shared.s_imageViewBitmapCache;
    if (!cache.get(path)) cache.set(path, ImageView.CreateBitmap(path));
    return cache.get(path) as HostObject | null;
  }

  /**
   * Removes a bitmap from the cache. Views that show it keep showing it.
   * @deprecated Use `SetPath`, which needs no such cache.
   */
  static DeleteCachedBitmapObject(path: string): void {
    VaAssert(false, 'DeleteCachedBitmapObject is deprecated.');
    shared.s_imageViewBitmapCache.delete(path);
  }

  /** @deprecated Use `ResourcePath.SetResourcePathPrefix`. */
  public static SetImagePathPrefix(prefix: string): void {
    VaAssert(false, 'SetImagePathPrefix is deprecated. Use SetResourcePathPrefix of ResourcePath instead.');
    shared.s_imageViewPathPrefix = prefix;
  }

  /** @deprecated Use `ResourcePath.GetResourcePathPrefix`. */
  public static GetImagePathPrefix(): string {
    VaAssert(false, 'GetImagePathPrefix is deprecated.');
    return shared.s_imageViewPathPrefix;
  }
}

export function declareImageViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(ImageView, 'GetBitmap', '', null, 'android.graphics.Bitmap');
  PlatformViewProxy.DeclareFunction(ImageView, 'SetBitmap', 'android.graphics.Bitmap');
  PlatformViewProxy.DeclareFunction(ImageView, 'FillImage');
  PlatformViewProxy.DeclareFunction(ImageView, 'StretchImage');
  PlatformViewProxy.DeclareFunction(ImageView, 'FitImage');
  PlatformViewProxy.DeclareFunction(ImageView, 'CancelPendingTask');
}
