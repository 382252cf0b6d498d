/*
 * Reduces an elevation indicator to a small interface and implements it by passing each call on to
 * the host. A gauge method builds the name of a proxy function from the name of the value and
 * calls it with the view as first argument, so no value is stored on this side. The proxy
 * functions have to be declared for the view class first, which installElevationIndicator does on
 * hosts other than Windows.
 */
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import type { View } from '../../../pyxclientfx/views/View';

export type ElevationName = 'Max' | 'Min' | 'Current' | 'Alternate';

/** How one kind of host keeps and shows the values of an elevation indicator. */
export interface ElevationGauge {
  SetElevation(name: ElevationName, value: number): void;
  GetElevation(name: ElevationName): number | undefined;
  SetLabel(text: string): void;
  GetLabel(): string | undefined;
  EnableAlternate(enable: boolean): void;
}

/**
 * The template keys expand to a setter and a getter for each ElevationName, so a name added to
 * that union gets its two signatures here, but still needs its own declaration to the host.
 */
export interface ElevationIndicatorMethods
  extends Record<`ElevationIndicatorSet${ElevationName}Elevation`, (value: number) => void>,
    Record<`ElevationIndicatorGet${ElevationName}Elevation`, () => number> {
  ElevationIndicatorSetElevationLabel(text: string): void;
  ElevationIndicatorGetElevationLabel(): string;
  ElevationIndicatorEnableAlternateElevation(enable: boolean): void;
}

declare module '../../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends ElevationIndicatorMethods {}
}

/** The gauge of the mobile hosts, whose native view keeps all values. */
export class NativeElevationGauge implements ElevationGauge {
  constructor(private readonly m_view: View) {}

  SetElevation(name: ElevationName, value: number): void {
    // 'Max' leads to ElevationIndicatorSetMaxElevation.
    PlatformViewProxy[`ElevationIndicatorSet${name}Elevation`](this.m_view, value);
  }
  GetElevation(name: ElevationName): number | undefined {
    return PlatformViewProxy[`ElevationIndicatorGet${name}Elevation`](this.m_view);
  }

  SetLabel(text: string): void {
    PlatformViewProxy.ElevationIndicatorSetElevationLabel(this.m_view, text);
  }
  GetLabel(): string | undefined {
    return PlatformViewProxy.ElevationIndicatorGetElevationLabel(this.m_view);
  }

  EnableAlternate(enable: boolean): void {
    PlatformViewProxy.ElevationIndicatorEnableAlternateElevation(this.m_view, enable);
  }
}
