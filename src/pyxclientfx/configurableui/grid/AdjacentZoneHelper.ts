import { Direction } from '../../core/enums';
import type { ZoneCell, ZonePlace } from './ZoneCell';
import { ZoneHelper } from './ZoneHelper';

interface AdjacentZone {
  Direction: Direction;
  Zone: ZoneCell;
}

/**
 * Finds the neighbours of a zone and decides which zones may merge. The neighbours of a zone that covers several cells
 * are those of its first cell.
 */
export class AdjacentZoneHelper {
  /** Whether two zones lie in one line without a gap, so that together they cover a row or a column of cells. */
  static AreZonesAdjacentForMerge(zoneA: ZonePlace, zoneB: ZonePlace): boolean {
    if (isMerged(zoneA)) return AdjacentZoneHelper.IsZoneAdjacentWithMerged(zoneB, zoneA);
    if (isMerged(zoneB)) return AdjacentZoneHelper.IsZoneAdjacentWithMerged(zoneA, zoneB);
    const columns = Math.abs(zoneA.GetColumnIndex() - zoneB.GetColumnIndex());
    const rows = Math.abs(zoneA.GetRowIndex() - zoneB.GetRowIndex());
    return columns + rows === 1;
  }

  /** Whether a zone is in line with a merged zone and touches one of its ends. */
  public static IsZoneAdjacentWithMerged(zone: ZonePlace, mergedZone: ZonePlace): boolean {
    if (mergedZone.GetColumnSpan() > 1) {
      const isInLine = zone.GetRowSpan() === 1 && zone.GetRowIndex() === mergedZone.GetRowIndex();
      return isInLine && isAtEnd(zone.GetColumnIndex(), mergedZone.GetColumnIndex(), mergedZone.GetColumnSpan());
    }
    if (mergedZone.GetRowSpan() > 1) {
      const isInLine = zone.GetColumnSpan() === 1 && zone.GetColumnIndex() === mergedZone.GetColumnIndex();
      return isInLine && isAtEnd(zone.GetRowIndex(), mergedZone.GetRowIndex(), mergedZone.GetRowSpan());
    }
    return false;
  }

  static GetZoneAbove(zone: ZonePlace): ZoneCell | null {
    if (ZoneHelper.IsInTopRow(zone)) return null;
    return zone.GetContainer().GetZone(zone.GetColumnIndex(), zone.GetRowIndex() - 1);
  }
  static GetZoneBelow(zone: ZonePlace): ZoneCell | null {
    if (ZoneHelper.IsInBottomRow(zone)) return null;
    return zone.GetContainer().GetZone(zone.GetColumnIndex(), zone.GetRowIndex() + zone.GetRowSpan());
  }
  static GetZoneToLeft(zone: ZonePlace): ZoneCell | null {
    if (ZoneHelper.IsInLeftColumn(zone)) return null;
    return zone.GetContainer().GetZone(zone.GetColumnIndex() - 1, zone.GetRowIndex());
  }
  static GetZoneToRight(zone: ZonePlace): ZoneCell | null {
    if (ZoneHelper.IsInRightColumn(zone)) return null;
    return zone.GetContainer().GetZone(zone.GetColumnIndex() + zone.GetColumnSpan(), zone.GetRowIndex());
  }

  /** Returns the neighbour in a direction, or null unless exactly one direction is given. */
  static GetAdjacentZone(zone: ZonePlace, direction: Direction): ZoneCell | null {
    switch (direction) {
      case Direction.Up:
        return AdjacentZoneHelper.GetZoneAbove(zone);
      case Direction.Down:
        return AdjacentZoneHelper.GetZoneBelow(zone);
      case Direction.Left:
        return AdjacentZoneHelper.GetZoneToLeft(zone);
      case Direction.Right:
        return AdjacentZoneHelper.GetZoneToRight(zone);
      default:
        return null;
    }
  }

  public static GetVerticallyAdjacentZones(zone: ZonePlace): AdjacentZone[] {
    return findNeighbours(zone, [Direction.Up, Direction.Down]);
  }
  public static GetHorizontallyAdjacentZones(zone: ZonePlace): AdjacentZone[] {
    return findNeighbours(zone, [Direction.Left, Direction.Right]);
  }
  static GetAllAdjacentZones(zone: ZonePlace): AdjacentZone[] {
    return findNeighbours(zone, [Direction.Up, Direction.Down, Direction.Left, Direction.Right]);
  }
}

function isMerged(zone: ZonePlace): boolean {
  return zone.GetColumnSpan() > 1 || zone.GetRowSpan() > 1;
}

/** Whether an index comes right before or right after a span of them. */
function isAtEnd(index: number, first: number, span: number): boolean {
  return index === first - 1 || index === first + span;
}

function findNeighbours(zone: ZonePlace, directions: readonly Direction[]): AdjacentZone[] {
  return directions.flatMap((direction) => {
    const neighbour = AdjacentZoneHelper.GetAdjacentZone(zone, direction);
    return neighbour ? [{ Direction: direction, Zone: neighbour }] : [];
  });
}
