/*
 * Shows a busy spinner by picking a driver for the current host in the constructor and forwarding
 * the later calls to it. `declareSpinnerFunctions` must run before the first spinner is made,
 * because it stores the native class names that construction reads. The arguments for the base
 * view are chosen first, then the driver is created around the finished view, and last the size is
 * settled. A spinner built with a null view type has no driver, so its methods do nothing and
 * `IsDark` gives false.
 */
import { ActivityIndicatorView } from '../../pyxclientfx/controls/native/ActivityIndicatorView';
import type { ViewContext } from '../../pyxclientfx/core/contexts/ViewContext';
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { PyxClientFxUiActivityIndicatorView } from './PyxClientFxUiActivityIndicatorView';
import {
  createAndroidSpinnerDriver,
  createIosSpinnerDriver,
  createUniversalSpinnerDriver,
  createWpfSpinnerDriver,
  type SpinnerDriver,
} from './spinnerDrivers';

const SIZE = 48;
const CLASS_NAME = 'PyxClientFxUiSpinnerView';

/** The Windows desktop host may define this as the identifier of the app. */
declare const gAppId: string | undefined;

/** The busy spinner. Callers show and hide it themselves, and pair `StartAnimating` with `StopAnimating`. */
export class PyxClientFxUiSpinnerView extends View {
  /**
   * These start with the plain view's names and are overwritten by `declareSpinnerFunctions`. The
   * constructor's default parameter reads the field at every call, so later instances pick up the
   * new name.
   */
  static override PlatformViewClass: string = View.PlatformViewClass;
  static override PlatformViewProxyClass: string = View.PlatformViewProxyClass;

  private readonly m_driver?: SpinnerDriver;

  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass = PyxClientFxUiSpinnerView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    // The choice is made in a free function because `this` cannot be used before `super` returns.
    super(...chooseViewArguments(viewType, platformTarget, platformViewClass, viewContext));
    const context = uiContext();
    if (viewType === null) return;
    // This driver appends its region to the view's platform target, so it can be created only
    // after `super`. The view gets no size here, unlike on the other hosts.
    if (context.IsUniversalWindowsPlatform()) {
      this.m_driver = createUniversalSpinnerDriver(this);
    } else if (context.IsAndroidPlatform() || context.IsWpfPlatform()) {
      this.m_driver = context.IsWpfPlatform() ? createWpfSpinnerDriver(this) : createAndroidSpinnerDriver(this);
      this.SetDimensions(SIZE, SIZE);
    } else {
      // The iOS spinner brings its own size, which is read back from the native object instead of
      // being set to 48 by 48.
      this.m_driver = createIosSpinnerDriver(this);
      this.GetWidthFromPlatformTarget();
      this.GetHeightFromPlatformTarget();
    }
  }

  StartAnimating(): void {
    this.m_driver?.StartAnimating();
  }

  StopAnimating(): void {
    this.m_driver?.StopAnimating();
  }

  /** Sets how many whole seconds the host's spinner waits before it shows. Only the Windows hosts support it. */
  SetDelay(delaySeconds: number): void {
    this.m_driver?.SetDelay(delaySeconds);
  }

  /** Chooses the dark or the light drawing. Android has only one. */
  SetDark(dark: boolean): void {
    this.m_driver?.SetDark(dark);
  }

  IsDark(): boolean {
    return this.m_driver?.IsDark() ?? false;
  }
}

type ViewArguments = ConstructorParameters<typeof View>;

/**
 * Adapts the constructor's arguments to the host. On Android `(5, null, 'Other', null)` keeps the
 * target and context, but the type becomes `View.ViewType` and the class that of the activity
 * indicator. For a null type or the Universal Windows host only the type is passed, which leaves
 * the rest to the defaults of `View`.
 */
function chooseViewArguments(...given: ViewArguments): ViewArguments {
  const [viewType, platformTarget, , viewContext] = given;
  if (viewType === null || uiContext().IsUniversalWindowsPlatform()) return [viewType];
  if (!uiContext().IsAndroidPlatform()) return given;
  return [View.ViewType, platformTarget, PyxClientFxUiActivityIndicatorView.PlatformViewClass, viewContext];
}

/** Chooses the spinner's native class. On Android it is that of the framework's activity indicator. */
export function declareSpinnerFunctions(): void {
  const context = uiContext();
  if (context.IsAndroidPlatform()) {
    // The names go to the activity indicator's view and not to the spinner, because
    // `chooseViewArguments` reads them there. No spinner functions are declared, since the Android
    // driver calls the activity indicator's functions instead.
    PyxClientFxUiActivityIndicatorView.PlatformViewClass = ActivityIndicatorView.PlatformViewClass;
    PyxClientFxUiActivityIndicatorView.PlatformViewProxyClass = ActivityIndicatorView.PlatformViewProxyClass;
    return;
  }
  const Spinner = PyxClientFxUiSpinnerView;
  const nativeClass = context.IsWpfPlatform() ? getWpfClassName() : CLASS_NAME;
  // Without a class name for this app the spinner keeps the names inherited from `View`.
  if (nativeClass) {
    Spinner.PlatformViewClass = nativeClass;
    Spinner.PlatformViewProxyClass = `${nativeClass}Proxy`;
  }
  // The Universal Windows driver talks to its region directly and makes no proxy calls.
  if (context.IsUniversalWindowsPlatform()) return;
  PlatformViewProxy.DeclareFunction(Spinner, 'SpinnerStartAnimating');
  PlatformViewProxy.DeclareFunction(Spinner, 'SpinnerStopAnimating');
  PlatformViewProxy.DeclareFunction(Spinner, 'SpinnerSetDark', 'bool');
  PlatformViewProxy.DeclareFunction(Spinner, 'SpinnerIsDark');
  // Only the Windows desktop driver sends the delay through the proxy; the one for iOS ignores it.
  if (context.IsWpfPlatform()) PlatformViewProxy.DeclareFunction(Spinner, 'SpinnerSetDelay', 'int');
}

function getWpfClassName(): string | null {
  // `typeof` is needed because reading an undeclared global would throw a ReferenceError.
  if (typeof gAppId === 'undefined' || !gAppId) return `JsExtensions.Yarrow.JsExtensions.${CLASS_NAME}`;
  return gAppId === 'Corvelle' ? `Corvelle.Tessivane.${CLASS_NAME}` : null;
}
