import type { ViewContext } from '../core/contexts/ViewContext';
import { KeyboardNavigationMode } from '../core/enums';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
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
} from './stackViews';
import { View } from './View';
import type { ViewGroup } from './ViewGroup';
import { LayoutFlag } from './view/flags';

/** The type code of containers; the content of a list cell that has it needs no wrapper. */
const CONTAINER_TYPE = 3;

/** Marks the view that a native list lays out directly. */
const SYSTEM_LAYOUT_CONTENT = 0;

/** The room between status fields that are loaded beside one another. */
const LOADED_CONTAINER_GAP = 2;

/** The view that holds other views. It owns them: whatever is removed from it, and all it holds when it goes, is destroyed. */
export class ContainerView extends View {
  static override readonly ViewType: number = CONTAINER_TYPE;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiViewGroup';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiViewGroup$PortableUiViewGroupViewProxy';
  static override readonly ThemeList: ThemeListName = 's_containerViewThemes';

  m_maxChildZIndex: number;
  m_minChildZIndex: number;
  m_loadedViewGroup: ViewGroup | null;
  /** True while the loaded screen makes room for the next. */
  m_isReplacingViewGroup: boolean;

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

  /** Offers a container class under a name, in place of the one that had the name before. */
  static RegisterContainerViewConstructor(constructor: ConstructorOf<ContainerView>, name: string): void {
    shared.s_containerViewConstructorLookup.set(name, constructor);
  }

  static GetRegisteredContainerViewConstructor(name: string): ConstructorOf<ContainerView> | undefined {
    return shared.s_containerViewConstructorLookup.get(name);
  }

  static UnregisterContainerViewConstructor(name: string): void {
    shared.s_containerViewConstructorLookup.delete(name);
  }

  /** A container that a native view attaches and measures itself. */
  static CreateAutoLayoutContainerView(viewContext: ViewContext | null = null): ContainerView {
    const container = new ContainerView(ContainerView.ViewType, null, ContainerView.PlatformViewClass, viewContext);
    container.m_suppressPlatformTargetLayoutUpdates = true;
    container.GetHeightFromPlatformTarget();
    container.GetWidthFromPlatformTarget();
    return container;
  }

  /** The cell in which a native list lays out a view: the view itself when it is a container, else a new one around it. */
  static CreateSystemLayoutContainerView(
    parentView: View,
    contentView: View,
    fixedWidth: number | null = null,
    fixedHeight: number | null = null,
  ): ContainerView {
    const cell =
      contentView.m_platformTargetType === CONTAINER_TYPE ? (contentView as ContainerView) : wrap(contentView);
    contentView._SetType(SYSTEM_LAYOUT_CONTENT);
    if (parentView.m_viewProxy) PlatformViewProxy.SetParent(cell, parentView.m_viewProxy);
    PlatformViewProxy.LayoutSetReportMeasurements(cell);
    if (fixedWidth !== null) cell.SetWidth(fixedWidth);
    if (fixedHeight !== null) cell.SetHeight(fixedHeight);
    return cell;
  }

  /** The view that a cell of `CreateSystemLayoutContainerView` shows. */
  static ObtainSystemLayoutContainerViewContent(container: View): View {
    return container._GetType() === SYSTEM_LAYOUT_CONTENT ? container : container.m_views[0];
  }

  /** Adopts a view as the last child. Answers null, and changes nothing, when the view has a parent or is destroyed. */
  AddView<T extends View>(view: T): T | null {
    return this._AddView(view);
  }

  /** Destroys a child; a view that is no child of this container stays as it is. */
  RemoveView(view: View): void {
    this._RemoveChild(view);
  }

  RemoveViewAtIndex(index: number): void {
    this._RemoveChild(this.m_views[index]);
  }

  RemoveLastView(): void {
    this._RemoveDroppedView(this.m_views.pop());
  }

  RemoveFirstView(): void {
    this._RemoveDroppedView(this.m_views.shift());
  }

  /** Destroys all children. What their hooks add meanwhile stays. */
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

  /** Lets a child go alive, for the parent that takes it over next; that caller also clears its parent. */
  _RemoveViewForParentSwap(view: View): void {
    if (view.GetParent() !== this) return;
    shared.s_themeManager.ApplyThemesForRemoveThemes(this.m_themes, view, true);
    this._SpliceView(view);
    view._SetIsParentChanging(true);
    view._RemoveViewPlatformTargetFromParent();
    view._SetIsParentChanging(false);
    this._OnRemoveView();
  }

  GetViews(): View[] {
    return this.m_views;
  }

  /** Called after each child that was added. Replace it on one container to follow its children. */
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
   * Stacks views from top to bottom, at least a number apart where one stands between two views, and adds them.
   * An inset of null leaves that edge free: without a top the stack hangs on the bottom, without left and right each
   * view is centred. Without top and bottom nothing happens.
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

  /** The larger of two margins; a second one of 0 does not count, so that a negative margin stands. */
  maxMargin(margin1: number, margin2?: number | null): number {
    return margin2 ? Math.max(margin1, margin2) : margin1;
  }

  override GetHeightFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.HeightFromPlatformTarget);
  }

  override GetWidthFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.WidthFromPlatformTarget);
  }

  override UnsetGetHeightFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.HeightFromPlatformTarget, false);
  }

  override UnsetGetWidthFromPlatformTarget(): void {
    this._MarkLayout(LayoutFlag.WidthFromPlatformTarget, false);
  }

  /** A container has no content of its own to be measured by. */
  override UseSystemViewDimensions(): void {}

  GetMaxChildZIndex(): number {
    return this.m_maxChildZIndex;
  }

  IncreaseMaxChildZIndex(): void {
    this.m_maxChildZIndex++;
  }

  GetMinChildZIndex(): number {
    return this.m_minChildZIndex;
  }

  DecreaseMinChildZIndex(): void {
    this.m_minChildZIndex--;
  }

  /** Enables or disables the container and every child, whatever state each was in. */
  override SetEnabled(enabled: boolean): void {
    super.SetEnabled(enabled);
    for (const view of [...this.m_views]) view.SetEnabled(enabled);
  }

  /** Adds a new container of a class to the right of the last child, or at the left edge when there is none. */
  LoadContainerView(constructor: ConstructorOf<ContainerView>, loadParams?: unknown): void {
    const container = new constructor() as ContainerView & { OnLoad?(loadParams: unknown): void };
    container.OnLoad?.(loadParams);
    const last = this.m_views.at(-1);
    const neighbour = last ? last.RightEdgeMidpoint() : this.LeftEdgeMidpoint();
    container.LeftEdgeMidpoint().Align(neighbour, LOADED_CONTAINER_GAP);
    this.AddView(container);
  }

  /** Loads the container class registered under a name; answers whether there is one. */
  LoadContainerViewByName(name: string, loadParams?: unknown): boolean {
    const constructor = ContainerView.GetRegisteredContainerViewConstructor(name);
    if (!constructor) return false;
    this.LoadContainerView(constructor, loadParams);
    return true;
  }

  /** As `LoadContainerViewByName`; a script file may register the name first. */
  LoadContainerViewFromFile(filePath: string | null | undefined, name: string, loadParams?: unknown): void {
    if (this.LoadContainerViewByName(name, loadParams) || !filePath) return;
    shared.s_context?.ExecuteJavaScript(filePath, () => this.LoadContainerViewByName(name, loadParams));
  }

  /** Replaces the loaded screen, and everything else in this container, by a new screen of a class. */
  LoadViewGroup(constructor: ConstructorOf<ViewGroup>, loadParams?: unknown): void {
    // What the leaving screen loads here would be replaced at once.
    if (this.__destroyed || this.m_isReplacingViewGroup) return;
    this.m_isReplacingViewGroup = true;
    try {
      this.UnloadLoadedViewGroup();
    } finally {
      this.m_isReplacingViewGroup = false;
    }
    if (this.__destroyed) return;
    const group = new constructor();
    this.m_loadedViewGroup = group;
    group._Load(true, this, loadParams);
  }

  /** Loads the screen registered under a name; answers whether there is one. */
  LoadViewGroupByName(name: string, loadParams?: unknown): boolean {
    const constructor = shared.s_viewGroupConstructorLookup.get(name);
    if (!constructor) return false;
    this.LoadViewGroup(constructor, loadParams);
    return true;
  }

  /** As `LoadViewGroupByName`; a script file may register the name first. */
  LoadViewGroupFromFile(filePath: string | null | undefined, name: string, loadParams?: unknown): void {
    if (this.LoadViewGroupByName(name, loadParams) || !filePath) return;
    shared.s_context?.ExecuteJavaScript(filePath, () => this.LoadViewGroupByName(name, loadParams));
  }

  GetLoadedViewGroup(): ViewGroup | null {
    return this.m_loadedViewGroup;
  }

  UnloadLoadedViewGroup(): void {
    const group = this.m_loadedViewGroup;
    // Forgotten first: a screen may load the next one from its own unloading.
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
