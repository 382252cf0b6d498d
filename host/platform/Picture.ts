/** A picture that views show. The scripts treat it as an opaque bitmap. */
export interface Picture {
  width: number;
  height: number;
  /** The URL from which a page loads it; often a data URL. */
  url: string;
  /** The host's own time stamp of the file. */
  lastModified?: number;
}
