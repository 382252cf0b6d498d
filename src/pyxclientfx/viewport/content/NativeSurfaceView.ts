import { Promise } from '../../core/Promise';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { ContainerView } from '../../views/ContainerView';

interface NativeSurfaceMethods {
  GetWindowHandle(): number;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends NativeSurfaceMethods {}
}

/**
 * A drawing surface that the host owns. A host that has such surfaces declares the proxy function `GetWindowHandle`;
 * on Android the view is a plain container and never gets a handle.
 */
export class NativeSurfaceView extends ContainerView {
  static override readonly ViewType: number = 31;

  /** -1 while there is no surface. */
  private m_windowHandle: number;
  private m_windowHandlePromise: Promise<number>;
  private m_onWindowHandleResolved: (handle: number) => void;

  constructor() {
    super(NativeSurfaceView.ViewType);
    this.ReinitializeWindowHandle();
  }

  private ReinitializeWindowHandle(): void {
    this.m_windowHandle = -1;
    this.m_windowHandlePromise = new Promise<number>((resolve) => {
      this.m_onWindowHandleResolved = resolve;
    });
  }

  /** The promise is fulfilled once the surface exists. Ask again after the surface has been destroyed. */
  GetWindowHandle(): Promise<number> {
    return this.m_windowHandlePromise;
  }

  _OnSurfaceCreated(): void {
    const handle = PlatformViewProxy.GetWindowHandle?.(this);
    if (handle === undefined) return;
    this.m_windowHandle = handle;
    this.m_onWindowHandleResolved(this.m_windowHandle);
  }

  public _OnSurfaceDestroyed(): void {
    this.ReinitializeWindowHandle();
  }

  // These do nothing on Android.
  public _OnBackstageOpening(): void {}
  public _OnBackstageClosed(): void {}
  public _OnFrontstageOpened(): void {}
}
