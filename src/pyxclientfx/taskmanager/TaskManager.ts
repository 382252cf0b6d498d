import { ZoneState } from '../configurableui/enums';
import type { ZonePlace } from '../configurableui/grid/ZoneCell';
import { ZoneHelper } from '../configurableui/grid/ZoneHelper';
import type { IConfigurableCreateInfo } from '../configurableui/items/IConfigurable';
import { stageOf } from '../configurableui/stages/stageOf';
import { ConfigurableUiWidgetControl, type WidgetOptions } from '../configurableui/widgets/ConfigurableUiWidgetControl';
import type { ZoneStateChangeEventArgs } from '../configurableui/widgets/ZoneStateChangeEventArgs';
import { expectOfHost, reportHostMistake } from '../core/bridge/hostMistakes';
import type { Lifetime } from '../core/lifetime/Lifetime';
import { LOGD, VaAssert } from '../core/log';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared } from '../core/shared';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { AbstractToolbarButtonControl } from '../toolbars/buttons/AbstractToolbarButtonControl';
import { ToolbarCorner, ToolbarDirection } from '../toolbars/enums';
import type { IToolbarItem } from '../toolbars/items/IToolbarItem';
import { Toolbar } from '../toolbars/Toolbar';
import type { View } from '../views/View';
import { ViewGroup } from '../views/ViewGroup';
import { FrontstageViewGroupContainerManager } from './FrontstageViewGroupContainerManager';
import {
  cornerSize,
  type TaskManagerLayoutHandler,
  TopLeftLayoutHandler,
  TopRightLayoutHandler,
} from './layoutHandlers';
import type { TaskManagerButtonData, TaskManagerItemData, TaskManagerItemEntry } from './messages';
import { TaskManagerButtonsFactory } from './TaskManagerButtonsFactory';
import { TaskManagerGroup } from './TaskManagerGroup';
import { TaskManagerItem } from './TaskManagerItem';
import { type AnyTaskManagerItem, TaskManagerItemMap } from './TaskManagerItemMap';
import { TaskManagerMainButtonControl } from './TaskManagerMainButtonControl';
import { TaskManagerTask } from './TaskManagerTask';
import { TaskManagerToolbarDataProvider } from './TaskManagerToolbarDataProvider';
import { ToolsRoom } from './ToolsRoom';

interface TaskManagerOptions extends WidgetOptions {
  /** "ApplicationButton", "NavigationCube", or anything else for an empty corner. */
  cornerItem?: string;
  activeTaskId?: string;
  /** The top-level items by id, normally the tasks. */
  items?: Record<string, TaskManagerItemData>;
  /** Shown in a row below the common items, whichever task is active. */
  buttons?: TaskManagerButtonData[];
}

/** The distance of the navigation cube from the screen's edges. */
const CUBE_INSET = 42;

const log = (text: string) => LOGD('PyxClientFx.ConfigurableUi.TaskManager', `Update: ${text}`);

/**
 * The widget in a top corner that shows the active task: the main button, the task's common items beside it and its
 * items below it. The host describes all items at creation and then reports each change of their state.
 */
export class TaskManager extends ConfigurableUiWidgetControl {
  static readonly s_viewgroupContainersManager = new FrontstageViewGroupContainerManager();

  private readonly m_itemMap = new TaskManagerItemMap((itemData) => this.CreateItem(itemData));
  private readonly m_cornerItem: string | undefined;
  private m_initialParams: TaskManagerOptions | null;
  private m_currentTaskId: string | null;
  private m_isUpdating = false;
  private m_isUpdateInterrupted = false;
  private m_isSuspended = false;
  private m_layoutHandler: TaskManagerLayoutHandler | null = null;
  private m_mainButton: TaskManagerMainButtonControl | null = null;
  private m_buttons: View[] = [];
  // The toolbars are missing in a task manager that is never initialized, because an earlier one takes its place.
  private m_itemsToolbar?: Toolbar;
  private m_commonItemsToolbar?: Toolbar;
  private m_itemTracking: Lifetime | null = null;
  private m_pageTracking: Lifetime | null = null;
  private readonly m_room = new ToolsRoom(this);

  constructor(createInfo: IConfigurableCreateInfo, options: TaskManagerOptions) {
    super(createInfo, options);
    this.m_cornerItem = options.cornerItem;
    this.m_currentTaskId = options.activeTaskId ?? null;
    this.m_initialParams = { ...options };
  }

  override _Initialize(): void {
    super._Initialize();
    this.m_itemMap.LoadItemsMap(this.m_initialParams?.items ?? {});
    delete this.m_initialParams?.items;
    if (this.m_cornerItem === 'ApplicationButton')
      this.m_mainButton = this.AddView(new TaskManagerMainButtonControl(this));
    else if (this.m_cornerItem === 'NavigationCube') this.RequestLayoutChangedCallback();
    this.m_buttons = (this.m_initialParams?.buttons ?? []).flatMap((data) => this._AddButton(data) ?? []);
    this.m_itemsToolbar = this._AddToolbar(ToolbarDirection.Vertical);
    this.m_commonItemsToolbar = this._AddToolbar(ToolbarDirection.Horizontal);
    this.Lifetime.Listen(this, 'suspended', (isSuspended) => this._OnSuspended(isSuspended));
    this.TrackItemEvents();
    this.TrackPageLoads();
    this.m_itemsToolbar.SetDataProvider(new TaskManagerToolbarDataProvider(this, false));
    this.m_commonItemsToolbar.SetDataProvider(new TaskManagerToolbarDataProvider(this, true));
    const task = this.GetActiveTask();
    if (task) this.processPageItems([...task.GetItems(true), ...task.GetCommonItems(true)]);
    else this._ExpectActiveTask();
    this.SetForcePointerEventsPassThrough();
    if (shared.s_context?.IsAndroidPlatform()) PlatformViewProxy.SetClipChildren(this, false);
  }

  override OnDestroy(): void {
    this.m_itemMap.Clear();
    this.m_layoutHandler = null;
    TaskManager.s_viewgroupContainersManager.OnTaskManagerHidden(this);
    super.OnDestroy();
  }

  // Items

  GetItem(id?: string | null): AnyTaskManagerItem | null {
    return this.m_itemMap.Get(id);
  }

  /** Returns null once the task manager is destroyed. A callback gets the same result, at once. */
  GetTasks(callback?: (tasks: TaskManagerTask[] | null) => void): TaskManagerTask[] | null {
    const tasks = this.__destroyed ? null : this.m_itemMap.GetTasks();
    callback?.(tasks);
    return tasks;
  }

  /** A callback gets the same result, at once. */
  GetActiveTask(callback?: (task: TaskManagerTask | null) => void): TaskManagerTask | null {
    const item = this.GetItem(this.m_currentTaskId);
    const task = item instanceof TaskManagerTask ? item : null;
    callback?.(task);
    return task;
  }

  /** The host may start the first task later. */
  private _ExpectActiveTask(): void {
    const mistake = `The task manager "${this.GetConfigurableUiControlId()}" shows no tools`;
    const isDone = () => this.__destroyed || this.GetActiveTask() !== null;
    expectOfHost(isDone, `${mistake}, because its "activeTaskId" names none of its tasks`);
  }

  protected CreateItem(itemData: TaskManagerItemData): AnyTaskManagerItem {
    if (itemData.type === 'Group') return new TaskManagerGroup(this, itemData);
    return itemData.type === 'Task' ? new TaskManagerTask(this, itemData) : new TaskManagerItem(this, itemData);
  }

  /** Searches the two strips of buttons, but not their panels. */
  LocateToolbarButton(itemId: string): AbstractToolbarButtonControl | null {
    return (
      this.m_commonItemsToolbar?.LocateToolbarButton(itemId) ?? this.m_itemsToolbar?.LocateToolbarButton(itemId) ?? null
    );
  }

  /** Takes the items' flags from the host's data, and returns whether any has changed. */
  protected UpdateCachedItems(itemsData?: readonly TaskManagerItemEntry[] | null): boolean {
    return this.m_itemMap.ApplyStates(itemsData);
  }

  /** Rebuilds both toolbars; a task that is passed becomes the active one. A call from within makes it run once more. */
  protected UpdateItemPanels(activeTask: TaskManagerTask | null = null, force = false): void {
    if (activeTask?.id === this.m_currentTaskId && !force) {
      log("won't update for the same task (force=false).");
      return;
    }
    if (this.m_isUpdating) {
      log('panels update interrupted.');
      this.m_isUpdateInterrupted = true;
      return;
    }
    this.m_isUpdating = true;
    try {
      this._RefreshToolbars(activeTask ?? this.GetActiveTask());
    } finally {
      this.m_isUpdating = false;
    }
    if (!this.m_isUpdateInterrupted) return;
    this.m_isUpdateInterrupted = false;
    this.UpdateItemPanels();
  }

  public _GetInitialUpdateParams(): TaskManagerOptions | null {
    return this.m_initialParams;
  }
  public _GetCurrentTaskId(): string | null {
    return this.m_currentTaskId;
  }
  _GetMainButton(): TaskManagerMainButtonControl | null {
    return this.m_mainButton;
  }
  public GetLayoutHandler(): TaskManagerLayoutHandler | null {
    return this.m_layoutHandler;
  }

  private _RefreshToolbars(task: TaskManagerTask | null): void {
    log('updating panels.');
    this.m_currentTaskId = task?.id ?? null;
    if (!task) {
      this.m_commonItemsToolbar?.Refresh();
      this.m_itemsToolbar?.Refresh();
      log('no active task.');
      return;
    }
    log(`updating for active task: '${task.id}'.`);
    log('got items.');
    this.m_itemsToolbar?.Refresh();
    log('got common items.');
    if (!this.m_isUpdateInterrupted) this.m_commonItemsToolbar?.Refresh();
    log(`all panels updated (was interrupted = ${this.m_isUpdateInterrupted}).`);
    this.m_initialParams = null;
  }

  // The host's notifications

  protected TrackItemEvents(): void {
    this.StopTrackingItemEvents();
    const tracking = this.Lifetime.CreateChild();
    this.m_itemTracking = tracking;
    tracking.Listen(this, 'itemStarted', (id) => {
      if (!this.GetItem(id)) reportHostMistake(`The host has started the tool "${id}", which no task has`);
      this._OnItemStarted(this.GetItem(id));
    });
    tracking.Listen(this, 'itemChanged', (id) =>
      this._OnItemChanged(this.m_isSuspended || typeof id !== 'string' ? null : this.GetItem(id)),
    );
    tracking.Listen(this, 'updateItems', (data) => this._OnItemsUpdated(data?.id, data?.items));
    tracking.Listen(this, 'updateCommonItems', (data) => this._OnItemsUpdated(data?.id, data?.commonItems));
    tracking.Listen(this, 'itemEnded', (id) => this._OnItemEnded(this.GetItem(id)));
  }

  protected StopTrackingItemEvents(): void {
    this.m_itemTracking?.End();
  }

  private _OnItemStarted(item: AnyTaskManagerItem | null): void {
    if (!item) return;
    item.SetActiveInternal(true);
    item.BroadcastMessage('Refresh', [item]);
    if (item instanceof TaskManagerTask) {
      this.m_mainButton?.NotifyTaskStarted(item);
      this.UpdateItemPanels(item);
    } else if (isPage(item)) {
      this.LoadViewGroupForItem(item);
    }
    this._DismissPopUp();
  }

  private _OnItemChanged(item: AnyTaskManagerItem | null): void {
    if (!item) return;
    item.BroadcastMessage('Refresh', [item]);
    this.UpdateItemPanels(item instanceof TaskManagerTask ? item : null, true);
    this._DismissPopUp();
  }

  /** Returns the tools to their place once the hub has popped them up and the user has pressed one. */
  private _DismissPopUp(): void {
    if (this.GetZone()?.GetCurrentState() === ZoneState.Popup) stageOf(this)?.GetHubControl()?.DismissPopUpZone();
  }

  private _OnItemsUpdated(id?: string, entries?: TaskManagerItemEntry[]): void {
    if (id && this.UpdateCachedItems(entries)) this._OnItemChanged(this.GetItem(id));
  }

  private _OnItemEnded(item: AnyTaskManagerItem | null): void {
    if (!item) return;
    item.SetActiveInternal(false);
    item.BroadcastMessage('Refresh', [item]);
    if (isPage(item)) this.UnloadViewGroupForItem(item);
  }

  private _OnSuspended(isSuspended: boolean): void {
    this.m_isSuspended = isSuspended;
    if (!isSuspended) this.UpdateItemPanels();
  }

  // Pages: view groups that are named like an item, shown in an overlay over the stage

  protected processPageItems(items: readonly IToolbarItem[]): void {
    for (const item of items) if (isPage(item) && item.IsActive()) this.LoadViewGroupForItem(item);
  }

  /** A page that is already shown stays: the host confirms each start, also one that the page itself reported. */
  protected LoadViewGroupForItem({ id, pageSourceFile }: TaskManagerItem): void {
    const container = TaskManager.s_viewgroupContainersManager.GetContainer(this);
    if (!container || container.GetLoadedViewGroup()?.GetName() === id) return;
    if (pageSourceFile) container.LoadViewGroupFromFile(pageSourceFile, id);
    else VaAssert(container.LoadViewGroupByName(id), `Failed to load the requested view group '${id}'`);
    this._ReportUnknownViewGroup(id);
  }

  protected UnloadViewGroupForItem({ id }: TaskManagerItem): void {
    const container = TaskManager.s_viewgroupContainersManager.GetContainer(this);
    if (container?.GetLoadedViewGroup()?.GetName() === id) container.UnloadLoadedViewGroup();
  }

  /** Starts and ends an item when its view group loads and unloads, whoever causes that. */
  protected TrackPageLoads(): void {
    this.StopTrackingPageLoads();
    this.m_pageTracking = this.Lifetime.CreateChild();
    this.m_pageTracking.Listen(ViewGroup._GetMessageHandler(), 'VGL', (group) => this._OnPageLoaded(group.GetName()));
    this.m_pageTracking.Listen(ViewGroup._GetMessageHandler(), 'VGU', (group) =>
      this._OnPageUnloading(group.GetName()),
    );
  }

  protected StopTrackingPageLoads(): void {
    this.m_pageTracking?.End();
  }

  private _OnPageLoaded(name: string | null): void {
    const item = this.GetItem(name);
    if (!item || !this.IsVisible()) return;
    TaskManager.s_viewgroupContainersManager.OnPageLoaded(this);
    if (item instanceof TaskManagerItem || item instanceof TaskManagerTask) item.Start();
  }

  private _OnPageUnloading(name: string | null): void {
    const item = this.GetItem(name);
    if (!item || !this.IsVisible()) return;
    TaskManager.s_viewgroupContainersManager.OnPageUnloaded(this);
    if (item instanceof TaskManagerItem) item.End();
  }

  /** Does not call the base hook, so that the widget's decorations stay inside it. */
  override OnSetParent(): void {
    TaskManager.s_viewgroupContainersManager.OnTaskManagerShown(this);
  }
  override _OnShow(): void {
    super._OnShow();
    TaskManager.s_viewgroupContainersManager.OnTaskManagerShown(this);
  }
  override _OnHide(): void {
    super._OnHide();
    TaskManager.s_viewgroupContainersManager.OnTaskManagerHidden(this);
  }

  // Size and place

  /**
   * Lets the toolbars reach over all zones of the open stage: always, or only while the task manager's own zone is too
   * small for them.
   */
  LeaveZone(isAlways: boolean): void {
    this.m_room.LeaveZone(isAlways);
  }

  GetRequestedWidth(): number {
    return lengthWith(this.m_commonItemsToolbar);
  }
  GetRequestedHeight(): number {
    return lengthWith(this.m_itemsToolbar);
  }

  override OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    if (args.GetNewState() === ZoneState.Minimized) this.OnMinimize();
    if (args.GetNewState() !== ZoneState.Open) return;
    this.AlignToZone(this.GetZone());
    this.OnRestore();
  }

  /** Does nothing for a minimized zone, so call it before the zone's state changes. */
  public OnMinimize(): void {
    if (this.GetZone()?.GetCurrentState() !== ZoneState.Minimized) this.BroadcastMessage('Minimized');
  }
  /** Does nothing unless the zone is minimized, so call it before the zone's state changes. */
  public OnRestore(): void {
    if (this.GetZone()?.GetCurrentState() === ZoneState.Minimized) this.BroadcastMessage('Restored');
  }

  /** The first zone decides permanently whether the layout is mirrored. */
  protected AlignToZone(zone: ZonePlace | null): void {
    this.m_layoutHandler ??= zone && this._CreateLayoutHandler(zone);
    const handler = this.m_layoutHandler;
    if (!handler || !this.m_itemsToolbar || !this.m_commonItemsToolbar) return;
    if (zone && !handler.IsRightToLeftLayout())
      zone.GetContainer().ToolsCorner = cornerSize() + LayoutScheme.Current.Toolbar.ButtonSize;
    if (this.m_mainButton) handler.LayoutApplicationButton(this.m_mainButton, this);
    handler.LayoutButtons(this.m_buttons, this);
    handler.LayoutCommonItemsToolbar(this.m_commonItemsToolbar, this);
    handler.LayoutItemsToolbar(this.m_itemsToolbar, this);
  }

  /** Tells the host where to draw its navigation cube: in the corner, beside an external panel that has slid in. */
  override OnLayoutChanged(): void {
    const zone = this.GetZone();
    if (!zone) return;
    const isRight = ZoneHelper.IsRightTopZone(zone);
    if (!isRight && !ZoneHelper.IsLeftTopZone(zone)) return;
    const zones = zone.GetContainer();
    const offset = (isRight ? zones.GetRightExternalPanel() : zones.GetLeftExternalPanel())?.GetLeftOffset() ?? 0;
    const x = (isRight ? -offset : offset) + CUBE_INSET;
    this.Request('UpdateNavigationCubeLocation', { edge: isRight ? 'right' : 'left', x, y: CUBE_INSET });
  }

  private _CreateLayoutHandler(zone: ZonePlace): TaskManagerLayoutHandler | null {
    if (ZoneHelper.IsLeftTopZone(zone)) return new TopLeftLayoutHandler();
    if (!ZoneHelper.IsRightTopZone(zone)) {
      VaAssert(false, 'Task manager only supports top left and top right zones.');
      reportHostMistake('A task manager needs the zone "topLeft" or "topRight"');
      return null;
    }
    this.m_itemsToolbar?.SetAlignedCorner(ToolbarCorner.RightTop);
    this.m_commonItemsToolbar?.SetAlignedCorner(ToolbarCorner.RightTop);
    return new TopRightLayoutHandler();
  }

  private _AddButton(data: TaskManagerButtonData): View | null {
    const item = new TaskManagerItem(this, data);
    const button = TaskManagerButtonsFactory.GetInstance().Create(data.buttonClass, this, item);
    return button && this.AddView(button);
  }

  private _AddToolbar(direction: ToolbarDirection): Toolbar {
    const toolbar = new Toolbar(direction);
    toolbar.SetPlatformTargetId(`${this.GetPlatformTargetId()}_${ToolbarDirection[direction]}Toolbar`);
    toolbar.SetCollapsible(true);
    toolbar.OnFullSizeChanged = () => {
      if (this.CurrentStage?.IsOpen()) this.CurrentStage.UpdateZonesLayout();
    };
    this.AddView(toolbar);
    return toolbar;
  }
}

function isPage(item: IToolbarItem): item is TaskManagerItem & { type: 'Page' } {
  return item instanceof TaskManagerItem && item.type === 'Page';
}

/** The length of the corner and a toolbar, with a margin after each. */
function lengthWith(toolbar?: Toolbar): number {
  return cornerSize() + (toolbar?.GetFullToolbarSize() ?? 0) + LayoutScheme.Current.SmallMargin;
}
