import { type PackedColor, packColor, toArgb } from '../core/colors';
import { LOGE, LOGW, VaAssert } from '../core/log';
import { createAndroidStyleFilePath } from '../core/paths';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared } from '../core/shared';
import { FileView, type LoadFailure } from './FileView';

export interface IconViewMethods {
  SetIconCompat(path: string): void;
  SetIconColor(color: number): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends IconViewMethods {}
}

/** A single-colour icon whose colour can be changed at any time. Presses pass through to the view beneath. */
export class IconView extends FileView {
  static override readonly ViewType: number = 12;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiIconView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiIconView$PortableUiIconViewProxy';
  static override readonly PortableUiAdapter: string = 'IconView';

  private m_color: PackedColor;
  /** The icon's path, if it was set as a string with `SetIcon`. */
  private m_path?: string;

  override _InitFields(): void {
    super._InitFields();
    this.m_color = 0;
  }

  /** The arguments are deprecated: create the view without them, then set its path, colour and size. */
  constructor(iconPath?: string, iconColor?: number, width?: number, height?: number) {
    super(IconView.ViewType, null, IconView.PlatformViewClass, null);
    if (iconPath !== undefined) this._IconViewDeprecatedCtor(iconPath, iconColor, width, height);
    this.SetDisablePointerEvents();
  }

  /** One packed colour, or red, green, blue and alpha (255 when left out). Without a colour the icon is invisible. */
  SetIconColor(redOrPacked = 0, green?: number, blue?: number, alpha?: number): void {
    this.m_color = packColor(redOrPacked, green, blue, alpha);
    PlatformViewProxy.SetIconColor(this, toArgb(this.m_color));
  }

  GetColor(): PackedColor {
    return this.m_color;
  }

  override _OnPathSetFailure(failureText: string): void {
    const failure: LoadFailure = JSON.parse(failureText);
    if (this.OnPathSetFailure(failure)) return;
    const path = this.m_pathObj;
    if (failure.id === 1 && path) LOGE(`Specified path "${path.GetPath()}" is not ${path.m_pathTypeName}.`);
    if (failure.id !== 2) return;
    LOGE(`Icon: "${path ? path.GetPath() : (this.m_path ?? '')}" - not found!`);
    if (!path) LOGW('To specify path use derivements of Path, like ResourcePath.');
  }

  /** Icons are not kept in image object caches, so there is nothing to look up. */
  override _ShowCachedImage(): boolean {
    return false;
  }

  // Icons given by a string instead of a `Path`

  private _IconViewDeprecatedCtor(iconPath?: string | null, iconColor?: number, width?: number, height?: number): void {
    VaAssert(false, 'This constructor is deprecated. Use the one without arguments.');
    if (iconPath) this.SetIcon(iconPath, iconColor, width, height);
  }

  /**
   * If the colour or size is omitted, the current one is kept. A width without a height gives a square icon.
   * @deprecated Use `SetPath`, `SetIconColor`, `SetWidth` and `SetHeight`.
   */
  SetIcon(path?: string | null, color?: number, width?: number, height?: number): void {
    VaAssert(false, 'SetIcon is deprecated. Use SetPath, SetIconColor, SetWidth and SetHeight instead.');
    const keepsSize = !width && !height && this.m_width && this.m_height;
    const newWidth = keepsSize ? this.m_width : (width ?? 0);
    const newHeight = keepsSize ? this.m_height : height || newWidth;
    this.m_path = path ? this._AddIconPathPrefix(path) : '';
    PlatformViewProxy.SetIconCompat(this, this.m_path);
    this.SetIconColor(color || this.m_color);
    this.SetWidth(newWidth);
    this.SetHeight(newHeight);
  }

  /** Only a bare name gets the prefix; a path that includes a folder is already complete. */
  private _AddIconPathPrefix(path: string): string {
    const namesFolder = /[\\/]/.test(path);
    return createAndroidStyleFilePath(namesFolder ? path : shared.s_iconViewPathPrefix + path);
  }

  /** @deprecated Use `GetPathObject`. */
  GetPath(): string | undefined {
    VaAssert(false, 'GetPath is deprecated. Use GetPathObject instead.');
    return this.m_path;
  }

  /** @deprecated Use `ResourcePath.SetResourcePathPrefix`. */
  static SetIconPathPrefix(prefix: string): void {
    VaAssert(false, 'SetIconPathPrefix is deprecated. Use SetResourcePathPrefix of ResourcePath instead.');
    shared.s_iconViewPathPrefix = prefix;
  }

  /** @deprecated Use `ResourcePath.GetResourcePathPrefix`. */
  public static GetIconPathPrefix(): string {
    VaAssert(false, 'GetIconPathPrefix is deprecated.');
    return shared.s_iconViewPathPrefix;
  }
}

export function declareIconViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(IconView, 'SetIconCompat', 'java.lang.String');
  PlatformViewProxy.DeclareFunction(IconView, 'SetIconColor', 'int');
}
