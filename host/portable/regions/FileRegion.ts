import type { Place } from '../../platform/Pictures';
import type { Size } from '../../views/Face';
import type { PortableUiFile } from '../../views/media/PortableUiFile';
import { NativeRegion } from './NativeRegion';

interface LoadOptions {
  preferredWidth: number;
  preferredHeight: number;
  ignoreViewDimensions: boolean;
}

/** Shows a picture, and raises `OnPathSet` once a path has been loaded or has failed to. */
export class FileRegion<Native extends PortableUiFile = PortableUiFile> extends NativeRegion<Native> {
  SetAbsolutePath(path: string, options: LoadOptions): void {
    // On Windows, the scripts remove the whole "file:///", because a path there begins with its drive.
    this.#load('absolute', path.startsWith('/') || path.includes(':') ? path : `/${path}`, options);
  }

  SetAssetPath(path: string, options: LoadOptions): void {
    this.#load('asset', path, options);
  }

  SetResourcePath(path: string, options: LoadOptions): void {
    this.#load('resource', path, options);
  }

  SetURL(url: string, options: LoadOptions): void {
    this.#load('url', url, options);
  }

  /** Returns null unless a picture is shown. */
  GetSource(): { GetDimensions(): Size } | null {
    const { picture } = this.native;
    return picture && { GetDimensions: () => ({ width: picture.width, height: picture.height }) };
  }

  override report(method: string, args: readonly (string | number)[]): unknown {
    const isOutcome = method === '_OnPathSetSuccess' || method === '_OnPathSetFailure';
    return isOutcome ? this.raise('OnPathSet') : super.report(method, args);
  }

  #load(place: Place, path: string, options: LoadOptions): void {
    const { preferredWidth: width, preferredHeight: height, ignoreViewDimensions } = options;
    this.native.load(place, path, { width, height, ignoreViewDimensions });
  }
}
