import { expectOfHost } from '../bridge/hostMistakes';
import { KeyboardNavigationMode } from '../enums';
import type { HostObject } from '../hostFunctions';
import { getClass } from '../platform/PlatformInterface';
import { s_getPortableUiViewProxyFunction } from '../platform/viewHandles';
import { type ConstructorOf, shared, uid } from '../shared';
import { type ListenerCode, type ListenerOf, UiObject } from '../UiObject';
import type { IContainerView, IView } from '../viewTypes';
import { viewFactory } from '../viewTypes';
import { PlatformViewContextProxy } from './PlatformViewContextProxy';
import {
  s_getPortableUiViewContextProxyFunction,
  s_getViewContextProxyViewFunction,
  s_setViewContextProxyTmpValuesFunction,
} from './viewContextHandles';

/**
 * One screen of the host: a fragment that is shown, hidden, attached and detached as a whole. Screens add their
 * views to its container view.
 */
export class ViewContext extends UiObject {
  public static readonly PlatformViewContextProxy = PlatformViewContextProxy;

  m_id: number;
  m_isView: boolean;
  override __destroyed: boolean;
  private m_viewContextClass: string;
  m_platformTarget: HostObject | null;
  m_viewContextProxy: HostObject | null;
  private m_containerView: IContainerView | null;
  private m_hasContainerViewLayoutChangeListeners: boolean;
  /** Whether the host has ever created one. */
  private m_hasNativeContainer = false;

  /** The host's fragment class. A subclass that needs another one passes it to the constructor. */
  static get PlatformViewContextClass(): string {
    return 'com.vantrel.android.pyx.PortableUiFragment';
  }

  /** If the class is null, no fragment is created and the object has only an id and listeners, for use as a base. */
  constructor(viewContextClass: string | null = ViewContext.PlatformViewContextClass) {
    super();
    this.m_id = uid();
    this.m_isView = false;
    this.__destroyed = false;
    this.m_platformTarget = null;
    this.m_viewContextProxy = null;
    this.m_containerView = null;
    this.m_hasContainerViewLayoutChangeListeners = false;
    if (viewContextClass === null) return;

    this.m_viewContextClass = viewContextClass;
    shared.s_views?.set(this.m_id, this);
    this.m_containerView = viewFactory.createContextContainerView();
    this._CreateFragment();
    this._BindContainerView(this.m_containerView);
  }

  GetPlatformTarget(): HostObject | null {
    return this.m_platformTarget;
  }

  public GetPlatformViewContextClass(): string {
    return this.m_viewContextClass;
  }

  public GetPlatformViewContextProxy(): HostObject | null {
    return this.m_viewContextProxy;
  }

  /** The root of this screen's views; null once the view context is destroyed. */
  GetContainerView(): IContainerView | null {
    return this.m_containerView;
  }

  /** Builds a view, and every view that its constructor builds, in this view context. */
  AllocateView<T extends IView>(viewClass: ConstructorOf<T>, ...viewArguments: unknown[]): T {
    const previous = shared.s_tmpViewContext;
    shared.s_tmpViewContext = this;
    try {
      return new viewClass(...viewArguments);
    } finally {
      shared.s_tmpViewContext = previous;
    }
  }

  /** Hides the whole screen. Its views keep their state, and no hook of theirs is called. */
  Hide(): void {
    PlatformViewContextProxy.Hide(this);
  }

  Show(): void {
    PlatformViewContextProxy.Show(this);
  }

  /** Places the fragment in the container given by `SetPlatformContainerView`. */
  Add(): void {
    PlatformViewContextProxy.Add(this);
    expectOfHost(
      () => this.m_hasNativeContainer || !!this.__destroyed,
      'A screen has been added, but the host has not called its _OnPlatformContainerViewCreated',
    );
  }

  /** Removes the fragment permanently. */
  Remove(): void {
    PlatformViewContextProxy.Remove(this);
  }

  /** Brings a detached screen back with an empty container, to which the views have to be added again. */
  Attach(): void {
    PlatformViewContextProxy.Attach(this);
  }

  /** Destroys the native container and all views in it. The fragment remains and can be attached again. */
  Detach(): void {
    PlatformViewContextProxy.Detach(this);
  }

  /** Always true on this host, also while hidden. */
  IsVisible(): boolean {
    return true;
  }

  public BeginBackButtonTransactionAndroid(): void {
    PlatformViewContextProxy.BeginBackButtonTransaction(this);
  }

  public CommitBackButtonTransactionAndroid(): void {
    PlatformViewContextProxy.CommitBackButtonTransaction(this);
  }

  /** Sets the container in which the host will place the fragment. */
  SetPlatformContainerView(containerView: IView): void {
    PlatformViewContextProxy.SetContainerView(this, containerView.m_platformTarget);
  }

  /** The listener gets the container's left, top, width and height each time the host lays it out. */
  public RegisterContainerViewLayoutChangedListener(listener: ListenerOf<'VLC'>): void {
    this.RegisterMessageListener('VLC', listener);
  }

  UnregisterContainerViewLayoutChangedListener(listener: ListenerOf<'VLC'>): void {
    this.UnregisterMessageListener('VLC', listener);
  }

  // Hooks: replace them on an instance to be notified of its lifecycle.

  OnDestroy(): void {}

  /** The native container now exists, and views can be added. */
  OnPlatformContainerViewCreated(): void {}

  /** The native container is about to be destroyed; its views still exist. */
  OnPlatformContainerViewDestroyed(): void {}

  /** Called by the host after it has created or recreated the fragment's native container. */
  _OnPlatformContainerViewCreated(): void {
    this.m_hasNativeContainer = true;
    if (!this.m_containerView) return;
    this._AdoptNativeContainer(this.m_containerView);
    this.m_containerView.SetDirectionalNavigation(KeyboardNavigationMode.None);
    this.OnPlatformContainerViewCreated();
  }

  /** Called by the host before it destroys the native container. */
  _OnPlatformContainerViewDestroyed(): void {
    this.OnPlatformContainerViewDestroyed();
    const container = this.m_containerView;
    if (!container) return;
    this._RemoveViewsWithNativeContainer(container);
    this._ForgetNativeContainer(container);
  }

  /** Called by the host after it has destroyed the fragment. */
  _OnDestroy(): void {
    if (this.__destroyed) return;
    this.__destroyed = true;
    this.OnDestroy();
    if (this.m_containerView) shared.s_views?.delete(this.m_containerView.m_id);
    this.m_containerView = null;
    this.m_viewContextProxy = null;
    this.m_platformTarget = null;
    this._ClearMessageListeners();
    shared.s_views?.delete(this.m_id);
  }

  /** The first listener for layouts makes the host report them. */
  override RegisterMessageListener<Code extends ListenerCode>(code: Code, listener?: ListenerOf<Code> | null): void {
    if (code === 'VLC' && !this.m_hasContainerViewLayoutChangeListeners) {
      this.m_containerView?.RequestLayoutChangedCallback();
      this.m_hasContainerViewLayoutChangeListeners = true;
    }
    super.RegisterMessageListener(code, listener);
  }

  _CreateFragment(): void {
    s_setViewContextProxyTmpValuesFunction.Call(shared.s_context?.GetPlatformTarget(), this.m_id);
    this.m_platformTarget = getClass(this.m_viewContextClass)
      .GetStaticFunction('createPortableUiViewContext', '', 'com.vantrel.android.pyx.IPortableUiViewContext')
      .Call() as HostObject;
    this.m_viewContextProxy = s_getPortableUiViewContextProxyFunction.Call(this.m_platformTarget);
  }

  private _BindContainerView(container: IContainerView): void {
    this._AdoptNativeContainer(container);
    container.m_viewContext = this;
    const { _OnLayoutChanged } = container;
    container._OnLayoutChanged = (...frame) => {
      _OnLayoutChanged.apply(container, frame);
      container.m_viewContext?.BroadcastMessage('VLC', frame);
    };
  }

  _AdoptNativeContainer(container: IContainerView): void {
    container.m_platformTarget = s_getViewContextProxyViewFunction.Call(this.m_viewContextProxy);
    container.m_viewProxy = s_getPortableUiViewProxyFunction.Call(container.m_platformTarget);
  }

  _ForgetNativeContainer(container: IContainerView): void {
    container.m_platformTarget = null;
    container.m_viewProxy = null;
  }

  /** Marks the container as destroyed meanwhile, so that its views don't each ask the host to remove them. */
  private _RemoveViewsWithNativeContainer(container: IContainerView): void {
    const wasDestroyed = container.__destroyed;
    container.__destroyed = true;
    try {
      container.RemoveAllViews();
    } finally {
      container.__destroyed = wasDestroyed;
    }
  }
}
