import type { ZoneCell } from '../grid/ZoneCell';
import { ZonesContainer } from '../grid/ZonesContainer';
import { type MergeableZone, ZoneMergeButton } from './ZoneMergeButton';

/**
 * A miniature of the stage's zones. Each is a button that merges the active zone with a neighbour, or unmerges it. The
 * control shows the zones as they were when it was created, so its owner recreates it after a change.
 */
export class ZoneMergeControl extends ZonesContainer {
  private m_activeZone: MergeableZone;

  constructor(activeZone: MergeableZone) {
    const zones = activeZone.GetContainer();
    super(zones.GetColumnCount(), zones.GetRowCount());
    this.m_activeZone = activeZone;
    for (let row = 0; row < zones.GetRowCount(); row++) {
      for (let column = 0; column < zones.GetColumnCount(); column++) {
        const zone = zones.GetZone(column, row);
        if (zone && beginsAt(zone, column, row)) this.AddZone(new ZoneMergeButton(zone as MergeableZone, this));
      }
    }
  }

  GetActiveZone(): MergeableZone {
    return this.m_activeZone;
  }
}

/** A merged zone is found in each cell that it covers, and gets its button in the first. */
function beginsAt(zone: ZoneCell, column: number, row: number): boolean {
  return zone.GetColumnIndex() === column && zone.GetRowIndex() === row;
}
