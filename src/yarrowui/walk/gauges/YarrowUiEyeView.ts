import type { ViewContext } from '../../../pyxclientfx/core/contexts/ViewContext';
import { PlatformViewProxy } from '../../../pyxclientfx/core/platform/PlatformViewProxy';
import { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../core/uiContext';
import { extend } from '../../extensions/extend';
import { nameNativeClasses, resultType } from './nativeClasses';

export interface EyeMethods {
  EyeSetVerticalAngle(angle: number): void;
  EyeGetVerticalAngle(): number;
}

declare module '../../../pyxclientfx/core/platform/PlatformViewProxy' {
  interface ViewMethods extends EyeMethods {
    /** WPF hosts only. */
    EyeGetEyeSize(): number;
  }
}

declare module '../../../pyxclientfx/views/View' {
  interface View {
    /** Only the native view of a `YarrowUiEyeView` implements this and the two getters. */
    SetVerticalAngle(angle: number): void;
    GetVerticalAngle(): number | undefined;
    /** The side of the native drawing on WPF hosts, and 0 on all others. */
    GetEyeSize(): number;
  }
}

/** An eye that shows how far the view looks up or down. The host draws it and keeps the angle. */
export class YarrowUiEyeView extends View {
  static override PlatformViewClass: string = View.PlatformViewClass;
  static override PlatformViewProxyClass: string = View.PlatformViewProxyClass;

  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass = YarrowUiEyeView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }
}

export function installEyeView(): void {
  extend(View, {
    SetVerticalAngle(angle) {
      PlatformViewProxy.EyeSetVerticalAngle(this, angle);
    },
    GetVerticalAngle() {
      return PlatformViewProxy.EyeGetVerticalAngle(this);
    },
    GetEyeSize() {
      return uiContext().IsWpfPlatform() ? (PlatformViewProxy.EyeGetEyeSize(this) ?? 0) : 0;
    },
  });
  if (uiContext().IsUniversalWindowsPlatform()) return;
  nameNativeClasses(YarrowUiEyeView, 'YarrowUiEyeView');
  PlatformViewProxy.DeclareFunction(YarrowUiEyeView, 'EyeSetVerticalAngle', 'double');
  PlatformViewProxy.DeclareFunction(YarrowUiEyeView, 'EyeGetVerticalAngle', '', null, resultType('double'));
  if (uiContext().IsWpfPlatform()) PlatformViewProxy.DeclareFunction(YarrowUiEyeView, 'EyeGetEyeSize');
}
