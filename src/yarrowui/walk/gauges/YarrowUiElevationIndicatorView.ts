import type { ViewContext } from '../../../pyxclientfx/core/contexts/ViewContext';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../core/uiContext';
import { isWindowsHost } from '../../helpers/device';
import { DrawnElevationGauge } from './DrawnElevationGauge';
import { type ElevationGauge, NativeElevationGauge } from './NativeElevationGauge';
import { nameNativeClasses, resultType } from './nativeClasses';

/**
 * A vertical gauge that marks an elevation, and optionally a second one, within a range. Mobile hosts draw it as a
 * plain view that takes no children; on the Windows hosts it is a container of an image and texts.
 */
export class YarrowUiElevationIndicatorView extends ContainerView {
  static override PlatformViewClass = '';
  static override PlatformViewProxyClass = '';

  readonly m_gauge: ElevationGauge;

  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass = YarrowUiElevationIndicatorView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    const isDrawn = viewType !== null && isWindowsHost();
    const args: ConstructorParameters<typeof ContainerView> = isDrawn
      ? []
      : [viewType, platformTarget, platformViewClass, viewContext];
    super(...args);
    this.m_gauge = isDrawn ? new DrawnElevationGauge(this) : new NativeElevationGauge(this);
  }

  SetMaxElevation(value: number): void {
    this.m_gauge.SetElevation('Max', value);
  }
  public GetMaxElevation(): number | undefined {
    return this.m_gauge.GetElevation('Max');
  }

  SetMinElevation(value: number): void {
    this.m_gauge.SetElevation('Min', value);
  }
  public GetMinElevation(): number | undefined {
    return this.m_gauge.GetElevation('Min');
  }

  SetCurrentElevation(value: number): void {
    this.m_gauge.SetElevation('Current', value);
  }
  GetCurrentElevation(): number | undefined {
    return this.m_gauge.GetElevation('Current');
  }

  /** On the Windows hosts this also turns the second marker on. */
  SetAlternateElevation(value: number): void {
    this.m_gauge.SetElevation('Alternate', value);
  }
  public GetAlternateElevation(): number | undefined {
    return this.m_gauge.GetElevation('Alternate');
  }
  /** On the Windows hosts this takes effect with the next change of a value. */
  public EnableAlternateElevation(enable: boolean): void {
    this.m_gauge.EnableAlternate(enable);
  }

  /** Sets the unit that follows every number. */
  SetElevationLabel(text: string): void {
    this.m_gauge.SetLabel(text);
  }
  public GetElevationLabel(): string | undefined {
    return this.m_gauge.GetLabel();
  }
}

export function installElevationIndicator(): void {
  if (isWindowsHost()) return;
  const viewClass = YarrowUiElevationIndicatorView;
  const declareValue = (
    name: `${'Max' | 'Min' | 'Current' | 'Alternate'}Elevation` | 'ElevationLabel',
    type: string,
  ) => {
    PlatformViewProxy.DeclareFunction(viewClass, `ElevationIndicatorSet${name}`, type);
    PlatformViewProxy.DeclareFunction(viewClass, `ElevationIndicatorGet${name}`, '', null, resultType(type));
  };
  nameNativeClasses(viewClass, 'YarrowUiElevationIndicatorView');
  declareValue('MaxElevation', 'double');
  declareValue('MinElevation', 'double');
  declareValue('CurrentElevation', 'double');
  declareValue('ElevationLabel', uiContext().IsIosPlatform() ? 'NSString' : 'java.lang.String');
  declareValue('AlternateElevation', 'double');
  PlatformViewProxy.DeclareFunction(viewClass, 'ElevationIndicatorEnableAlternateElevation', 'java.lang.Boolean');
}
