import type { ViewContext } from '../../core/contexts/ViewContext';
import { Lifetime } from '../../core/lifetime/Lifetime';
import { LOGD, LOGE } from '../../core/log';
import { Promise } from '../../core/Promise';
import { uiContext } from '../../core/shared';
import type { ContainerView } from '../../views/ContainerView';
import { destroyView } from '../../views/helpers/destroyView';
import { isNeeded } from '../../views/helpers/neededViews';
import type { View } from '../../views/View';
import { type ContentArrangement, singleContent } from '../contentlayouts/ContentArrangement';
import type { ContentLayout } from '../contentlayouts/ContentLayout';
import { ConfigurableUiEvent, ExternalPanelEdge, LOG_NAMESPACE, StageType, WidgetState } from '../enums';
import type { HubOverlay } from '../hub/HubOverlay';
import type { ConfigurableUiContentControl } from '../items/ConfigurableUiContentControl';
import type { ConfigurableUiControl } from '../items/ConfigurableUiControl';
import type { ConfigurableUiExternalPanelControl } from '../items/ConfigurableUiExternalPanelControl';
import { getItemManager } from '../items/itemManager';
import type { ConfigurableUiWidgetControl } from '../widgets/ConfigurableUiWidgetControl';
import type { ConfigurableUiMergedZone } from '../zones/ConfigurableUiMergedZone';
import { ConfigurableUiZonesContainer } from '../zones/ConfigurableUiZonesContainer';
import { isMergedZone, isZone } from '../zones/guards';
import type { IConfigurableUiZone } from '../zones/IConfigurableUiZone';
import { ActiveWidgets } from './ActiveWidgets';
import { isContent, isPanel, isWidget } from './controlTypes';
import type { FrontstageImpl } from './FrontstageImpl';
import type { FrontstagePlaceholder } from './FrontstagePlaceholder';
import { RemoveWidgetFromZone } from './RemoveWidgetFromZone';
import { ShelvedItemsStorage } from './ShelvedItemsStorage';
import { type RightPressToolbarLike, StageOverlays } from './StageOverlays';
import { stageOf } from './stageOf';

/** Where each panel is kept, and the order in which panels are listed. */
const PANEL_PLACES = {
  [ExternalPanelEdge.Left]: 'LeftExternalPanel',
  [ExternalPanelEdge.Right]: 'RightExternalPanel',
  [ExternalPanelEdge.Top]: 'TopExternalPanel',
  [ExternalPanelEdge.Bottom]: 'BottomExternalPanel',
} as const;

const log = (text: string) => LOGD(LOG_NAMESPACE, text);

/**
 * The controls of a stage and their places on the screen. Primary and temporary stages share one instance. It shelves
 * the items of a closing stage, so that the next stage reuses the views of the controls that they have in common.
 */
export class StageControls {
  LeftExternalPanel: ConfigurableUiExternalPanelControl | null = null;
  RightExternalPanel: ConfigurableUiExternalPanelControl | null = null;
  TopExternalPanel: ConfigurableUiExternalPanelControl | null = null;
  BottomExternalPanel: ConfigurableUiExternalPanelControl | null = null;

  /** The stage whose controls these are. */
  private m_stage: FrontstageImpl | null = null;
  private m_viewContext: ViewContext | null = null;
  /** Lasts as long as the view context. */
  private m_screenLifetime: Lifetime | null = null;
  private m_initializing = false;
  private m_isInitialized = false;
  private readonly m_shelve = new ShelvedItemsStorage();
  private readonly m_activeWidgets = new ActiveWidgets();
  private m_contentContainer: View | null = null;
  private m_contentControls = new Map<string, ConfigurableUiContentControl>();
  private m_zonesContainer: ConfigurableUiZonesContainer | null = null;
  private m_zones = new Map<string, IConfigurableUiZone>();
  private m_widgets = new Map<string, ConfigurableUiWidgetControl>();
  private readonly m_overlays = new StageOverlays();

  // Contents

  /** The screen that the controls are placed on. */
  get ViewContext(): ViewContext | null {
    return this.m_viewContext;
  }
  set ViewContext(viewContext: ViewContext) {
    this.m_viewContext = viewContext;
    if (this.m_screenLifetime) return;
    this.m_screenLifetime = new Lifetime();
    this.m_screenLifetime.Listen(getItemManager(), ConfigurableUiEvent.ZoneUnmerging, (zone) =>
      this._OnZoneUnmerging(zone),
    );
  }
  /** Whether the controls of the stage have been placed. */
  get IsInitialized(): boolean {
    return this.m_isInitialized;
  }
  private get ContentContainer(): View | null {
    return this.m_contentContainer;
  }
  get ZonesContainer(): ConfigurableUiZonesContainer | null {
    return this.m_zonesContainer;
  }
  /** Zones and merged zones by location name. */
  get Zones(): Map<string, IConfigurableUiZone> {
    return this.m_zones;
  }
  get Widgets(): Map<string, ConfigurableUiWidgetControl> {
    return this.m_widgets;
  }
  get RightPressToolbar(): RightPressToolbarLike | null {
    return this.m_overlays.RightPressToolbar;
  }
  get Hub(): HubOverlay | null {
    return this.m_overlays.Hub;
  }

  /** The existing panels, in the order left, right, top, bottom. */
  get ExternalPanels(): ConfigurableUiExternalPanelControl[] {
    return Object.values(PANEL_PLACES).flatMap((place) => this[place] ?? []);
  }

  /** The content controls in the order in which layouts count them. */
  get ContentControls(): ConfigurableUiContentControl[] {
    const controls = [...this.m_contentControls.values()];
    return controls.sort((a, b) => a.GetDefaultLayoutIndex() - b.GetDefaultLayoutIndex());
  }
  /** Widgets, content controls and external panels by configuration id. */
  get Controls(): Map<string, ConfigurableUiControl> {
    const controls = new Map<string, ConfigurableUiControl>(this.m_widgets);
    for (const control of [...this.ContentControls, ...this.ExternalPanels]) {
      controls.set(control.GetConfigurableUiControlId(), control);
    }
    return controls;
  }
  /** Like `Controls`, plus the controls left by earlier stages. */
  private get AllControls(): Map<string, ConfigurableUiControl> {
    const controls = this.Controls;
    for (const [id, control] of this.m_shelve.ControlsPool) if (!controls.has(id)) controls.set(id, control);
    return controls;
  }

  // Adding the items that the host announces

  AddContentControl(control: ConfigurableUiContentControl): void {
    const kept = [...this.m_shelve.ControlsPool.values()].find(
      (candidate) => isContent(candidate) && adopts(candidate, control),
    );
    this.m_contentControls.set(
      control.GetConfigurableUiControlId(),
      (kept as ConfigurableUiContentControl | undefined) ?? control,
    );
    if (!kept) control.Initialize();
  }

  AddWidget(widget: ConfigurableUiWidgetControl): void {
    const id = widget.GetConfigurableUiControlId();
    const candidate = this.m_shelve.ControlsPool.get(id);
    const kept = candidate && adopts(candidate, widget) ? (candidate as ConfigurableUiWidgetControl) : null;
    this.m_widgets.set(id, kept ?? widget);
    if (!kept) widget.Initialize();
  }

  AddZone(zone: IConfigurableUiZone): void {
    const former = this.m_zones.get(zone.GetLocation());
    if (former && former !== zone) this._Retire(former);
    this.m_zones.set(zone.GetLocation(), zone);
  }

  /**
   * The host has recreated a zone. The old zone is destroyed when the new one takes its cell, but its widgets survive.
   */
  private _Retire(former: IConfigurableUiZone): void {
    if (!former.GetParent()) {
      // The old zone's stage closed before the zone was placed.
      destroyView(former);
      return;
    }
    const mergedZone = isZone(former) ? former.GetParentMergedZone() : former;
    if (isMergedZone(mergedZone)) mergedZone.OnUnmerge(true);
    if (!isZone(former)) return;
    const places = [former, former.GetWidgetStack()] as (View | null)[];
    for (const control of this.AllControls.values()) {
      if (isWidget(control) && places.includes(control.GetParent())) this.m_shelve.StoreControl(control);
    }
    former.SetFooterWidget(null);
  }

  /** Stores a panel under its edge. A panel without an edge is not stored. */
  SetExternalPanel(panel: ConfigurableUiExternalPanelControl): void {
    const edge = panel.GetEdge();
    if (edge !== undefined) this[PANEL_PLACES[edge]] = panel;
  }

  // From one stage to the next

  /** Makes room for the controls of a stage that begins to open, and brings back the zones that it had before. */
  Prepare(stage: FrontstageImpl): void {
    // A host may announce the next stage before closing this one, or reopen the same stage.
    this.Suspend(this.m_stage, stage);
    this.m_stage = stage;
    this.m_isInitialized = false;
    this.m_zones = new Map();
    this.m_contentControls = new Map();
    this.m_widgets = new Map();
    const shelved = this.m_shelve.GetShelvedStage(stage.GetFrontstageId());
    if (!shelved) return;
    this.m_zones = shelved.Zones;
    this.m_zonesContainer = shelved.ZonesContainer;
    this.m_zonesContainer?.ChangeParent(stage.GetViewContext()?.GetContainerView());
    this.m_zonesContainer?.Show();
    this.m_shelve.UnshelveStage(stage, false);
  }

  /** Shelves the items of a closing stage, unless the replacing stage is a step back that discards the closing one. */
  Suspend(closing: FrontstageImpl | null, replacing: FrontstageImpl | FrontstagePlaceholder | null): void {
    // A late notification about an already replaced stage must not remove the current stage's controls.
    if (!closing || closing !== this.m_stage || closing.Type === StageType.Modal) return;
    this.m_activeWidgets.Remember(closing.GetFrontstageId(), this.m_widgets);
    this.m_stage = null;
    const previousIds = closing.CanDestroyPreviousStageControls ? [] : closing.PreviousStageIds;
    const position = replacing ? previousIds.indexOf(replacing.GetFrontstageId()) : -1;
    if (position < 0) {
      this.m_shelve.ShelveStage(closing.GetFrontstageId(), this);
      this.m_zonesContainer = null;
      return;
    }
    this.DisposeStage(closing);
    for (const id of previousIds.slice(0, position))
      this.m_shelve.UnshelveStage(closing.StageManager.GetFrontstage(id)!, true);
  }

  /** Disposes of a stage permanently; controls that shelved stages also hold are kept. */
  private DisposeStage(stage: FrontstageImpl): void {
    if (this.m_shelve.UnshelveStage(stage, true)) return;
    this.m_shelve.ReleaseStage(stage.GetFrontstageId());
    for (const control of this.Controls.values()) {
      if (!this.m_shelve.IsHeld(control)) continue;
      this.m_shelve.StoreControl(control);
      if (isWidget(control)) forgetFooter(control);
    }
    if (this.m_zonesContainer) destroyView(this.m_zonesContainer);
    this.m_zonesContainer = null;
  }

  // Placing the controls

  private EnsureZonesContainerExists(): void {
    if (this.m_zonesContainer) return;
    this.m_zonesContainer = new ConfigurableUiZonesContainer();
    this.m_zonesContainer.SetTopInset(uiContext().GetApplicationStatusBarHeightIos());
    this._GetScreen()?.AddView(this.m_zonesContainer);
  }

  public EnsureRightPressToolbarExists(): void {
    this.m_overlays.EnsureRightPressToolbarExists();
  }

  public EnsureHubExists(): void {
    this.m_overlays.EnsureHubExists();
  }

  /** Places all controls of a stage, and lays the zones out once. The promise waits for the controls to be ready. */
  InitializeControls(stage: FrontstageImpl): Promise<unknown> {
    this.m_initializing = true;
    this._PlaceZones(stage);
    this.HandleUnusedControls(stage);
    this.m_overlays.Place(stage, this._GetScreen());

    log('Adding controls');
    const controls = [...this.Controls.values()];
    for (const control of controls) this._TryToPlace(control);
    this.m_activeWidgets.Restore(stage.GetFrontstageId(), this.m_widgets);
    log('Controls added');

    log('Recreating content layout');
    const layout = this._GetLayout(stage);
    this.RecreateContentContainer(layout ?? singleContent);
    log(`Content layout recreated (${layout ? layout.GetContentLayoutId() : 'none active'})`);

    log('Setting zone states');
    for (const zone of this._GetFreeZones()) zone.ChangeZoneState(zone.GetCurrentState(), null, null, true);
    log('Zone states set');

    for (const panel of this.ExternalPanels) panel.BringToFront();
    this.m_initializing = false;
    this.m_isInitialized = true;
    this.m_zonesContainer?.SetIsInitializing(false);
    log('Updating layout');
    this.UpdateLayout();
    log('Layout updated');
    return Promise.All(controls.map(whenReady));
  }

  /** The active layout; while the host has none active, the one with which the stage is configured. */
  private _GetLayout({ DefaultLayoutId, StageManager }: FrontstageImpl): ContentLayout | null {
    const { Host } = StageManager;
    return Host.ContentLayout() ?? (DefaultLayoutId ? Host.ContentLayout(DefaultLayoutId) : null) ?? null;
  }

  private _PlaceZones(stage: FrontstageImpl): void {
    log('Initializing zones');
    this.EnsureZonesContainerExists();
    const container = this.m_zonesContainer!;
    container.SetIsInitializing(true);
    container.SetPlatformTargetId(`${stage.GetFrontstageId()}_ZonesContainer`);
    // A merged zone collects its members from the grid, so they must be added first.
    const zones = this._GetFreeZones();
    for (const zone of zones.filter(isZone)) {
      container.AddZone(zone);
      zone.OnStageChanged(stage);
    }
    for (const zone of zones.filter((z) => !isZone(z))) zone.OnStageChanged(stage);
    log('Zones initialized');
  }

  /** The zones that are not members of a merged zone, including the merged zones themselves. */
  private _GetFreeZones(): IConfigurableUiZone[] {
    return [...this.m_zones.values()].filter((zone) => !zone.IsMerged());
  }

  AddAndLayoutControl(control: ConfigurableUiControl): void {
    if (isPanel(control)) {
      this._AttachPanel(control);
    } else if (isWidget(control)) {
      control._ChangeWidgetState(control.GetCurrentState(), true);
    } else if (isContent(control)) {
      this.m_overlays.BindContent(control, this.m_stage);
      control.Show();
    }
  }

  private _TryToPlace(control: ConfigurableUiControl): void {
    try {
      this.AddAndLayoutControl(control);
    } catch (error) {
      reportFailure(control, error);
    }
  }

  /** Places a control that arrived after the others. Content waits for a layout that has a place for it. */
  PlaceLateControl(stage: FrontstageImpl, id: string): void {
    const control = this.Controls.get(id);
    if (!control) return;
    this.AddAndLayoutControl(control);
    if (!isContent(control)) return;
    const layout = this._GetLayout(stage) ?? singleContent;
    if (layout.GetUsedPositions().has(this.ContentControls.indexOf(control))) this.RecreateContentContainer(layout);
  }

  private _AttachPanel(panel: ConfigurableUiExternalPanelControl): void {
    const zones = this.m_zonesContainer;
    if (panel.GetParent()) {
      // A stage that closed in the meantime may have put it on the shelf.
      panel.ChangeParent(this._GetScreen());
      return;
    }
    if (!zones) return;
    const edge = panel.GetEdge();
    if (edge === ExternalPanelEdge.Bottom) zones.AttachBottomExternalPanel(panel);
    else if (edge === ExternalPanelEdge.Left) zones.AttachLeftExternalPanel(panel);
    else if (edge === ExternalPanelEdge.Right) zones.AttachRightExternalPanel(panel);
    else if (edge === ExternalPanelEdge.Top) zones.AttachTopExternalPanel(panel);
    this._GetScreen()?.AddView(panel);
    panel.OnAttached();
  }

  /** Rearranges the content controls. Those for which the layout has no place leave the stage. */
  RecreateContentContainer(layout: ContentArrangement): void {
    const screen = this._GetScreen();
    if (!screen) return;
    const controls = this.ContentControls;
    const container = layout.FillLayoutContainer(controls, true);
    container.SetPlatformTargetId('ContentContainer');
    if (this.m_zonesContainer) container.AlignBottomToBottom(this.m_zonesContainer);
    // The controls move into the new container when it is added; any left in the old one are destroyed with it.
    screen.AddView(container);
    layout.UpdateOuterBorders(controls);
    const used = layout.GetUsedPositions();
    const unused = controls.filter((_, position) => !used.has(position));
    for (const control of unused.reverse()) {
      this.m_contentControls.delete(control.GetConfigurableUiControlId());
      stageOf(control)?._OnContentRemoved(control);
    }
    if (this.m_contentContainer) destroyView(this.m_contentContainer);
    for (const control of unused) if (!control.GetParent()) control._OnDestroy();
    this.m_contentContainer = container;
    container.SendToBack();
  }

  /** Lays the zones out, unless they are about to be laid out anyway. */
  UpdateLayout(): void {
    if (!this.m_initializing) this.m_zonesContainer?.UpdateLayout();
  }

  private _GetScreen(): ContainerView | null {
    return this.m_viewContext?.GetContainerView() ?? null;
  }

  // Removing controls

  /**
   * Destroys the controls of earlier stages that this one doesn't use. It only hides them if the user can go back, and
   * those in which the user has begun something.
   */
  private HandleUnusedControls(stage: FrontstageImpl): void {
    const used = new Set(this.Controls.values());
    for (const control of [...this.m_shelve.ControlsPool.values()].filter((c) => !used.has(c))) {
      if (control.__destroyed || (stage.CanDestroyPreviousStageControls && !isNeeded(control))) {
        this.DestroyControl(control);
        continue;
      }
      if (isContent(control)) this.m_shelve.StoreControl(control);
      control.Hide();
    }
  }

  /** Removes by identity: another control may already use the same id. */
  private DetachFromStage(item: ConfigurableUiControl | IConfigurableUiZone): void {
    for (const table of [this.m_contentControls, this.m_widgets, this.m_zones] as Map<string, unknown>[]) {
      for (const [id, held] of table) if (held === item) table.delete(id);
    }
    for (const place of Object.values(PANEL_PLACES)) if (this[place] === item) this[place] = null;
  }

  /** Takes a control or zone off the stage and off the shelf, and destroys it. */
  private DestroyControl(item: ConfigurableUiControl | IConfigurableUiZone): void {
    this.DetachFromStage(item);
    if (isZone(item) || isMergedZone(item)) {
      if (isZone(item) && item.IsMerged()) item.GetParentMergedZone()?.OnZoneRemoved(item, false);
    } else {
      const control = item as ConfigurableUiControl;
      if (isContent(control)) this.m_overlays.RightPressToolbar?.UnbindEntryEvents(control);
      if (isWidget(control)) RemoveWidgetFromZone(control, control.GetZone());
      this.m_shelve.DestroyShelvedControl(control.GetConfigurableUiControlId(), control);
    }
    destroyView(item);
  }

  /** Destroys all items of a modal stage. */
  DestroyAllControls(): void {
    for (const control of [...this.m_contentControls.values(), ...this.m_widgets.values()])
      this.DestroyControl(control);
    for (const zone of [...this.m_zones.values()]) if (isEmpty(zone)) this.DestroyControl(zone);
    for (const panel of this.ExternalPanels) this.DestroyControl(panel);
    this.m_shelve.OnDestroy();
    this.m_overlays.Destroy();
  }

  /** Every stage is notified of every unmerge; only the stage that holds the merged zone removes it. */
  public _OnZoneUnmerging(mergedZone: ConfigurableUiMergedZone): boolean {
    const location = mergedZone.GetLocation();
    if (this.m_zones.get(location) === mergedZone) this.m_zones.delete(location);
    return false;
  }

  NotifyViewContextDestroyed(): void {
    this.m_screenLifetime?.End();
    this.m_screenLifetime = null;
    this.m_viewContext = null;
    this.m_contentContainer = null;
    this.m_zonesContainer = null;
  }
}

function adopts(kept: ConfigurableUiControl, announced: ConfigurableUiControl): boolean {
  return !kept.__destroyed && kept.Adopt(announced);
}

/** Keeps a stored footer widget from being destroyed with its zone. */
function forgetFooter(widget: ConfigurableUiWidgetControl): void {
  const zone = widget.GetZone(true);
  if (widget.GetCurrentState() === WidgetState.Footer && isZone(zone)) zone.SetFooterWidget(null);
}

function isEmpty(zone: IConfigurableUiZone): boolean {
  const stack = zone.GetWidgetStack();
  return !stack || (!zone.HasVisibleWidgets() && !stack.HasHiddenWidgets());
}

function whenReady(control: ConfigurableUiControl): Promise<unknown> {
  return new Promise<unknown>((resolve) => resolve(control.Ready())).Catch((reason) => reportFailure(control, reason));
}

/** A control that fails does not keep its stage from opening. */
function reportFailure(control: ConfigurableUiControl, reason: unknown): void {
  LOGE(LOG_NAMESPACE, `Control '${control.GetConfigurableUiControlId()}' failed: ${reason}`);
}
