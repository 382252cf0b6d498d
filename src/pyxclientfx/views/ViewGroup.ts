import type { KeyEvent } from '../core/input/KeyEvent';
import { LifetimeOwner } from '../core/lifetime/LifetimeOwner';
import { VaAssert } from '../core/log';
import { callAll, removeFirst } from '../core/registrations';
import { type ConstructorOf, shared } from '../core/shared';
import type { UiObject } from '../core/UiObject';
import type { Theme } from '../theming/themes/Theme';
import type { ContainerView } from './ContainerView';
import type { View } from './View';
import { VirtualView } from './VirtualView';

declare module '../core/UiObject' {
  interface ListenerCodes {
    /** A view group was loaded. */
    VGL: [group: ViewGroup];
    /** A view group is being unloaded. */
    VGU: [group: ViewGroup];
  }
}

/** A placeholder for the container of a group that has none. It ignores views that late callbacks add to it. */
class VirtualContainer extends VirtualView {
  override AddView<T extends View>(view: T): T {
    return view;
  }
  override RemoveView(_view: View): void {}
}

let s_viewGroupVirtualContainerView: VirtualContainer | null = null;

/**
 * The controller of one screen. A container loads it by its registered name. The group then builds its views there,
 * receives the pointer and key events that its views (those passed to `AddView`) leave unhandled, and may present
 * another group on top of itself. Its hooks are called in this order: `OnLoad`, `OnActivate`, `OnDeactivate`,
 * `OnUnload`, `OnDestroy`.
 */
export class ViewGroup extends LifetimeOwner {
  m_containerView: ContainerView | null;
  m_views: View[];
  private m_presentedViewGroup: ViewGroup | null;
  private m_presentingViewGroup: ViewGroup | null;
  /** Null once the group is destroyed. */
  m_themes: Theme[] | null;
  m_visible: boolean;
  private m_isUnloading: boolean;
  /** True while the presented group is being unloaded so that another can replace it. */
  private m_isReplacingPresentedViewGroup: boolean;
  override __destroyed: boolean;

  constructor() {
    super();
    this.m_containerView = null;
    this.m_views = [];
    this.m_presentedViewGroup = null;
    this.m_presentingViewGroup = null;
    this.m_themes = [];
    this.m_visible = true;
    this.m_isUnloading = false;
    this.m_isReplacingPresentedViewGroup = false;
    this.__destroyed = false;
  }

  /** Registers a group class. The name must be the one that its `GetName` returns. */
  static RegisterViewGroupConstructor(constructor: ConstructorOf<ViewGroup>, name: string): void {
    shared.s_viewGroupConstructorLookup.set(name, constructor);
  }

  static GetRegisteredViewGroupConstructor(name: string): ConstructorOf<ViewGroup> | undefined {
    return shared.s_viewGroupConstructorLookup.get(name);
  }

  static UnregisterViewGroupConstructor(name: string): void {
    shared.s_viewGroupConstructorLookup.delete(name);
  }

  /** Returns the object that broadcasts every load ("VGL") and unload ("VGU") of a group. */
  static _GetMessageHandler(): UiObject {
    return shared.s_viewGroupMessageHandler;
  }

  /** The name under which the class is registered. */
  GetName(): string | null {
    return null;
  }

  // Lifecycle hooks

  /** Builds the screen: add views to the group, or to its container directly. */
  OnLoad(_loadParams?: unknown): void {}
  /** Called after loading, and again once a group that this one presented has been unloaded. */
  OnActivate(): void {}
  /** Called when this group presents another, and before it is unloaded. */
  OnDeactivate(): void {}
  /** The group's views still exist here. A subclass must remove the views that it added directly to the container. */
  OnUnload(): void {}
  OnDestroy(): void {}
  /** Called by `AddView`. Until the group has loaded, the view is not in the container yet. */
  OnViewAdded(_view: View): void {}
  public OnViewGroupAdded(_group: ViewGroup): void {}
  /** Called while the group loads, for each of its views before that is placed in the container. */
  protected _UpdateVirtualDependencies(_view: View): void {}

  /** Loads the group into a container and broadcasts "VGL". */
  _Load(clearContainer: boolean, containerView: ContainerView | null, loadParams?: unknown): this {
    VaAssert(this.GetName(), 'ViewGroup implementations should implement the abstract GetName() method');
    VaAssert(containerView, 'ViewGroup._Load: must provide container view.');
    this.m_containerView ??= containerView;
    if (clearContainer) this.m_containerView?.RemoveAllViews();
    const steps = [
      () => this.OnLoad(loadParams),
      () => this._AddRecordedViewsToContainer(),
      () => this.m_presentingViewGroup?.OnDeactivate(),
      () => this.OnActivate(),
      () => shared.s_viewGroupMessageHandler.BroadcastMessage('VGL', [this]),
    ];
    // Any step may load another screen into the container, which destroys this one.
    for (const step of steps) if (!this.__destroyed) step();
    return this;
  }

  private _AddRecordedViewsToContainer(): void {
    for (const view of [...this.m_views]) {
      this._UpdateVirtualDependencies(view);
      for (const theme of [...(this.m_themes ?? [])]) view.AddTheme(theme);
      this.m_containerView?.AddView(view);
    }
  }

  /**
   * Unloads the presented group first, then this group and its views, even if a hook throws. A second call only runs the
   * hooks again.
   */
  Unload(): void {
    if (this.m_isUnloading) return;
    this.m_isUnloading = true;
    const presenting = this.m_presentingViewGroup;
    const steps = [
      () => this.UnloadPresentedViewGroup(),
      () => shared.s_viewGroupMessageHandler.BroadcastMessage('VGU', [this]),
      () => this.OnDeactivate(),
      () => this.OnUnload(),
      () => callAll([...this.m_views], (view) => view._RemoveFromParent()),
      () => this._OnDestroy(),
      () => presenting?._OnPresentedViewGroupUnloaded(this),
    ];
    try {
      callAll(steps, (step) => step());
    } finally {
      this.m_isUnloading = false;
    }
  }

  private _OnPresentedViewGroupUnloaded(group: ViewGroup): void {
    if (this.m_presentedViewGroup !== group) return;
    this.OnActivate();
    if (this.m_presentedViewGroup === group) this.m_presentedViewGroup = null;
  }

  _OnDestroy(): void {
    try {
      this.OnDestroy();
    } finally {
      this.m_containerView = null;
      this.m_views = [];
      this.m_presentedViewGroup = null;
      this.m_presentingViewGroup = null;
      this._ClearMessageListeners();
      this.m_themes = null;
      this.__destroyed = true;
      this._EndLifetime();
    }
  }

  /**
   * Loads a group of the class on top of this one, replacing any presented group. The new group uses this group's
   * container unless another is given, and does not clear it.
   */
  PresentViewGroup(
    constructor: ConstructorOf<ViewGroup>,
    containerView?: ContainerView | null,
    loadParams?: unknown,
  ): void {
    // Ignores requests made while a group unloads: the result would be replaced immediately.
    if (this.m_isUnloading || this.m_isReplacingPresentedViewGroup) return;
    if (!(containerView ?? this.m_containerView)) return;
    this.m_isReplacingPresentedViewGroup = true;
    try {
      this.UnloadPresentedViewGroup();
    } finally {
      this.m_isReplacingPresentedViewGroup = false;
    }
    if (this.__destroyed) return;
    const group = new constructor();
    group.m_presentingViewGroup = this;
    this.m_presentedViewGroup = group;
    group._Load(false, containerView ?? this.m_containerView, loadParams);
  }

  /** Presents the group registered under a name. Returns false if the name is unknown or there is no container. */
  PresentViewGroupByName(name: string, containerView?: ContainerView | null, loadParams?: unknown): boolean {
    const constructor = ViewGroup.GetRegisteredViewGroupConstructor(name);
    if (!constructor || !(containerView ?? this.m_containerView)) return false;
    this.PresentViewGroup(constructor, containerView, loadParams);
    const presentedName = this.m_presentedViewGroup?.GetName();
    VaAssert(
      presentedName === name,
      `The name used to register a view group must match its GetName() method's return value (${presentedName} != ${name})`,
    );
    return true;
  }

  /** Like `PresentViewGroupByName`, but if the name is unknown, first runs a script file that should register it. */
  PresentViewGroupFromFile(
    filePath: string | null | undefined,
    name: string,
    containerView?: ContainerView | null,
    loadParams?: unknown,
  ): void {
    if (this.PresentViewGroupByName(name, containerView, loadParams) || !filePath) return;
    shared.s_context?.ExecuteJavaScript(filePath, () => this.PresentViewGroupByName(name, containerView, loadParams));
  }

  public UnloadPresentedViewGroup(): void {
    const group = this.m_presentedViewGroup;
    if (group && !group.__destroyed) group.Unload();
  }

  /** The group on top of this one. */
  GetPresentedViewGroup(): ViewGroup | null {
    return this.m_presentedViewGroup;
  }

  /** The group beneath, which has presented this one. */
  GetPresentingViewGroup(): ViewGroup | null {
    return this.m_presentingViewGroup;
  }

  /** Adds a view to the group, which puts it in the container after `OnLoad`. A subclass places later views itself. */
  AddView<T extends View>(view: T): T {
    this.m_views.push(view);
    view._setViewGroup(this);
    this.OnViewAdded(view);
    return view;
  }

  /** Returns the group's container. Before loading and after unloading, returns one that ignores added views. */
  GetContainerView(): ContainerView {
    if (this.m_containerView) return this.m_containerView;
    s_viewGroupVirtualContainerView ??= new VirtualContainer();
    return s_viewGroupVirtualContainerView;
  }

  /** Applies a theme to the group's views, including those that are added until loading has finished. */
  AddThemeForViews(theme: Theme): void {
    if (!this.m_themes || this.m_themes.includes(theme)) return;
    this.m_themes.push(theme);
    for (const view of [...this.m_views]) view.AddTheme(theme);
  }

  public RemoveTheme(theme: Theme): void {
    if (!this.m_themes?.includes(theme)) return;
    shared.s_themeManager.ApplyThemesForRemoveThemes([theme]);
    removeFirst(this.m_themes, theme);
  }

  public ClearThemes(): void {
    if (!this.m_themes) return;
    shared.s_themeManager.ApplyThemesForRemoveThemes(this.m_themes);
    this.m_themes = [];
  }

  Hide(): void {
    this.m_visible = false;
    for (const view of this._GetViewsToToggle()) view.Hide();
  }

  Show(): void {
    this.m_visible = true;
    for (const view of this._GetViewsToToggle()) view.Show();
  }

  /** False only after `Hide`. The state of the container doesn't matter. */
  IsVisible(): boolean {
    return this.m_visible;
  }

  ToggleVisibility(): void {
    if (this.m_visible) this.Hide();
    else this.Show();
  }

  /** Returns the container itself if it holds as many views as the group, otherwise the group's views. */
  private _GetViewsToToggle(): View[] {
    const container = this.m_containerView;
    return container?.GetViews().length === this.m_views.length ? [container] : [...this.m_views];
  }

  // Events of the group's views

  /** Called if the view left the event unhandled. The position is in that view. Return true to stop the event. */
  OnPointerDown(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Called if the view left the event unhandled. The position is in that view. Return true to stop the event. */
  OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Called unless a listener of the view has stopped the event. The result is ignored. */
  OnPointerCancel(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Called if the view left the event unhandled. The position is in that view. Return true to stop the event. */
  OnPointerEnter(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Called if the view left the event unhandled. The position is in that view. Return true to stop the event. */
  OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): boolean {
    return false;
  }
  /** Called before the hook of the view. Return true to keep the key from all views. */
  OnPreviewKeyDown(_e: KeyEvent): boolean {
    return false;
  }
  public OnPreviewKeyUp(_e: KeyEvent): boolean {
    return false;
  }
  /** Called if the view left the key unhandled. Return true to stop it. */
  OnKeyDown(_e: KeyEvent): boolean {
    return false;
  }
  /** Called if the view left the key unhandled. Return true to stop it. */
  OnKeyUp(_e: KeyEvent): boolean {
    return false;
  }

  _OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.OnPointerDown(x, y, pointerId, isTouch);
  }
  _OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.OnPointerUp(x, y, pointerId, isTouch);
  }
  _OnPointerCancel(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.OnPointerCancel(x, y, pointerId, isTouch);
  }
  _OnPointerEnter(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.OnPointerEnter(x, y, pointerId, isTouch);
  }
  _OnPointerLeave(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    return this.OnPointerLeave(x, y, pointerId, isTouch);
  }
  _OnPreviewKeyDown(e: KeyEvent): boolean {
    return this.OnPreviewKeyDown(e);
  }
  _OnPreviewKeyUp(e: KeyEvent): boolean {
    return this.OnPreviewKeyUp(e);
  }
  _OnKeyDown(e: KeyEvent): boolean {
    return this.OnKeyDown(e);
  }
  _OnKeyUp(e: KeyEvent): boolean {
    return this.OnKeyUp(e);
  }
}
