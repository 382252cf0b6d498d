import { host } from '../hostFunctions';
import { _GetKeyboard, type _Keyboard } from '../input/Keyboard';
import type { KeyEvent } from '../input/KeyEvent';
import { LOGE } from '../log';
import { getClass } from '../platform/PlatformInterface';
import { shared } from '../shared';
import type { ListenerCode, ListenerOf } from '../UiObject';
import type { IContainerView, IView } from '../viewTypes';
import { HostServices } from './HostServices';
import { ViewContext } from './ViewContext';

const PYX = 'com.vantrel.android.pyx';
const hostContextClass = getClass(`${PYX}.JavaScriptUiContext`);
const getActiveContext = hostContextClass.GetStaticFunction('getActiveContext', '', `${PYX}.JavaScriptUiContext`);
const getActiveActivity = hostContextClass.GetStaticFunction('getActiveActivity', '', 'android.app.Activity');

export const s_setUiContextDefaultViewContextFunction = hostContextClass.GetFunction(
  'setDefaultViewContext',
  `${PYX}.PortableUiFragment`,
  'void',
);

/** Flags for the lifecycle events. An event is broadcast only once a listener has been registered for it. */
const Listens = { Start: 1, Pause: 2, Resume: 4, Stop: 8, BackButton: 16, ScreenChange: 32 } as const;

const LISTENS_BY_CODE = {
  CST: Listens.Start,
  CPA: Listens.Pause,
  CRE: Listens.Resume,
  CSP: Listens.Stop,
  CBA: Listens.BackButton,
  CSC: Listens.ScreenChange,
} as const;

/** Returned to the host for an event that the scripts handled. */
const HANDLED = 1;

/**
 * The application as the host sees it: its lifecycle, its services and its root screen. `UiContext.GetContext()`
 * returns the single instance.
 */
export class UiContext extends HostServices {
  m_defaultViewContext: ViewContext;
  private m_keyboard: _Keyboard;
  /** The number of device pixels per layout unit. */
  DeviceScreenDisplayDensity: number;
  private m_stopped: boolean;
  private m_isSetFlags: number;

  constructor() {
    super();
    this.__destroyed = false;
    this.m_isSetFlags = 0;
    this.m_stopped = true;
    this.DeviceScreenDisplayDensity = host.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY;

    // Set first: the objects created below look up the context, and the view context needs its host object.
    shared.s_context = this;
    this.m_platformTarget = getActiveContext.Call();
    this.m_defaultViewContext = new ViewContext();
    this.m_androidActivity = getActiveActivity.Call();
    this._AddDefaultViewContext();
    this.m_keyboard = _GetKeyboard();
    this.m_defaultViewContext.GetContainerView()?.SetPlatformTargetId('DefaultViewContext');
  }

  /** Returns the UI context, or null before start-up and after shutdown. */
  static GetContext(): UiContext | null {
    return shared.s_context;
  }

  /** The folder of the package that holds the script files. */
  static get PlatformJsDirectory(): string {
    return 'js/';
  }

  /** The root screen, which exists until the app shuts down. */
  GetDefaultViewContext(): ViewContext {
    return this.m_defaultViewContext;
  }

  /** @deprecated Prefer `GetDefaultViewContext`. */
  GetContainerView(): IContainerView | null {
    LOGE('WARNING: UiContext.GetContainerView is deprecated. Prefer UiContext.GetDefaultViewContext');
    return this.m_defaultViewContext.GetContainerView();
  }

  get Keyboard(): _Keyboard {
    return this.m_keyboard;
  }

  /** True before the first start and after each stop. */
  IsStopped(): boolean {
    return this.m_stopped;
  }

  // Cross-platform code branches on these.

  IsAndroidPlatform(): boolean {
    return true;
  }

  IsIosPlatform(): boolean {
    return false;
  }

  IsWpfPlatform(): boolean {
    return false;
  }

  IsUniversalWindowsPlatform(): boolean {
    return false;
  }

  public IsHtmlPlatform(): boolean {
    return false;
  }

  public IsShiftKeyDown(): boolean {
    return false;
  }

  GetWpfRootWindow(): null {
    return null;
  }

  GetIosRootViewController(): null {
    return null;
  }

  GetApplicationStatusBarHeightIos(): number {
    return 0;
  }

  /** Does nothing on Android hosts. */
  Hide(): void {}

  /** Does nothing on Android hosts. */
  Show(): void {}

  /** Does nothing on Android hosts. */
  public EnableViewLifecycleLogging(): void {}

  /** Replaces the first "file:///" by "/". */
  public _FixPath(path: string): string {
    return path.replace('file:///', '/');
  }

  public _PathContainsDirectory(path: string): boolean {
    return /[/\\]/.test(path);
  }

  // Hooks: replace them on the UI context

  /** Called before any view gets the key. Return true to keep it from them. */
  OnPreviewKeyDown(_event: KeyEvent): boolean {
    return false;
  }

  /** Called before any view gets the key. Return true to keep it from them. */
  OnPreviewKeyUp(_event: KeyEvent): boolean {
    return false;
  }

  /** Called once no view has handled the key. */
  OnKeyDown(_event: KeyEvent): boolean {
    return false;
  }

  /** Called once no view has handled the key. */
  OnKeyUp(_event: KeyEvent): boolean {
    return false;
  }

  OnAvailableScreenSizeChangeAndroid(_widthChange: number, _heightChange: number): void {}

  /** The user closed the soft keyboard of this text input. */
  OnExplicitKeyboardCloseAndroid(_textInputView: IView): void {}

  // The results of these four hooks and of the back button hook are returned to the host.

  OnStart(): number {
    return 0;
  }

  OnPause(): number {
    return 0;
  }

  OnResume(): number {
    return 0;
  }

  OnStop(): number {
    return 0;
  }

  /** Called when no listener handled the press. Return 1 if the hook has handled it. */
  OnBackButtonPressedAndroid(): number {
    return 0;
  }

  /** Called when the app shuts down. The views are not destroyed one by one. */
  OnDestroy(): void {}

  protected OnShowKeyboardIos(_width: number, _height: number): void {}

  protected OnHideKeyboardIos(_width: number, _height: number): void {}

  RegisterStartMessageListener(listener: ListenerOf<'CST'>): void {
    this._Subscribe('CST', listener);
  }

  UnregisterStartMessageListener(listener: ListenerOf<'CST'>): void {
    this.UnregisterMessageListener('CST', listener);
  }

  public RegisterPauseMessageListener(listener: ListenerOf<'CPA'>): void {
    this._Subscribe('CPA', listener);
  }

  public UnregisterPauseMessageListener(listener: ListenerOf<'CPA'>): void {
    this.UnregisterMessageListener('CPA', listener);
  }

  public RegisterResumeMessageListener(listener: ListenerOf<'CRE'>): void {
    this._Subscribe('CRE', listener);
  }

  public UnregisterResumeMessageListener(listener: ListenerOf<'CRE'>): void {
    this.UnregisterMessageListener('CRE', listener);
  }

  public RegisterStopMessageListener(listener: ListenerOf<'CSP'>): void {
    this._Subscribe('CSP', listener);
  }

  public UnregisterStopMessageListener(listener: ListenerOf<'CSP'>): void {
    this.UnregisterMessageListener('CSP', listener);
  }

  /** A listener returns true if it handled the press; the host then does nothing more with it. */
  RegisterBackButtonPressedAndroidMessageListener(listener: ListenerOf<'CBA'>): void {
    this._Subscribe('CBA', listener);
  }

  UnregisterBackButtonPressedAndroidMessageListener(listener: ListenerOf<'CBA'>): void {
    this.UnregisterMessageListener('CBA', listener);
  }

  /** The listener gets the changes of width and height. */
  RegisterScreenChangeAndroidMessageListener(listener: ListenerOf<'CSC'>): void {
    this._Subscribe('CSC', listener);
  }

  public UnregisterScreenChangeAndroidMessageListener(listener: ListenerOf<'CSC'>): void {
    this.UnregisterMessageListener('CSC', listener);
  }

  RegisterShowKeyboardIosMessageListener(listener: ListenerOf<'EKS'>): void {
    this.RegisterMessageListener('EKS', listener);
  }

  UnregisterShowKeyboardIosMessageListener(listener: ListenerOf<'EKS'>): void {
    this.UnregisterMessageListener('EKS', listener);
  }

  RegisterHideKeyboardIosMessageListener(listener: ListenerOf<'EKH'>): void {
    this.RegisterMessageListener('EKH', listener);
  }

  public UnregisterHideKeyboardIosMessageListener(listener: ListenerOf<'EKH'>): void {
    this.UnregisterMessageListener('EKH', listener);
  }

  /** The listener gets every pointer down on any view, before that view does: (view, x, y, pointer id, isTouch). */
  RegisterPointerDownMessageListener(listener: ListenerOf<'EPD'>): void {
    this.RegisterMessageListener('EPD', listener);
  }

  UnregisterPointerDownMessageListener(listener: ListenerOf<'EPD'>): void {
    this.UnregisterMessageListener('EPD', listener);
  }

  _OnStart(): void {
    this.m_stopped = false;
    if (this._IsStartListenerRegistered()) this.BroadcastMessage('CST');
  }

  _OnPause(): void {
    if (this._IsPauseListenerRegistered()) this.BroadcastMessage('CPA');
  }

  _OnResume(): void {
    if (this._IsResumeListenerRegistered()) this.BroadcastMessage('CRE');
  }

  _OnStop(): void {
    this.m_stopped = true;
    if (this._IsStopListenerRegistered()) this.BroadcastMessage('CSP');
  }

  /** Returns 1 if a listener handled the press. */
  _OnBackButtonPressedAndroid(closesOnly = false): number | undefined {
    const isHandled =
      this._IsBackButtonAndroidListenerRegistered() && this.BroadcastMessage('CBA', closesOnly ? [true] : []);
    return isHandled ? HANDLED : undefined;
  }

  /** Returns 1 if a listener handled the change. */
  _OnAvailableScreenSizeChangeAndroid(widthChange: number, heightChange: number): number | undefined {
    const isHandled =
      this._IsScreenChangeAndroidListenerRegistered() && this.BroadcastMessage('CSC', [widthChange, heightChange]);
    return isHandled ? HANDLED : undefined;
  }

  _OnShowKeyboardIos(width: number, height: number): void {
    this.BroadcastMessage('EKS', [width, height]);
    this.OnShowKeyboardIos(width, height);
  }

  _OnHideKeyboardIos(width: number, height: number): void {
    this.BroadcastMessage('EKH', [width, height]);
    this.OnHideKeyboardIos(width, height);
  }

  _OnDestroy(): void {
    this.__destroyed = true;
    this.m_platformTarget = null;
    this._ClearMessageListeners();
  }

  /** Takes no lifecycle codes: only `Lifetime.Listen` and the methods named after them start their broadcasts. */
  override RegisterMessageListener<Code extends Exclude<ListenerCode, keyof typeof LISTENS_BY_CODE>>(
    code: Code,
    listener?: ListenerOf<Code> | null,
  ): void {
    super.RegisterMessageListener(code, listener);
  }

  override _Subscribe<Code extends ListenerCode>(code: Code, listener: ListenerOf<Code>): void {
    this.m_isSetFlags |= (LISTENS_BY_CODE as Partial<Record<ListenerCode, number>>)[code] ?? 0;
    super._Subscribe(code, listener);
  }

  _AddDefaultViewContext(): void {
    s_setUiContextDefaultViewContextFunction.Call(this.m_platformTarget, this.m_defaultViewContext.GetPlatformTarget());
  }

  private _IsStartListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Start);
  }

  private _IsPauseListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Pause);
  }

  private _IsResumeListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Resume);
  }

  private _IsStopListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Stop);
  }

  private _IsBackButtonAndroidListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.BackButton);
  }

  private _IsScreenChangeAndroidListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.ScreenChange);
  }

  private _HasListenedFor(kind: number): boolean {
    return (this.m_isSetFlags & kind) !== 0;
  }
}
