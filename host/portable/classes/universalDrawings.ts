/*
 * Makes regions that hold a drawing as their native view. Each `Create` builds a new region and
 * adds the drawing's own methods to it, so the scripts receive one object that they can place like
 * any region and also steer directly. No lookup by class name is involved.
 */
import { YarrowUiCompassView, YarrowUiEyeView } from '../../views/controls/gauges';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from '../regions/NativeRegion';
import { SpinnerView } from './SpinnerView';

/**
 * `YarrowUiPortableUi` of the Universal Windows host: drawings that the scripts put into the regions of plain views, and
 * call directly.
 */
export function universalDrawings(owner: RegionHost) {
  return {
    SpinnerRegion: {
      Create() {
        const region = new NativeRegion(owner, SpinnerView);
        const { native } = region;
        // `Object.assign` returns the region itself, not a copy. The added functions keep hold of
        // `native`, so they work even when called apart from the region.
        return Object.assign(region, {
          StartAnimating: () => native.View_SpinnerStartAnimating(),
          StopAnimating: () => native.View_SpinnerStopAnimating(),
          SetDelay: (seconds: number) => native.View_SpinnerSetDelay(seconds),
          SetDark: (isDark: boolean) => native.View_SpinnerSetDark(isDark),
          IsDark: () => native.View_SpinnerIsDark(),
        });
      },
    },
    CompassRegion: {
      Create() {
        const region = new NativeRegion(owner, YarrowUiCompassView);
        return Object.assign(region, { SetCompassAngle: region.native.View_CompassSetCompassAngle });
      },
    },
    EyeRegion: {
      Create() {
        const region = new NativeRegion(owner, YarrowUiEyeView);
        return Object.assign(region, { SetVerticalAngle: region.native.View_EyeSetVerticalAngle });
      },
    },
  };
}
