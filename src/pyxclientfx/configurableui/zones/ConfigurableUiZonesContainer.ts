import { alignEdges } from '../../views/helpers/edges';
import { View } from '../../views/View';
import { ConfigurableUiEvent } from '../enums';
import { AdjacentZoneHelper } from '../grid/AdjacentZoneHelper';
import type { ZoneCell } from '../grid/ZoneCell';
import { ZonesContainer } from '../grid/ZonesContainer';
import { getItemManager } from '../items/itemManager';
import { areaOf, screenRoom } from '../room/ScreenRoom';
import type { Area, Claim } from '../room/shareRoom';
import type { ConfigurableUiMergedZone } from './ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from './ConfigurableUiZone';
import { isMergedZone, isZone } from './guards';
import { WidgetLayoutManagerImpl } from './layout/WidgetLayoutManagerImpl';
import type { ZoneStage } from './ZoneStage';

/** The events after which the zones may need a new layout. */
const ZONE_EVENTS = [
  ConfigurableUiEvent.ZoneMerged,
  ConfigurableUiEvent.ZoneUnmerged,
  ConfigurableUiEvent.ZoneStateChanged,
  ConfigurableUiEvent.StackActiveWidgetChanged,
  ConfigurableUiEvent.ZoneSettingsOpened,
  ConfigurableUiEvent.ZoneSettingsClosed,
];

/** In less room than this, panels would be too narrow or too low. */
export const LEAST_GRID = { width: 600, height: 300 };

/** A screen that is lower than this has no such room above a drawer. There, the zones can do with less. */
const LOW_SCREEN = { height: 620, leastGridHeight: 200 };

/**
 * The zones of a frontstage: three rows of three cells, with the middle one free for the content. It lays out the
 * zones' widgets after every change, and asks the host to merge neighbouring zones. A merged zone is a sibling of the
 * cells, and its members are its children.
 */
export class ConfigurableUiZonesContainer extends ZonesContainer {
  m_isZonesContainer: true;
  private m_lastWidth: number;
  private m_lastHeight: number;
  /** True while zones are being merged or unmerged. */
  private m_withinZoneMerging: boolean;
  /** True while the stage sets its zones up. */
  private m_withinInitialize: boolean;
  private m_layoutManager: WidgetLayoutManagerImpl | null;
  /** What the cells share. Open drawers take the rest of this container. */
  private m_gridArea: View | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_isZonesContainer = true;
    this.m_lastWidth = 0;
    this.m_lastHeight = 0;
    this.m_withinZoneMerging = false;
    this.m_withinInitialize = false;
    this.m_layoutManager = null;
    this.m_gridArea = null;
  }

  constructor() {
    super();
    screenRoom.Join(this, {
      role: 'zones',
      GetClaims: () => (this.IsVisible() ? [this._GetClaim(), ...this._GetColumnClaims()] : []),
      TakePlaces: ([place, ...columns]) => {
        // With another grid, the columns want other places, too.
        if (!this._FillGrid(place)) this._EndAbove(columns, place.bottom);
      },
      GoWithoutPlace: () => void this._FillGrid(areaOf(this)),
    });
    this.RequestLayoutChangedCallback();
    for (const event of ZONE_EVENTS) this.Lifetime.Listen(getItemManager(), event, () => this._OnZonesChanged());
  }

  override OnDestroy(): void {
    this.m_layoutManager = null;
    super.OnDestroy();
  }

  override OnSetParent(): void {
    super.OnSetParent();
    this.m_layoutManager = new WidgetLayoutManagerImpl(this);
  }

  // Layout

  protected override _GetGridArea(): View {
    if (this.m_gridArea) return this.m_gridArea;
    const area = new View();
    area.SetPlatformTargetId('ZonesArea');
    area.SetDisablePointerEvents();
    alignEdges(area, this);
    this.AddView(area);
    this.m_gridArea = area;
    return area;
  }

  /** The zones end beside and above open drawers, unless those leave too little for them. */
  private _GetClaim(): Claim {
    const isLow = this.GetHeight() < LOW_SCREEN.height;
    const folds = [
      { at: 'right', to: LEAST_GRID.width },
      { at: 'bottom', to: isLow ? LOW_SCREEN.leastGridHeight : LEAST_GRID.height },
    ] as const;
    return { places: [areaOf(this)], folds, holdsOthers: true, holdsTabs: true };
  }

  /** The tabs of an open drawer lie in the grid. Only the columns with such a tab end above it. */
  private _GetColumnClaims(): Claim[] {
    const { left, top, right, bottom } = this.GetArea();
    const width = (right - left) / this.GetColumnCount();
    return Array.from({ length: this.GetColumnCount() }, (_, column) => {
      const start = left + column * width;
      const area = { left: start, top, right: start + width, bottom };
      return { places: [area], folds: [{ at: 'bottom', to: 0 }], holdsOthers: true };
    });
  }

  private _EndAbove(columns: readonly Area[], end: number): void {
    const cuts = columns.map(({ bottom }) => Math.max(0, end - bottom));
    if (this._CutColumns(cuts)) this.Lifetime.Delay(0, () => this.UpdateLayout());
  }

  /** Returns whether the grid has got another size. */
  private _FillGrid({ right, bottom }: Area): boolean {
    const whole = areaOf(this);
    const grid = this._GetGridArea();
    const insets = [whole.right - right, whole.bottom - bottom];
    if (insets[0] === grid.GetRightInset() && insets[1] === grid.GetBottomInset()) return false;
    grid.SetRightInset(insets[0]);
    grid.SetBottomInset(insets[1]);
    // The cells get their new size with the next layout.
    this.Lifetime.Delay(0, () => this.UpdateLayout());
    return true;
  }

  /** The cells get their new size later in the current layout pass, so the zones are laid out after it. */
  override OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    if (width === this.m_lastWidth && height === this.m_lastHeight) {
      this.UpdateLayout();
      return;
    }
    this.m_lastWidth = width;
    this.m_lastHeight = height;
    this.Lifetime.Delay(0, () => this.UpdateLayout());
  }

  /** Lays the zones out, except during set-up, merging or unmerging; those request a layout when they finish. */
  UpdateLayout(): void {
    if (this.m_withinZoneMerging || this.m_withinInitialize) return;
    this.m_layoutManager?.UpdateLayout();
    screenRoom.Rearrange();
  }

  /** The stage calls this when it starts and finishes setting up its zones. */
  SetIsInitializing(isInitializing: boolean): void {
    this.m_withinInitialize = isInitializing;
    // Stop waiting for a merge that was requested in an earlier opening.
    if (isInitializing) this.m_withinZoneMerging = false;
  }

  public _OnZonesChanged(): boolean {
    this.UpdateLayout();
    return false;
  }
  _OnZoneStateChanged(): boolean {
    return this._OnZonesChanged();
  }
  public _OnZoneMerged(): boolean {
    return this._OnZonesChanged();
  }
  public _OnZoneUnmerged(): boolean {
    return this._OnZonesChanged();
  }

  // Merging: the host decides, and announces the merged zone, which then calls back

  /** Asks the host to merge two neighbours, one of which may be merged already. */
  MergeZones(zoneA: ZoneCell, zoneB: ZoneCell): void {
    if (!AdjacentZoneHelper.AreZonesAdjacentForMerge(zoneA, zoneB)) return;
    if (!zoneA.AllowsMerging() || !zoneB.AllowsMerging()) return;
    if (isMergedZone(zoneA)) this.AddToMergedZone(zoneA, zoneB);
    else if (isMergedZone(zoneB)) this.AddToMergedZone(zoneB, zoneA);
    else if (isZone(zoneA) && isZone(zoneB)) this._MergePlainZones(zoneA, zoneB);
  }

  private _MergePlainZones(zoneA: ConfigurableUiZone, zoneB: ConfigurableUiZone): void {
    const stage = getItemManager().Frontstage() as ZoneStage | null;
    if (!stage) return;
    this.m_withinZoneMerging = true;
    stage.MergeZones(zoneA, zoneB, () => this._EndMerge());
  }

  /** Asks the host to add a zone to a merged one. */
  public AddToMergedZone(mergedZone: ConfigurableUiMergedZone, zone: ZoneCell): void {
    if (!isZone(zone)) return;
    this.m_withinZoneMerging = true;
    mergedZone.AddZone(zone, () => this._EndMerge());
  }

  /** Called when a requested merge did not happen. */
  _EndMerge(): void {
    this.m_withinZoneMerging = false;
    this.UpdateLayout();
  }

  /** Moves the members into their new merged zone, starting with the one whose widget is visible. */
  OnZonesMerged(mergedZone: ConfigurableUiMergedZone): void {
    this.m_withinZoneMerging = true;
    const members = mergedZone.GetChildZones();
    const activeIndex = mergedZone.GetWidgetStack()?.GetActiveStackIndex() ?? null;
    const active = activeIndex === null ? undefined : members[activeIndex];
    if (active) moveIntoMerge(active, mergedZone);
    for (const member of members) if (member !== active) moveIntoMerge(member, mergedZone);
    this.AddView(mergedZone);
    this.m_withinZoneMerging = false;
  }

  OnZoneAddedToMerge(zone: ConfigurableUiZone, mergedZone: ConfigurableUiMergedZone): void {
    this.m_withinZoneMerging = true;
    moveIntoMerge(zone, mergedZone);
    this.m_withinZoneMerging = false;
  }

  /** Called when a merged zone starts to release its members. */
  _BeginUnmerge(): void {
    this.m_withinZoneMerging = true;
  }

  /** Called when the merged zone has released all its members. */
  _RemoveMergedZone(mergedZone: ConfigurableUiMergedZone): void {
    this.RemoveView(mergedZone);
    this._EndMerge();
  }

  /**
   * Returns the zone in a cell. For a member of a merged zone it returns the merged zone, unless merges are ignored.
   */
  override GetZone(column: number, row: number, ignoreMerge = false): ZoneCell | null {
    const zone = super.GetZone(column, row);
    return isZone(zone) && zone.IsMerged() && !ignoreMerge ? zone.GetParentMergedZone() : zone;
  }
}

function moveIntoMerge(zone: ConfigurableUiZone, mergedZone: ConfigurableUiMergedZone): void {
  zone.ChangeParent(mergedZone);
  zone.OnMerged();
}
