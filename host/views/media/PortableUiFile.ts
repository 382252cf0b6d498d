import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { FileViewMethods } from '../../../src/pyxclientfx/images/FileView';
import type { Picture } from '../../platform/Picture';
import type { Place } from '../../platform/Pictures';
import type { Size } from '../Face';
import { NativeView } from '../NativeView';

/** The options that the scripts pass with a path. */
interface LoadOptions {
  width?: number;
  height?: number;
  ignoreViewDimensions?: boolean;
}

/** The base of views that show a picture file. A load reports its result asynchronously; the last path set wins. */
export class PortableUiFile extends NativeView implements NativeViewOf<FileViewMethods> {
  picture: Picture | null = null;
  /** The name of the packaged picture that the view shows; empty for any other picture. */
  resourceName = '';
  #lastLoad = 0;

  override measureContent(): Size {
    return this.picture ?? { width: 0, height: 0 };
  }

  show(picture: Picture | null): void {
    this.picture = picture;
    this.contentChanged();
  }

  load(place: Place, path: string, options: LoadOptions = {}): void {
    const load = ++this.#lastLoad;
    this.resourceName = place === 'resource' ? path : '';
    this.host.pictures.load(place, path, (outcome) => {
      if (this.isDestroyed || load !== this.#lastLoad) return;
      this.show(typeof outcome === 'number' ? null : outcome);
      if (typeof outcome === 'number') this.call('_OnPathSetFailure', 'Integer', JSON.stringify({ id: outcome }));
      else this.call('_OnPathSetSuccess', 'Integer', JSON.stringify(this.#describe(outcome, options)));
    });
  }

  cancelLoad(): void {
    this.#lastLoad++;
  }

  View_SetAbsolutePath(path: string, options: string): void {
    this.load('absolute', path, JSON.parse(options));
  }

  View_SetAssetPath(path: string, options: string): void {
    this.load('asset', path, JSON.parse(options));
  }

  View_SetResourcePath(path: string, options: string): void {
    this.load('resource', path, JSON.parse(options));
  }

  View_SetURL(url: string, options: string): void {
    this.load('url', url, JSON.parse(options));
  }

  View_IsModifiedAbsolutePath(path: string, lastModified: number): boolean {
    return this.host.pictures.isModified('absolute', path, lastModified);
  }

  View_IsModifiedAssetPath(path: string, lastModified: number): boolean {
    return this.host.pictures.isModified('asset', path, lastModified);
  }

  View_IsModifiedResourcePath(path: string, lastModified: number): boolean {
    return this.host.pictures.isModified('resource', path, lastModified);
  }

  /** A picture's size is the requested one, or else that of a fixed-size view, or else its natural size. */
  #describe({ width, height, lastModified }: Picture, options: LoadOptions): Size & { lastModified?: number } {
    if (options.width && options.height) return { width: options.width, height: options.height, lastModified };
    const fixedWidth = this.horizontal.size;
    const fixedHeight = this.vertical.size;
    if (options.ignoreViewDimensions || !fixedWidth || !fixedHeight) return { width, height, lastModified };
    return { width: fixedWidth, height: fixedHeight, lastModified };
  }
}
