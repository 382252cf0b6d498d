import {
  PortableUiHorizontalScrollView,
  PortableUiScrollView,
  type ScrollingView,
} from '../../views/containers/scroll';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from './NativeRegion';

/** Scrolls its content up and down, or sideways once its delegate says so. */
export class ScrollViewerRegion extends NativeRegion<ScrollingView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiScrollView);
    this.native.clipsChildren = true;
  }

  /** To be called before anything else uses the region. */
  scrollSideways(): void {
    this.native.View_OnDestroy();
    this.native = this.create(PortableUiHorizontalScrollView);
    this.native.clipsChildren = true;
  }
}
