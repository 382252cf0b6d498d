import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import type { View } from '../../pyxclientfx/views/View';

/** The methods of the spinner that the iOS and Windows desktop hosts draw. */
interface SpinnerMethods {
  SpinnerStartAnimating(): void;
  SpinnerStopAnimating(): void;
  SpinnerSetDark(dark: boolean): void;
  SpinnerIsDark(): boolean;
  SpinnerSetDelay(seconds: number): void;
}

declare module '../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends SpinnerMethods {}
}

/** How one kind of host runs a spinner. */
export interface SpinnerDriver {
  StartAnimating(): void;
  StopAnimating(): void;
  SetDelay(seconds: number): void;
  SetDark(dark: boolean): void;
  IsDark(): boolean;
}

interface SpinnerRegion extends SpinnerDriver {
  Dispose(): void;
}

/** The native target of a view on the Universal Windows host. */
interface ViewRegion {
  AppendChild(region: SpinnerRegion): void;
}

/** Defined by the Universal Windows host only. */
declare const YarrowUiPortableUi: { SpinnerRegion: { Create(): SpinnerRegion } };

export function createAndroidSpinnerDriver(view: View): SpinnerDriver {
  return {
    StartAnimating: () => PlatformViewProxy.ActivityIndicatorStartAnimating(view),
    StopAnimating: () => PlatformViewProxy.ActivityIndicatorStopAnimating(view),
    SetDelay: () => {},
    SetDark: () => {},
    IsDark: () => false,
  };
}

export function createIosSpinnerDriver(view: View): SpinnerDriver {
  return {
    StartAnimating: () => PlatformViewProxy.SpinnerStartAnimating(view),
    StopAnimating: () => PlatformViewProxy.SpinnerStopAnimating(view),
    SetDelay: () => {},
    SetDark: (dark) => PlatformViewProxy.SpinnerSetDark(view, dark),
    IsDark: () => PlatformViewProxy.SpinnerIsDark(view) === true,
  };
}

export function createWpfSpinnerDriver(view: View): SpinnerDriver {
  return { ...createIosSpinnerDriver(view), SetDelay: (seconds) => PlatformViewProxy.SpinnerSetDelay(view, seconds) };
}

/** This host's spinner is a region inside the view's own. It shows and hides the view as it starts and stops. */
export function createUniversalSpinnerDriver(view: View): SpinnerDriver {
  const region = YarrowUiPortableUi.SpinnerRegion.Create();
  (view.GetPlatformTarget() as ViewRegion).AppendChild(region);
  view.Lifetime.Add(() => region.Dispose());
  return {
    StartAnimating() {
      region.StartAnimating();
      view.Show();
    },
    StopAnimating() {
      region.StopAnimating();
      view.Hide();
    },
    SetDelay: (seconds) => region.SetDelay(seconds),
    SetDark: (dark) => region.SetDark(dark),
    IsDark: () => region.IsDark(),
  };
}
