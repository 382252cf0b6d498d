import type { ViewHost } from '../views/ViewHost';
import type { PortablePlatform } from './platforms';
import type { NativeRegion } from './regions/NativeRegion';

/** What regions use of the portable host that they belong to. */
export interface RegionHost {
  readonly host: ViewHost;
  readonly platform: PortablePlatform;
  /** The regions of live script views, by the view's id. */
  readonly regions: Map<number, NativeRegion>;
}
