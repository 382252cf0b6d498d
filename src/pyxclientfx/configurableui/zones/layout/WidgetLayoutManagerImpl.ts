import { ZoneState } from '../../enums';
import type { ZonesContainer } from '../../grid/ZonesContainer';
import { isMergedZone } from '../guards';
import { findPopupArea } from './findPopupArea';
import { getTabLength, LOW_COLUMN } from './getTabLength';
import { IntrusionManager } from './IntrusionManager';
import type { LaidOutZone } from './LaidOutZone';
import { MergedZoneLayoutController } from './MergedZoneLayoutController';
import { ZoneLayoutController } from './ZoneLayoutController';

/**
 * Lays out the widgets of a three by three grid of zones. Each pass collects the room that the open zones lack, lets
 * the other zones lend it, and then sizes and aligns every stack. When two grants conflict, cell order decides: rows
 * from the top, and within a row from the left.
 */
export class WidgetLayoutManagerImpl {
  /** By row and column. All cells of a merged zone hold its one controller; null where no zone is. */
  private m_zoneLayouts: (ZoneLayoutController | null)[][];
  /** Each zone's requests are stored at its first cell. */
  private m_intrusions: IntrusionManager[][];
  private readonly m_rowCount: number;
  private readonly m_columnCount: number;

  constructor(private readonly m_zones: ZonesContainer) {
    this.m_rowCount = m_zones.GetRowCount();
    this.m_columnCount = m_zones.GetColumnCount();
    this.InitDonations();
  }

  private InitDonations(): void {
    this.m_intrusions = this._CreateTable(() => new IntrusionManager());
  }

  UpdateLayout(): void {
    this.Reset();
    this._FitTabs();
    this.PopulateOverflowRequests();
    this.ResolveOverflowConflicts();
    this._FillLowColumns();
    this.FinalizeZoneLayouts();
  }

  private Reset(): void {
    this.m_zoneLayouts = this._CreateTable(() => null);
    for (const row of this.m_intrusions) for (const intrusions of row) intrusions.Reset();
  }

  /** All tabs along one side of the screen have one length. */
  private _FitTabs(): void {
    const [height, popupHeight] = [this.m_zones.GetArea(), findPopupArea(this.m_zones)].map((a) => a.bottom - a.top);
    for (const column of [this.m_zones.GetLeftColumnIndex(), this.m_zones.GetRightColumnIndex()]) {
      const cells = Array.from({ length: this.m_rowCount }, (_, row) => this.m_zones.GetZone(column, row));
      const zones = [...new Set(cells as (LaidOutZone | null)[])].filter((zone) => zone?.GetContent()) as LaidOutZone[];
      const stacks = zones.map((zone) => ({ tabCount: countTabs(zone), state: zone.GetCurrentState() }));
      const length = getTabLength(height, popupHeight, stacks);
      for (const zone of zones) zone.GetContent()?.SetTabLength?.(length);
    }
  }

  private PopulateOverflowRequests(): void {
    this._VisitCells((column, row) => {
      const zone = this.m_zones.GetZone(column, row) as LaidOutZone | null;
      if (!zone) return;
      const isFirstCell = zone.GetColumnIndex() === column && zone.GetRowIndex() === row;
      this.m_zoneLayouts[row][column] = isFirstCell
        ? this._CreateController(zone)
        : this.m_zoneLayouts[zone.GetRowIndex()][zone.GetColumnIndex()];
    });
  }

  /** A zone that has no widget stack yet takes no part. */
  private _CreateController(zone: LaidOutZone): ZoneLayoutController | null {
    const content = zone.GetContent();
    if (!content) return null;
    const controller = isMergedZone(zone)
      ? new MergedZoneLayoutController(zone, content)
      : new ZoneLayoutController(zone, content);
    if (!controller.NeedsOverflow()) return controller;
    for (const request of controller.CreateIntrusionRequests()) {
      const host = request.GetHostZone()!;
      this.m_intrusions[host.GetRowIndex()][host.GetColumnIndex()].AddIntrusionRequest(request);
    }
    return controller;
  }

  private ResolveOverflowConflicts(): void {
    this._VisitCells((column, row) => {
      const host = this.m_zoneLayouts[row][column];
      if (!host) return;
      const above = this.m_zoneLayouts[row - 1]?.[column];
      if (above) host.KeepClearOfTabs(above);
      this.m_intrusions[row][column].ResolveConflicts(host);
    });
  }

  private _FillLowColumns(): void {
    for (const column of [this.m_zones.GetLeftColumnIndex(), this.m_zones.GetRightColumnIndex()]) {
      const height = this.m_zones.GetColumnHeight(column);
      if (height >= LOW_COLUMN) continue;
      const layouts = [...new Set(this.m_zoneLayouts.map((row) => row[column]))].filter((layout) => layout !== null);
      const [panel, ...others] = layouts.filter((layout) => layout.GetState() === ZoneState.Open);
      const closed = layouts.filter((layout) => layout.GetState() === ZoneState.Minimized);
      if (panel && others.length === 0 && closed.length > 0) panel.LieBeside(closed, height);
    }
  }

  private FinalizeZoneLayouts(): void {
    for (const controller of new Set(this.m_zoneLayouts.flat())) controller?.FinalizeLayout();
  }

  private _CreateTable<T>(create: () => T): T[][] {
    return Array.from({ length: this.m_rowCount }, () => Array.from({ length: this.m_columnCount }, create));
  }

  private _VisitCells(visit: (column: number, row: number) => void): void {
    for (let row = 0; row < this.m_rowCount; row++) {
      for (let column = 0; column < this.m_columnCount; column++) visit(column, row);
    }
  }
}

function countTabs(zone: LaidOutZone): number {
  const content = zone.GetContent();
  const sections = Array.from({ length: content?.GetSectionCount?.() ?? 0 }, (_, section) => section);
  return sections.reduce((count, section) => count + (content?.GetWidgetCount?.(section) ?? 0), 0);
}
