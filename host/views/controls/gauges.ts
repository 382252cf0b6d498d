/*
 * Stores the readings of three gauges and asks for a repaint when one really changes. Each gauge
 * keeps its readings in one `values` object; the scripts write to it through functions made by
 * `setter` and read it through small getters. Nothing is clamped or converted on the way.
 */
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { ElevationIndicatorMethods } from '../../../src/yarrowui/walk/gauges/NativeElevationGauge';
import type { CompassMethods } from '../../../src/yarrowui/walk/gauges/YarrowUiCompassView';
import type { EyeMethods } from '../../../src/yarrowui/walk/gauges/YarrowUiEyeView';
import { NativeView } from '../NativeView';

/** A view that only shows values. It is repainted when one of them changes. */
abstract class Gauge<Values> extends NativeView {
  /**
   * The reference is fixed, but the setters change the fields inside it.
   */
  abstract readonly values: Values;

  /**
   * Makes the function that writes one reading. `values` is looked up when that function is
   * called, not when it is made, so a subclass can create its setters while its fields are still
   * being initialized.
   */
  protected setter<Name extends keyof Values>(name: Name): (value: Values[Name]) => void {
    return (value) => {
      // Repeating a reading costs no repaint.
      if (value === this.values[name]) return;
      this.values[name] = value;
      this.looksChanged();
    };
  }
}

/** The heading is in degrees, clockwise from north. */
export class YarrowUiCompassView extends Gauge<{ heading: number }> implements NativeViewOf<CompassMethods> {
  readonly values = { heading: 0 };

  View_CompassSetCompassAngle = this.setter('heading');
  View_CompassGetCompassAngle = () => this.values.heading;
}

/** The pitch is in degrees above the horizon. */
export class YarrowUiEyeView extends Gauge<{ pitch: number }> implements NativeViewOf<EyeMethods> {
  readonly values = { pitch: 0 };

  View_EyeSetVerticalAngle = this.setter('pitch');
  View_EyeGetVerticalAngle = () => this.values.pitch;
}

interface Elevations {
  max: number;
  min: number;
  current: number;
  alternate: number;
  showsAlternate: boolean;
  unit: string;
}

export class YarrowUiElevationIndicatorView
  extends Gauge<Elevations>
  implements NativeViewOf<ElevationIndicatorMethods>
{
  /**
   * Both limits are 0 until the scripts set them, so the range is empty at first.
   */
  readonly values: Elevations = { max: 0, min: 0, current: 0, alternate: 0, showsAlternate: false, unit: '' };

  View_ElevationIndicatorSetMaxElevation = this.setter('max');
  View_ElevationIndicatorGetMaxElevation = () => this.values.max;
  View_ElevationIndicatorSetMinElevation = this.setter('min');
  View_ElevationIndicatorGetMinElevation = () => this.values.min;
  View_ElevationIndicatorSetCurrentElevation = this.setter('current');
  View_ElevationIndicatorGetCurrentElevation = () => this.values.current;
  View_ElevationIndicatorGetAlternateElevation = () => this.values.alternate;
  /**
   * Hiding the second marker keeps its elevation, so it can be shown again without setting the
   * value anew.
   */
  View_ElevationIndicatorEnableAlternateElevation = this.setter('showsAlternate');
  View_ElevationIndicatorSetElevationLabel = this.setter('unit');
  View_ElevationIndicatorGetElevationLabel = () => this.values.unit;

  /** Also shows the second marker, as the gauge that the scripts draw on Windows does. */
  View_ElevationIndicatorSetAlternateElevation(value: number): void {
    this.setter('alternate')(value);
    // Runs even if the elevation is the same as before: after the marker was hidden, setting 120
    // again leaves the value alone but brings the marker back.
    this.setter('showsAlternate')(true);
  }
}
