/*
 * Works out where a zone lies by comparing the span of cells it covers with the first, middle and
 * last column and row that its own container reports. Two private range tests do the work, and the
 * named checks combine their answers. A zone that spans several cells can therefore pass several
 * checks at once. Nothing is stored, so an answer holds only as long as the zone keeps its place.
 */
import type { ZonePlace } from './ZoneCell';

/** Tells which rows, columns and cells of its grid a zone covers. */
export class ZoneHelper {
  /**
   * The end is exclusive: a zone at column 0 with a span of 2 covers columns 0 and 1, but not 2.
   */
  private static ZoneContainsColumn(zone: ZonePlace, column: number): boolean {
    const first = zone.GetColumnIndex();
    return first <= column && column < first + zone.GetColumnSpan();
  }
  private static ZoneContainsRow(zone: ZonePlace, row: number): boolean {
    const first = zone.GetRowIndex();
    return first <= row && row < first + zone.GetRowSpan();
  }
  /** Whether the top left cell of a zone lies in a merged zone. */
  static IsZoneInMergedZone(zone: ZonePlace, mergedZone: ZonePlace): boolean {
    // The span of the first zone plays no part. A merged zone at column 0, row 1 with a row span
    // of 2 contains a zone at row 2, but not one at row 0.
    return (
      ZoneHelper.ZoneContainsColumn(mergedZone, zone.GetColumnIndex()) &&
      ZoneHelper.ZoneContainsRow(mergedZone, zone.GetRowIndex())
    );
  }

  static IsInLeftColumn(zone: ZonePlace): boolean {
    return ZoneHelper.ZoneContainsColumn(zone, zone.GetContainer().GetLeftColumnIndex());
  }
  /**
   * The container rounds half the column count down, so the centre is column 1 of three and column
   * 2 of four.
   */
  static IsInCenterColumn(zone: ZonePlace): boolean {
    return ZoneHelper.ZoneContainsColumn(zone, zone.GetContainer().GetCenterColumnIndex());
  }
  static IsInRightColumn(zone: ZonePlace): boolean {
    return ZoneHelper.ZoneContainsColumn(zone, zone.GetContainer().GetRightColumnIndex());
  }
  static IsInTopRow(zone: ZonePlace): boolean {
    return ZoneHelper.ZoneContainsRow(zone, zone.GetContainer().GetTopRowIndex());
  }
  static IsInCenterRow(zone: ZonePlace): boolean {
    return ZoneHelper.ZoneContainsRow(zone, zone.GetContainer().GetCenterRowIndex());
  }
  static IsInBottomRow(zone: ZonePlace): boolean {
    return ZoneHelper.ZoneContainsRow(zone, zone.GetContainer().GetBottomRowIndex());
  }

  static IsLeftTopZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInLeftColumn(zone) && ZoneHelper.IsInTopRow(zone);
  }
  public static IsCenterTopZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInCenterColumn(zone) && ZoneHelper.IsInTopRow(zone);
  }
  static IsRightTopZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInRightColumn(zone) && ZoneHelper.IsInTopRow(zone);
  }
  public static IsLeftCenterZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInLeftColumn(zone) && ZoneHelper.IsInCenterRow(zone);
  }
  static IsCenterCenterZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInCenterColumn(zone) && ZoneHelper.IsInCenterRow(zone);
  }
  public static IsRightCenterZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInRightColumn(zone) && ZoneHelper.IsInCenterRow(zone);
  }
  static IsLeftBottomZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInLeftColumn(zone) && ZoneHelper.IsInBottomRow(zone);
  }
  public static IsCenterBottomZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInCenterColumn(zone) && ZoneHelper.IsInBottomRow(zone);
  }
  public static IsRightBottomZone(zone: ZonePlace): boolean {
    return ZoneHelper.IsInRightColumn(zone) && ZoneHelper.IsInBottomRow(zone);
  }
  /**
   * A zone that touches a side column and an outer row also covers the corner where they meet. The
   * left column's rows 1 and 2 of three, merged, count as a corner, while row 1 alone does not.
   */
  static IsCornerZone(zone: ZonePlace): boolean {
    const isAtSide = ZoneHelper.IsInLeftColumn(zone) || ZoneHelper.IsInRightColumn(zone);
    return isAtSide && (ZoneHelper.IsInTopRow(zone) || ZoneHelper.IsInBottomRow(zone));
  }
}
