import type { ViewContext } from '../../core/contexts/ViewContext';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { Control } from '../../views/Control';
import type { View } from '../../views/View';

export interface SliderMethods {
  SetCurrentValue(value: number): void;
  SetMaximumValue(maximum: number): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends SliderMethods {}
}

/** The host's seek bar: whole numbers from 0 to a maximum. */
export class SliderControl extends Control {
  static override readonly ViewType: number = 15;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiSeekBarView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiSeekBarView$PortableUiSeekBarViewProxy';
  static override readonly ThemeList: ThemeListName = 's_sliderControlThemes';
  static override readonly PortableUiAdapter: string = 'SliderControl';

  private m_maxValue: number;
  private m_currentValue: number;
  private m_enabled: boolean;

  /** These defaults are not sent to the host; only the setters send values. */
  override _InitFields(): void {
    super._InitFields();
    this.m_maxValue = 100;
    this.m_currentValue = 50;
    this.m_enabled = true;
  }

  constructor(
    viewType: number | null = SliderControl.ViewType,
    platformTarget: View | null = null,
    platformViewClass = SliderControl.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /** Called with each value while the user moves the thumb. */
  OnValueChanged(_value: number): unknown {
    return undefined;
  }

  /** Called with the final value when the user releases the thumb. */
  OnDragCompleted(_value: number): unknown {
    return undefined;
  }

  /** Anything but a number is ignored. */
  SetMaxValue(value: number): void {
    if (!Number.isFinite(value)) return;
    this.m_maxValue = value;
    PlatformViewProxy.SetMaximumValue(this, Math.round(value));
  }

  GetMaxValue(): number {
    return this.m_maxValue;
  }

  /** Anything but a number is ignored. */
  SetCurrentValue(value: number): void {
    if (!Number.isFinite(value)) return;
    this.m_currentValue = value;
    PlatformViewProxy.SetCurrentValue(this, Math.round(value));
  }

  GetCurrentValue(): number {
    return this.m_currentValue;
  }

  /** Forwards to the native seek bar; the view's own enabled state is not involved. */
  override SetEnabled(enabled: unknown): void {
    this.m_enabled = Boolean(enabled);
    PlatformViewProxy.SetEnabled(this, this.m_enabled);
  }

  override IsEnabled(): boolean {
    return this.m_enabled;
  }

  _OnValueChanged(value: number): unknown {
    this.m_currentValue = value;
    return this.OnValueChanged(value);
  }

  _OnDragCompleted(value: number): unknown {
    this.m_currentValue = value;
    return this.OnDragCompleted(value);
  }
}

export function declareSliderFunctions(): void {
  PlatformViewProxy.DeclareFunction(SliderControl, 'SetEnabled', 'boolean');
  PlatformViewProxy.DeclareFunction(SliderControl, 'SetCurrentValue', 'int');
  PlatformViewProxy.DeclareFunction(SliderControl, 'SetMaximumValue', 'int');
}
