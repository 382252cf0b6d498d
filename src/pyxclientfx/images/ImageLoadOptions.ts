/** The options that are sent to the host with a path. Members that are not set are omitted. */
export interface LoadOptions {
  /** The preferred size; it applies only if both numbers are given and above 0. */
  width?: number;
  height?: number;
  /** Load at the file's own size instead of the view's. */
  ignoreViewDimensions?: boolean;
  /** Load without scaling the picture in memory. */
  simpleLoad?: boolean;
  /** Reuse and keep loaded pictures in the image object cache named by `cacheId`. */
  cacheSystemImageObject?: boolean;
  cacheId?: string;
  /** The picture's index in its list. The cache keeps the pictures nearest to the index that was stored last. */
  cacheIndex?: number | string;
}

/** Builds the options with which a file view loads its file. */
export class ImageLoadOptions implements LoadOptions {
  width?: number;
  height?: number;
  ignoreViewDimensions?: boolean;
  simpleLoad?: boolean;
  cacheSystemImageObject?: boolean;
  cacheId?: string;
  cacheIndex?: number | string;

  constructor(ignoreViewDimensions?: boolean, preferredWidth?: number, preferredHeight?: number) {
    if (ignoreViewDimensions) this.SetIgnoreViewDimensions(true);
    if (preferredWidth && preferredHeight) this.SetPreferredDimensions(preferredWidth, preferredHeight);
    this.SetSimpleLoad(false);
  }

  SetPreferredDimensions(width: number, height: number): void {
    this.width = width;
    this.height = height;
  }

  SetIgnoreViewDimensions(ignore: boolean): void {
    this.ignoreViewDimensions = ignore;
  }

  SetCacheSystemImageObject(state: boolean, cacheId: string, cacheIndex?: number | string | null): void {
    this.cacheSystemImageObject = state;
    this.cacheId = cacheId;
    this.cacheIndex = cacheIndex ?? 0;
  }

  SetSimpleLoad(state: boolean): void {
    this.simpleLoad = state;
  }
}
