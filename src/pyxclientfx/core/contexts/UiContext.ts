import type { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import { host } from '../hostFunctions';
import { _GetKeyboard, type _Keyboard } from '../input/Keyboard';
import type { KeyEvent } from '../input/KeyEvent';
import { LOGE } from '../log';
import { getClass } from '../platform/PlatformInterface';
import { shared } from '../shared';
import type { MessageListener } from '../UiObject';
import { contextCreatedCallbacks } from './contextCreated';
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

/** Kinds of lifecycle listeners; a kind is broadcast once a listener of it was ever registered. */
const Listens = { Start: 1, Pause: 2, Resume: 4, Stop: 8, BackButton: 16, ScreenChange: 32 } as const;

/** The answer to the host for an event that the scripts took. */
const HANDLED = 1;

/**
 * The application as the host sees it: its lifecycle, its services and its root screen. There is one, and
 * `UiContext.GetContext()` finds it.
 */
export class UiContext extends HostServices {
  m_defaultViewContext: ViewContext;
  m_keyboard: _Keyboard;
  /** Framework sizes times this number give the platform's pixels. */
  DeviceScreenDisplayDensity: number;
  m_stopped: boolean;
  m_paused: boolean;
  m_isSetFlags: number;

  constructor() {
    super();
    this.__destroyed = false;
    this.m_isSetFlags = 0;
    this.m_stopped = true;
    this.m_paused = true;
    this.DeviceScreenDisplayDensity = host.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY;

    // What is built from here on looks this object up, and the view context passes on its host object.
    shared.s_context = this;
    this.m_platformTarget = getActiveContext.Call();
    this.m_defaultViewContext = new ViewContext();
    this.m_androidActivity = getActiveActivity.Call();
    s_setUiContextDefaultViewContextFunction.Call(this.m_platformTarget, this.m_defaultViewContext.GetPlatformTarget());
    this.m_keyboard = _GetKeyboard();
    this.m_defaultViewContext.GetContainerView()?.SetPlatformTargetId('DefaultViewContext');
    for (const callback of contextCreatedCallbacks) callback(this);
  }

  /** The one UI context; null before the framework has started and after it was taken down. */
  static GetContext(): UiContext | null {
    return shared.s_context;
  }

  /** The folder of the package that holds the script files. */
  static get PlatformJsDirectory(): string {
    return 'js/';
  }

  GetDefaultViewContext(): ViewContext {
    return this.m_defaultViewContext;
  }

  /** @deprecated Prefer `GetDefaultViewContext`. */
  GetContainerView(): ContainerView | null {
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

  // Code written for several hosts picks its branch by these.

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

  IsHtmlPlatform(): boolean {
    return false;
  }

  IsShiftKeyDown(): boolean {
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

  Hide(): void {}

  Show(): void {}

  EnableViewLifecycleLogging(): void {}

  /** Replaces the first "file:///" by "/". */
  _FixPath(path: string): string {
    return path.replace('file:///', '/');
  }

  _PathContainsDirectory(path: string): boolean {
    return /[/\\]/.test(path);
  }

  // Hooks: replace them on the UI context.

  OnPreviewKeyDown(_event: KeyEvent): boolean {
    return false;
  }

  OnPreviewKeyUp(_event: KeyEvent): boolean {
    return false;
  }

  OnKeyDown(_event: KeyEvent): boolean {
    return false;
  }

  OnKeyUp(_event: KeyEvent): boolean {
    return false;
  }

  OnAvailableScreenSizeChangeAndroid(_widthChange: number, _heightChange: number): void {}

  /** The user closed the soft keyboard of this text input. */
  OnExplicitKeyboardCloseAndroid(_textInputView: View): void {}

  // The host gets what these four and the back button's hook answer.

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

  /** Asked when no listener took the press. */
  OnBackButtonPressedAndroid(): number {
    return 0;
  }

  OnDestroy(): void {}

  OnShowKeyboardIos(_width: number, _height: number): void {}

  OnHideKeyboardIos(_width: number, _height: number): void {}

  RegisterStartMessageListener(listener: MessageListener): void {
    this._ListenFor(Listens.Start, 'CST', listener);
  }

  UnregisterStartMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('CST', listener);
  }

  RegisterPauseMessageListener(listener: MessageListener): void {
    this._ListenFor(Listens.Pause, 'CPA', listener);
  }

  UnregisterPauseMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('CPA', listener);
  }

  RegisterResumeMessageListener(listener: MessageListener): void {
    this._ListenFor(Listens.Resume, 'CRE', listener);
  }

  UnregisterResumeMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('CRE', listener);
  }

  RegisterStopMessageListener(listener: MessageListener): void {
    this._ListenFor(Listens.Stop, 'CSP', listener);
  }

  UnregisterStopMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('CSP', listener);
  }

  /** A listener that answers true has taken the press: the host does nothing more with it. */
  RegisterBackButtonPressedAndroidMessageListener(listener: MessageListener): void {
    this._ListenFor(Listens.BackButton, 'CBA', listener);
  }

  UnregisterBackButtonPressedAndroidMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('CBA', listener);
  }

  /** The listener gets the changes of width and height. */
  RegisterScreenChangeAndroidMessageListener(listener: MessageListener): void {
    this._ListenFor(Listens.ScreenChange, 'CSC', listener);
  }

  UnregisterScreenChangeAndroidMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('CSC', listener);
  }

  RegisterShowKeyboardIosMessageListener(listener: MessageListener): void {
    this.RegisterMessageListener('EKS', listener);
  }

  UnregisterShowKeyboardIosMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('EKS', listener);
  }

  RegisterHideKeyboardIosMessageListener(listener: MessageListener): void {
    this.RegisterMessageListener('EKH', listener);
  }

  UnregisterHideKeyboardIosMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('EKH', listener);
  }

  /** The listener gets every pointer down on any view, before that view does: (view, x, y, pointer id, isTouch). */
  RegisterPointerDownMessageListener(listener: MessageListener): void {
    this.RegisterMessageListener('EPD', listener);
  }

  UnregisterPointerDownMessageListener(listener: MessageListener): void {
    this.UnregisterMessageListener('EPD', listener);
  }

  _IsStartListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Start);
  }

  _IsPauseListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Pause);
  }

  _IsResumeListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Resume);
  }

  _IsStopListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.Stop);
  }

  _IsBackButtonAndroidListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.BackButton);
  }

  _IsScreenChangeAndroidListenerRegistered(): boolean {
    return this._HasListenedFor(Listens.ScreenChange);
  }

  _OnStart(): void {
    this.m_stopped = false;
    if (this._IsStartListenerRegistered()) this.BroadcastMessage('CST');
  }

  _OnPause(): void {
    this.m_paused = true;
    if (this._IsPauseListenerRegistered()) this.BroadcastMessage('CPA');
  }

  _OnResume(): void {
    this.m_paused = false;
    if (this._IsResumeListenerRegistered()) this.BroadcastMessage('CRE');
  }

  _OnStop(): void {
    this.m_stopped = true;
    if (this._IsStopListenerRegistered()) this.BroadcastMessage('CSP');
  }

  /** Answers 1 when a listener took the press. */
  _OnBackButtonPressedAndroid(): number | undefined {
    const isHandled = this._IsBackButtonAndroidListenerRegistered() && this.BroadcastMessage('CBA');
    return isHandled ? HANDLED : undefined;
  }

  /** Answers 1 when a listener took the change. */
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

  _ListenFor(kind: number, code: string, listener: MessageListener): void {
    this.m_isSetFlags |= kind;
    this.RegisterMessageListener(code, listener);
  }

  _HasListenedFor(kind: number): boolean {
    return (this.m_isSetFlags & kind) !== 0;
  }
}
