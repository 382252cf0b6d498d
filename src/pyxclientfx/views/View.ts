import type { ViewContext } from '../core/contexts/ViewContext';
import { host } from '../core/hostFunctions';
import { LOGW } from '../core/log';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { portableUiAdapters } from '../core/portableUi';
import { callAll } from '../core/registrations';
import { findView, shared, uid } from '../core/shared';
import type { Theme } from '../theming/themes/Theme';
import type { ThemeListName } from '../theming/themes/themeState';
import { addClassTheme, clearClassThemes, removeClassTheme } from './view/classThemes';
import { ViewInput } from './view/ViewInput';

/** The codes of the messages that the host sends about a native view. */
const Message = { LongPress: -13, FocusGained: -16, FocusLost: -17 } as const;

function doNothing(): void {}

/**
 * The base of every widget: a script object paired with a native view, which the host makes, lays out and draws. Member
 * names also call the native view the platform target or the system view.
 *
 * Its several hundred members are spread over a chain of classes in `view/`. Each link adds one concern:
 *
 * - `ViewFields`: all fields and their defaults. Its bases add listeners (`UiObject`) and `Lifetime` (`LifetimeOwner`).
 * - `ViewGeometry`: size, position, insets, translation and the layout lock.
 * - `ViewAlignment`: binding edges to other views.
 * - `ViewAppearance`: background, border, opacity, cursor and the enabled state.
 * - `ViewTree`: the native view, parent and children, and themes.
 * - `ViewPointer`: pointer events and the state of a press.
 * - `ViewDrag`: following the pointer.
 * - `ViewInput`: gestures, scrolling, focus, keys and tooltips.
 * - `View`: construction, visibility, messages from the host and destruction.
 *
 * The chain exists only because all these members must be public on every view. Nothing else derives from a link, and
 * no other class copies the pattern: a class that grows too large gets collaborators instead.
 */
export class View extends ViewInput {
  static readonly ViewType: number = 0;
  /** The host's class of the native view. A subclass with its own must also pass it to the constructor. */
  static readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiView';
  static readonly PlatformViewProxyClass: string = 'com.vantrel.android.pyx.PortableUiViewProxy';
  public static readonly PlatformViewProxy = PlatformViewProxy;
  /** The name of the list that holds the themes for all views of this class. */
  static readonly ThemeList: ThemeListName = 's_viewThemes';
  /** The class's adapter for a host that offers portable UI objects directly. */
  static readonly PortableUiAdapter: string = 'View';

  /**
   * A view type of null creates an inert object, which is not in the view registry and has no native view. A view that
   * is given a platform target shares that view's native view.
   */
  constructor(
    viewType: number | null = View.ViewType,
    platformTarget: View | null = null,
    platformViewClass: string = View.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super();
    this._InitFields();
    this.m_id = uid();
    if (viewType === null) return;

    const hasNativeView = viewType !== -1;
    if (!viewContext && hasNativeView) {
      viewContext = shared.s_tmpViewContext ?? shared.s_context?.GetDefaultViewContext() ?? null;
    }
    shared.s_views?.set(this.m_id, this);
    this.m_platformTargetType = viewType;
    this.m_suppressPlatformTargetLayoutUpdates = !hasNativeView;
    this.m_viewContext = viewContext;
    this.m_platformViewClass = platformViewClass;
    if (hasNativeView) this._CreatePlatformTarget(platformTarget);
    this._ApplyThemesForCreate();
  }

  /** Applies a theme to all existing and future views of this class. */
  static AddTheme(theme: Theme): void {
    addClassTheme(this, theme);
  }
  /** Also undoes what the theme has done to the existing views. */
  static RemoveTheme(theme: Theme): void {
    removeClassTheme(this, theme);
  }
  static ClearThemes(): void {
    clearClassThemes(this);
  }

  /** The live view that last gained the focus, or null. */
  static GetFocusedView(): View | null {
    return findView(shared.s_focusedViewId);
  }
  static SetFocusedView(view: View): boolean {
    return view.SetFocus();
  }

  /** This host has no animations, so the changes are applied immediately. */
  public static PerformAnimations(
    _duration: number,
    animationsFunction?: () => void,
    stopCallbackFunction?: () => void,
  ): void {
    animationsFunction?.();
    stopCallbackFunction?.();
  }

  // Visibility

  /** A shown view can still be out of sight, because an ancestor is hidden. `IsVisible` takes that into account. */
  Show(): void {
    this._Show(false);
  }
  Hide(): void {
    this._Hide(false);
  }
  ToggleVisibility(): void {
    if (this.m_visible) this.Hide();
    else this.Show();
  }

  _Show(force: boolean): void {
    if (this.m_visible && !force) return;
    this.m_visible = true;
    if (this.m_hasRoom) this._Appear();
  }
  _Hide(force: boolean): void {
    if (!this.m_visible && !force) return;
    this.m_visible = false;
    if (this.m_hasRoom) this._Disappear();
  }

  /** Without room on the screen, a view is out of sight. What `Show` or `Hide` does meanwhile counts once it has room. */
  SetHasRoom(hasRoom: boolean): void {
    if (hasRoom === this.m_hasRoom) return;
    this.m_hasRoom = hasRoom;
    if (!this.m_visible) return;
    if (hasRoom) this._Appear();
    else this._Disappear();
  }

  private _Appear(): void {
    if (this.m_platformTarget) PlatformViewProxy.Show(this);
    this.CallOnShow();
  }
  private _Disappear(): void {
    if (this.m_platformTarget) PlatformViewProxy.Hide(this);
    this.CallOnHide();
  }

  /** Whether the view, all its ancestors and its screen are shown, and have room. */
  IsVisible(): boolean {
    if (this.m_viewContext && !this.m_viewContext.IsVisible()) return false;
    return this.m_visible && this.m_hasRoom && (this.m_parent?.IsVisible() ?? true);
  }

  /** Calls `_OnShow` on the view and on its visible descendants. */
  CallOnShow(): void {
    this._OnShow();
    for (const child of [...this.m_views]) if (!child.__destroyed && child.IsVisible()) child.CallOnShow();
  }
  /** Calls `_OnHide` on the view and on all its descendants. */
  CallOnHide(): void {
    this._OnHide();
    for (const child of [...this.m_views]) if (!child.__destroyed) child.CallOnHide();
  }
  /** Called when the view, or an ancestor of it, was shown. */
  _OnShow(): void {}
  /** Called when the view, or an ancestor of it, was hidden. */
  _OnHide(): void {}

  _GetEnclosingPlatformTarget(): object | null {
    return this.m_platformTarget;
  }

  // Messages from the host

  /** Returns 1 if the view handled the message. */
  _OnPlatformTargetMessage(messageType: number, _messageId?: number, _content?: number, _group?: number): unknown {
    switch (messageType) {
      case Message.FocusGained:
        return this._OnFocusGained() ? 1 : 0;
      case Message.FocusLost:
        return this._OnFocusLost() ? 1 : 0;
      case Message.LongPress:
        return this._OnLongPressGesture();
      default:
        LOGW(`_OnPlatformTargetMessage unhandled, messageType: [${messageType}]`);
        return undefined;
    }
  }

  InitializePortableUi(region?: unknown, delegate?: unknown): void {
    portableUiAdapters.get((this.constructor as typeof View).PortableUiAdapter)?.Initialize(this, region, delegate);
  }
  TerminatePortableUi(): void {
    portableUiAdapters.get((this.constructor as typeof View).PortableUiAdapter)?.Terminate(this);
  }

  // Destruction

  /** Called once when the view is destroyed, while its children still exist. */
  OnDestroy(): void {}

  /** Destroys the view and its children, even if a hook throws. The parent must remove it from its own child list. */
  _OnDestroy(): void {
    if (this.__destroyed) return;
    this.__destroyed = true;
    try {
      if (!this.m_sharesPlatformTarget) PlatformViewProxy.OnDestroy(this);
      this._ApplyThemesForDestroy();
      this.OnDestroy();
    } finally {
      this._DestroySubtree();
    }
  }

  private _DestroySubtree(): void {
    try {
      callAll([() => this._EndLifetime(), () => this._DestroyChildren()], (step) => step());
    } finally {
      this._RemoveFromNativeTree();
      this._ReleaseReferences();
    }
  }

  /** Destroys every child, and then rethrows the first error that their hooks threw. */
  _DestroyChildren(): void {
    const failures: unknown[] = [];
    for (const child of [...this.m_views]) {
      try {
        child._OnDestroy();
      } catch (failure) {
        failures.push(failure);
      }
    }
    if (failures.length > 0) throw failures[0];
  }

  /** Only the root of a destroyed subtree is removed from its native parent. */
  private _RemoveFromNativeTree(): void {
    if (!this.m_platformTarget || this.m_sharesPlatformTarget) return;
    const parent = this.m_parent && this._GetPhysicalParent();
    const isParentStaying = parent && (!parent.__destroyed || parent.m_platformIdentifier !== null);
    if (isParentStaying && parent.m_viewProxy && this.m_platformIdentifier === null) {
      PlatformViewProxy.RemoveFromParent(this, parent.m_viewProxy);
    }
    this._ReleasePlatformTarget(this.m_platformTarget);
  }

  _ReleasePlatformTarget(target: object): void {
    host.releaseV8NativeObjectWrapper(target);
  }

  /** Removes by identity: the host may have registered a new container under the same identifier meanwhile. */
  private _UnregisterContainerView(): void {
    const identifier = this.m_platformIdentifier;
    if (identifier === null || shared.s_containerViews.get(identifier)?.m_id !== this.m_id) return;
    shared.s_containerViews.delete(identifier);
  }

  private _ReleaseReferences(): void {
    this._UnregisterContainerView();
    shared.s_views?.delete(this.m_id);
    if (this.m_viewProxy && !this.m_sharesPlatformTarget) host.releaseV8NativeObjectWrapper(this.m_viewProxy);
    this.m_platformTarget = null;
    this.m_viewProxy = null;
    this.m_views = [];
    this.m_parent = null;
    this.m_physicalParent = null;
    this.m_viewGroup = null;
    this.m_viewContext = null;
    this.m_themes = [];
    this._ClearMessageListeners();
    // Hooks set on this instance would keep the objects that set them alive.
    this.OnDestroy = doNothing;
    this.OnLayoutChanged = doNothing;
  }
}
