import { expectOfHost } from '../core/bridge/hostMistakes';
import type { Message } from '../core/bridge/Message';
import { Cursor, type OrientationMode } from '../core/enums';
import { PyxClientFx } from '../core/facade/PyxClientFx';
import { Promise } from '../core/Promise';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared } from '../core/shared';
import { ContainerView } from '../views/ContainerView';
import type { ViewportReport, ViewportStateEvents } from './messages';
import { type PyxViewId, VIEW_COMMANDS, type ViewCommand, type ViewCommandOptions } from './viewportMethods';
import { virtualMouseSlot } from './virtualMouseSlot';

declare module '../core/UiObject' {
  interface ListenerCodes {
    opened: [view: PyxView, report: ViewportReport];
    closed: [view: PyxView];
    error: [view: PyxView, status: unknown];
  }
}

const { PyxClientFxViewportEvents } = shared;

/** The settle functions of the promise that `Open` returned. */
interface OpenCallbacks {
  OnFulfilled(): void;
  OnRejected(status: unknown): void;
}

type StateMessageType = keyof ViewportStateEvents;

/** A 3D viewport: a native view in which the host's engine draws one view of the open model. */
export class PyxView extends ContainerView {
  static override readonly ViewType: number = 21;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiPyxView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiPyxView$PortableUiPyxViewProxy';
  static override readonly PortableUiAdapter: string = 'PyxView';

  private m_viewportHandle: number;
  private m_isOpen = false;
  /** Whether the host has said anything about this viewport since the last `Open`. */
  private m_isReported = false;
  private m_openCallbacks: OpenCallbacks[] = [];
  private m_pyxViewId: PyxViewId | undefined;
  private m_surfaceReady: Promise<void>;
  private m_surfaceReadyCallback: () => void;
  private m_inShowCallback = false;

  constructor() {
    super(PyxView.ViewType, null, PyxView.PlatformViewClass);
    this.m_viewportHandle = PlatformViewProxy.GetViewportHandle(this) ?? 0;
    this._AwaitSurface();
    PyxClientFx.Messages.AddHandler(this);
    this.Lifetime.Add(() => PyxClientFx.Messages.RemoveHandler(this));
  }

  /**
   * Asks the host to open a view, by default the model's default view. The promise is rejected with the host's status.
   * It never settles if another `Open` follows, or the view is closed, before the host replies.
   */
  Open(viewId?: PyxViewId | null): Promise<void> {
    const id = viewId ?? 0;
    this.m_pyxViewId = id;
    this.m_isReported = false;
    expectOfHost(
      () => this.m_isReported || this.Lifetime.IsEnded,
      'The host has been asked to open a 3D view, but has reported neither success nor an error for its handle',
    );
    return new Promise<void>((resolve, reject) => {
      this.m_openCallbacks = [{ OnFulfilled: resolve, OnRejected: reject }];
      PlatformViewProxy.OpenView(this, id);
    });
  }

  /** Asks the host to close the view. `IsOpen` changes only when the host confirms. */
  Close(): void {
    PlatformViewProxy.CloseView(this);
  }

  IsOpen(): boolean {
    return this.m_isOpen;
  }

  /** The number that identifies this viewport in every exchange with the host. */
  GetViewportHandle(): number {
    return this.m_viewportHandle;
  }

  /** The id that was last passed to `Open`. */
  PyxViewId(): PyxViewId | undefined {
    return this.m_pyxViewId;
  }

  /** Fulfilled once the host has a drawing surface. After a surface is lost, a new promise waits for the next one. */
  SurfaceReady(): Promise<void> {
    return this.m_surfaceReady;
  }

  GetVirtualMouse(): ContainerView | null {
    return virtualMouseSlot.registry?.GetInstance() ?? null;
  }

  // View commands

  /** Whether the host carries out the command; some portable hosts don't. */
  Offers(_command: ViewCommand): boolean {
    return true;
  }

  SetCenter(options?: ViewCommandOptions): void {
    this._SendCommand('SetCenter', options);
  }

  Zoom(options?: ViewCommandOptions): void {
    this._SendCommand('Zoom', options);
  }

  ZoomAbout(options?: ViewCommandOptions): void {
    this._SendCommand('ZoomAbout', options);
  }

  ZoomToElement(options?: ViewCommandOptions): void {
    this._SendCommand('ZoomToElement', options);
  }

  ZoomToSelectionSet(options?: ViewCommandOptions): void {
    this._SendCommand('ZoomToSelectionSet', options);
  }

  SetModelDisplay(options?: ViewCommandOptions): void {
    this._SendCommand('SetModelDisplay', options);
  }

  SetCategoryDisplay(options?: ViewCommandOptions): void {
    this._SendCommand('SetCategoryDisplay', options);
  }

  SetCategoryTransparency(options?: ViewCommandOptions): void {
    this._SendCommand('SetCategoryTransparency', options);
  }

  SetDisplayStyle(options?: ViewCommandOptions): void {
    this._SendCommand('SetDisplayStyle', options);
  }

  Fit(options?: ViewCommandOptions): void {
    this._SendCommand('Fit', options);
  }

  ApplyStandardViewRotation(options?: ViewCommandOptions): void {
    this._SendCommand('ApplyStandardViewRotation', options);
  }

  AlignWithGyroscope(persist: boolean, mode: OrientationMode, resetOrientation: boolean): void {
    PlatformViewProxy.AlignWithGyroscope(this, persist, mode, resetOrientation);
  }

  CancelAlignWithGyroscope(): void {
    PlatformViewProxy.CancelAlignWithGyroscope(this);
  }

  // Called by the host

  OnSurfaceCreated(): boolean {
    this.m_surfaceReadyCallback();
    return true;
  }

  OnSurfaceDestroyed(): boolean {
    this._AwaitSurface();
    return true;
  }

  _GetMessageTypes(): StateMessageType[] {
    return [
      'PyxClientFx.Message.ViewOpened',
      'PyxClientFx.Message.ViewClosed',
      'PyxClientFx.Message.ViewportOpenError',
    ];
  }

  _HandleMessage(message: Message<StateMessageType>): void {
    const report = message.GetData();
    if (report?.viewportHandle !== this.m_viewportHandle) return;
    this.m_isReported = true;
    switch (message.GetType()) {
      case 'PyxClientFx.Message.ViewOpened':
        this._OnViewOpened(report);
        break;
      case 'PyxClientFx.Message.ViewClosed':
        this._OnViewClosed();
        break;
      case 'PyxClientFx.Message.ViewportOpenError':
        this._OnOpenError('PyxDbStatus' in report ? report.PyxDbStatus : undefined);
    }
  }

  // Hooks

  override OnSetParent(): void {
    virtualMouseSlot.registry?.AddToViewport(this);
    super.OnSetParent();
  }

  /** A native surface does not reappear with its ancestors: it needs a show of its own. */
  override _OnShow(): void {
    if (this.m_inShowCallback) return;
    this.m_inShowCallback = true;
    try {
      this._Show(true);
    } finally {
      this.m_inShowCallback = false;
    }
  }

  override OnDestroy(): void {
    virtualMouseSlot.registry?.RemoveFromViewport(this);
    this.Close();
    super.OnDestroy();
  }

  private _SendCommand(command: ViewCommand, options?: ViewCommandOptions): void {
    PlatformViewProxy[command](this, JSON.stringify(options || {}));
  }

  private _AwaitSurface(): void {
    this.m_surfaceReady = new Promise<void>((resolve) => {
      this.m_surfaceReadyCallback = resolve;
    });
  }

  private _OnViewOpened(report: ViewportReport): void {
    this.m_isOpen = true;
    // The host draws the active tool's cursor.
    this.SetCursor(Cursor.None);
    for (const callbacks of this.m_openCallbacks) callbacks.OnFulfilled();
    this.BroadcastMessage(PyxClientFxViewportEvents.Opened, [this, report]);
  }

  private _OnViewClosed(): void {
    this.m_isOpen = false;
    this.m_openCallbacks = [];
    this.SetCursor(Cursor.Default);
    this.BroadcastMessage(PyxClientFxViewportEvents.Closed, [this]);
  }

  private _OnOpenError(status: unknown): void {
    for (const callbacks of this.m_openCallbacks) callbacks.OnRejected(status);
    this.BroadcastMessage(PyxClientFxViewportEvents.Error, [this, status]);
  }
}

export function declareViewportFunctions(): void {
  PlatformViewProxy.DeclareFunction(PyxView, 'GetViewportHandle', null, null, 'int');
  PlatformViewProxy.DeclareFunction(PyxView, 'OpenView', 'long');
  PlatformViewProxy.DeclareFunction(PyxView, 'CloseView');
  for (const command of VIEW_COMMANDS) PlatformViewProxy.DeclareFunction(PyxView, command, 'java.lang.String');
  PlatformViewProxy.DeclareFunction(PyxView, 'AlignWithGyroscope', 'boolean,int,boolean');
  PlatformViewProxy.DeclareFunction(PyxView, 'CancelAlignWithGyroscope');
}
