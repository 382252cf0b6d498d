import { reportHostMistake } from '../../core/bridge/hostMistakes';
import type { ViewContext } from '../../core/contexts/ViewContext';
import type { HostObject } from '../../core/hostFunctions';
import { host } from '../../core/hostFunctions';
import { LOGE } from '../../core/log';
import { getClass } from '../../core/platform/PlatformInterface';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { s_getPortableUiViewProxyFunction, s_setViewProxyTmpValuesFunction } from '../../core/platform/viewHandles';
import { removeFirst } from '../../core/registrations';
import { shared } from '../../core/shared';
import type { Theme } from '../../theming/themes/Theme';
import type { ContainerView } from '../ContainerView';
import type { View } from '../View';
import type { ViewGroup } from '../ViewGroup';
import { defaultThemesOf } from './classThemes';
import { ViewAppearance } from './ViewAppearance';

/** Where a view belongs: its native view, its parent and children, its screen and its themes. */
export class ViewTree extends ViewAppearance {
  /** The id by which the host names the view when it calls the scripts. */
  GetId(): number {
    return this.m_id;
  }
  /** Null before the view is added to a container, and after it has been destroyed. */
  GetParent(): View | null {
    return this.m_parent;
  }
  /** The screen that the view belongs to. Null after the view has been destroyed. */
  GetViewContext(): ViewContext | null {
    return this.m_viewContext;
  }
  /** The native view. Null for a view without one, and after the view has been destroyed. */
  GetPlatformTarget(): HostObject | null {
    return this.m_platformTarget;
  }
  GetPlatformViewProxy(): HostObject | null {
    return this.m_viewProxy;
  }
  public GetPlatformViewClass(): string {
    return this.m_platformViewClass;
  }
  /** The id as the host knows it, which may differ from the one that was set. */
  GetPlatformTargetId(): string {
    return this.m_platformTargetId;
  }

  /** Sets an id on the native view, for the host and its UI tests. */
  SetPlatformTargetId(id: string): void {
    if (!this.m_platformTarget) return;
    const name = id.replaceAll('.', '_').replace('-', '_');
    this.m_platformTargetId = /^[0-9]/.test(name) ? `_${name}` : name;
    PlatformViewProxy.SetId(this, this.m_platformTargetId);
  }

  /** Attaches a record to the view and returns the number of records. */
  AddApplicationData(record: Record<string, unknown>): number {
    return this.m_applicationData.push(record);
  }

  /** The value that the first record with this property holds, or null. */
  GetApplicationData(propertyName: string): unknown {
    const record = this.m_applicationData.find((r) => Object.hasOwn(r, propertyName));
    return record ? record[propertyName] : null;
  }

  /** Creates the native view, or shares that of another view. None is created if there is no UI context. */
  _CreatePlatformTarget(existingTarget: View | null): void {
    if (existingTarget) {
      this.m_viewProxy = existingTarget.m_viewProxy;
      this.m_platformTarget = existingTarget.m_platformTarget;
      this.m_sharesPlatformTarget = true;
      return;
    }
    const context = shared.s_context;
    if (!context) return;
    s_setViewProxyTmpValuesFunction.Call(context.GetPlatformTarget(), this.m_id);
    const created: HostObject | null = getClass(this.m_platformViewClass)
      .GetStaticFunction('createPortableUiView', 'android.content.Context', 'com.vantrel.android.pyx.IPortableUiView')
      .Call(context.GetAndroidActivity());
    this.m_viewProxy = created && s_getPortableUiViewProxyFunction.Call(created);
    this.m_platformTarget = PlatformViewProxy.OnCreate(this) ?? null;
    if (created) host.releaseV8NativeObjectWrapper(created);
    if (!this.m_platformTarget)
      reportHostMistake(`The host has created no native view of the class ${this.m_platformViewClass}`);
  }

  // Parents

  private _SetParent(this: View, parent: View): void {
    this.m_parent = parent;
    parent._PushView(this);
    this._OnSetParent();
    this.OnSetParent();
  }

  private _OnSetParent(this: View): void {
    this._SetViewContext(this.m_parent?.m_viewContext ?? null);
    this._ApplyThemesForSetParent();
  }

  /** Called after the view was given a parent. */
  OnSetParent(): void {}

  _SetViewContext(context: ViewContext | null): void {
    this.m_viewContext = context;
    for (const child of this.m_views) child._SetViewContext(context);
  }

  _setViewGroup(viewGroup: ViewGroup | null): void {
    this.m_viewGroup = viewGroup;
  }

  _PushView(view: View): void {
    this.m_views.push(view);
  }

  _SpliceView(view: View): void {
    removeFirst(this.m_views, view);
  }

  /** Lets a plain view hold children as a container does. */
  _AddView<T extends View>(this: View, view: T): T | null {
    if (this.__destroyed || view.__destroyed || view.GetParent() || this._IsWithin(view)) return null;
    this._ApplyThemesForAddView(view);
    view._SetParent(this);
    view._AddViewPlatformTargetToParent();
    this._OnAddView(view);
    return view;
  }

  /** Called after a child was added. */
  _OnAddView(_view: View): void {}

  /** Asks the parent to remove the view, which destroys it. */
  _RemoveFromParent(this: View): void {
    (this.m_parent as ContainerView | null)?.RemoveView(this);
  }

  _SetIsParentChanging(isChanging: boolean): void {
    PlatformViewProxy.SetIsParentChanging(this, isChanging);
  }

  private _OnParentSwapped(): void {
    this.OnParentSwapped();
  }

  /** Called after the view moved to another parent. */
  OnParentSwapped(): void {}

  /** Exchanges the parents of two views; each becomes the last child of its new parent. */
  SwapParents(this: View, other?: View | null): void {
    if (!other || other === this || other.m_parent === this.m_parent) return;
    if (this._IsWithin(other) || other._IsWithin(this)) return;
    const ownParent = this.m_parent as ContainerView | null;
    const otherParent = other.m_parent as ContainerView | null;
    if (!ownParent || !otherParent) {
      LOGE('Both views must have parents');
      return;
    }
    ownParent._RemoveViewForParentSwap(this);
    otherParent._RemoveViewForParentSwap(other);
    this._ForgetParent();
    other._ForgetParent();
    if (other.m_viewProxy) PlatformViewProxy.SwapLayoutDependencies(this, other.m_viewProxy);
    ownParent.AddView(other);
    otherParent.AddView(this);
    this._OnParentSwapped();
    other._OnParentSwapped();
  }

  /** Moves the view to another container, with its alignments as they are. A move into its own subtree is refused. */
  ChangeParent(this: View, parent?: ContainerView | null): void {
    const former = this.m_parent as ContainerView | null;
    if (!parent || parent.__destroyed || parent === former || parent._IsWithin(this)) return;
    if (!former) {
      parent.AddView(this);
      return;
    }
    const wasVisible = this.IsVisible();
    former._RemoveViewForParentSwap(this);
    this._ForgetParent();
    parent.AddView(this);
    this._OnParentSwapped();
    const isVisible = this.IsVisible();
    if (isVisible && !wasVisible) this.CallOnShow();
    if (wasVisible && !isVisible) this.CallOnHide();
  }

  /** Whether this view is the given one or one of its descendants. */
  _IsWithin(this: View, ancestor: View): boolean {
    return this === ancestor || (this.m_parent?._IsWithin(ancestor) ?? false);
  }

  private _ForgetParent(): void {
    this.m_parent = null;
    this._ForgetPhysicalParent();
  }

  /** Also clears the cache of a virtual view's children, because they share its physical parent. */
  private _ForgetPhysicalParent(): void {
    this.m_physicalParent = null;
    if (this._IsVirtual()) for (const child of this.m_views) child._ForgetPhysicalParent();
  }

  /** The nearest ancestor that has a native view of its own. */
  _GetPhysicalParent(): View | null {
    if (this.m_physicalParent) return this.m_physicalParent;
    let ancestor = this.m_parent;
    while (ancestor?._IsVirtual()) ancestor = ancestor.m_parent;
    this.m_physicalParent = ancestor;
    return ancestor;
  }

  /** Attaches the native view, or those of a virtual view's children, to the physical parent. */
  _AddViewPlatformTargetToParent(): void {
    if (this._IsVirtual()) {
      for (const child of this.m_views) child._AddViewPlatformTargetToParent();
      return;
    }
    this.AppendPlatformTarget();
  }

  _RemoveViewPlatformTargetFromParent(): void {
    if (this._IsVirtual()) {
      for (const child of this.m_views) child._RemoveViewPlatformTargetFromParent();
      return;
    }
    this.RemovePlatformTarget();
  }

  /** Attaches the native view to that of the nearest ancestor that has one, in front of what is there. */
  public AppendPlatformTarget(): void {
    const parentProxy = this._GetPhysicalParentProxy();
    if (parentProxy) PlatformViewProxy.AddToParent(this, parentProxy);
  }

  /** Takes the native view off the screen. The view keeps its parent, and can be attached again. */
  public RemovePlatformTarget(): void {
    const parentProxy = this._GetPhysicalParentProxy();
    if (parentProxy) PlatformViewProxy.RemoveFromParent(this, parentProxy);
  }

  private _GetPhysicalParentProxy(): HostObject | null {
    if (this.m_suppressPlatformTargetLayoutUpdates) return null;
    return this._GetPhysicalParent()?.m_viewProxy ?? null;
  }

  /** Draws the view in front of its siblings. The order of the parent's `m_views` stays as it is. */
  BringToFront(): void {
    if (this._GetPhysicalParent()) PlatformViewProxy.BringToFront(this);
  }
  SendToBack(): void {
    if (this._GetPhysicalParent()) PlatformViewProxy.SendToBack(this);
  }

  // Items of an adapter-driven parent

  _GetIndex(): number | null {
    return this.m_index;
  }
  _SetIndex(this: View, index: number | null): void {
    this.m_index = index;
    this.m_parent?._OnSetChildIndex(this);
  }
  /** Called when a child was given its index. */
  _OnSetChildIndex(_view: View): void {}
  _GetType(): number {
    return this.m_type;
  }
  _SetType(type: number): void {
    this.m_type = type;
  }

  /** Releases resources that a view can load again, such as images. */
  _ReleaseResources(): void {
    for (const child of this.m_views) child._ReleaseResources();
  }

  // Themes

  /** The themes that apply to the view; later ones take precedence. */
  _GetThemes(): (Theme | null)[] {
    const themes = this._GetDefaultThemes();
    if (this.m_viewGroup?.m_themes) themes.push(...this.m_viewGroup.m_themes);
    if (this.m_parent) themes.push(...this.m_parent.m_themes);
    themes.push(...this.m_themes);
    return themes;
  }

  /** The default theme and those of the view's class and its bases. */
  private _GetDefaultThemes(): (Theme | null)[] {
    return defaultThemesOf(this.constructor as typeof View);
  }

  _ApplyThemesForCreate(this: View): void {
    shared.s_themeManager.ApplyThemesForCreate(this._GetThemes(), this);
  }
  _ApplyThemesForDestroy(this: View): void {
    shared.s_themeManager.ApplyThemesForDestroy(this._GetThemes(), this);
  }
  private _ApplyThemesForSetParent(this: View): void {
    shared.s_themeManager.ApplyThemesForSetParent(this._GetThemes(), this);
  }
  private _ApplyThemesForAddView(this: View, addedView: View): void {
    shared.s_themeManager.ApplyThemesForAddView(this._GetThemes(), this, addedView);
  }

  /** Gives the view a theme of its own, which reaches its direct children too. */
  AddTheme(this: View, theme: Theme): void {
    if (this.m_themes.includes(theme)) return;
    this.m_themes.push(theme);
    shared.s_themeManager.ApplyThemesForCreate([theme], this);
    for (const child of [...this.m_views]) shared.s_themeManager.ApplyThemesForSetParent([theme], child);
  }

  /** Also undoes what the theme has done to the view and its direct children. */
  RemoveTheme(this: View, theme: Theme): void {
    if (!this.m_themes.includes(theme)) return;
    shared.s_themeManager.ApplyThemesForRemoveThemes([theme], this);
    this.m_themes = this.m_themes.filter((t) => t !== theme);
  }

  public ClearThemes(this: View, includeChildViews = false): void {
    shared.s_themeManager.ApplyThemesForRemoveThemes(this.m_themes, this);
    this.m_themes = [];
    if (includeChildViews) for (const child of [...this.m_views]) child.ClearThemes(true);
  }

  /** Call it after a theme, or what a theme reads, has changed. */
  public ReapplyThemes(this: View, includeChildViews = false): void {
    shared.s_themeManager.ReapplyThemes(this._GetThemes(), this);
    if (includeChildViews) for (const child of [...this.m_views]) child.ReapplyThemes(true);
  }
}
