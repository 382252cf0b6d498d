import type { Button } from '../../controls/buttons/Button';
import type { ViewContext } from '../../core/contexts/ViewContext';
import { LOGD, LOGW } from '../../core/log';
import type { Promise } from '../../core/Promise';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ContentLayout } from '../contentlayouts/ContentLayout';
import { ConfigurableUiEvent, FrontstageState, LOG_NAMESPACE, ModalStageOpenMode, StageType } from '../enums';
import type { HubOverlay } from '../hub/HubOverlay';
import type { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';
import type { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import type { ConfigurableUiExternalPanelControl } from '../items/ConfigurableUiExternalPanelControl';
import { IConfigurable, type IConfigurableCreateInfo } from '../items/IConfigurable';
import type { IStageConfigurable } from '../items/IStageConfigurable';
import { getItemManager } from '../items/itemManager';
import type { ClosedInfo, OpenStageOptions } from '../messages';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import type { ConfigurableUiMergedZone } from '../zones/ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from '../zones/ConfigurableUiZone';
import type { ConfigurableUiZonesContainer } from '../zones/ConfigurableUiZonesContainer';
import { isZone } from '../zones/guards';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import type { ZoneStage } from '../zones/ZoneStage';
import { isContent, isPanel, isWidget } from './controlTypes';
import type { FrontstageManager } from './FrontstageManager';
import type { FrontstagePlaceholder } from './FrontstagePlaceholder';
import type { StageControls } from './StageControls';
import type { RightPressToolbarLike } from './StageOverlays';
import type { TemporaryStage } from './TemporaryStage';
import type { ViewContextHelper } from './ViewContextHelper';

/** A stage's entry in the UI configuration. */
interface FrontstageOptions {
  frontstageManager: FrontstageManager;
  id: string;
  /** "modal", "temporary", or anything else for a primary stage. */
  type?: string;
  hubEnabled?: boolean;
  rightPressToolbarEnabled?: boolean;
  defaultLayout?: string;
  /** The configuration id of the content control that is active at first. */
  activeContent?: string;
  numContentControls?: number;
}

const log = (text: string) => LOGD(LOG_NAMESPACE, text);

/**
 * One screen of the configurable UI: content in the middle, zones of widgets around it, panels at the edges. It has no
 * view of its own; its controls are placed on the screen of its view context. Primary and temporary stages share one set
 * of controls, that of the stage prepared last. So while one of them is closed, it returns the controls of another.
 */
export abstract class FrontstageImpl extends IConfigurable implements ZoneStage {
  m_frontstageManager: FrontstageManager;
  private m_frontstageId: string;
  private m_stageType: StageType;
  private m_hubEnabled: boolean;
  private m_rightPressToolbarEnabled: boolean;
  private m_defaultLayoutId: string | null;
  private m_activeContentId: string | null;
  private m_contentControlsCount: number | undefined;
  private m_openParameters: unknown;
  private m_state: FrontstageState;
  private m_openingCount: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_openParameters = null;
    this.m_state = FrontstageState.Initialized;
    this.m_openingCount = 0;
  }

  constructor(createInfo: IConfigurableCreateInfo, options: FrontstageOptions) {
    super({ ...createInfo, viewType: -1 }, options);
    this.m_frontstageManager = options.frontstageManager;
    this.m_frontstageId = options.id;
    this.m_stageType = FrontstageImpl.GetStageTypeFromString(options.type);
    this.m_hubEnabled = !!options.hubEnabled;
    this.m_rightPressToolbarEnabled = !!options.rightPressToolbarEnabled;
    this.m_defaultLayoutId = options.defaultLayout ?? null;
    this.m_activeContentId = options.activeContent ?? null;
    this.m_contentControlsCount = options.numContentControls;
    this.RegisterMessageListener('opening', (params) => this.OnOpening(params));
    this.RegisterMessageListener('opened', () => this.OnOpened());
    this.RegisterMessageListener('closed', (info?: ClosedInfo | null) => this.OnClosed(info));
    this.RegisterMessageListener('activated', () => this.OnActivated());
    this.RegisterMessageListener('activeContentChanged', (change) => this._OnActiveContentChanged(change));
    this.m_frontstageManager.OnFrontstageCreated(this);
  }

  private static GetStageTypeFromString(type?: string): StageType {
    if (type === 'modal') return StageType.Modal;
    if (type === 'temporary') return StageType.Temporary;
    return StageType.Primary;
  }

  // Defined by each kind of stage

  /** The stage from which this one was opened, if it leads back there. */
  get PreviousStage(): FrontstageImpl | FrontstagePlaceholder | null {
    return null;
  }
  /** Whether this stage, when it opens, may destroy controls of earlier stages that it doesn't use. */
  get CanDestroyPreviousStageControls(): boolean {
    return true;
  }
  protected _OnOpening(): void {}
  _OnOpened(): void {}
  protected _OnActivated(): void {}
  _OnClosing(): void {}
  _OnClosed(): void {}
  abstract _GetViewContextHelper(): ViewContextHelper;
  abstract _GetStageControls(): StageControls;

  // Configuration and current state

  public get StageManager(): FrontstageManager {
    return this.m_frontstageManager;
  }
  get Type(): StageType {
    return this.m_stageType;
  }
  get IsHubEnabled(): boolean {
    return this.m_hubEnabled;
  }
  get IsRightPressToolbarEnabled(): boolean {
    return this.m_rightPressToolbarEnabled;
  }
  get DefaultLayoutId(): string | null {
    return this.m_defaultLayoutId;
  }
  get ContentControlsCount(): number | undefined {
    return this.m_contentControlsCount;
  }
  /** Changes on each opening and closing, so that deferred work can detect that its opening is over. */
  get OpeningCount(): number {
    return this.m_openingCount;
  }
  get ViewContextHelper(): ViewContextHelper {
    return this._GetViewContextHelper();
  }
  GetFrontstageId(): string {
    return this.m_frontstageId;
  }
  GetState(): FrontstageState {
    return this.m_state;
  }
  /**
   * True once the host announces the opening, before the controls are placed. The promise of `Open` waits for those.
   */
  IsOpen(): boolean {
    return this.m_state === FrontstageState.Opened;
  }
  /** What the stage was opened with. Null once it has closed. */
  GetOpenParameters(): unknown {
    return this.m_openParameters;
  }
  /** The screen of the stage; null until it is ready. */
  override GetViewContext(): ViewContext | null {
    return this.ViewContextHelper.ViewContext;
  }

  /** The ids of the stages that this one leads back to, the nearest first. */
  get PreviousStageIds(): string[] {
    const ids: string[] = [];
    let stage = this.PreviousStage;
    while (stage && !ids.includes(stage.GetFrontstageId())) {
      ids.push(stage.GetFrontstageId());
      stage = 'PreviousStage' in stage ? stage.PreviousStage : null;
    }
    return ids;
  }

  // Requests

  /**
   * The promise resolves once all controls of the stage are ready. It stays pending if the stage is closed before that,
   * or if the host refuses to open it. In the latter case `onRefused` runs.
   */
  Open(
    params: unknown = null,
    closeBackstage = false,
    openMode: ModalStageOpenMode | null = ModalStageOpenMode.Replace,
    onRefused?: () => void,
  ): Promise<FrontstageImpl> {
    const callback = this.m_frontstageManager.GetStageOpenedCallback(this.m_frontstageId);
    if (!this.IsOpen()) {
      callback.Reset();
      callback.Await();
    }
    const options: OpenStageOptions = { params, closeBackstage: !!closeBackstage };
    if (openMode !== null) options.openMode = ModalStageOpenMode[openMode];
    const refuse = () => {
      callback.NotifyRefused();
      LOGW(LOG_NAMESPACE, `The host refused to open stage '${this.m_frontstageId}'`);
      onRefused?.();
    };
    this.Request('open', options, null, refuse, true);
    return callback.Promise;
  }
  /** Only asks the host. The stage changes once the host announces it. */
  Close(): void {
    this.Request('close', null, null, null, true);
  }
  /** Only asks the host. The stage changes once the host announces it. */
  Minimize(): void {
    this.Request('minimize', null, null, null, true);
  }
  /** Only asks the host. The stage changes once the host announces it. */
  Restore(): void {
    this.Request('restore', null, null, null, true);
  }
  /** Only asks the host. The stage changes once the host announces it. */
  SetActiveContent(content: ConfigurableUiContentControl): void {
    this.Request('setActiveContent', { newContentId: content.GetConfigurableUiControlId() });
  }
  /** `onRefused` runs when the host does not merge them. */
  MergeZones(zoneA: ConfigurableUiZone, zoneB: ConfigurableUiZone, onRefused: (() => void) | null = null): void {
    this.Request('mergeZones', { zoneA: zoneA.GetLocation(), zoneB: zoneB.GetLocation() }, null, onRefused);
  }
  AddZoneToMerge(
    zone: ConfigurableUiZone,
    mergedZone: ConfigurableUiMergedZone,
    onRefused: (() => void) | null = null,
  ): void {
    const options = { zone: zone.GetLocation(), merge: mergedZone.GetUniqueId() };
    this.Request('addZoneToMerge', options, null, onRefused);
  }
  RemoveZoneFromMerge(zone: ConfigurableUiZone, mergedZone: ConfigurableUiMergedZone): void {
    this.Request('removeZoneFromMerge', { zone: zone.GetLocation(), merge: mergedZone.GetUniqueId() });
  }
  Unmerge(mergedZone: ConfigurableUiMergedZone, onRefused: (() => void) | null = null): void {
    this.Request('unmergeZones', { merge: mergedZone.GetUniqueId() }, null, onRefused);
  }

  // Lifecycle notifications from the host

  OnOpening(params: unknown): void {
    log(`Opening stage: '${this.m_frontstageId}'`);
    this.m_openingCount++;
    // An opening that the host began by itself has to be waited for as well.
    this.m_frontstageManager.GetStageOpenedCallback(this.m_frontstageId).Reset();
    this.m_frontstageManager.Host._DismissPendingNotifications(null);
    this.GetViewContext();
    this._GetStageControls().Prepare(this);
    this.m_frontstageManager.NotifyOpening(this);
    this.m_state = FrontstageState.Opening;
    this.m_openParameters = params;
    this._OnOpening();
  }

  public OnOpened(): void {
    this.m_state = FrontstageState.Opened;
    // The manager chained the creation of each control to the same promise earlier, so they all exist when this runs.
    const opening = this.m_openingCount;
    this.ViewContextHelper.Promise.Then(() => {
      if (this.m_openingCount === opening) this.OnViewContextReady();
    });
    log(`Opened stage: '${this.m_frontstageId}'`);
  }

  private OnViewContextReady(): void {
    log(`ViewContext of stage '${this.m_frontstageId}' is ready`);
    const viewContext = this.GetViewContext()!;
    PlatformViewProxy.SetClipChildren(viewContext.GetContainerView()!, false);
    const controls = this._GetStageControls();
    controls.ViewContext = viewContext;
    const opening = this.m_openingCount;
    controls.InitializeControls(this).Then(() => {
      if (this.m_openingCount === opening) this._OnControlsReady();
    });
  }

  private _OnControlsReady(): void {
    log('All controls ready');
    this.m_frontstageManager.GetStageOpenedCallback(this.m_frontstageId).NotifyStageOpened(this);
    this._OnOpened();
    getItemManager().BroadcastMessage(ConfigurableUiEvent.FrontstageOpened, [this]);
    log(`Stage '${this.m_frontstageId}' opened`);
  }

  OnClosed(info?: ClosedInfo | null): void {
    const replacement = info?.replacedByFrontstage;
    const replacing = replacement ? this.m_frontstageManager.GetFrontstage(replacement.id) : null;
    const commonControlIds = this.GetCommonControlIds(replacement?.controls);
    const isGoingBack = !!replacement && this.PreviousStageIds.includes(replacement.id);
    log(`Closing stage: '${this.m_frontstageId}'. Replaced: ${replacing ? 'True' : 'False'}`);
    if (replacing) {
      const mode = info?.replaceMode === 'pop' ? 'Pop' : 'Push';
      log(`Replaced by stage: '${replacing.GetFrontstageId()}'. Replacement mode: ${mode}`);
    }

    this.m_openingCount++;
    this._GetStageControls().Suspend(this, replacing);
    this._OnClosing();
    getItemManager().BroadcastMessage(ConfigurableUiEvent.FrontstageClosing, [this, replacing, commonControlIds]);
    if (replacing && !isGoingBack) this._LeadBackFrom(replacing);
    this.m_openParameters = null;
    this.m_state = FrontstageState.Closed;
    this.m_frontstageManager.NotifyClosed(this);
    this._OnClosed();
    getItemManager().BroadcastMessage(ConfigurableUiEvent.FrontstageClosed, [this, replacing, commonControlIds]);
    log(`Closed stage: '${this.m_frontstageId}'`);
  }

  private _LeadBackFrom(replacing: FrontstageImpl | FrontstagePlaceholder): void {
    if (replacing.Type !== StageType.Temporary || this.Type === StageType.Modal) return;
    (replacing as TemporaryStage).PreviousStageId = this.m_frontstageId;
  }

  private OnActivated(): void {
    this._OnActivated();
    getItemManager().BroadcastMessage(ConfigurableUiEvent.FrontstageActivated, [this]);
  }

  private _OnActiveContentChanged({ activeContentId }: { activeContentId: string }): void {
    const content = this.GetContentControl(activeContentId);
    const previous = this.GetActiveContent();
    if (!content || content === previous) return;
    previous?._OnDeactivated();
    content._OnActivated();
    this.m_activeContentId = content.GetConfigurableUiControlId();
  }

  _OnActiveContentLayoutChanged(layout: ContentLayout): void {
    this._GetStageControls().RecreateContentContainer(layout);
  }

  /** Called when content leaves the stage. If it was the active content, none is active afterwards. */
  _OnContentRemoved(content: ConfigurableUiContentControl): void {
    if (content.GetConfigurableUiControlId() === this.m_activeContentId) this.m_activeContentId = null;
  }

  OnZoneCreated(zone: IConfigurableUiZone): void {
    const controls = this._GetStageControls();
    zone.CurrentStage = this;
    controls.AddZone(zone);
    // While the stage is opening, its zones are placed all together.
    if (controls.IsInitialized) this._PlaceZone(zone);
  }

  private _PlaceZone(zone: IConfigurableUiZone): void {
    // The zone's widget stack is created for the cell that the zone is in.
    if (isZone(zone)) this.GetZones()?.AddZone(zone);
    zone.OnStageChanged(this);
    zone.ChangeZoneState(zone.GetDefaultState(), null, null, true);
    // The zone's widgets may have been created before the zone.
    for (const widget of this.GetWidgets().values()) {
      if (widget.GetZone(true) === zone) this._GetStageControls().AddAndLayoutControl(widget);
    }
  }

  OnControlCreated(control: ConfigurableUiControl): void {
    const id = control.GetConfigurableUiControlId();
    control.CurrentStage = this;
    // The host may announce an existing control again.
    if (this.GetControl(id) === control) return;
    const controls = this._GetStageControls();
    if (isContent(control)) controls.AddContentControl(control);
    else if (isPanel(control)) controls.SetExternalPanel(control);
    else if (isWidget(control)) controls.AddWidget(control);
    if (controls.IsInitialized) controls.PlaceLateControl(this, id);
  }

  // The controls of the stage

  /** Returns the ids of this stage's controls that are also in the list. */
  private GetCommonControlIds(ids?: readonly string[] | null): string[] {
    return ids ? [...this.GetControls().keys()].filter((id) => ids.includes(id)) : [];
  }

  /** Every item that the host's notifications can address, by unique id. */
  get NotificationTargets(): Map<string, IStageConfigurable> {
    const controls = this._GetStageControls();
    const targets = [
      ...controls.Widgets.values(),
      ...controls.Zones.values(),
      ...controls.ContentControls,
      ...controls.ExternalPanels,
    ];
    return new Map(targets.map((target) => [target.GetUniqueId(), target]));
  }

  /** Finds an item's button in all task managers, or only in the one with the given widget id. */
  LocateToolbarButton(buttonId: string, widgetId?: string | null): Button | null {
    for (const [id, widget] of this.GetWidgets()) {
      if ((widgetId && id !== widgetId) || !isTaskManager(widget)) continue;
      const button = widget.LocateToolbarButton(buttonId);
      if (button) return button;
    }
    return null;
  }

  /** Takes a location such as "topLeft". A closed stage may return another stage's zone. */
  GetZone(location: string): IConfigurableUiZone | undefined {
    return this._GetStageControls().Zones.get(location);
  }
  /** The container that lays out the zones. */
  GetZones(): ConfigurableUiZonesContainer | null {
    return this._GetStageControls().ZonesContainer;
  }
  UpdateZonesLayout(): void {
    this._GetStageControls().UpdateLayout();
  }
  /** Takes the id in the configuration, not the unique id. A closed stage may return another stage's control. */
  GetControl(id: string): ConfigurableUiControl | undefined {
    return this.GetControls().get(id);
  }
  /** Content, widgets and external panels, by their ids in the configuration. Each call builds a new map. */
  GetControls(): Map<string, ConfigurableUiControl> {
    return this._GetStageControls().Controls;
  }
  GetControlsWithClassId(classId: string): ConfigurableUiControl[] {
    return [...this.GetControls().values()].filter((control) => control.ClassId === classId);
  }
  /** By their ids in the configuration. A closed stage may return another stage's widgets. */
  GetWidgets(): Map<string, ConfigurableUiWidgetControl> {
    return this._GetStageControls().Widgets;
  }
  GetActiveContent(): ConfigurableUiContentControl | null {
    return this.GetContentControl(this.m_activeContentId);
  }
  GetContentControls(): ConfigurableUiContentControl[] {
    return this._GetStageControls().ContentControls;
  }
  public GetContentControl(id: string | null): ConfigurableUiContentControl | null {
    return this.GetContentControls().find((control) => control.GetConfigurableUiControlId() === id) ?? null;
  }
  GetLeftExternalPanel(): ConfigurableUiExternalPanelControl | null {
    return this._GetStageControls().LeftExternalPanel;
  }
  public GetRightExternalPanel(): ConfigurableUiExternalPanelControl | null {
    return this._GetStageControls().RightExternalPanel;
  }
  public GetTopExternalPanel(): ConfigurableUiExternalPanelControl | null {
    return this._GetStageControls().TopExternalPanel;
  }
  public GetBottomExternalPanel(): ConfigurableUiExternalPanelControl | null {
    return this._GetStageControls().BottomExternalPanel;
  }
  GetHubControl(): HubOverlay | null {
    return this._GetStageControls().Hub;
  }
  GetRightPressToolbar(): RightPressToolbarLike | null {
    return this._GetStageControls().RightPressToolbar;
  }
}

interface TaskManagerLike {
  LocateToolbarButton(itemId: string): Button | null;
}

function isTaskManager(widget: object): widget is TaskManagerLike {
  return (widget as IConfigurable).ClassId === 'TaskManager';
}
