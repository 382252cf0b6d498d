/*
 * Wraps the native seek bar as a region and passes the scripts' value and enabled state straight
 * to it.
 */
import { PortableUiSeekBarView } from '../../../views/controls/PortableUiSeekBarView';
import type { RegionHost } from '../../RegionHost';
import { NativeRegion } from '../NativeRegion';

export class SliderRegion extends NativeRegion<PortableUiSeekBarView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiSeekBarView);
  }

  /** The native control that the region wraps. */
  GetSystemControl() {
    // The returned functions hold on to the view, so callers need no `this`.
    const { native } = this;
    return {
      SetCurrentValue: (value: number) => native.View_SetCurrentValue(value),
      SetEnabled: (isEnabled: boolean) => native.View_SetEnabled(isEnabled),
    };
  }
}
