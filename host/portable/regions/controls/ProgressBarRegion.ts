/*
 * Wraps a native progress bar, whose progress is set not on the region but through the object from
 * `GetSystemControl`, which passes the number on unchanged.
 */
import { PortableUiProgressBarView } from '../../../views/controls/progress';
import type { RegionHost } from '../../RegionHost';
import { NativeRegion } from '../NativeRegion';

export class ProgressBarRegion extends NativeRegion<PortableUiProgressBarView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiProgressBarView);
  }

  /** The native control that the region wraps. */
  GetSystemControl() {
    return { SetProgress: (progress: number) => this.native.View_ProgressBarSetProgress(progress) };
  }
}
