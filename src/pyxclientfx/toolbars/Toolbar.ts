import type { Lifetime } from '../core/lifetime/Lifetime';
import { LOGE } from '../core/log';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { uiContext } from '../core/shared';
import { LayoutScheme } from '../theming/LayoutScheme';
import { ContainerView } from '../views/ContainerView';
import { findTopmostClosableView, noteClosableView } from '../views/helpers/closableViews';
import { destroyView } from '../views/helpers/destroyView';
import { freeEdges } from '../views/helpers/edges';
import { View } from '../views/View';
import { AbstractToolbarButtonControl } from './buttons/AbstractToolbarButtonControl';
import { ToolbarGroupItemButtonControl } from './buttons/ToolbarGroupItemButtonControl';
import { ToolbarCorner, ToolbarDirection, ToolbarItemType, ToolbarViewPosition } from './enums';
import { MAX_HISTORY_NUM, ToolbarHistoryManager } from './history/ToolbarHistoryManager';
import { isInside } from './isInside';
import type { IToolbarDataProvider } from './items/IToolbarDataProvider';
import type { IToolbarItem } from './items/IToolbarItem';
import { ToolbarGroupItem } from './items/ToolbarGroupItem';
import { HorizontalToolbarLayoutController } from './layout/HorizontalToolbarLayoutController';
import type { ToolbarLayoutController } from './layout/ToolbarLayoutController';
import { VerticalToolbarLayoutController } from './layout/VerticalToolbarLayoutController';
import { screenOf, watchScreen } from './screen';
import { ToolbarGroupPanel } from './ToolbarGroupPanel';
import { ToolbarStrip } from './ToolbarStrip';
import { listenToViewportPresses } from './viewports';

const CORNER_HANDLES = {
  [ToolbarCorner.LeftTop]: 'LeftTopCorner',
  [ToolbarCorner.RightTop]: 'RightTopCorner',
  [ToolbarCorner.LeftBottom]: 'LeftBottomCorner',
  [ToolbarCorner.RightBottom]: 'RightBottomCorner',
} as const;

/**
 * Shows the items of a data provider as a strip of buttons, pinned to a corner of the frame that its owner gives it.
 * A collapsible toolbar that lacks room first folds its inline groups, then moves items into an overflow group, and
 * finally shows only the root group's button.
 */
export class Toolbar extends ContainerView {
  /** The depth down to which collapsible groups are expanded on the strip. The root has depth 1. */
  private static readonly MAX_INLINE_EXPAND = 2;
  private static readonly MAX_HISTORY_NUM = MAX_HISTORY_NUM;

  readonly m_strip = new ToolbarStrip(this);
  m_historyTrays: View[] = [];
  private m_overflowGroupHistory: IToolbarItem[] = [];
  private m_dataProvider: IToolbarDataProvider | null = null;
  private m_historyManager: ToolbarHistoryManager | null = null;
  private m_direction: ToolbarDirection;
  private m_layoutController: ToolbarLayoutController;
  private m_collapsible = false;
  private m_fullToolbarSize: number | undefined;
  private m_toolbarWidth = 0;
  private m_toolbarHeight = 0;
  private m_screenWidth?: number;
  private m_screenHeight?: number;
  private m_groupPanel: ToolbarGroupPanel | null = null;
  private m_hiddenOverlay: View | null = null;
  private m_activeGroupButton: ToolbarGroupItemButtonControl | null = null;
  /** Holds the pointer listeners of the open panel; null while it is closed. */
  private m_openPanelLifetime: Lifetime | null = null;
  private m_panelInset = 0;

  constructor(direction: ToolbarDirection, corner = ToolbarCorner.LeftTop) {
    super();
    this.SetDirection(direction);
    this.SetFocusable(true);
    // History trays lie outside the frame.
    PlatformViewProxy.SetClipChildren(this, false);
    this.m_layoutController.SetInitialDimensions(this);
    this.SetAlignedCorner(corner);
    this.AddView(this.GetItemViewContainer());
  }

  override OnSetParent(): void {
    this._CreateFloatingViews();
    this.OnLayoutChanged = () => this.OnToolbarLayoutChanged();
    this.RequestLayoutChangedCallback();
    this._RememberSize();
    this.Refresh();
  }

  override OnDestroy(): void {
    this.m_groupPanel = null;
    this.m_dataProvider?.UnregisterToolbar(this);
    super.OnDestroy();
  }

  /** The panel is no child of the toolbar, and would stay on the screen without it. */
  override _OnHide(): void {
    super._OnHide();
    this.CloseGroupPanel();
  }

  // Settings

  /** Shows the provider's items, with an empty history. */
  SetDataProvider(provider: IToolbarDataProvider): void {
    this.m_dataProvider?.UnregisterToolbar(this);
    this.m_dataProvider = provider;
    provider.RegisterToolbar(this);
    this.m_historyManager = new ToolbarHistoryManager(provider);
    this.Refresh();
  }

  public GetDirection(): ToolbarDirection {
    return this.m_direction;
  }
  public SetDirection(direction: ToolbarDirection): void {
    const isHorizontal = direction === ToolbarDirection.Horizontal;
    this.m_direction = direction;
    this.m_layoutController = isHorizontal
      ? new HorizontalToolbarLayoutController()
      : new VerticalToolbarLayoutController();
    this.Refresh();
  }

  SetAlignedCorner(corner: ToolbarCorner): void {
    const handle = CORNER_HANDLES[corner];
    freeEdges(this.m_strip.m_itemViewContainer);
    this.m_strip.m_itemViewContainer[handle]().Align(this[handle]());
    if (this.m_dataProvider) this.Lifetime.Delay(0, () => this.Refresh());
  }

  public IsCollapsible(): boolean {
    return this.m_collapsible;
  }
  /** Whether the strip is shortened while it doesn't fit its frame. */
  SetCollapsible(collapsible: boolean, refresh = true): void {
    this.m_collapsible = collapsible;
    if (refresh) this.Refresh();
  }

  // The strip

  GetItemViewContainer(): ContainerView {
    return this.m_strip.m_itemViewContainer;
  }

  /** Searches the strip only: not the panel, the trays or the overflow button. */
  LocateToolbarButton(itemId: string): AbstractToolbarButtonControl | null {
    const buttons = this.m_strip.m_itemViews.filter((view) => view instanceof AbstractToolbarButtonControl);
    return buttons.find((button) => button.GetItemId() === itemId) ?? null;
  }

  GetPositionInToolbar(view: View): ToolbarViewPosition {
    const views = this.m_strip.GetViews();
    if (views.length === 1) return ToolbarViewPosition.Single;
    if (view === views[0]) return ToolbarViewPosition.Start;
    return view === views.at(-1) ? ToolbarViewPosition.End : ToolbarViewPosition.Middle;
  }

  /** The strip's current length. */
  public GetToolbarSize(): number {
    return this.m_layoutController.MeasureStrip(this.m_strip.GetViews());
  }
  /** The strip's length when nothing is collapsed. */
  GetFullToolbarSize(): number {
    return this.m_fullToolbarSize ?? 0;
  }
  public SetFullSize(size: number): void {
    if (size === this.m_fullToolbarSize) return;
    this.m_fullToolbarSize = size;
    this.OnFullSizeChanged();
  }
  /** The owner replaces this hook to give the toolbar the room that it wants. */
  OnFullSizeChanged(): void {}

  /** Rebuilds all buttons from the provider. Does nothing without one. */
  Refresh(): void {
    if (!this.m_dataProvider || this.__destroyed) return;
    this.CloseGroupPanel();
    this._ClearStrip();
    const root = this.m_dataProvider.GetRootGroup();
    if (!root) {
      this.SetFullSize(0);
      return;
    }
    this.RegisterRootGroup(root);
    this.SaveRecordGroups(root);
    this.SetFullSize(this.GetToolbarSize());
    this._RememberSize();
    if (this.m_collapsible) this.Collapse();
    this.m_layoutController.UpdateToolbarLayout(this, this.m_strip.m_itemViews, this.m_strip.m_overflowGroupView);
    this.Lifetime.Delay(0, () => this.UpdateHistory());
  }

  /** The items that are shown for an item: itself, or the descendants of a group that is expanded. */
  GetAllDescendants(
    item: IToolbarItem,
    forceGroupExpand = false,
    maxRecursionLevel = Infinity,
    recurseLevel = 1,
  ): IToolbarItem[] {
    if (!(item instanceof ToolbarGroupItem)) return [item];
    if (!forceGroupExpand && !(item.collapsible && recurseLevel <= maxRecursionLevel)) return [item];
    const children = this.m_dataProvider?.GetChildItems(item.GetItemId()) ?? [];
    return children.flatMap((child) => this.GetAllDescendants(child, false, maxRecursionLevel, recurseLevel + 1));
  }

  private RegisterRootGroup(rootGroup: ToolbarGroupItem): void {
    for (const item of this.GetAllDescendants(rootGroup, false, Toolbar.MAX_INLINE_EXPAND)) {
      const id = item.GetItemId();
      if (this.m_strip.m_items.some((shown) => shown.GetItemId() === id)) this._LogDuplicate(id);
      else this.m_strip.Append(item);
    }
  }

  /** Counts the items that are really on the strip, because duplicates were left out. */
  private SaveRecordGroups(rootGroup: ToolbarGroupItem): void {
    const children = this.m_dataProvider?.GetChildItems(rootGroup.GetItemId());
    if (!rootGroup.collapsible || !children) return;
    this.m_strip.m_inlineGroupRecords.push({ group: rootGroup, itemsCount: null, position: 0 });
    let end = 0;
    for (const child of children) {
      const position = end;
      const items = this.GetAllDescendants(child, false, Toolbar.MAX_INLINE_EXPAND, 2);
      for (const item of items) if (this.m_strip.m_items[end] === item) end++;
      if (child instanceof ToolbarGroupItem && child.collapsible) {
        this.m_strip.m_inlineGroupRecords.push({ group: child, itemsCount: end - position, position });
      }
    }
  }

  /** Shortens the strip until it fits the frame. */
  Collapse(): void {
    const available = this.m_layoutController.GetLength(this);
    if (available < LayoutScheme.Current.Toolbar.ButtonSize) return;
    while (this.m_strip.CanShorten() && this.GetToolbarSize() > available) this.m_strip.Shorten();
  }

  private OnToolbarLayoutChanged(): void {
    if (!this.m_dataProvider) return;
    if (this.GetWidth() === this.m_toolbarWidth && this.GetHeight() === this.m_toolbarHeight) return;
    const previousLength =
      this.m_direction === ToolbarDirection.Horizontal ? this.m_toolbarWidth : this.m_toolbarHeight;
    const shortestLength = Math.min(previousLength, this.m_layoutController.GetLength(this));
    this._RememberSize();
    if (this.m_collapsible && shortestLength < this.GetFullToolbarSize()) this.Refresh();
    else this.UpdateHistory();
  }

  /** Panel and trays open towards the middle of the screen, which may now be on the other side. */
  public OnWindowResize(): void {
    const screen = screenOf(this);
    if (!this.m_dataProvider || !screen) return;
    if (screen.GetWidth() === this.m_screenWidth && screen.GetHeight() === this.m_screenHeight) return;
    this.m_screenWidth = screen.GetWidth();
    this.m_screenHeight = screen.GetHeight();
    this.CloseGroupPanel();
    this.UpdateHistory();
  }

  // The group panel

  /** Null until the toolbar has a parent. */
  GetGroupPanel(): ToolbarGroupPanel | null {
    return this.m_groupPanel;
  }
  HasOpenedPanel(): boolean {
    return this.m_groupPanel !== null && this.m_openPanelLifetime !== null;
  }
  /** The button whose panel is open. */
  GetActiveGroupButton(): ToolbarGroupItemButtonControl | null {
    return this.m_activeGroupButton;
  }

  /** Starts to watch for presses outside the panel, which shows once it has a group. */
  OpenGroupPanel(groupButton: ToolbarGroupItemButtonControl): void {
    this.m_openPanelLifetime?.End();
    this.m_openPanelLifetime = this.Lifetime.CreateChild();
    this.m_activeGroupButton = groupButton;
    const listener = (target: View) => this.OnGlobalPointerDown(target);
    this.m_openPanelLifetime.Listen(uiContext(), 'EPD', listener);
    listenToViewportPresses(this.m_openPanelLifetime, listener);
    if (this.m_groupPanel) noteClosableView(this.m_groupPanel, () => this.CloseGroupPanel());
  }

  CloseGroupPanel(): void {
    if (!this.m_openPanelLifetime) return;
    this.m_openPanelLifetime.End();
    this.m_openPanelLifetime = null;
    const focused = View.GetFocusedView();
    if (focused && isInside(focused, this.m_groupPanel, false)) this.m_activeGroupButton?.SetFocus();
    this.m_activeGroupButton?.SetActive(false);
    this.m_activeGroupButton = null;
    if (!this.m_groupPanel) return;
    this.m_groupPanel.Hide();
    freeEdges(this.m_groupPanel);
    this.m_groupPanel.SetInset(0);
  }

  /** Shows the group in the panel, one level below the group that is shown there. */
  RegisterPanelActiveGroup(group: ToolbarGroupItem): void {
    const items =
      group === this.m_strip.m_overflowGroup ? this.m_strip.m_overflowGroupItems : this.GetAllDescendants(group, true);
    this.m_groupPanel?.RegisterGroup(group, items);
  }

  /** Deeper levels keep the offset of the first, so that the panel does not jump as the user steps through it. */
  LayoutPanel(groupLevel: number): void {
    const { m_groupPanel: panel, m_activeGroupButton: button } = this;
    if (!panel || !button) return;
    if (groupLevel === 1) this.m_panelInset = this.m_layoutController.GetPanelInset(button, panel);
    if (groupLevel > 0) this.m_layoutController.LayoutPanel(this, button, panel, this.m_panelInset);
    if (panel.IsVisible()) return;
    panel.Show();
    panel.BringToFront();
  }

  /** The width that the open panel can have without covering the toolbar. */
  GetPanelRoom(): number {
    return this.m_activeGroupButton ? this.m_layoutController.GetPanelRoom(this, this.m_activeGroupButton) : 0;
  }

  /** Closes the panel on a press outside it and its button. Returns false, so that the press reaches its target. */
  public OnGlobalPointerDown(targetView: View): boolean {
    const isOnButton = targetView === this.m_activeGroupButton;
    if (!isOnButton && !this.IsChildOfContainer(targetView, this.m_groupPanel, true)) this.CloseGroupPanel();
    return false;
  }

  /** Also true for deeper descendants. */
  public IsChildOfContainer(view: View, container: View | null, includeContainer = false): boolean {
    return isInside(view, container, includeContainer);
  }

  // History

  /** The trays show the item after `UpdateHistory`. */
  SaveToHistory(item: IToolbarItem): void {
    this.m_historyManager?.AddHistory(item);
  }

  /** Rebuilds the tray beside each group button that has a history. */
  UpdateHistory(): void {
    for (const tray of this.m_historyTrays.splice(0)) this.m_strip.m_itemViewContainer.RemoveView(tray);
    for (const [index, item] of this.m_strip.m_items.entries()) {
      this._AddHistoryTray(this.m_strip.m_itemViews[index], this.m_historyManager?.GetHistory(item) ?? []);
    }
    if (this.m_strip.m_overflowGroupView) {
      this.UpdateOverflowHistory();
      this._AddHistoryTray(this.m_strip.m_overflowGroupView, this.m_overflowGroupHistory);
    }
    // When an item starts late, the user may have opened a panel since, which the new trays must not cover.
    const topmost = findTopmostClosableView();
    if (topmost instanceof ToolbarGroupPanel) topmost.BringToFront();
  }

  private UpdateOverflowHistory(): void {
    const history = this.m_historyManager?.GetOverallHistory() ?? [];
    this.m_overflowGroupHistory = history.filter((item) => this.IsOverflowDescendant(item)).slice(0, MAX_HISTORY_NUM);
  }

  public IsOverflowDescendant(item?: IToolbarItem | null): boolean {
    if (!item?.parentId) return false;
    return (
      this.m_strip.m_overflowGroupItems.includes(item) ||
      this.IsOverflowDescendant(this.m_dataProvider?.GetGroupItem(item.parentId))
    );
  }

  private _AddHistoryTray(groupButton: View, history: readonly IToolbarItem[]): void {
    if (!(groupButton instanceof ToolbarGroupItemButtonControl)) return;
    const buttons = history.flatMap((item) => item.CreateItemView(ToolbarItemType.Toolbar, this, true) ?? []);
    if (buttons.length > 0)
      this.m_historyTrays.push(this.m_layoutController.CreateHistoryTray(buttons, this, groupButton));
  }

  private _ClearStrip(): void {
    this.m_strip.Clear();
    this.m_historyTrays = [];
    this.m_overflowGroupHistory = [];
    this.m_layoutController.SetInitialDimensions(this);
  }

  private _LogDuplicate(id: string): void {
    const name = this.GetPlatformTargetId();
    LOGE(`ERROR: [Toolbar.RegisterRootGroup] skip adding view ${id}item already included in toolbar [${name}]`);
  }

  private _RememberSize(): void {
    this.m_toolbarWidth = this.GetWidth();
    this.m_toolbarHeight = this.GetHeight();
  }

  /** A new parent may lie on another screen, so the views that were added to the former one are replaced. */
  private _CreateFloatingViews(): void {
    this.CloseGroupPanel();
    for (const view of [this.m_groupPanel, this.m_hiddenOverlay]) if (view) destroyView(view);
    const screen = screenOf(this);
    if (!screen) return;
    this.m_groupPanel = this.Lifetime.Own(new ToolbarGroupPanel(this));
    this.m_groupPanel.SetPlatformTargetId(`${this.GetPlatformTargetId()}_GroupPanel`);
    this.m_groupPanel.Hide();
    screen.AddView(this.m_groupPanel);
    this.m_hiddenOverlay = this.Lifetime.Own(watchScreen(screen, () => this.OnWindowResize()));
    this.m_hiddenOverlay.SetPlatformTargetId(`${this.GetPlatformTargetId()}_HiddenOverlay`);
  }
}
