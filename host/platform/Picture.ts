/** A picture that views show. The scripts treat it as an opaque bitmap. */
export interface Picture {
  width: number;
  height: number;
  /** The URL from which a page loads it; often a data URL. Empty if it has the pixels. */
  url: string;
  /** Those of a photo, as a page shows it in a view. */
  pixels?: HTMLCanvasElement;
  /** The host's own time stamp of the file. */
  lastModified?: number;
}
