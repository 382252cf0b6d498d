import type { ViewContext } from '../core/contexts/ViewContext';
import { KeyboardNavigationMode } from '../core/enums';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { callAll } from '../core/registrations';
import { type ConstructorOf, shared } from '../core/shared';
import type { ThemeListName } from '../theming/themes/themeState';
import {
  type EdgeInset,
  HORIZONTAL,
  isView,
  placeAcross,
  type StackItems,
  stackFromEnd,
  stackFromStart,
  VERTICAL,
} from './helpers/stackViews';
import { View } from './View';
import type { ViewGroup } from './ViewGroup';
import { LayoutFlag } from './view/flags';

/** The view type code of containers. List cell content of this type needs no wrapper. */
const CONTAINER_TYPE = 3;

/** Marks the view that a native list lays out directly. */
const SYSTEM_LAYOUT_CONTENT = 0;

/** The gap between status fields that are loaded side by side. */
const LOADED_CONTAINER_GAP = 2;

/** A view that holds and owns other views: a child is destroyed when it is removed or the container is destroyed. */
export class ContainerView extends View {
  static override readonly ViewType: number = CONTAINER_TYPE;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiViewGroup';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiViewGroup$PortableUiViewGroupViewProxy';
  static override readonly ThemeList: ThemeListName = 's_containerViewThemes';

  private m_maxChildZIndex: number;
  private m_minChildZIndex: number;
  private m_loadedViewGroup: ViewGroup | null;
  /** True while the loaded screen is being unloaded so that another can replace it. */
  private m_isReplacingViewGroup: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_maxChildZIndex = 1;
    this.m_minChildZIndex = -1;
    this.m_loadedViewGroup = null;
    this.m_isReplacingViewGroup = false;
  }

  constructor(
    viewType: number | null = ContainerView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ContainerView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetDirectionalNavigation(KeyboardNavigationMode.Contained);
  }

  /** Registers a container class under a name, replacing any earlier registration. */
  static RegisterContainerViewConstructor(constructor: ConstructorOf<ContainerView>, name: string): void {
    shared.s_containerViewConstructorLookup.set(name, constructor);
  }

  public static GetRegisteredContainerViewConstructor(name: string): ConstructorOf<ContainerView> | undefined {
    return shared.s_containerViewConstructorLookup.get(name);
  }

  public static UnregisterContainerViewConstructor(name: string): void {
    shared.s_containerViewConstructorLookup.delete(name);
  }

  /** Creates a container that a native view attaches and measures itself. */
  static CreateAutoLayoutContainerView(viewContext: ViewContext | null = null): ContainerView {
    const container = new ContainerView(ContainerView.ViewType, null, ContainerView.PlatformViewClass, viewContext);
    container.m_suppressPlatformTargetLayoutUpdates = true;
    container.GetHeightFromPlatformTarget();
    container.GetWidthFromPlatformTarget();
    return container;
  }

  /** Returns the cell in which a native list lays out a view: the view itself if it is a container, else a wrapper. */
  static CreateSystemLayoutContainerView(
    parentView: View,
    contentView: View,
    fixedWidth: number | null = null,
    fixedHeight: number | null = null,
  ): ContainerView {
    const cell =
      contentView.m_platformTargetType === CONTAINER_TYPE ? (contentView as ContainerView) : wrap(contentView);
    ContainerView.MarkAsOwnCell(contentView);
    if (parentView.m_viewProxy) PlatformViewProxy.SetParent(cell, parentView.m_viewProxy);
    PlatformViewProxy.LayoutSetReportMeasurements(cell);
    if (fixedWidth !== null) cell.SetWidth(fixedWidth);
    if (fixedHeight !== null) cell.SetHeight(fixedHeight);
    return cell;
  }

  /** Makes a view its own cell, for a list whose host needs no cells. */
  static MarkAsOwnCell(view: View): void {
    view._SetType(SYSTEM_LAYOUT_CONTENT);
  }

  /** The view that a cell of `CreateSystemLayoutContainerView` shows. */
  static ObtainSystemLayoutContainerViewContent(container: View): View {
    return container._GetType() === SYSTEM_LAYOUT_CONTENT ? container : container.m_views[0];
  }

  /** Adds a view as the last child. Returns null and changes nothing if the view has a parent or is destroyed. */
  AddView<T extends View>(view: T): T | null {
    return this._AddView(view);
  }

  /** Removes and destroys a child. Does nothing if the view is not a child of this container. */
  RemoveView(view: View): void {
    this._RemoveChild(view);
  }

  /** Removes and destroys the child, if there is one. */
  RemoveViewAtIndex(index: number): void {
    this._RemoveChild(this.m_views[index]);
  }

  /** Removes and destroys the last child, if there is one. */
  RemoveLastView(): void {
    this._RemoveDroppedView(this.m_views.pop());
  }

  /** Removes and destroys the first child, if there is one. */
  RemoveFirstView(): void {
    this._RemoveDroppedView(this.m_views.shift());
  }

  /** Destroys all children. Views that their hooks add meanwhile are kept. */
  RemoveAllViews(): void {
    try {
      this._DestroyChildren();
    } finally {
      const added = this.m_views.filter((view) => !view.__destroyed);
      this.m_views.splice(0, this.m_views.length, ...added);
      this._OnRemoveView();
    }
  }

  private _RemoveChild(view: View | undefined): void {
    if (view?.GetParent() !== this) return;
    try {
      view._OnDestroy();
    } finally {
      this._SpliceView(view);
      this._OnRemoveView();
    }
  }

  private _RemoveDroppedView(view: View | undefined): void {
    if (view?.GetParent() !== this) return;
    view._OnDestroy();
    this._OnRemoveView();
  }

  /** Detaches a child without destroying it, so that it can move to another parent. The caller clears `m_parent`. */
  _RemoveViewForParentSwap(view: View): void {
    if (view.GetParent() !== this) return;
    shared.s_themeManager.ApplyThemesForRemoveThemes(this.m_themes, view, true);
    this._SpliceView(view);
    view._SetIsParentChanging(true);
    view._RemoveViewPlatformTargetFromParent();
    view._SetIsParentChanging(false);
    this._OnRemoveView();
  }

  /** The container's own list, in the order of adding. Copy it before you add or remove views in a loop. */
  GetViews(): View[] {
    return this.m_views;
  }

  /** Called after a child was added. Replace it on an instance to be notified. */
  OnAddView(_view: View): void {}

  override _OnAddView(view: View): void {
    this.OnAddView(view);
  }

  /** Called after each removal. */
  _OnRemoveView(): void {}

  override OnDestroy(): void {
    this.UnloadLoadedViewGroup();
  }

  /**
   * Adds views and stacks them from top to bottom. A number between two views is their minimum gap. An inset of null
   * leaves that edge unbound: without `top` the stack is anchored at the bottom, and without `left` and `right` each
   * view is centred. Does nothing if both `top` and `bottom` are null.
   */
  FillV(
    items: StackItems,
    left: EdgeInset = 0,
    top: EdgeInset = 0,
    right: EdgeInset = 0,
    bottom: EdgeInset = 0,
  ): this | undefined {
    if (top === null && bottom === null) return undefined;
    for (const view of items.filter(isView)) {
      placeAcross(this, view, HORIZONTAL, left, right);
      this.AddView(view);
    }
    if (top !== null) stackFromStart(this, items, VERTICAL, top, bottom);
    else if (bottom !== null) stackFromEnd(this, items, VERTICAL, bottom);
    return this;
  }

  /** Stacks views from left to right, as `FillV` does from top to bottom. */
  FillH(
    items: StackItems,
    left: EdgeInset = 0,
    top: EdgeInset = 0,
    right: EdgeInset = 0,
    bottom: EdgeInset = 0,
  ): this | undefined {
    if (left === null && right === null) return undefined;
    for (const view of items.filter(isView)) {
      placeAcross(this, view, VERTICAL, top, bottom);
      this.AddView(view);
    }
    if (left !== null) stackFromStart(this, items, HORIZONTAL, left, right);
    else if (right !== null) stackFromEnd(this, items, HORIZONTAL, right);
    return this;
  }

  /** Adds this container to another and binds its four edges to that one's. */
  override FitInView(container: ContainerView | null | undefined, left = 0, top = 0, right = 0, bottom = 0): void {
    if (!container) return;
    this.AlignLeftToLeft(container, left);
    this.AlignTopToTop(container, top);
    this.AlignRightToRight(container, right);
    this.AlignBottomToBottom(container, bottom);
    container.AddView(this);
  }

  /** Returns the larger of two margins. A second margin of 0 is ignored, so that a negative first one is kept. */
  maxMargin(margin1: number, margin2?: number | null): number {
    return margin2 ? Math.max(margin1, margin2) : margin1;
  }

  /** Has no effect: a container has no content of its own to measure. */
  override GetHeightFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.HeightFromPlatformTarget);
  }

  /** Has no effect: a container has no content of its own to measure. */
  override GetWidthFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.WidthFromPlatformTarget);
  }

  /** Has no effect: a container has no content of its own to measure. */
  override UnsetGetHeightFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.HeightFromPlatformTarget, false);
  }

  /** Has no effect: a container has no content of its own to measure. */
  override UnsetGetWidthFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.WidthFromPlatformTarget, false);
  }

  /** Does nothing: a container has no content of its own to measure. */
  override UseSystemViewDimensions(): void {}

  public GetMaxChildZIndex(): number {
    return this.m_maxChildZIndex;
  }

  public IncreaseMaxChildZIndex(): void {
    this.m_maxChildZIndex++;
  }

  public GetMinChildZIndex(): number {
    return this.m_minChildZIndex;
  }

  public DecreaseMinChildZIndex(): void {
    this.m_minChildZIndex--;
  }

  /** Enables or disables the container and every child, whatever state each was in. */
  override SetEnabled(enabled: boolean): void {
    super.SetEnabled(enabled);
    for (const view of [...this.m_views]) view.SetEnabled(enabled);
  }

  /** Creates a container of the class and adds it to the right of the last child, or at the left edge if empty. */
  public LoadContainerView(constructor: ConstructorOf<ContainerView>, loadParams?: unknown): void {
    const container = new constructor() as ContainerView & { OnLoad?(loadParams: unknown): void };
    container.OnLoad?.(loadParams);
    const last = this.m_views.at(-1);
    const neighbour = last ? last.RightEdgeMidpoint() : this.LeftEdgeMidpoint();
    container.LeftEdgeMidpoint().Align(neighbour, LOADED_CONTAINER_GAP);
    this.AddView(container);
  }

  /** Loads the container class registered under a name. Returns false if there is none. */
  LoadContainerViewByName(name: string, loadParams?: unknown): boolean {
    const constructor = ContainerView.GetRegisteredContainerViewConstructor(name);
    if (!constructor) return false;
    this.LoadContainerView(constructor, loadParams);
    return true;
  }

  /** Like `LoadContainerViewByName`, but if the name is unknown, first runs a script file that should register it. */
  LoadContainerViewFromFile(filePath: string | null | undefined, name: string, loadParams?: unknown): void {
    if (this.LoadContainerViewByName(name, loadParams) || !filePath) return;
    shared.s_context?.ExecuteJavaScript(filePath, () => this.LoadContainerViewByName(name, loadParams));
  }

  /**
   * Replaces the loaded screen, and everything else in this container, with a new screen of the class. What the old
   * screen throws while it unloads is thrown once the new one has been loaded.
   */
  LoadViewGroup(constructor: ConstructorOf<ViewGroup>, loadParams?: unknown): void {
    // Ignores loads that the old screen starts while it unloads: they would be replaced immediately.
    if (this.__destroyed || this.m_isReplacingViewGroup) return;
    callAll([() => this._UnloadReplacedViewGroup(), () => this._LoadNew(constructor, loadParams)], (step) => step());
  }

  private _UnloadReplacedViewGroup(): void {
    this.m_isReplacingViewGroup = true;
    try {
      this.UnloadLoadedViewGroup();
    } finally {
      this.m_isReplacingViewGroup = false;
    }
  }

  private _LoadNew(constructor: ConstructorOf<ViewGroup>, loadParams: unknown): void {
    if (this.__destroyed) return;
    const group = new constructor();
    this.m_loadedViewGroup = group;
    group._Load(true, this, loadParams);
  }

  /** Loads the screen registered under a name. Returns false if there is none. */
  LoadViewGroupByName(name: string, loadParams?: unknown): boolean {
    const constructor = shared.s_viewGroupConstructorLookup.get(name);
    if (!constructor) return false;
    this.LoadViewGroup(constructor, loadParams);
    return true;
  }

  /** Like `LoadViewGroupByName`, but if the name is unknown, first runs a script file that should register it. */
  LoadViewGroupFromFile(filePath: string | null | undefined, name: string, loadParams?: unknown): void {
    if (this.LoadViewGroupByName(name, loadParams) || !filePath) return;
    shared.s_context?.ExecuteJavaScript(filePath, () => this.LoadViewGroupByName(name, loadParams));
  }

  /** The screen that was loaded last, even if it has unloaded itself. */
  GetLoadedViewGroup(): ViewGroup | null {
    return this.m_loadedViewGroup;
  }

  UnloadLoadedViewGroup(): void {
    const group = this.m_loadedViewGroup;
    // Cleared first, because a screen may load the next one while it unloads.
    this.m_loadedViewGroup = null;
    group?.Unload();
  }
}

function wrap(view: View): ContainerView {
  const container = new ContainerView();
  container.AddView(view);
  return container;
}

/** A container for a native view that the host supplies: the root of each view context. */
export function createContextContainerView(): ContainerView {
  const container = new ContainerView(-1);
  container.m_platformTargetType = CONTAINER_TYPE;
  return container;
}
