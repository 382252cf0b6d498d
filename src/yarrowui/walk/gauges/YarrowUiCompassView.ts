import type { ViewContext } from '../../../pyxclientfx/core/contexts/ViewContext';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../core/uiContext';
import { extend } from '../../extensions/extend';
import { nameNativeClasses, resultType } from './nativeClasses';

export interface CompassMethods {
  CompassSetCompassAngle(angle: number): void;
  CompassGetCompassAngle(): number;
}

declare module '../../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends CompassMethods {
    /** WPF hosts only. */
    CompassGetCompassSize(): number;
  }
}

declare module '../../../pyxclientfx/views/View' {
  interface View {
    /** Only the native view of a `YarrowUiCompassView` implements this and the two getters. */
    SetCompassAngle(angle: number): void;
    GetCompassAngle(): number | undefined;
    /** The side of the native drawing on WPF hosts, and 0 on all others. */
    GetCompassSize(): number;
  }
}

/** A dial that shows the horizontal view direction. The host draws it and keeps the angle. */
export class YarrowUiCompassView extends View {
  static override PlatformViewClass: string = View.PlatformViewClass;
  static override PlatformViewProxyClass: string = View.PlatformViewProxyClass;

  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass = YarrowUiCompassView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }
}

export function installCompassView(): void {
  extend(View, {
    SetCompassAngle(angle) {
      PlatformViewProxy.CompassSetCompassAngle(this, angle);
    },
    GetCompassAngle() {
      return PlatformViewProxy.CompassGetCompassAngle(this);
    },
    GetCompassSize() {
      return uiContext().IsWpfPlatform() ? (PlatformViewProxy.CompassGetCompassSize(this) ?? 0) : 0;
    },
  });
  if (uiContext().IsUniversalWindowsPlatform()) return;
  nameNativeClasses(YarrowUiCompassView, 'YarrowUiCompassView');
  PlatformViewProxy.DeclareFunction(YarrowUiCompassView, 'CompassSetCompassAngle', 'double');
  PlatformViewProxy.DeclareFunction(YarrowUiCompassView, 'CompassGetCompassAngle', '', null, resultType('double'));
  if (uiContext().IsWpfPlatform()) PlatformViewProxy.DeclareFunction(YarrowUiCompassView, 'CompassGetCompassSize');
}
