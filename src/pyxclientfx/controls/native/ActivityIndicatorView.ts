/*
 * Wraps the host's native spinner as a view. Starting and stopping go through `PlatformViewProxy`
 * with the view as the first argument, while the style is set on the host class itself and needs
 * no view. `declareActivityIndicatorFunctions` registers the proxy functions and has to run before
 * an indicator is started or stopped. No running state is kept on this side.
 */
import { packColor } from '../../core/colors';
import type { ViewContext } from '../../core/contexts/ViewContext';
import type { ActivityIndicatorViewStyle } from '../../core/enums';
import { getClass } from '../../core/platform/PlatformInterface';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { View } from '../../views/View';

/**
 * The signatures leave out the view that each call passes first; only the arguments after it would
 * be listed here.
 */
export interface ActivityIndicatorMethods {
  ActivityIndicatorStartAnimating(): void;
  ActivityIndicatorStopAnimating(): void;
}

/**
 * Merges the methods into the proxy's type only. This emits no code, so a name added here also
 * needs a `DeclareFunction` call below.
 */
declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends ActivityIndicatorMethods {
    /** Only declared: the scripts never call it. */
    SetColor(): void;
  }
}

/** The host's spinning wheel, as large as the host makes it. */
export class ActivityIndicatorView extends View {
  static override readonly ViewType: number = 22;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiActivityIndicatorView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiActivityIndicatorView$PortableUiActivityIndicatorViewProxy';
  static override readonly ThemeList: ThemeListName = 's_activityIndicatorThemes';
  static override readonly PortableUiAdapter: string = 'ActivityIndicatorView';

  /**
   * The defaults replace only omitted or undefined arguments; an explicit null is handed on to the
   * base class as null.
   */
  constructor(
    viewType: number | null = ActivityIndicatorView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ActivityIndicatorView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // The class sets no dimensions of its own, so its size rests on these two calls. They use
    // `this` and therefore must follow `super`.
    this.GetWidthFromPlatformTarget();
    this.GetHeightFromPlatformTarget();
  }

  /** The style of all indicators made from now on; the host starts with `Large`. */
  static SetStyle(style: ActivityIndicatorViewStyle): void {
    // The class name is read from `ActivityIndicatorView`, not from `this`, so a subclass with
    // another `PlatformViewClass` still sets the style here.
    getClass(ActivityIndicatorView.PlatformViewClass).GetStaticFunction('SetStyle', 'int', 'void').Call(style);
  }

  /**
   * Nothing is remembered, so a repeated call reaches the proxy again.
   */
  StartAnimating(): void {
    PlatformViewProxy.ActivityIndicatorStartAnimating(this);
  }

  StopAnimating(): void {
    PlatformViewProxy.ActivityIndicatorStopAnimating(this);
  }

  /** This host ignores the colour. */
  SetColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    packColor(redOrPacked, green, blue, alpha);
  }

  /** Does nothing: the spinner appears without delay. */
  SetDelay(): void {}
}

/**
 * The names must match the proxy methods exactly. No parameter types are given, as these functions
 * are declared without arguments.
 */
export function declareActivityIndicatorFunctions(): void {
  PlatformViewProxy.DeclareFunction(ActivityIndicatorView, 'ActivityIndicatorStartAnimating');
  PlatformViewProxy.DeclareFunction(ActivityIndicatorView, 'ActivityIndicatorStopAnimating');
  PlatformViewProxy.DeclareFunction(ActivityIndicatorView, 'SetColor');
}
