import { Borders } from '../../../core/enums';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import { ZoneState } from '../../enums';
import { ZoneHelper } from '../../grid/ZoneHelper';
import type { StackZone } from '../TabbedStack';

/** The room between the edges of a zone and what its stack shows: more towards the edge of the screen than towards other zones. */
export class ZoneMarginHelper {
  /** The sum of the margins on some sides. A popup has none. */
  static GetMargin(zone: StackZone, borders: Borders): number {
    if (zone.GetCurrentState() === ZoneState.Popup) return 0;
    let margin = 0;
    if (borders & Borders.Top) margin += ZoneMarginHelper.GetTopMargin(zone);
    if (borders & Borders.Left) margin += ZoneMarginHelper.GetLeftMargin(zone);
    if (borders & Borders.Right) margin += ZoneMarginHelper.GetRightMargin(zone);
    if (borders & Borders.Bottom) margin += ZoneMarginHelper.GetBottomMargin(zone);
    return margin;
  }

  /** The tabs of a minimized zone touch the edge of the screen. */
  static GetOuterMargin(zone: StackZone): number {
    return zone.GetCurrentState() === ZoneState.Minimized ? 0 : LayoutScheme.Current.ZoneMargin;
  }
  static GetInnerMargin(): number {
    return Math.ceil(LayoutScheme.Current.ZoneMargin / 2);
  }

  private static GetTopMargin(zone: StackZone): number {
    return getMargin(zone, ZoneHelper.IsInTopRow(zone));
  }
  private static GetBottomMargin(zone: StackZone): number {
    return getMargin(zone, ZoneHelper.IsInBottomRow(zone));
  }
  private static GetLeftMargin(zone: StackZone): number {
    return getMargin(zone, ZoneHelper.IsInLeftColumn(zone));
  }
  private static GetRightMargin(zone: StackZone): number {
    return getMargin(zone, ZoneHelper.IsInRightColumn(zone));
  }
}

function getMargin(zone: StackZone, isAtScreenEdge: boolean): number {
  return isAtScreenEdge ? ZoneMarginHelper.GetOuterMargin(zone) : ZoneMarginHelper.GetInnerMargin();
}
