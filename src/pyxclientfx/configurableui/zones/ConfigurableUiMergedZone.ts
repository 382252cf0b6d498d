import { LOGW } from '../../core/log';
import { freeEdges } from '../../views/helpers/edges';
import { ConfigurableUiEvent, LOG_NAMESPACE } from '../enums';
import type { ZonePlace } from '../grid/ZoneCell';
import { ZoneHelper } from '../grid/ZoneHelper';
import type { IConfigurableCreateInfo } from '../items/IConfigurable';
import { getItemManager, type RequestCallback } from '../items/itemManager';
import type { AddZoneNotification } from '../messages';
import { TabbedMergedWidgetStack } from '../widgets/TabbedMergedWidgetStack';
import type { AbstractTabLayoutController } from '../widgets/tabs/AbstractTabLayoutController';
import { TabLayoutControllers } from '../widgets/tabs/TabLayoutControllers';
import type { ZoneStateChangeEventArgs } from '../widgets/ZoneStateChangeEventArgs';
import type { ConfigurableUiZone } from './ConfigurableUiZone';
import type { ConfigurableUiZonesContainer } from './ConfigurableUiZonesContainer';
import { isZone } from './guards';
import { IConfigurableUiZone, type ZoneStateOptions } from './IConfigurableUiZone';
import type { ZoneStage } from './ZoneStage';

interface MergedZoneOptions extends ZoneStateOptions {
  /** The locations of two or three zones in a line. */
  subZones: string[];
  /** Where the centre of the last popup was. */
  screenX?: number | null;
  screenY?: number | null;
}

/**
 * Two or three neighbours in a row or column that temporarily act as one zone, with one state and one line of tabs for
 * all their widgets. The host decides on every merge. Until the unmerge, the members are children of this view, which
 * covers their cells.
 */
export class ConfigurableUiMergedZone extends IConfigurableUiZone {
  static readonly ClassId: string = 'MergedZone';

  m_isMergedZone: true;
  private m_subZones: string[];
  /** From top to bottom, or from left to right. */
  private m_zones: ConfigurableUiZone[];
  private m_isVertical: boolean;
  /** Null until the zone is first added to a stage and finds its members. */
  private m_mergedStack: TabbedMergedWidgetStack | null;
  m_lastPopupX: number | null;
  m_lastPopupY: number | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_isMergedZone = true;
    this.m_zones = [];
    this.m_isVertical = false;
    this.m_mergedStack = null;
  }

  constructor(createInfo: IConfigurableCreateInfo, options: MergedZoneOptions) {
    super(createInfo, options);
    this.m_subZones = options.subZones ?? [];
    this.m_lastPopupX = options.screenX ?? null;
    this.m_lastPopupY = options.screenY ?? null;
    this.RegisterMessageListener('AddZone', (zone) => this.OnAddZone(zone));
    this.RegisterMessageListener('Unmerge', () => this.OnUnmerge());
  }

  /** Stacks that are still merged are destroyed with the zone. */
  override OnDestroy(): void {
    this.m_mergedStack?._RemoveFromParent();
    super.OnDestroy();
  }

  override OnStageChanged(stage: ZoneStage): void {
    if (!this.m_mergedStack) {
      this._Merge(stage);
      return;
    }
    this.m_mergedStack.ChangeParent(stage.GetViewContext()?.GetContainerView());
    this.UpdateAlignment();
  }

  // Merging

  private _Merge(stage: ZoneStage): void {
    const locations = this.m_subZones.length > 3 ? this.m_subZones.slice(0, 2) : this.m_subZones;
    const [zoneA, zoneB, zoneC] = locations.map((location) => stage.GetZone(location)).filter(canJoin);
    if (!zoneB) {
      LOGW(LOG_NAMESPACE, `There are no zones to merge for '${this.GetLocation()}'`);
      this.GetContainer()?._EndMerge();
      return;
    }
    this.SetPlatformTargetId(`ConfigurableUiMergedZone_${zoneA.GetPlatformTargetId()}_${zoneB.GetPlatformTargetId()}`);
    this.m_isVertical = zoneA.GetColumnIndex() === zoneB.GetColumnIndex();
    this.m_zones = [zoneA, zoneB].sort((a, b) => this._IndexOf(a) - this._IndexOf(b));
    this.m_mergedStack = new TabbedMergedWidgetStack(this, this._GetTabSide(zoneA));
    stage.GetViewContext()?.GetContainerView()?.AddView(this.m_mergedStack);
    for (const zone of [zoneA, zoneB]) {
      this.m_mergedStack.AddStack(zone.GetWidgetStack()!, ConfigurableUiMergedZone.GetZonePriority(zone));
    }
    const [stackA, stackB] = [zoneA.GetWidgetStack()!, zoneB.GetWidgetStack()!];
    this.m_mergedStack.ChangeActiveWidget(stackA.GetActiveWidget() ?? stackB.GetActiveWidget());
    this.UpdateAlignment();
    this.GetContainer().OnZonesMerged(this);
    if (zoneC) this._Join(zoneC);
  }

  /** The side that faces the content. */
  private _GetTabSide(zone: ConfigurableUiZone): AbstractTabLayoutController {
    if (this.m_isVertical)
      return ZoneHelper.IsInLeftColumn(zone) ? TabLayoutControllers.Right : TabLayoutControllers.Left;
    return ZoneHelper.IsInTopRow(zone) ? TabLayoutControllers.Bottom : TabLayoutControllers.Top;
  }

  /** Sorts the widgets of merged zones: those of upper zones first, in a row those further left. */
  private static GetZonePriority(zone: ZonePlace): number {
    const grid = zone.GetContainer();
    const columnCount = grid.GetColumnCount();
    return (grid.GetRowCount() - zone.GetRowIndex()) * columnCount + columnCount - zone.GetColumnIndex();
  }

  /** Asks the host to add a member. */
  AddZone(zone: ConfigurableUiZone, onRefused: RequestCallback = null): void {
    this.CurrentStage?.AddZoneToMerge(zone, this, onRefused);
  }

  /** The host has added a member. */
  private OnAddZone({ zoneLocation, currentState }: AddZoneNotification): boolean {
    const zone = this.CurrentStage?.GetZone(zoneLocation);
    if (!this.m_mergedStack || !canJoin(zone)) {
      LOGW(LOG_NAMESPACE, `There is no zone at '${zoneLocation}' to merge with '${this.GetLocation()}'`);
      this.GetContainer()?._EndMerge();
      return false;
    }
    this._Join(zone);
    const state = IConfigurableUiZone.GetZoneStateFromString(currentState);
    this.ChangeZoneState(state, this.m_lastPopupX, this.m_lastPopupY, true);
    return false;
  }

  private _Join(zone: ConfigurableUiZone): void {
    this.m_zones = [...this.m_zones, zone].sort((a, b) => this._IndexOf(a) - this._IndexOf(b));
    this.m_mergedStack!.AddStack(zone.GetWidgetStack()!, ConfigurableUiMergedZone.GetZonePriority(zone));
    this._ReactivateWidget();
    this.UpdateAlignment();
    this.GetContainer().OnZoneAddedToMerge(zone, this);
  }

  /** Repositions the widgets after sections were added or removed. */
  private _ReactivateWidget(): void {
    const widget = this.m_mergedStack!.GetActiveWidget();
    if (widget) this.m_mergedStack!.ChangeActiveWidget(widget);
  }

  /** Covers exactly the cells of the members. */
  public UpdateAlignment(): void {
    freeEdges(this);
    const first = this.m_zones[0];
    const last = this.m_zones.at(-1);
    if (!first || !last) return;
    this.AlignLeftToLeft(first);
    this.AlignTopToTop(first);
    this.AlignRightToRight(last);
    this.AlignBottomToBottom(last);
  }

  // Unmerging

  /** Asks the host to end the merge; with force, it ends at once. */
  Unmerge(force = false): void {
    this.CurrentStage?.Unmerge(this);
    if (force) this.OnUnmerge();
  }

  /**
   * The host has ended the merge. The member with the visible widget keeps its state, the others request their default
   * states, and this zone is destroyed. If the merged zone is only being replaced, the members request nothing.
   */
  OnUnmerge(isReplaced = false): boolean {
    const grid = this.GetContainer();
    const active = this.GetActiveChildZone();
    grid._BeginUnmerge();
    getItemManager().BroadcastMessage(ConfigurableUiEvent.ZoneUnmerging, [this, active]);
    for (const zone of this.GetChildZones().reverse()) {
      this._Release(zone, grid);
      if (zone === active) zone.ChangeZoneState(zone.GetCurrentState(), this.m_lastPopupX, this.m_lastPopupY, true);
      else if (!isReplaced) zone.ChangeZoneState(zone.GetDefaultState());
      zone.GetWidgetStack()?.ApplyLastContentDimensions();
    }
    this.m_zones = [];
    grid._RemoveMergedZone(this);
    // A merged zone that never found its members is not in a grid.
    this._OnDestroy();
    return false;
  }

  private _Release(zone: ConfigurableUiZone, grid: ConfigurableUiZonesContainer): void {
    this._ReleaseStack(zone);
    zone.ChangeParent(grid);
    zone.OnUnmerged(this);
  }

  private _ReleaseStack(zone: ConfigurableUiZone): void {
    const stack = zone.GetWidgetStack()!;
    // The stack must move first, because a removed child is destroyed.
    if (stack.GetParent() === this.m_mergedStack) stack.ChangeParent(zone.GetViewContext()?.GetContainerView());
    this.m_mergedStack!.RemoveStack(stack);
    // Widgets that were added while another member was active never became active.
    stack.ChangeActiveWidget(stack.GetActiveWidget() ?? stack.GetWidgetAtIndex(0, 0));
  }

  /** Removes a member that is about to be destroyed; the others stay merged. */
  OnZoneRemoved(zone: ConfigurableUiZone, notifyNative: boolean): void {
    if (!this.m_zones.includes(zone)) return;
    if (notifyNative) this.CurrentStage?.RemoveZoneFromMerge(zone, this);
    this._ReleaseStack(zone);
    this.m_zones = this.m_zones.filter((member) => member !== zone);
    this._ReactivateWidget();
    this.UpdateAlignment();
  }

  // Position

  private _IndexOf(zone: ConfigurableUiZone): number {
    return this.m_isVertical ? zone.GetRowIndex() : zone.GetColumnIndex();
  }

  /** The names of its members, as the host gave them. */
  override GetLocation(): string {
    return this.m_subZones.join('_');
  }
  IsVertical(): boolean {
    return this.m_isVertical;
  }
  public IsHorizontal(): boolean {
    return !this.m_isVertical;
  }
  /** The row of the first member of a column, or the column of the first member of a row. */
  GetBaseIndex(): number {
    return this.m_isVertical ? this.GetRowIndex() : this.GetColumnIndex();
  }
  /** Includes the gap that a member leaves when it is removed from the middle. */
  GetSpan(): number {
    const last = this.m_zones.at(-1);
    return last ? this._IndexOf(last) - this.GetBaseIndex() + 1 : 0;
  }
  override GetColumnIndex(): number {
    return this.m_zones[0]?.GetColumnIndex() ?? -1;
  }
  override GetRowIndex(): number {
    return this.m_zones[0]?.GetRowIndex() ?? -1;
  }
  override GetColumnSpan(): number {
    return this.m_isVertical ? 1 : this.GetSpan();
  }
  override GetRowSpan(): number {
    return this.m_isVertical ? this.GetSpan() : 1;
  }
  /** One more neighbour may always join. */
  override AllowsMerging(): boolean {
    return true;
  }
  override IsMerged(): boolean {
    return false;
  }

  // Members and their widgets

  GetChildZones(): ConfigurableUiZone[] {
    return [...this.m_zones];
  }
  /** The member whose widget shows. */
  GetActiveChildZone(): ConfigurableUiZone | null {
    const stack = this.m_mergedStack?.GetActiveStack();
    return this.m_zones.find((zone) => zone.GetWidgetStack() === stack) ?? this.m_zones[0] ?? null;
  }
  override GetWidgetStack(): TabbedMergedWidgetStack | null {
    return this.m_mergedStack;
  }
  override HasVisibleWidgets(): boolean {
    return this.m_zones.some((zone) => zone.HasVisibleWidgets());
  }

  override _OnZoneStateChange(args: ZoneStateChangeEventArgs): void {
    this.m_lastPopupX = args.GetPopupXPosition();
    this.m_lastPopupY = args.GetPopupYPosition();
    for (const zone of this.GetChildZones()) zone._OnZoneStateChange(args);
  }
}

function canJoin(zone: IConfigurableUiZone | null | undefined): zone is ConfigurableUiZone {
  return isZone(zone) && !zone.IsMerged() && zone.GetWidgetStack() !== null;
}
